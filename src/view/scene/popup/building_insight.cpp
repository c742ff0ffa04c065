#include "view/scene/popup/building_insight.hpp"

#include "base/numbers.hpp"
#include "city/catalogue/kernels.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/bars.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

constexpr double leftColumn = -200;
constexpr double rightColumn = 60;
constexpr double rowHeight = 24;

struct CoverageRow {
    CityService service;
    double x;
    int row;
    Color color;
};

constexpr CoverageRow coverageRows[] = {
    {CityService::Police, leftColumn, 2, {0, 0, 0.6}},
    {CityService::Fire, rightColumn, 0, {0.6, 0, 0}},
    {CityService::Health, rightColumn, 1, {0, 0.6, 0}},
    {CityService::Education, rightColumn, 2, {0.6, 0.6, 0}},
};

BarOptions percentBar(double x, int row, double value) {
    return {.at = {x, row * rowHeight},
            .size = {140, 18},
            .scale = value,
            .text = fmt::format("{}%", roundToInt(value * 100)),
            .fontSize = 12,
            .time = 0,
            .strokeWidth = 0};
}

void addBars(SceneContext& scene, TilePos anchor) {
    const Building& building = scene.city.map[anchor].building;
    const Group bars = scene.mapControls->group().addGroup();
    scene.mapControls->pin(bars, {0, -80});

    newHappinessBar(scene.ui, bars, percentBar(leftColumn, 0, 1 + building.happinessFactor));

    BarOptions air = percentBar(leftColumn, 1, std::min(std::abs(building.pollutionFactor), 1.0));
    const bool isFoul = building.pollutionFactor < 0;
    air.gradient = isFoul ? Gradient{{0.2, 0, 0}, {0.5, 0, 0}} : Gradient{{0, 0.2, 0}, {0, 0.4, 0}};
    if (isFoul) air.text = '-' + air.text;
    newCoverageBar(scene.ui, bars, air);

    for (const auto& [service, x, row, color] : coverageRows) {
        BarOptions bar = percentBar(x, row, mclamp(scene.city.map.getTileStats(anchor).coverage[service], 0, 1));
        bar.color = color;
        newCoverageBar(scene.ui, bars, bar);
    }
}

void paintPollution(SceneContext& scene, TilePos anchor) {
    const BuildingSpec& kind = *scene.city.map[anchor].building.spec;
    const Color color = kind.pollution > 0 ? Color{0.6, 0.1, 0.1} : Color{0, 0.4, 0};
    const Picture diamond = scene.ui.assets.getFill("heatmap");
    const auto strength = [&](TilePos tile) {
        return isOnMap(tile) ? radiation(kind.size, tile.x - anchor.x, tile.y - anchor.y) / 2 : 0;
    };

    const Group& layer = scene.layers.advancedMode;
    const Group spread = layer.addGroup();
    for (const TilePos tile : footprint(anchor, kind.size).grownBy(radiationMargin).clippedTo(mapTiles)) {
        const Vec2 centre = gridToScreenXY(tile);
        const Vec2 size{tileW, tileH};
        spread.addImage(diamond, {.at = centre, .size = size, .color = color, .alpha = strength(tile)});
        for (const auto& [offset, first, second] : tileQuarters) {
            const double blend = (strength(tile + first) + strength(tile + second)) / 2;
            spread.addImage(diamond, {.at = centre + offset, .size = size / 2, .color = color, .alpha = blend});
        }
    }
    layer.setAlpha(1);
    spread.setAlpha(0);
    spread.fadeIn(500);
    scene.mapControls->group().onRemoved(spread, [spread] { spread.remove(); });
}

} // namespace

void addBuildingInsight(SceneContext& scene, TilePos anchor) {
    addBars(scene, anchor);
    paintPollution(scene, anchor);
}

} // namespace bm
