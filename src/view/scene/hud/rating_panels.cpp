#include "view/scene/hud/rating_panels.hpp"

#include "base/numbers.hpp"
#include "city/online/replies.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"

#include <numeric>

namespace bm {
namespace {

constexpr int maxStars = RatingSummary::maxStars;

/// Empty for two and four stars.
std::string captionFor(const Ui& ui, int stars) {
    switch (stars) {
    case 1: return ui.translate("good");
    case 3: return ui.translate("very good");
    case 5: return ui.translate("masterful");
    default: return {};
    }
}

/// Above the bar's left end. Its origin is its middle.
Group addRaisedPanel(Ui& ui, const Group& bar, Vec2 size, double dismissMs) {
    Group panel = bar.addGroup();
    followScreen(ui, panel, [panel, size, &ui] {
        panel.setPosition({30 + size.x / 2 - ui.screen().width / 2, -barLift - 10 - size.y / 2});
    });
    const auto dismiss = [panel, dismissMs] { panel.fadeAway(dismissMs); };
    createScreenLock(ui, panel, 0, dismiss);
    addPanel(panel, {.size = size, .color = uiColour3});
    addIconButton(ui, panel, "close", {.at = {size.x / 2 - 25, 25 - size.y / 2}, .size = Vec2{40, 40}}, dismiss);
    ui.scenes.holdInput(panel, dismiss);
    return panel;
}

void lightStars(const std::vector<Image>& stars, int count) {
    for (int i = 0; i < maxStars; ++i) {
        stars[i].cancelTweens();
        stars[i].tweenTo({.color = i < count ? uiColour5 : Color::grey(0.5)}, {.time = 125, .delay = (i + 1) * 50.0});
    }
}

void addRatingsRow(const Ui& ui, const Group& row, int stars, double votes, double mostVotes) {
    get5StarRatingImage(ui, row, {.rating = static_cast<double>(stars), .at = {-230, -4}, .size = {150, 30}});
    addText(ui, row, {.text = captionFor(ui, stars), .at = {-230, 19}, .size = 14, .width = 150, .oneLine = true});
    newCoverageBar(ui, row,
                   {.at = {-145, 0},
                    .size = {450, 27},
                    .scale = divideOr(votes, mostVotes),
                    .text = ui.comma_value(votes),
                    .fontSize = 15,
                    .gradient = getGradientFill(uiColour5)});
}

} // namespace

Group addRatingPanel(Ui& ui, const Group& bar, std::function<void(int stars)> onRated) {
    Group panel = addRaisedPanel(ui, bar, {360, 150}, 100);
    addText(ui, panel,
            {.text = ui.translate("rate this city?"),
             .at = {0, -50},
             .size = 24,
             .color = uiColour2,
             .width = 260,
             .font = Font::Heading,
             .oneLine = true});

    std::vector<Image> stars;
    for (int number = 1; number <= maxStars; ++number) {
        const Group place = panel.addGroup({(number - 3) * 60.0, 3});
        stars.push_back(ui.assets.getImage(place, "blackstar", {.size = Vec2{55, 55}, .color = Color::grey(0.5)}));
        addText(ui, place, {.text = std::to_string(number), .at = {0, 2}, .size = 15, .font = Font::Bold});
        addText(ui, place, {.text = captionFor(ui, number), .at = {0, 45}, .size = 12, .width = 100, .oneLine = true});
    }
    for (int number = 1; number <= maxStars; ++number) {
        stars[number - 1].setName("star" + std::to_string(number));
        onClick(stars[number - 1], [=] {
            onRated(number);
            lightStars(stars, number);
            panel.after(1000, [panel] { panel.fadeAway(250); });
        });
    }
    return panel;
}

Group addRatingsPanel(Ui& ui, const Group& bar, const std::optional<RatingSummary>& ratings) {
    Group panel = addRaisedPanel(ui, bar, {640, 340}, 200);
    if (!ratings) {
        addSpinner(ui, panel);
        addText(ui, panel, {.text = ui.translate("loading, please wait..."), .at = {0, 50}, .size = 18});
        return panel;
    }
    const double total = std::accumulate(ratings->counts.begin(), ratings->counts.end(), 0.0);
    const std::string votes = countText(ui.language, total);
    addText(ui, panel, {.text = numberText(roundToDecimals(ratings->mean(), 1)), .at = {-230, -130}, .size = 40});
    addText(ui, panel,
            {.text = total == 1 ? ui.translate("<> rating", votes) : ui.translate("<> ratings", votes),
             .at = {-145, -128},
             .size = 18,
             .width = 400,
             .align = Align::Left});

    const auto mostVotes = static_cast<double>(std::ranges::max(ratings->counts));
    for (int stars = maxStars; stars >= 1; --stars) {
        const Group row = panel.addGroup({0, -70.0 + (maxStars - stars) * 50});
        addRatingsRow(ui, row, stars, static_cast<double>(ratings->number(stars)), mostVotes);
    }
    return panel;
}

} // namespace bm
