#include "view/scene/hud/top_bar.hpp"

#include "base/numbers.hpp"
#include "city/catalogue/levels.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/shared_buttons.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

/// A plate of two halves, each of which is a button. `split` is the x of the line between them.
Group addPlate(SceneContext& scene, const Group& parent, std::string_view frame, Vec2 at, double split,
               std::function<void()> onLeft, std::function<void()> onRight) {
    Group plate = parent.addGroup(at);
    const double width = scene.ui.assets.getImage(plate, frame, {.scale = 0.5}).boundsInParent().width();
    trackPresses(plate, [&scene, line = width / 2 + split, left = gated(scene, std::move(onLeft)),
                         right = gated(scene, std::move(onRight))](const PressEvent& event) {
        if (event.phase != PressPhase::Release) return;
        scene.cameraControl->resetTouch();
        event.at.x < line ? left() : right();
    });
    return plate;
}

} // namespace

TopBar::TopBar(SceneContext& scene)
    : scene_(scene), group_(scene.layers.ui.addGroup()), left_(group_.addGroup()), right_(group_.addGroup()) {
    group_.setName("topBar");
    addLevelRing();
    addDemandPlate();
    addMoneyPlate();

    const ImageOptions icon{.at = {-22, 64}, .size = Vec2{30, 30}, .alpha = 0};
    saveIcon_ = scene.ui.assets.getImage(right_, "save", icon);
    uploadIcon_ = scene.ui.assets.getImage(right_, "saveinternet", icon);
}

void TopBar::addLevelRing() {
    Ui& ui = scene_.ui;
    const Group ring = left_.addGroup({40, 45});
    ring_ = ProgressRing(ui, ring);
    level_ = NumberText(ui, ring, {.size = 32, .width = 39, .shadow = true, .max = maxLevel});
    star_ = ui.assets.getImage(ring, "whitestar", {.size = Vec2{36, 36}, .color = uiColour5});
    visitsBadge_ = CountBadge(ui, ring, {30, -28});

    makeHudButton(scene_, addTouchArea(ring, {}, {60, 60}), "levelRing", gated(scene_, [this] {
                      showNewVisits(0);
                      scene_.storage.saveMap();
                      scene_.ui.scenes.showOverlay(screens::CityInfo{});
                  }));
}

void TopBar::addDemandPlate() {
    Ui& ui = scene_.ui;
    using Show = screens::CityStats::Show;
    const auto open = [&ui](Show page) { return [&ui, page] { ui.scenes.showOverlay(screens::CityStats{page}); }; };
    const Group plate =
        addPlate(scene_, left_, "topbarleft", {260, 24}, 40, open(Show::Overview), open(Show::Happiness));
    plate.setName("demandPlate");

    constexpr Color zoneColors[] = {{0, 0.8, 0}, {0.3, 0.6, 0.9}, {0.8, 0.8, 0}};
    for (std::size_t i = 0; i < demandBars_.size(); ++i) {
        demandBars_[i] = plate.addRect({.at = {-157, 9 * (static_cast<double>(i) - 1)},
                                        .size = {90, 6},
                                        .gradient = getGradientFill(zoneColors[i]),
                                        .anchor = anchors::left});
        demandBars_[i].setScale({0.01, 1});
    }
    population_ = NumberText(ui, plate, {.value = 0, .at = {-35, 0}, .width = 70, .align = Align::Left, .max = 1e6});
    happiness_ = NumberText(ui, plate, {.value = 0, .at = {90, 0}, .width = 62, .align = Align::Left, .suffix = "%"});
}

void TopBar::addMoneyPlate() {
    const auto open = [this](Currency buyWhat) {
        return [this, buyWhat] {
            scene_.storage.saveMap();
            scene_.ui.scenes.showOverlay(screens::CityExchange{buyWhat});
        };
    };
    const Group plate =
        addPlate(scene_, right_, "topbarright", {-157, 24}, -10, open(Currency::Gold), open(Currency::Money));
    plate.setName("moneyPlate");
    scene_.money = right_.addGroup({-100, 24});
    scene_.gold = right_.addGroup({-240, 24});

    Ui& ui = scene_.ui;
    gold_ = NumberText(ui, plate, {.value = 0, .at = {-115, 0}, .width = 98, .align = Align::Left, .max = 1e9});
    money_ = NumberText(ui, plate, {.value = 0, .at = {31, 0}, .width = 116, .align = Align::Left, .max = 1e12});
}

void TopBar::followScreen() const {
    left_.setX(hudLeft(scene_.ui));
    right_.setX(hudRight(scene_.ui));
}

void TopBar::updateFigures() {
    const GameStats& stats = scene_.gameStats;
    counting_.reset();
    countTo(money_, stats.wallet.getMoney());
    countTo(gold_, stats.wallet.getGold());
    countTo(population_, stats.totals.residential);
    happiness_.setNumber(roundHalfUp(stats.totals.happinessRatio * 100));
}

void TopBar::countTo(const NumberText& text, std::int64_t value) const {
    constexpr int steps = 10;
    const double from = text.getNumber();
    const auto to = static_cast<double>(value);
    if (from == to) return;
    if (std::abs(to - from) < steps) return text.setNumber(to);

    const auto step = [text, from, to, taken = 0]() mutable {
        text.setNumber(++taken == steps ? to : roundHalfUp(from + (to - from) / steps * taken));
    };
    scene_.ui.loop.every(counting_, 0, step, steps);
}

void TopBar::rewriteFigures() {
    const GameStats& stats = scene_.gameStats;
    counting_.reset();
    money_.setNumber(static_cast<double>(stats.wallet.getMoney()));
    gold_.setNumber(static_cast<double>(stats.wallet.getGold()));
    population_.setNumber(static_cast<double>(stats.totals.residential));
}

void TopBar::showLevel() const {
    const int level = scene_.gameStats.progress.level;
    level_.setNumber(level);
    level_.setVisible(level < maxLevel);
    star_.setVisible(level >= maxLevel);
}

void TopBar::showLevelProgress(double progress, double ms) const {
    ring_.goTo(progress, ms);
}

void TopBar::showDemand() const {
    const Demand& demand = scene_.gameStats.totals.demand;
    const double shares[] = {demand.residential, demand.commercial, demand.industrial};
    for (std::size_t i = 0; i < demandBars_.size(); ++i) {
        demandBars_[i].tweenTo({.xScale = shares[i]}, {.time = 500, .easing = easing::inSine});
    }
}

void TopBar::showSaveIcon(SaveIcon icon) const {
    saveIcon_.setAlpha(icon == SaveIcon::Saving ? 0.75 : 0);
    uploadIcon_.setAlpha(icon == SaveIcon::Uploading ? 0.75 : 0);
}

void TopBar::showNewVisits(std::int64_t count) {
    newVisits_ = count > 0 ? newVisits_ + count : 0;
    visitsBadge_.showCount(newVisits_);
}

} // namespace bm
