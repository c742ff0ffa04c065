#include "view/overlays/settings/reset_wizard.hpp"

#include "city/state/game_stats.hpp"
#include "engine/display/scroll_view.hpp"
#include "engine/display/texture_cache.hpp"
#include "view/overlays/settings/terrain_preview.hpp"
#include "view/overlays/settings/tip.hpp"
#include "view/render/card_pictures.hpp"
#include "view/render/map_art.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/widget_state.hpp"

#include <fmt/format.h>

namespace bm {
namespace {

constexpr Vec2 pageSize{800, 450};
constexpr int lastStep = 3;
constexpr double stripWidth = pageSize.x - 20;
/// Long enough to look at the preview, and to stop a hasty run of taps on "next".
constexpr double confirmDelayMs = 3000;

enum class Warning { Quiet, Urgent };

/// A row of things of which one is chosen. It is kept while the player is on other pages.
struct Selection {
    int chosen = 0;
    double offset = 0;
};

struct CardStripOptions {
    double y = 0;
    double height = 0;
    int count = 0;
    double spacing = 0;
    std::function<void(Group card, int index)> draw;
};

/// Cards side by side, with a bar under the chosen one. `choice` must outlive the page.
ScrollView addCardStrip(const Group& page, Selection& choice, const CardStripOptions& options) {
    ScrollView strip(page, {.at = {0, options.y},
                            .size = {stripWidth, options.height},
                            .axis = Axis::Horizontal,
                            .contentLength = options.count * options.spacing});
    const auto middleOf = [spacing = options.spacing](int index) { return (index + 0.5) * spacing; };
    const Shape bar = strip.content().addRect({.at = {middleOf(choice.chosen), options.height - 5},
                                               .size = {options.spacing * 0.75, 7},
                                               .cornerRadius = 3.5,
                                               .color = activeColour,
                                               .stroke = {1, uiColour3}});
    for (int i = 0; i < options.count; ++i) {
        const Group card = strip.content().addGroup({middleOf(i), options.height / 2});
        addTouchArea(card, {}, {options.spacing, options.height});
        options.draw(card, i);
        onClick(card, [&choice, bar, i, x = middleOf(i)] {
            choice.chosen = i;
            bar.cancelTweens();
            bar.tweenTo({.x = x}, {.time = 150, .easing = easing::outQuad});
        });
    }
    strip.scrollTo(choice.offset);
    strip.onScroll([&choice, strip](ScrollEvent) { choice.offset = strip.offset(); });
    return strip;
}

/// Owned by its first page, which holds the others.
class ResetWizard {
public:
    ResetWizard(MapArt& art, Popup first, std::function<void(const results::Reset&)> onConfirm)
        : ui_(art.ui), art_(art), first_(std::move(first)), onConfirm_(std::move(onConfirm)) {}

    void showModePage() {
        addWarning(first_, -140, Warning::Urgent);
        const Checkbox easy = addMode(
            -65, ui_.translate("easy reset"),
            ui_.translate("choose this option to remove only your current city and generate a new landscape. this is "
                          "most likely the option you want"),
            ui_.translate("keeps your player level, resources, unlocked buildings, warehouse contents, and unlocked "
                          "land. you'll start fresh on a new landscape but retain all of these"));
        const Checkbox hard = addMode(
            65, ui_.translate("hard reset"),
            ui_.translate("choose this option to erase all your progress and city data and return to day one. this "
                          "cannot be undone"),
            ui_.translate("restarts the game at player level 1, with your resources and everything you have unlocked "
                          "back as they were at the start"));
        yes_ = first_.addButton(ui_.translate("YES")).onRelease([this] { showLandscapePage(); });
        yes_.setInactive();
        makeRadioGroup({easy, hard}, -1, [this](int chosen) {
            reset_.mode = chosen == 0 ? ResetMode::Easy : ResetMode::Hard;
            yes_.setActive();
        });
    }

private:
    Checkbox addMode(double y, std::string name, std::string description, std::string tip) {
        Checkbox box(ui_, first_,
                     {.text = std::move(name),
                      .at = {-320, y},
                      .scale = 0.55,
                      .fontSize = 24,
                      .textColor = uiColour3,
                      .textWidth = 500});
        const Group info = first_.addGroup({box.boundsInParent().xMax + 35, y});
        addIconButton(ui_, info, "info", {.size = Vec2{32, 32}},
                      [this, info, tip] { showTip(ui_, first_, info, tip, {.dim = 0.2, .isBelow = true}); });
        addText(ui_, first_,
                {.text = std::move(description),
                 .at = {-288, y + 26},
                 .size = 17,
                 .color = uiColour3,
                 .width = 630,
                 .align = Align::Left,
                 .anchor = TextAnchor::Top,
                 .height = 70});
        return box;
    }

    void showLandscapePage() {
        const Popup page = addStep(1);
        addNext(page).onRelease([this] { showGroundPage(); });
        yes_.cancelTweens();
        yes_.setAlpha(0);
        page.onRemoved(first_, [this] { yes_.fadeIn(100); });

        addCaption(page, ui_.translate("select your landscape..."), {0, -135}, 22, 700);
        const auto drawCard = [this](Group card, int index) {
            const Picture picture =
                ui_.display.textures().picture(fmt::format("images/assets/reset/{}.png", index + 1));
            card.addImage(picture, {.at = {0, -22}, .size = Vec2{226, 113 * ui_.gameStats.settings.yScaleOffset}});
            addCaption(card, ui_.translate(toText(static_cast<Landscape>(index))), {0, 62}, 19, 215);
        };
        constexpr double height = 180;
        constexpr int landscapes = enumCount<Landscape>;
        addCardStrip(page, landscape_,
                     {.y = 0, .height = height, .count = landscapes, .spacing = 235, .draw = drawCard})
            .setMask(fadedEnds(ui_, {stripWidth, height}));
    }

    void showGroundPage() {
        const Popup page = addStep(2);
        addNext(page).onRelease([this] { showPreviewPage(); });
        addSlider(page, ui_.translate("water"), -145, reset_.landscape.water);
        addSlider(page, ui_.translate("trees"), -55, reset_.landscape.trees);
        const auto drawCard = [this](Group card, int groundType) {
            const Group tile = card.addGroup({0, -6});
            tile.setScale(0.72);
            drawGroundPolygon(art_, tile, 1, groundType);
            card.setName(fmt::format("ground{}", groundType));
        };
        constexpr int grounds = maxGroundTextures + 1;
        addCardStrip(page, ground_,
                     {.y = 75, .height = 64, .count = grounds, .spacing = stripWidth / grounds, .draw = drawCard});
    }

    void addSlider(const Group& page, std::string name, double y, int& value) const {
        addCaption(page, std::move(name), {0, y}, 20, 400);
        addCaption(page, ui_.translate("minimum"), {-320, y + 38}, 16, 110);
        addCaption(page, ui_.translate("maximum"), {320, y + 38}, 16, 110);
        const Slider slider(ui_, page,
                            {.at = {0, y + 38}, .width = 500, .value = static_cast<double>(value), .enabled = true});
        slider.onChange([&value, slider](const SliderEvent&) { value = slider.getValue(); });
    }

    void showPreviewPage() {
        const Popup page = addStep(lastStep);
        LandscapeChoice& land = reset_.landscape;
        land.groundType = ground_.chosen;
        land.grid = generateNewMap(static_cast<Landscape>(landscape_.chosen), land.water, ui_.random);
        addTerrainPreview(art_, page, land, reset_.mode).setY(-18);

        const Button confirm = page.addButton(ui_.translate("CONFIRM"), 120).onRelease([this] { onConfirm_(reset_); });
        confirm.setInactive();
        confirm.after(confirmDelayMs, [confirm] { confirm.setActive(); });
    }

    /// A page on top of the one before, with its heading, the warning and the way back.
    Popup addStep(int step) {
        const std::string mode =
            reset_.mode == ResetMode::Easy ? ui_.translate("easy reset") : ui_.translate("hard reset");
        Popup page(ui_, {.title = mode + "  -  " + ui_.translate("<> of <>", step, lastStep),
                         .size = pageSize,
                         .dim = 0,
                         .parent = first_});
        addWarning(page, 170, step == lastStep ? Warning::Urgent : Warning::Quiet);
        addArrow(page, "previous", -120).onRelease([page] { page.close(); });
        return page;
    }

    Button addNext(const Popup& page) const { return addArrow(page, "next", 120); }

    Button addArrow(const Popup& page, std::string icon, double x) const {
        return newButton(ui_, page, {.at = {x, pageSize.y / 2}, .icon = std::move(icon), .iconSize = {50, 30}});
    }

    void addWarning(const Group& page, double y, Warning warning) const {
        const bool isUrgent = warning == Warning::Urgent;
        if (isUrgent) {
            addFadedBar(page, {.at = {0, y}, .size = {stripWidth, 52}, .color = {0.7, 0.1, 0.1}, .alpha = 0.9});
        }
        addText(ui_, page,
                {.text = ui_.translate("this will remove your current city and generate a new landscape.\nare you sure "
                                       "you want to continue?"),
                 .at = {0, y},
                 .size = 17,
                 .color = isUrgent ? white : uiColour3,
                 .width = 700,
                 .height = 48});
    }

    void addCaption(const Group& parent, std::string text, Vec2 at, double size, double width) const {
        addText(ui_, parent,
                {.text = std::move(text), .at = at, .size = size, .color = uiColour3, .width = width, .oneLine = true});
    }

    Ui& ui_;
    MapArt& art_;
    Popup first_;
    std::function<void(const results::Reset&)> onConfirm_;
    Button yes_;
    Selection landscape_;
    Selection ground_;
    results::Reset reset_;
};

} // namespace

void showResetWizard(MapArt& art, const Group& parent, std::function<void(const results::Reset&)> onConfirm) {
    const Popup first(art.ui,
                      {.title = art.ui.translate("reset your game?"), .size = pageSize, .dim = 0.8, .parent = parent});
    attachState(first, ResetWizard(art, first, std::move(onConfirm)))->showModePage();
}

} // namespace bm
