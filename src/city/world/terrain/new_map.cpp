#include "city/world/terrain/new_map.hpp"

#include "base/log.hpp"
#include "city/world/city.hpp"
#include "city/world/edge_trees.hpp"
#include "city/world/terrain/height_map.hpp"
#include "city/world/water.hpp"

namespace bm {
namespace {

/// A range of tree numbers.
struct TreeKinds {
    int first;
    int last;
};

constexpr TreeKinds conifers{101, 104};

/// What grows from a height above the water level upwards. Woods near the shore spread to the tiles beside them.
struct ForestBand {
    double aboveWater;
    TreeKinds kinds;
    bool spreads;
};

constexpr ForestBand forestBands[] = {
    {0.07, conifers, false}, {0.06, {1, 5}, false},  {0.05, {105, 110}, false},
    {0.04, {6, 10}, true},   {0.03, {22, 30}, true}, {0, {15, 21}, true},
};
constexpr double treeLine = 0.12;

constexpr Piece pondPiece = 15;
constexpr TurnedPieces shoreCorners{7};

/// Every fifth diagonal stays clear, which thins the woods evenly.
bool isSeedbed(TilePos at) {
    return (at.x + at.y) % 5 != 0;
}

double drawChance(Random& random) {
    return random.between(0, 100) / 100.0;
}

void put(City& city, TilePos at, const BuildingSpec& spec) {
    city.map.edit(at).setBuilding({.spec = &spec});
}

const BuildingSpec& tree(const City& city, int number) {
    return city.catalogue.at(treeName(number));
}

void plant(City& city, TilePos at, TreeKinds kinds) {
    const Tile& tile = city.map[at];
    if (!tile.building && !tile.isWater) put(city, at, tree(city, city.random.between(kinds.first, kinds.last)));
}

void layGround(City& city, const TerrainGrid& grid, int groundType) {
    for (TilePos at : gridTiles) {
        Tile& tile = city.map.edit(at);
        tile.noise = mclamp(grid[at].noise, seaFloor, 0.65);
        tile.isWater = grid[at].isWater;
        tile.groundType = static_cast<std::uint8_t>(mclamp(groundType, 0, maxGroundTextures));
    }
}

void growForests(City& city, double waterLevel, double probability) {
    for (TilePos at : mapTiles) {
        const double height = city.map[at].noise;
        if (!isSeedbed(at) || height <= waterLevel || height > waterLevel + treeLine) continue;
        if (drawChance(city.random) > probability) continue;

        const ForestBand* band = forestBands;
        while (height < waterLevel + band->aboveWater) ++band;
        plant(city, at, band->kinds);
        if (!band->spreads) continue;
        for (Side side : allSides) plant(city, neighbour(at, side), conifers);
    }
}

/// Fills in ponds of one tile and puts plants into shore corners, going by the pieces in `shores`.
void dressShores(City& city, const TerrainGrid& shores, double probability) {
    for (TilePos at : mapTiles) {
        const Piece piece = shores[at].index;
        if (piece == pondPiece) {
            city.map.edit(at).isWater = false;
        } else if (shoreCorners.contains(piece) && !city.map[at].building && isSeedbed(at) &&
                   drawChance(city.random) < probability) {
            put(city, at, tree(city, firstShoreTree + piece - shoreCorners.first));
        }
    }
}

/// A city's happiness is measured against that of the nature it started with.
void setStartHappiness(City& city) {
    double happiness = 0;
    for (TilePos at : mapTiles) {
        const Building& building = city.map[at].building;
        if (building && building->type == BuildingType::Decorations) happiness += building->happiness;
    }
    city.gameStats.totals.startHappiness = happiness;
    city.gameStats.totals.happiness = happiness;
}

void countStartCity(Counters& counters) {
    counters.byType[BuildingType::Residential].buildings = 1;
    counters.byType[BuildingType::Commercial].buildings = 1;
    counters.byType[BuildingType::Industrial].buildings = 0;
    counters.byType[BuildingType::Utilities].buildings = 4;
    counters.byType[BuildingType::Community].buildings = 1;
    counters.byType[BuildingType::Decorations].buildings = 1;
    counters.totalRoadsPlaced = 24;
}

} // namespace

void fillFirstMap(City& city, const std::function<void()>& placeStartCity) {
    constexpr double treeProbability = 0.5;
    TerrainGrid grid = generateFirstMap(city.random);
    layGround(city, grid, 0);
    growForests(city, baseWaterLevel, treeProbability);
    placeStartCity();
    countStartCity(city.gameStats.counters);

    // The start city has changed the shores in and around it.
    for (TilePos at : mapTiles) grid[at].index = getWaterTileIndex(city.map, at);
    dressShores(city, grid, treeProbability);
    placePadlocks(city);
    setStartHappiness(city);
}

void fillResetMap(City& city, const LandscapeChoice& choice) {
    // The woods begin one step above the water line of the preview.
    const double waterLevel = 0.41 + choice.water / 1000.0;
    const double treeProbability = mclamp(choice.trees / 100.0, 0.1, 1);
    layGround(city, choice.grid, choice.groundType);
    growForests(city, waterLevel, treeProbability);
    dressShores(city, choice.grid, treeProbability);
    placePadlocks(city);
    setStartHappiness(city);
}

void placePadlocks(City& city) {
    if (!city.gameStats.gates.myMap) return;
    const UnlockedAreas& areas = city.gameStats.progress.unlockedAreas;
    const BuildingSpec& padlock = city.catalogue.at(padlockName);
    for (int x = 1; x <= UnlockedAreas::areasPerSide; ++x) {
        for (int y = 1; y <= UnlockedAreas::areasPerSide; ++y) {
            if (!areas.isUnlocked(x, y)) put(city, TilePos{x, y} * UnlockedAreas::tilesPerArea, padlock);
        }
    }
    logLine("citySize = {}, max = {}", areas.countBought(), UnlockedAreas::maxCitySize);
}

} // namespace bm
