#include "city/online/online.hpp"
#include "city/world/city.hpp"
#include "engine/system/clock.hpp"
#include "view/overlays/cityadvisor/advisor_tabs.hpp"
#include "view/overlays/cityadvisor/building_card.hpp"
#include "view/overlays/cityadvisor/history_rows.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/overlays/shared/sub_tabs.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double activityRowHeight = 40;
constexpr double buildingRowHeight = 60;
constexpr double timeWidth = 120;
constexpr Vec2 pictureArea{100, buildingRowHeight};
constexpr double costWidth = 150;

/// The divider, the time, and the message between `left` and `right`.
void addRowTexts(const Ui& ui, const Group& parent, const HistoryRow& row, Vec2 size, double left, double right) {
    if (row.divider) addSeparator(parent, {0, 1}, size.x);
    addText(ui, parent,
            {.text = row.time,
             .at = {0, size.y / 2},
             .size = 15,
             .color = accentInk,
             .width = timeWidth - 10,
             .align = Align::Left,
             .oneLine = true});
    addText(ui, parent,
            {.text = row.message,
             .at = {left, size.y / 2},
             .size = 16,
             .color = toneColors[row.isDelete ? AdviceTone::Red : AdviceTone::Plain],
             .width = right - left,
             .align = Align::Left,
             .height = size.y});
}

void buildBuildingRow(AdvisorContext& context, const Group& parent, const HistoryRow& row, double width) {
    const Ui& ui = context.scene.ui;
    addRowTexts(ui, parent, row, {width, buildingRowHeight}, timeWidth + pictureArea.x, width - costWidth);
    addText(ui, parent,
            {.text = row.cost,
             .at = {width, buildingRowHeight / 2},
             .size = 16,
             .color = uiColour2,
             .width = costWidth - 10,
             .align = Align::Right,
             .oneLine = true});

    const Vec2 pictureAt = Vec2{timeWidth, 0} + pictureArea / 2;
    addThumbnail(context, parent, Rect::around(pictureAt, {55, 55}), *row.image);
    if (row.opensCard) addCardLink(context, parent, Rect::around(pictureAt, pictureArea), *row.image, row.cost);
}

void addActivityList(const AdvisorContext& context, const Group& page) {
    const Ui& ui = context.scene.ui;
    const TableView table = addHeadedList(context, page, ui.translate("activity log"));
    const Vec2 size{table.width(), activityRowHeight};
    const std::int64_t now = ui.loop.clock().unixSeconds();
    const std::vector<HistoryRow> rows = listActivity(ui.gameStats.messageLog.entries(), now, ui.language);
    if (rows.empty()) addEmptyMark(ui, page, context.pageSize / 2);
    for (const HistoryRow& row : rows) {
        table.addRow(size.y, [&ui, row, size](Group parent) { addRowTexts(ui, parent, row, size, timeWidth, size.x); });
    }
}

/// The list owns the request, so a reply to an earlier showing reaches nobody.
void addBuildingList(AdvisorContext& context, const Group& page) {
    SceneContext& scene = context.scene;
    const TableView table = addHeadedList(context, page, scene.ui.translate("buildings"));
    const Group indicator = addLoadingIndicator(scene.ui, page);
    const Vec2 middle = context.pageSize / 2;
    const auto showRows = [&context, &scene, page, table, indicator,
                           middle](const std::vector<BuildingHistoryEntry>& entries) {
        indicator.remove();
        if (entries.empty()) addEmptyMark(scene.ui, page, middle);
        const std::int64_t now = scene.ui.loop.clock().unixSeconds();
        for (const HistoryRow& row : listBuildingHistory(entries, now, scene.city.catalogue, scene.ui.language)) {
            table.addRow(buildingRowHeight, [&context, row, width = table.width()](Group parent) {
                buildBuildingRow(context, parent, row, width);
            });
        }
    };
    const auto showFailure = [&scene, page, indicator, middle] {
        indicator.remove();
        addEmptyMark(scene.ui, page, middle);
        addNoConnectionNote(scene.ui, page, middle + Vec2{0, 85});
    };
    scene.online.log.getBuildingHistory(table, {showRows, showFailure});
}

} // namespace

void buildHistoryTab(AdvisorContext& context, const Group& page) {
    const Ui& ui = context.scene.ui;
    if (!ui.gameStats.gates.gameOnline) return addActivityList(context, page);

    const TabPages lists =
        addSubTabs(ui, page, context.pageSize.x,
                   {{ui.translate("ACTIVITY"), [&context](Group list) { addActivityList(context, list); }},
                    {ui.translate("BUILDINGS")}});
    // Filled at once, so that the rows are there by the time the player turns to them.
    addBuildingList(context, lists.page(1));
}

} // namespace bm
