#include "view/overlays/citystats/figures/usage.hpp"

#include "view/ui/figure_texts.hpp"

namespace bm::stats {

LandTally LandUsage::total() const {
    LandTally sum;
    for (const LandUse use : usageRows) sum = {sum.number + uses[use].number, sum.tiles + uses[use].tiles};
    return sum;
}

int LandUsage::percentOfLand(int tiles) const {
    return roundToInt(divideOr(tiles, land) * 100);
}

std::string LandUsage::shareText(int tiles) const {
    if (tiles <= 0) return "";
    return tiles * 100 < land ? "< 1%" : percentText(percentOfLand(tiles));
}

Usage usageOf(const City& city) {
    LandUsage wholeMap{.land = maxTilesX * maxTilesY};
    int lockedTrees = 0;
    for (const TilePos at : mapTiles) {
        const Tile& tile = city.map[at];
        if (tile.isRoad() || tile.isRailway() || tile.isOverpass()) {
            ++wholeMap.uses[Cover::Transportation].number;
            ++wholeMap.uses[Cover::Transportation].tiles;
        }
        if (tile.building.isBuilt()) ++wholeMap.uses[landUseOf(*tile.building.spec)].number;

        const Occupancy& occupancy = city.map.getTileStats(at).occupancy;
        if (occupancy.building) ++wholeMap.uses[landUseOf(*occupancy.building)].tiles;
        if (occupancy.isTree && city.map.isTileLocked(at)) ++lockedTrees;
    }

    constexpr int tilesInArea = UnlockedAreas::tilesPerArea * UnlockedAreas::tilesPerArea;
    const int ownedAreas = UnlockedAreas::startAreas + city.gameStats.progress.unlockedAreas.countBought();
    LandUsage unlocked{ownedAreas * tilesInArea, wholeMap.uses};
    unlocked.uses[Cover::Trees].number -= lockedTrees;
    unlocked.uses[Cover::Trees].tiles -= lockedTrees;
    return {unlocked, wholeMap};
}

} // namespace bm::stats
