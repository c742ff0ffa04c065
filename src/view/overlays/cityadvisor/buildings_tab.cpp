#include "base/log.hpp"
#include "city/world/city.hpp"
#include "city/world/prices.hpp"
#include "view/overlays/cityadvisor/advisor_tabs.hpp"
#include "view/overlays/cityadvisor/building_card.hpp"
#include "view/overlays/cityadvisor/kind_lists.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/overlays/shared/sub_tabs.hpp"
#include "view/overlays/shared/type_filter.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/widgets/choice_menu.hpp"

namespace bm {
namespace {

constexpr TypeFilter menuOrder[] = {
    std::nullopt,
    BuildingType::Residential,
    BuildingType::Commercial,
    BuildingType::Industrial,
    BuildingType::Community,
    BuildingType::Sports,
    BuildingType::Utilities,
    BuildingType::Transport,
    BuildingType::Arcologies,
    BuildingType::Decorations,
};

constexpr std::size_t kindsPerRow = 6;
constexpr double kindRowHeight = 80;
constexpr double pictureShare = 0.86; ///< of a column's width
constexpr Vec2 totalBarSize{300, 35};
constexpr Vec2 filterBoxSize{190, 38};
constexpr double cardGateDelayMs = 500;

void addCountBadge(const SceneContext& scene, const Group& row, Vec2 at, const BuildingSpec& kind) {
    const int count = scene.city.map.buildingsPlaced[kind];
    if (count < 2) return;

    const bool isTooMany = isBadForRanking(scene.city, kind);
    scene.ui.assets.getImage(row, "roundall",
                             {.at = at, .size = Vec2{22, 22}, .color = isTooMany ? warningRed : white});
    addText(scene.ui, row,
            {.text = std::to_string(count),
             .at = at,
             .size = 11,
             .color = isTooMany ? white : black,
             .width = 18,
             .font = Font::Bold,
             .oneLine = true});
}

void buildKindRow(AdvisorContext& context, const Group& row, const std::vector<const BuildingSpec*>& kinds,
                  double width) {
    const Vec2 cell{width / kindsPerRow, kindRowHeight};
    Vec2 at = cell / 2;
    for (const BuildingSpec* kind : kinds) {
        addThumbnail(context, row, Rect::around(at, {cell.x * pictureShare, cell.y - 4}), *kind);
        addCountBadge(context.scene, row, {at.x + cell.x * 0.3, 16}, *kind);
        addCardLink(context, row, Rect::around(at, cell), *kind);
        at.x += cell.x;
    }
}

void addGroupRows(AdvisorContext& context, const TableView& table, const KindGroup& group) {
    const double width = table.width();
    table.addRow(listHeaderHeight, [&ui = context.scene.ui, type = group.type, width](Group row) {
        addListHeader(ui, row, width, filterName(ui, type));
    });
    for (std::size_t first = 0; first < group.kinds.size(); first += kindsPerRow) {
        const auto inRow = std::span(group.kinds).subspan(first, std::min(kindsPerRow, group.kinds.size() - first));
        table.addRow(kindRowHeight, [&context, kinds = std::vector(inRow.begin(), inRow.end()), width](Group row) {
            buildKindRow(context, row, kinds, width);
        });
    }
}

void addTotal(const Ui& ui, const Group& page, Vec2 at, std::size_t total) {
    addFadedBar(page, {.at = at, .size = totalBarSize, .color = Color::grey(0.1), .alpha = 0.8});
    addText(ui, page,
            {.text = total == 0 ? ui.translate("none") : buildingCountText(ui, total),
             .at = at,
             .size = 16,
             .color = accentInk});
}

/// Fills the half of the page that starts at `left`.
void addKindList(AdvisorContext& context, const Group& page, KindList list, const std::string& heading, double left) {
    const double half = context.pageSize.x / 2;
    const double headingWidth = half - filterBoxSize.x - 2.5 * listMargin;
    const TableView table =
        addHeadedList(context, page, heading, left + listMargin, left + half - listMargin, headingWidth);

    std::size_t total = 0;
    for (const KindGroup& group : listKinds(context.scene.city, list, context.categoryFilter)) {
        addGroupRows(context, table, group);
        total += group.kinds.size();
    }
    // Room for the last row to rise clear of the total.
    table.addRow(totalBarSize.y + 10, [](Group) {});
    addTotal(context.scene.ui, page, {left + half / 2, context.pageSize.y - totalBarSize.y / 2 - 10}, total);
    logLine("{}: {}", heading, total);
}

void openCategoryMenu(AdvisorContext& context, const Group& page, Vec2 at) {
    Ui& ui = context.scene.ui;
    const FilterMenuOptions options{.at = context.root.toLocal(page.toScreen(at)),
                                    .filters = {std::begin(menuOrder), std::end(menuOrder)},
                                    .chosen = context.categoryFilter,
                                    .isModal = true};

    context.cardGate = false;

    const Group menu = showFilterMenu(ui, context.root, options, [&context, page](TypeFilter chosen) {
        context.categoryFilter = chosen;
        buildBuildingsTab(context, page);
    });
    menu.onRemoved(context.overlay.scope,
                   [&context] { context.root.after(cardGateDelayMs, [&context] { context.cardGate = true; }); });
}

} // namespace

void buildBuildingsTab(AdvisorContext& context, const Group& page) {
    const Ui& ui = context.scene.ui;
    page.clear();
    addKindList(context, page, KindList::InCity, ui.translate("in your city"), 0);
    addKindList(context, page, KindList::NotInCity, ui.translate("not in your city"), context.pageSize.x / 2);

    const Vec2 at{context.pageSize.x - listMargin - filterBoxSize.x / 2, topBandHeight / 2 + 4};
    addDropDownBox(ui, page, Rect::around(at, filterBoxSize), filterName(ui, context.categoryFilter),
                   [&context, page, at] {
                       openCategoryMenu(context, page, at + Vec2{0, filterBoxSize.y / 2 + 4});
                   });
}

} // namespace bm
