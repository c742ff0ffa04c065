#include "view/minigame/rings/level_select.hpp"

#include "city/state/game_stats.hpp"
#include "engine/display/scroll_view.hpp"
#include "view/minigame/rings/board/level_files.hpp"
#include "view/minigame/rings/raised_image.hpp"

namespace bm::rings {
namespace {

constexpr int levelsPerRow = 10;
constexpr Vec2 spacing{80, 70};
constexpr Color bronze{0.75, 0.55, 0.25};

Vec2 placeOf(int level) {
    const int row = (level - 1) / levelsPerRow;
    return {((level - 1) % levelsPerRow + 0.5) * spacing.x, (row + 0.5) * spacing.y};
}

Group addEntry(const Ui& ui, const Group& list, int level, int reached) {
    const RaisedImage tile(ui, list, "mg_button", placeOf(level), 1.8);
    tile.group.setScale(0.7);
    tile.lower.setPosition({});
    if (level < reached) {
        tile.face.setColor(Color::grey(0.75));
        ui.assets.getImage(tile.group, "mg_yes", {.at = {24, 24}, .scale = 0.4, .color = bronze, .alpha = 0.5});
    } else if (level == reached) {
        tile.lower.setColor(Color::grey(0.8));
        tile.face.setColor(bronze);
    } else {
        tile.lower.setVisible(false);
        tile.group.setAlpha(0.25);
    }
    // The picture is blue, and the tints are meant for white.
    tile.face.setEffect("brightness", {{"intensity", 0.6}});
    const Color ink = level < reached ? Color::grey(0.4) : white;
    addText(ui, tile.group, {.text = std::to_string(level), .size = 30, .color = ink, .width = 0});
    return tile.group;
}

} // namespace

Group addLevelSelect(const Ui& ui, const Group& parent, std::function<void(int)> onChoice) {
    const int reached = std::min(ui.gameStats.progress.miniGameLevel, lastLevel);
    Group panel = parent.addGroup(ui.screen().centre());
    panel.addRect({.size = {830, 400}, .cornerRadius = 25, .color = uiColour3}).swallowTouches();
    const ScrollView list(panel, {.size = {800, 400}, .endPadding = 10});

    for (int level = 1; level <= lastLevel; ++level) {
        const Group entry = addEntry(ui, list.content(), level, reached);
        if (level > reached) continue;
        onClick(entry, [&ui, panel, onChoice, level] {
            createScreenLock(ui, panel, 0);
            panel.fadeAway(250, [onChoice, level] { onChoice(level); });
        });
    }
    if (reached > 30) list.scrollTo(200 - placeOf(reached).y, 500);
    panel.setAlpha(0);
    panel.tweenTo({.alpha = 1}, {.time = 100, .delay = 150});
    return panel;
}

} // namespace bm::rings
