#include "view/render/heat_map_look.hpp"

#include "base/numbers.hpp"

namespace bm {

namespace {

constexpr Color brightGood{0, 0.75, 0};

} // namespace

Group addLandTint(const RenderContext& context, TilePos at) {
    const HeatCell cell = context.heatAt(at);
    if (cell.strength() <= 0 || !context.heat->colorLand) return {};

    const Picture diamond = context.art.icon("heatmap");
    const bool isOnEdge = !mapTiles.grownBy(-1).contains(at);
    Group tint = context.layers.graph.addGroup(gridToScreenXY(at));
    tint.addImage(diamond, {.size = tileSize, .color = cell.color(), .alpha = cell.strength() / (isOnEdge ? 1.5 : 2)});
    if (isOnEdge) return tint;

    for (const TileQuarter& quarter : tileQuarters) {
        const HeatCell first = context.heatAt(at + quarter.first);
        const HeatCell second = context.heatAt(at + quarter.second);
        tint.addImage(diamond, {.at = quarter.offset,
                                .size = tileSize / 2,
                                .color = first.isBad || second.isBad ? heatBad : brightGood,
                                .alpha = (first.strength() + second.strength()) / 6});
    }
    return tint;
}

Image addLevelBar(const RenderContext& context, TilePos anchor, const Group& building) {
    const HeatCell cell = context.heatAt(anchor);
    const Building& model = context.city.map[anchor].building;
    if (!context.city.gameStats.settings.advancedMode || !cell.addBar || cell.strength() <= 0.01 || model.isTree()) {
        return {};
    }
    return building.addImage(
        context.art.icon("gridviewbar" + std::to_string(barLevel(cell.strength()))),
        {.at = {0, -(model.size() - 1) * tileH / 2}, .size = Vec2{18, 90}, .anchor = anchors::bottom});
}

int barLevel(double strength) {
    return strength <= 0.05 ? 0 : std::min(ceilToInt(strength * 10), 10);
}

} // namespace bm
