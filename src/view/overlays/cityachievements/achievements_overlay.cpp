#include "view/overlays/cityachievements/achievements_overlay.hpp"

#include "city/simulation/achievement_evaluation.hpp"
#include "view/overlays/cityachievements/achievement_order.hpp"
#include "view/overlays/cityachievements/achievement_row.hpp"
#include "view/scene/core/scene_context.hpp"

namespace bm {
namespace {

constexpr Vec2 switchSize{200, 30};
constexpr double closeControlRoom = 65;
constexpr double arrowRoom = 34;

} // namespace

AchievementsOverlay::AchievementsOverlay(const SceneSetup& setup) : Overlay(setup) {
    recalculateAchievements(cityScene(ui).city);
    addShell({.heading = ui.translate("achievements"), .headingWidth = 290, .folderPanel = false});
    addOrderSwitch();

    const Screen& screen = ui.screen();
    const Rect list{screen.left, 55, screen.right(), screen.height};
    table_ = TableView(root, list.centre(), list.size());
    showList();
}

void AchievementsOverlay::addOrderSwitch() {
    const Group order = root.addGroup({closeButtonPosition(ui.screen()).x - closeControlRoom, headingPosition.y + 3});
    addText(
        ui, order,
        {.text = ui.translate("<> of <> completed", starsEarned(ui.gameStats), achievementCount * starsPerAchievement),
         .at = {-arrowRoom, 0},
         .size = 16,
         .color = uiColour1,
         .width = switchSize.x - arrowRoom,
         .align = Align::Right,
         .oneLine = true});
    orderArrow_ = ui.assets.getImage(order, "uparrow", {.at = {-arrowRoom / 2, 0}, .scale = 0.7, .color = uiColour2});

    const Shape area = addTouchArea(order, {-switchSize.x / 2, 0}, switchSize);
    area.setName("order");
    area.countEveryClick();
    onClick(area, [this] {
        bool& ascending = ui.memory.achievementsAscending;
        ascending = !ascending;
        showList();
    });
}

void AchievementsOverlay::showList() {
    const bool ascending = ui.memory.achievementsAscending;
    orderArrow_.setRotation(ascending ? 180 : 0);
    table_.deleteAllRows();
    for (const AchievementId id : sortAchievements(ui.gameStats.achievements, ascending)) {
        table_.addRow(achievementRowHeight,
                      [this, id](Group row) { buildAchievementRow(ui, row, id, table_.width()); });
    }
    table_.scrollTo(0);
}

} // namespace bm
