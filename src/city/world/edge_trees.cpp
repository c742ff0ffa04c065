#include "city/world/edge_trees.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

using Trees = std::vector<std::string>;

/// The free corner of a curve. A path or a road that shares the tile must bend the same way.
struct CornerTree {
    PieceSet roads;
    PieceSet paths;
    PieceSet overpasses;
    PieceSet railways;
    const char* tree;
    const char* treeByRoadAndRailway;
};

constexpr CornerTree cornerTrees[] = {
    {"7, 39", "1, 4, 7, 26", "117", "7, 26", "t13", "t13"},
    {"8, 40", "1, 2, 8, 27", "118", "8, 27", "t14", "t14"},
    {"9, 41", "2, 3, 9, 28", "", "9, 28", "t11", "t139"},
    {"10, 42", "3, 4, 10, 29", "120", "10, 29", "t12", "t12"},
};

/// Trees beside track without a road, and the paths that leave room for them.
struct TrackTrees {
    PieceSet railways;
    PieceSet paths;
    std::array<const char*, 3> trees;
};

constexpr TrackTrees trackTrees[] = {
    {"7", "7, 26", {"t13"}},
    {"8", "8, 27", {"t14"}},
    {"9, 28", "9, 28", {"t133", "t131", "t139"}},
    {"10", "10, 29", {"t12"}},
    {"26", "7, 26", {"t138", "t13"}},
    {"27", "8, 27", {"t137", "t14"}},
    {"29", "10, 29", {"t136", "t12"}},
    {"1, 3, 5, 14, 19, 20", "1, 3, 5, 7, 14, 19, 20", {"t132"}},
    {"2, 4, 6, 11, 17, 18", "2, 4, 6, 7, 8, 11, 17, 18", {"t135"}},
    {"12, 13, 15, 16, 21-25", "1-8, 10-27, 29", {"t134"}},
    {"30, 32", "", {"t132"}},
    {"31, 33", "", {"t135"}},
};

/// The trees over the eight road and highway tunnel exits are numbered from here.
constexpr int firstTunnelTree = 140;

bool isAbsentOrOneOf(const Tile& tile, Network network, const PieceSet& pieces) {
    return !tile.has(network) || pieces.contains(tile.piece(network));
}

const char* treeInCurve(const Tile& tile) {
    for (const CornerTree& corner : cornerTrees) {
        const bool curves =
            tile.isOverpass() ? corner.overpasses.contains(tile.indexOverpass()) : tile.isRoad() && !tile.isRailway();
        if (curves && isAbsentOrOneOf(tile, Network::Road, corner.roads) &&
            isAbsentOrOneOf(tile, Network::Path, corner.paths)) {
            return corner.tree;
        }
    }
    return nullptr;
}

Trees treesByRoadAndRailway(const Tile& tile) {
    for (const CornerTree& corner : cornerTrees) {
        if (corner.railways.contains(tile.indexRailway()) && corner.roads.contains(tile.indexRoad())) {
            return {corner.treeByRoadAndRailway};
        }
    }
    return {};
}

Trees treesByRailway(const Tile& tile) {
    for (const TrackTrees& row : trackTrees) {
        if (row.railways.contains(tile.indexRailway()) && isAbsentOrOneOf(tile, Network::Path, row.paths)) {
            return {row.trees.begin(), std::find(row.trees.begin(), row.trees.end(), nullptr)};
        }
    }
    return {};
}

} // namespace

std::string treeName(int number) {
    return "t" + std::to_string(number);
}

Trees getTree(const CityMap& map, TilePos at) {
    const Tile& tile = map[at];
    if (tile.building.isTree()) return {};

    const bool pathOnly = tile.isPath() && !tile.isRoad() && !tile.isOverpass() && !tile.isRailway();
    if (pathOnly && tile.indexPath() == 0) return {}; // a damaged save may hold a path without a piece
    if (pathOnly && tile.indexPath() < footbridgeSpans.first) return {"tp" + std::to_string(tile.indexPath())};

    if (roadExits.contains(tile.indexRoad()) || highwayExits.contains(tile.indexRoad())) {
        return {treeName(firstTunnelTree + tile.indexRoad() - roadExits.first)};
    }
    if (const char* tree = treeInCurve(tile)) return {tree};

    if (!tile.isRailway() || map.getTileStats(at).isStation) return {};
    return tile.isRoad() ? treesByRoadAndRailway(tile) : treesByRailway(tile);
}

void refitTree(City& city, TilePos at) {
    const Building old = city.map[at].building;
    if (!old.isTree()) return;
    removeTree(city, at);

    const Trees trees = getTree(city.map, at);
    if (!trees.empty()) putBuilding(city, at, city.catalogue.at(trees.front()), old.upgrade);
}

} // namespace bm
