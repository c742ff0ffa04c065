/*
 * Chooses a tile's piece from the sides on which its neighbours are open to it. `choosePiece`
 * first turns away tiles that must stay as they are, gathers the open sides into a mask, and
 * settles highways, loose ends and special cases; the rest goes to the tables of the network.
 * There a variant that still fits comes before a diagonal, and a diagonal before the plain piece.
 * Nothing is written here, so an answer holds only for the neighbours as they stand at the call.
 */
#include "city/world/piece_choice.hpp"

#include "city/world/city_map.hpp"
#include "city/world/road_junctions.hpp"

#include <iterator>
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

// Whether one of the two neighbours is enough to call for the diagonal, or both must.
enum Needs { Either, Both };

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
    // A final piece number, to which `offset` is not added.
    Piece crossing;
    std::span<const KeptVariants> kept;
    std::span<const Diagonal> diagonals; ///< The first that applies is taken.
};

constexpr KeptVariants roadVariants[] = {
    {{Up, Down, Left, Right}, "27-38, 59-66"},
    {{Down, Left, Right}, "15, 16, 25, 45, 47, 48, 57, 69, 73"},
    {{Up, Left, Right}, "17, 18, 23, 43, 49, 50, 55, 67, 71"},
    {{Up, Down, Right}, "21, 22, 24, 44, 53, 54, 56, 68, 72"},
    {{Up, Down, Left}, "19, 20, 26, 46, 51, 52, 58, 70, 74"},
};

// The road pieces with a diagonal between these two sides.
constexpr PieceSet upRight = "40, 43, 44, 50, 54";
// A piece with two diagonals is in two of these sets: 43 is in `upRight` and in `upLeft`.
constexpr PieceSet upLeft = "39, 43, 46, 49, 51";
constexpr PieceSet downRight = "41, 44, 45, 48, 53";
constexpr PieceSet downLeft = "42, 45, 46, 47, 52";

// For each junction shape, the piece that needs both neighbours stands first. With down, left and
// right open, 45 is taken when left and right both call for it; were 47 ahead, the left neighbour
// alone would decide.
constexpr Diagonal roadDiagonals[] = {
    {{Up, Left}, 39, Either, {Left, downRight}, {Up, downRight}},
    {{Up, Right}, 40, Either, {Up, downLeft}, {Right, downLeft}},
    {{Down, Right}, 41, Either, {Right, upLeft}, {Down, upLeft}},
    {{Down, Left}, 42, Either, {Left, upRight}, {Down, upRight}},
    {{Down, Left, Right}, 45, Both, {Left, upRight}, {Right, upLeft}},
    {{Down, Left, Right}, 47, Either, {Left, upRight}, {Down, upRight}},
    {{Down, Left, Right}, 48, Either, {Right, upLeft}, {Down, upLeft}},
    {{Up, Left, Right}, 43, Both, {Left, downRight}, {Right, downLeft}},
    {{Up, Left, Right}, 49, Either, {Left, downRight}, {Up, downRight}},
    {{Up, Left, Right}, 50, Either, {Up, downLeft}, {Right, downLeft}},
    {{Up, Down, Right}, 44, Both, {Up, downLeft}, {Down, upLeft}},
    {{Up, Down, Right}, 53, Either, {Right, upLeft}, {Down, upLeft}},
    {{Up, Down, Right}, 54, Either, {Up, downLeft}, {Right, downLeft}},
    {{Up, Down, Left}, 46, Both, {Up, downRight}, {Down, upRight}},
    {{Up, Down, Left}, 52, Either, {Left, upRight}, {Down, upRight}},
    {{Up, Down, Left}, 51, Either, {Left, downRight}, {Up, downRight}},
};

constexpr KeptVariants trackVariants[] = {
    {{Up, Down, Left, Right}, "24, 25"}, {{Down, Left, Right}, "15, 16"}, {{Up, Left, Right}, "17, 18"},
    {{Up, Down, Right}, "21, 22"},       {{Up, Down, Left}, "19, 20"},
};

constexpr Diagonal trackDiagonals[] = {
    {{Up, Left}, 26, Either, {Left, "28"}, {Up, "28"}},
    {{Up, Right}, 27, Either, {Right, "29"}, {Up, "29"}},
    {{Down, Right}, 28, Either, {Right, "26"}, {Down, "26"}},
    {{Down, Left}, 29, Either, {Left, "27"}, {Down, "27"}},
};

constexpr KeptVariants overpassVariants[] = {
    {{Up, Down, Left, Right}, "133-138"}, {{Down, Left, Right}, "127, 131"}, {{Up, Left, Right}, "125, 129"},
    {{Up, Down, Right}, "126, 130"},      {{Up, Down, Left}, "128, 132"},
};

constexpr Tiling roadTiling{0, 33, roadVariants, roadDiagonals};
constexpr Tiling trackTiling{0, 23, trackVariants, trackDiagonals};
constexpr Tiling overpassTiling{overpassOffset, 139, overpassVariants, {}};
// Indexed by `Network`, so the order must match the enum.
constexpr EnumArray<Network, Tiling> tilings{roadTiling, trackTiling, trackTiling, overpassTiling, trackTiling};

/// The road crossing that leaves room for a building in its middle.
constexpr Piece crossingAroundBuilding = 38;

bool canBeRetiled(const Tile& tile, Network network) {
    if (tile.piece(network) == 0) return false;
    // A bridge or tunnel exit fixes only the ground layers; an overpass or subway on the same tile
    // can still change.
    return network == Network::Overpass || network == Network::Subway || !(tile.isBridge() || tile.isTunnelExit());
}

bool connects(const CityMap& map, Network network, TilePos at, Side side) {
    const Tile& other = map[neighbour(at, side)];
    const bool isOpen = connectsFrom(network, side, other.piece(network));
    switch (network) {
    case Network::Road: return roadConnects(map[at], side, other);
    // A station joins from every side, even without a subway piece of its own.
    case Network::Subway: return isOpen || other.building.hasSubway();
    case Network::Railway:
        // An exit counts only when it faces this tile: one on the left must open towards the
        // right.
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
    // Curves are not among the kept variants, so this is what keeps a diagonal curve after the
    // neighbour that called for it has changed.
    if (map[at].piece(network) == diagonal.piece) return true;
    return diagonal.needs == Both ? isMet(diagonal.first) && isMet(diagonal.second)
                                  : isMet(diagonal.first) || isMet(diagonal.second);
}

Piece plainPiece(const Tiling& tiling, NeighbourMask mask) {
    // Tested before the offset is added, since 0 must stay 0 to mean no piece.
    if (mask.count() == 0) return 0;
    // Left and right give 4 + 8 = 12, and `basicPieces[12]` is 6. The table ends at 14, so the
    // full mask, 15, must take the crossing.
    return mask.count() == 4 ? tiling.crossing : basicPieces[mask.bits()] + tiling.offset;
}

std::optional<Piece> chooseFromTables(const CityMap& map, Network network, TilePos at, NeighbourMask mask) {
    const Tiling& tiling = tilings[network];
    for (const KeptVariants& variants : tiling.kept) {
        if (variants.shape == mask && variants.pieces.contains(map[at].piece(network))) return std::nullopt;
    }
    for (const Diagonal& diagonal : tiling.diagonals) {
        if (diagonal.shape == mask && isCalledFor(diagonal, map, network, at)) return diagonal.piece;
    }
    return plainPiece(tiling, mask);
}

} // namespace

std::optional<Piece> choosePiece(const CityMap& map, Network network, TilePos at, Pass pass) {
    const Tile& tile = map[at];
    if (!canBeRetiled(tile, network)) return std::nullopt;

    const NeighbourMask mask = neighbourMask(map, network, at);
    // Comes before the loose-end rule, so a highway's loose ends are left to its own chooser.
    if (network == Network::Road && isHighway(tile.indexRoad())) return chooseHighwayPiece(map, at, mask, pass);
    // In a full pass these fall through: a road open only to the left becomes piece 4, and one
    // with no open side gets 0, which removes it.
    if (mask.count() <= 1 && pass != Pass::Full) return std::nullopt;

    // Must precede the tables, which would give 33 or keep another crossing.
    if (network == Network::Road && mask.count() == 4 && tile.building) return crossingAroundBuilding;
    if (network == Network::Path && tile.isWater && mask.isStraight()) return shortFootbridges.along(mask.first());
    return chooseFromTables(map, network, at, mask);
}

Piece plainTrackPiece(NeighbourMask mask) {
    return plainPiece(trackTiling, mask);
}

// True when two diagonals would turn to the same side at their shared edge: 26 runs up and left,
// and a 27 on its left runs up and right, so both go up. Each pair is listed from both of its
// tiles. Pieces other than 26 to 29 give false.
bool doesRailwayFormAnInvalidConnection(const CityMap& map, TilePos at, Piece piece) {
    struct Clash {
        Piece piece;
        Side side;
        Piece neighbourPiece;
    };
    constexpr Clash clashes[] = {{26, Left, 27},  {26, Up, 29},   {27, Right, 26}, {27, Up, 28},
                                 {28, Right, 29}, {28, Down, 27}, {29, Left, 28},  {29, Down, 26}};
    return std::any_of(std::begin(clashes), std::end(clashes), [&](const Clash& clash) {
        return clash.piece == piece && map[neighbour(at, clash.side)].indexRailway() == clash.neighbourPiece;
    });
}

} // namespace bm
