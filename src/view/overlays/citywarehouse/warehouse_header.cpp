#include "view/overlays/citywarehouse/warehouse_header.hpp"

#include "city/actions/warehouse_stock.hpp"
#include "city/world/city.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/building_strip.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"
#include "view/ui/widgets/choice_menu.hpp"

namespace bm {
namespace {

constexpr double bandHeight = 68;
constexpr double columnWidth = 236;
constexpr Vec2 dropDownSize{190, 38};

constexpr double columnX(int column) {
    return (column - 1.5) * columnWidth;
}

} // namespace

WarehouseHeader::WarehouseHeader(const SceneContext& scene, const Group& root, std::function<void()> onFilterChanged)
    : scene_(scene), onFilterChanged_(std::move(onFilterChanged)), root_(root),
      band_(root.addGroup({Screen::reference.x / 2, stripTopBarHeight + bandHeight / 2})) {}

void WarehouseHeader::refresh() {
    const Ui& ui = scene_.ui;
    const WarehouseStock stock = takeStock(scene_.city, filter_);
    const int capacity = scene_.gameStats.warehouse.capacity();
    const std::string value = moneyText(ui.language, stock.value) + " - " + buildingCountText(ui, stock.buildings);
    const std::string usage = ui.translate("<> of <> spaces", stock.slots.size(), capacity);

    band_.clear();
    addFadedBar(band_, {.size = {ui.screen().width + 60, bandHeight}, .alpha = 0.96});
    addFigure(0, ui.translate("warehouse capacity"), ui.translate("<> of <> spaces", capacity, maxWarehouseSpace));
    addFigure(1, ui.translate("warehouse value"), stock.value > 0 ? value : ui.translate({"none", "amount"}));
    addFigure(2, ui.translate("warehouse usage"), stock.value > 0 ? usage : ui.translate("none"));
    addFilterBox();
}

void WarehouseHeader::addFigure(int column, std::string label, std::string value) const {
    const auto addLine = [&](std::string text, double y, double size, const Color& color) {
        addText(scene_.ui, band_,
                {.text = std::move(text),
                 .at = {columnX(column), y},
                 .size = size,
                 .color = color,
                 .width = columnWidth - 16,
                 .oneLine = true});
    };
    addLine(std::move(label), -13, 15, uiColour2);
    addLine(std::move(value), 11, 20, uiColour1);
}

void WarehouseHeader::addFilterBox() {
    std::function<void()> open;
    if (filtersOnOffer().size() > 1) open = [this] { openFilterMenu(); };
    addDropDownBox(scene_.ui, band_, Rect::around({columnX(3), 0}, dropDownSize), filterName(scene_.ui, filter_), open);
}

void WarehouseHeader::openFilterMenu() {
    if (menu_) return; // This touch is the one that closes it.
    const Vec2 at = band_.position() + Vec2{columnX(3), dropDownSize.y / 2 + 5};
    menu_ = showFilterMenu(scene_.ui, root_, {.at = at, .filters = filtersOnOffer(), .chosen = filter_},
                           [this](TypeFilter chosen) {
                               if (std::exchange(filter_, chosen) != chosen) onFilterChanged_();
                           });
}

std::vector<TypeFilter> WarehouseHeader::filtersOnOffer() const {
    std::vector<TypeFilter> filters{std::nullopt};
    for (const BuildingType type : enumValues<BuildingType>()) {
        if (type == filter_ || takeStock(scene_.city, type).buildings > 0) filters.emplace_back(type);
    }
    return filters;
}

} // namespace bm
