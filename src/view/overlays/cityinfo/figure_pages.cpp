#include "view/overlays/cityinfo/figure_pages.hpp"

#include "city/online/online.hpp"
#include "engine/display/scroll_view.hpp"
#include "view/overlays/cityinfo/city_figures.hpp"
#include "view/overlays/shared/city_rename.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr double margin = 20;
constexpr double indent = 20;
constexpr double buttonWidth = 190;
constexpr int mostProgressRows = 10;
constexpr double statisticsRowHeight = 32;

void addFigure(SceneContext& scene, const Group& parent, const FigureRow& figure, const RowOptions& place) {
    const Ui& ui = scene.ui;
    const Group row = addRow(parent, place);
    const double valueX = place.size.x * 0.36;
    const double buttonX = place.size.x - buttonWidth / 2 - 6;
    const auto addCell = [&](const std::string& text, double from, double to, const Color& color) {
        return addText(ui, row,
                       {.text = text,
                        .at = {from, 0},
                        .size = 18,
                        .color = color,
                        .width = to - from - indent,
                        .align = Align::Left,
                        .oneLine = true});
    };
    const auto addButton = [&](const std::string& text) {
        return newButton(ui, row, {.text = text, .at = {buttonX, 0}, .size = {buttonWidth, 36}});
    };

    addCell(figure.label, indent, valueX, uiColour2);
    const bool hasButton = figure.action != FigureRow::Action::None;
    const Label value = addCell(figure.value, valueX, place.size.x - (hasButton ? buttonWidth : 0), figure.color);
    if (figure.action == FigureRow::Action::Rename) {
        addButton(ui.translate("rename")).onRelease([&scene, value] { askForCityName(scene, value); });
    } else if (figure.action == FigureRow::Action::ContactSupport) {
        addButton(ui.translate("contact support")).onRelease([&scene] { scene.online.support.show(); });
    }
}

} // namespace

void buildProgressPage(SceneContext& scene, const Group& page, Vec2 size) {
    const Vec2 rowSize{size.x - 2 * margin, (size.y - 2 * margin) / mostProgressRows};
    int index = 0;
    for (const FigureRow& figure : progressFigures(scene.city, scene.online.link.isServerInReach())) {
        addFigure(scene, page, figure,
                  {.at = {margin, margin + (index + 0.5) * rowSize.y}, .size = rowSize, .index = index});
        ++index;
    }
}

void buildStatisticsPage(SceneContext& scene, const Group& page, Vec2 size) {
    const Rect area{margin, 6, size.x - margin, size.y - 2};
    const ScrollView list(page, {.at = area.centre(), .size = area.size(), .endPadding = 45});
    const Vec2 rowSize{area.width(), statisticsRowHeight};
    double y = 0;
    for (const FigureSection& section : lifetimeFigures(scene.city)) {
        if (y > 0) addSeparator(list.content(), {0, y}, area.width());
        addSectionHeading(scene.ui, list.content(), section.heading, {indent, y + 28});
        y += 54;
        for (int i = 0; i < std::ssize(section.rows); ++i, y += rowSize.y) {
            addFigure(scene, list.content(), section.rows[i],
                      {.at = {0, y + rowSize.y / 2}, .size = rowSize, .index = i});
        }
        y += margin;
    }
    addBottomFade(page, area);
}

} // namespace bm
