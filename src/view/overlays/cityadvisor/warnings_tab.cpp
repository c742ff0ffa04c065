#include "city/world/city.hpp"
#include "view/overlays/cityadvisor/advisor_tabs.hpp"
#include "view/overlays/cityadvisor/building_warnings.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/overlay.hpp"

namespace bm {
namespace {

constexpr double rowHeight = 60;
constexpr double iconPitch = 30;
constexpr double pictureX = 215;
constexpr double textX = 265;

void buildRow(const AdvisorContext& context, const Group& row, const WarningEntry& entry, double width) {
    const Ui& ui = context.scene.ui;
    const double y = rowHeight / 2;

    double iconX = 20;
    for (const WarningCode code : entry.warnings) {
        ui.assets.getImage(row, warningIcon(code), {.at = {iconX, y}, .size = Vec2{40, 40}});
        iconX += iconPitch;
    }
    addThumbnail(context, row, Rect::around({pictureX, y}, {55, 55}), *entry.kind);
    addText(ui, row,
            {.text = entry.text(ui.language),
             .at = {textX, y},
             .size = 16,
             .color = toneColors[entry.tone()],
             .width = width - textX,
             .align = Align::Left,
             .height = rowHeight - 6});

    const results::GotoBuilding result{entry.kind->name, entry.anchor};
    onClick(addTouchArea(row, {width / 2, y}, {width, rowHeight}),
            [&overlay = context.overlay, result] { overlay.close(result); });
}

} // namespace

void buildWarningsTab(AdvisorContext& context, const Group& page) {
    const Ui& ui = context.scene.ui;
    const TableView table = addHeadedList(context, page, ui.translate("buildings needing attention"));
    const std::vector<WarningEntry> entries = listWarnings(context.scene.city.map);
    if (entries.empty()) {
        addText(ui, page,
                {.text = ui.translate("well done! no buildings have any issues"),
                 .at = page.toLocal(ui.screen().centre()),
                 .size = 18,
                 .color = uiColour1});
    }

    for (const WarningEntry& entry : entries) {
        const bool isFirst = table.rowCount() == 0;
        table.addRow(rowHeight, [&context, entry, isFirst, width = table.width()](Group row) {
            if (!isFirst) addSeparator(row, {}, width);
            buildRow(context, row, entry, width);
        });
    }
}

} // namespace bm
