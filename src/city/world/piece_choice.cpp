#include "city/world/piece_choice.hpp"

#include "city/world/city_map.hpp"
#include "city/world/road_junctions.hpp"

#include <span>

namespace bm {
namespace {

using enum Side;

/// The plain piece of each shape, by `NeighbourMask`. Only the crossing differs between the networks.
constexpr Piece basicPieces[] = {0, 1, 3, 5, 4, 7, 10, 14, 2, 8, 9, 12, 6, 11, 13};

/// Other looks of a junction. A tile that has one keeps it for as long as it keeps its shape.
struct KeptVariants {
    NeighbourMask shape;
    PieceSet pieces;
};

struct NeighbourHolds {
    Side side;
    PieceSet pieces;
};

enum Needs { either, both };

/// A curve or junction turns diagonal to meet a diagonal neighbour, so that a staircase becomes one straight line.
struct Diagonal {
    NeighbourMask shape;
    Piece piece;
    Needs needs;
    NeighbourHolds first;
    NeighbourHolds second;
};

/// All that sets one network's choice of pieces apart from another's.
struct Tiling {
    Piece offset;
    Piece crossing;
    std::span<const KeptVariants> kept;
    std::span<const Diagonal> diagonals; ///< The first that applies is taken.
};

constexpr KeptVariants roadVariants[] = {
    {{up, down, left, right}, "27-38, 59-66"},
    {{down, left, right}, "15, 16, 25, 45, 47, 48, 57, 69, 73"},
    {{up, left, right}, "17, 18, 23, 43, 49, 50, 55, 67, 71"},
    {{up, down, right}, "21, 22, 24, 44, 53, 54, 56, 68, 72"},
    {{up, down, left}, "19, 20, 26, 46, 51, 52, 58, 70, 74"},
};

// The road pieces with a diagonal between these two sides.
constexpr PieceSet upRight = "40, 43, 44, 50, 54";
constexpr PieceSet upLeft = "39, 43, 46, 49, 51";
constexpr PieceSet downRight = "41, 44, 45, 48, 53";
constexpr PieceSet downLeft = "42, 45, 46, 47, 52";

constexpr Diagonal roadDiagonals[] = {
    {{up, left}, 39, either, {left, downRight}, {up, downRight}},
    {{up, right}, 40, either, {up, downLeft}, {right, downLeft}},
    {{down, right}, 41, either, {right, upLeft}, {down, upLeft}},
    {{down, left}, 42, either, {left, upRight}, {down, upRight}},
    {{down, left, right}, 45, both, {left, upRight}, {right, upLeft}},
    {{down, left, right}, 47, either, {left, upRight}, {down, upRight}},
    {{down, left, right}, 48, either, {right, upLeft}, {down, upLeft}},
    {{up, left, right}, 43, both, {left, downRight}, {right, downLeft}},
    {{up, left, right}, 49, either, {left, downRight}, {up, downRight}},
    {{up, left, right}, 50, either, {up, downLeft}, {right, downLeft}},
    {{up, down, right}, 44, both, {up, downLeft}, {down, upLeft}},
    {{up, down, right}, 53, either, {right, upLeft}, {down, upLeft}},
    {{up, down, right}, 54, either, {up, downLeft}, {right, downLeft}},
    {{up, down, left}, 46, both, {up, downRight}, {down, upRight}},
    {{up, down, left}, 52, either, {left, upRight}, {down, upRight}},
    {{up, down, left}, 51, either, {left, downRight}, {up, downRight}},
};

constexpr KeptVariants trackVariants[] = {
    {{up, down, left, right}, "24, 25"}, {{down, left, right}, "15, 16"}, {{up, left, right}, "17, 18"},
    {{up, down, right}, "21, 22"},       {{up, down, left}, "19, 20"},
};

constexpr Diagonal trackDiagonals[] = {
    {{up, left}, 26, either, {left, "28"}, {up, "28"}},
    {{up, right}, 27, either, {right, "29"}, {up, "29"}},
    {{down, right}, 28, either, {right, "26"}, {down, "26"}},
    {{down, left}, 29, either, {left, "27"}, {down, "27"}},
};

constexpr KeptVariants overpassVariants[] = {
    {{up, down, left, right}, "133-138"}, {{down, left, right}, "127, 131"}, {{up, left, right}, "125, 129"},
    {{up, down, right}, "126, 130"},      {{up, down, left}, "128, 132"},
};

constexpr Tiling roadTiling{0, 33, roadVariants, roadDiagonals};
constexpr Tiling trackTiling{0, 23, trackVariants, trackDiagonals};
constexpr Tiling overpassTiling{overpassOffset, 139, overpassVariants, {}};
constexpr EnumArray<Network, Tiling> tilings{roadTiling, trackTiling, trackTiling, overpassTiling, trackTiling};

/// The road crossing that leaves room for a building in its middle.
constexpr Piece crossingAroundBuilding = 38;

bool canBeRetiled(const Tile& tile, Network network) {
    if (tile.piece(network) == 0) return false;
    return network == Network::overpass || network == Network::subway || !(tile.isBridge() || tile.isTunnelExit());
}

bool connects(const CityMap& map, Network network, TilePos at, Side side) {
    const Tile& other = map[neighbour(at, side)];
    const bool isOpen = connectsFrom(network, side, other.piece(network));
    switch (network) {
    case Network::road: return roadConnects(map[at], side, other);
    case Network::subway: return isOpen || other.building.hasSubway();
    case Network::railway:
        return isOpen && (!other.isTunnelExit() || other.indexRailway() == railwayExits.towards(opposite(side)));
    default: return isOpen;
    }
}

NeighbourMask neighbourMask(const CityMap& map, Network network, TilePos at) {
    NeighbourMask mask;
    for (const Side side : allSides) {
        if (isOnMap(neighbour(at, side)) && connects(map, network, at, side)) mask.add(side);
    }
    return mask;
}

bool isCalledFor(const Diagonal& diagonal, const CityMap& map, Network network, TilePos at) {
    const auto isMet = [&](const NeighbourHolds& test) {
        return test.pieces.contains(map[neighbour(at, test.side)].piece(network));
    };
    if (map[at].piece(network) == diagonal.piece) return true;
    return diagonal.needs == both ? isMet(diagonal.first) && isMet(diagonal.second)
                                  : isMet(diagonal.first) || isMet(diagonal.second);
}

std::optional<Piece> chooseFromTables(const CityMap& map, Network network, TilePos at, NeighbourMask mask) {
    const Tiling& tiling = tilings[network];
    for (const KeptVariants& variants : tiling.kept) {
        if (variants.shape == mask && variants.pieces.contains(map[at].piece(network))) return std::nullopt;
    }
    for (const Diagonal& diagonal : tiling.diagonals) {
        if (diagonal.shape == mask && isCalledFor(diagonal, map, network, at)) return diagonal.piece;
    }
    if (mask.count() == 0) return 0;
    return mask.count() == 4 ? tiling.crossing : basicPieces[mask.bits()] + tiling.offset;
}

} // namespace

std::optional<Piece> choosePiece(const CityMap& map, Network network, TilePos at, Pass pass) {
    const Tile& tile = map[at];
    if (!canBeRetiled(tile, network)) return std::nullopt;

    const NeighbourMask mask = neighbourMask(map, network, at);
    if (network == Network::road && isHighway(tile.indexRoad())) return chooseHighwayPiece(map, at, mask, pass);
    if (mask.count() <= 1 && pass != Pass::full) return std::nullopt;

    if (network == Network::road && mask.count() == 4 && tile.building) return crossingAroundBuilding;
    if (network == Network::path && tile.isWater && mask.isStraight()) return shortFootbridges.along(mask.first());
    return chooseFromTables(map, network, at, mask);
}

bool doesRailwayFormAnInvalidConnection(const CityMap& map, TilePos at, Piece piece) {
    struct Clash {
        Piece piece;
        Side side;
        Piece neighbourPiece;
    };
    constexpr Clash clashes[] = {{26, left, 27},  {26, up, 29},   {27, right, 26}, {27, up, 28},
                                 {28, right, 29}, {28, down, 27}, {29, left, 28},  {29, down, 26}};
    return std::any_of(std::begin(clashes), std::end(clashes), [&](const Clash& clash) {
        return clash.piece == piece && map[neighbour(at, clash.side)].indexRailway() == clash.neighbourPiece;
    });
}

} // namespace bm
