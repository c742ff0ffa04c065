#include "view/minigame/rings/level_list.hpp"

#include "city/state/game_stats.hpp"
#include "engine/display/scroll_view.hpp"
#include "view/minigame/rings/board/level_files.hpp"
#include "view/minigame/rings/raised_image.hpp"
#include "view/minigame/rings/ring.hpp"

namespace bm::rings {
namespace {

constexpr int levelsPerRow = 5;
constexpr double spacing = 128;
constexpr double firstRowY = 84;

// Beyond the levels that are in view at first, the list opens scrolled towards the one reached.
constexpr int levelsInView = 16;
constexpr int levelsPerScrollStep = 4;
constexpr double scrollStep = 125;

/// From red at the first level to purple at the last.
Color rampColor(int level) {
    const double place = level * 6.0 / lastLevel;
    const auto lower = static_cast<std::size_t>(place);
    return mix(ringColors.at(lower), ringColors.at(lower + 1), place - std::floor(place));
}

} // namespace

LevelList::LevelList(const SceneSetup& setup, const screens::RingLevels& request)
    : Overlay(setup), onChoice_(request.onChoice), reached_(std::min(ui.gameStats.progress.miniGameLevel, lastLevel)) {
    createScreenLock(ui, view);
    const ScrollView list(view, {.at = ui.screen().centre(), .size = ui.screen().size(), .endPadding = 160});
    const Group page = list.content().addGroup({(ui.screen().width - levelsPerRow * spacing) / 2, 0});
    for (int level = 1; level <= lastLevel; ++level) addEntry(page, level);
    const int scrollSteps = (reached_ - levelsInView) / levelsPerScrollStep;
    if (reached_ > levelsInView) list.scrollTo(-scrollStep * scrollSteps, 1000);
    addEdges();
}

void LevelList::addEntry(const Group& page, int level) {
    const int row = (level - 1) / levelsPerRow;
    const Group entry = page.addGroup({((level - 1) % levelsPerRow + 0.5) * spacing, firstRowY + row * spacing});
    const Image circle = ui.assets.getImage(entry, "circle");
    const ShadowedText number(ui, entry, {.text = std::to_string(level), .size = 40, .width = 0});

    if (level > reached_) {
        entry.setAlpha(0.5);
        number.setColor(Color::grey(0.7, 0.6));
        return;
    }
    onClick(entry, [this, level] { choose(level); });
    if (level < reached_ || level == lastLevel) {
        circle.setColor(rampColor(level));
        circle.setEffect("brightness", {{"intensity", 0.4}});
    } else {
        circle.setColor(Color::grey(0.3));
        number.setColor(activeColour);
    }
}

void LevelList::addEdges() {
    const Screen& screen = ui.screen();
    const double middle = screen.centre().x;
    ui.assets.getImage(view, "fade",
                       {.at = {middle, screen.top}, .size = Vec2{screen.width, 75}, .anchor = anchors::top});
    ui.assets.getImage(view, "fade", {.at = {middle, screen.bottom() - 75}, .size = Vec2{screen.width, 150}})
        .setScale({1, -1});
    onClick(RaisedImage(ui, view, "mg_play", {middle, screen.bottom() - 45}).group, [this] { choose(reached_); });
}

void LevelList::choose(int level) {
    const auto onChoice = std::exchange(onChoice_, {});
    close();
    if (onChoice) onChoice(level);
}

} // namespace bm::rings
