#include "city/world/road_junctions.hpp"

#include "city/world/city_map.hpp"

namespace bm {
namespace {

using enum Side;

constexpr Piece highwayCrossing = 90;
constexpr Piece highwayCrossingVariant = 89;
constexpr StraightPieces highwaysCrossedByRoad{144};

/// Each curve is open on the side that it is turned to and on the one before it: 81 is up and left.
constexpr TurnedPieces highwayCurves{81};

// Each T-junction is turned to its stem. A plain road may join it opposite the stem.
constexpr TurnedPieces highwayTees{154};
constexpr TurnedPieces highwayTeeVariants{85};
constexpr TurnedPieces joinedTees{158};
constexpr TurnedPieces joinedTeeVariants{150};

/// For a neighbour on each side, the highway pieces that a plain road can run straight into.
constexpr EnumArray<Side, PieceSet> openHighways{{{
    "79, 83, 84, 86-90, 141, 143, 144",
    "80, 81, 84, 85, 87-90, 140, 142, 145",
    "79, 81, 82, 85, 86, 88-90, 141, 143, 144",
    "80, 82, 83, 85-87, 89, 90, 140, 142, 145",
}}};

/// The two ends of a line, in the order in which they are tried.
constexpr std::array<Side, 2> endsOf(Side side) {
    return isAlongY(side) ? std::array{Up, Down} : std::array{Left, Right};
}

constexpr Piece transitionToRoadOn(Side side) {
    return transitions.towards(opposite(side));
}

/// Whether the neighbour on that side is a ramp that comes down towards us.
bool isRampFrom(Side side, const Tile& other) {
    return other.indexOverpass() == ramps.towards(side);
}

/// A ramp on the tile itself walls off the side on which it touches the ground.
bool isWalledOff(const Tile& tile, Side side) {
    return tile.indexOverpass() == ramps.towards(opposite(side));
}

bool isRoadExitFrom(Side side, const Tile& other) {
    return other.indexRoad() == roadExits.towards(opposite(side));
}

bool isPlainRoad(const Tile& tile) {
    return tile.isRoad() && !isHighway(tile.indexRoad()) && !tile.isTunnelExit();
}

bool roadJoinsFrom(Side side, const Tile& other) {
    return connectsFrom(Network::Road, side, other.indexRoad()) || isRampFrom(side, other);
}

/// A tile of the road layer, seen with its four neighbours.
class Junction {
public:
    Junction(const CityMap& map, TilePos at) : map_(map), at_(at), piece_(map[at].indexRoad()) {}

    std::optional<Piece> highwayEnd(Side connected, Pass pass) const {
        const Side open = opposite(connected);
        const Piece deadEnd = highwayDeadEnds.towards(connected);
        if (isPlainRoad(on(open))) return isWalledOff(map_[at_], open) ? deadEnd : transitionToRoadOn(open);
        if (isRoadExitFrom(open, on(open)) || isRampFrom(open, on(open))) return transitionToRoadOn(open);
        return pass == Pass::Full ? std::optional(deadEnd) : std::nullopt;
    }

    Piece highwayStraight(Side along) const {
        const Side beside = clockwise(along);
        if (isJoinedFrom(beside) && isJoinedFrom(opposite(beside))) return highwaysCrossedByRoad.along(along);
        for (const Side side : endsOf(beside)) {
            if (isJoinedFrom(side)) return highwaySideRoads.towards(side);
        }
        return transitionToRamp(along).value_or(highwayStraights.along(along));
    }

    std::optional<Piece> highwayTee(Side stem) const {
        const bool isVariant = piece_ == highwayTeeVariants.towards(stem);
        if (!isJoinedFrom(opposite(stem))) return isVariant ? std::nullopt : std::optional(highwayTees.towards(stem));

        const Piece joinedVariant = joinedTeeVariants.towards(stem);
        return isVariant || piece_ == joinedVariant ? joinedVariant : joinedTees.towards(stem);
    }

    std::optional<Piece> transitionFromRoad(Side along) const {
        for (const Side side : endsOf(along)) {
            const Tile& other = on(side);
            if (openHighways[side].contains(other.indexRoad()) && !other.isOverpassExit()) {
                return transitions.towards(side);
            }
        }
        return std::nullopt;
    }

    std::optional<Piece> transitionFromHighway(Side along) const {
        if (const auto toRamp = transitionToRamp(along)) return toRamp;
        for (const Side side : endsOf(along)) {
            const Tile& other = on(side);
            const bool leadsOn = isPlainRoad(other) || isRoadExitFrom(side, other);
            if (leadsOn && !other.isOverpassExit() && !other.isBridge()) return transitionToRoadOn(side);
        }
        return std::nullopt;
    }

private:
    const Tile& on(Side side) const { return map_[neighbour(at_, side)]; }
    bool isJoinedFrom(Side side) const { return roadJoinsFrom(side, on(side)); }

    std::optional<Piece> transitionToRamp(Side along) const {
        for (const Side side : endsOf(along)) {
            if (isRampFrom(side, on(side))) return transitionToRoadOn(side);
        }
        return std::nullopt;
    }

    const CityMap& map_;
    TilePos at_;
    Piece piece_;
};

} // namespace

bool roadConnects(const Tile& tile, Side side, const Tile& other) {
    if (isWalledOff(tile, side)) return false;

    const bool highway = isHighway(tile.indexRoad());
    const TurnedPieces& exits = highway ? highwayExits : roadExits;
    if (other.isTunnelExit() && other.indexRoad() != exits.towards(opposite(side))) return false;
    return highway ? highwayConnectsFrom(side, other.indexRoad()) : roadJoinsFrom(side, other);
}

std::optional<Piece> chooseHighwayPiece(const CityMap& map, TilePos at, NeighbourMask mask, Pass pass) {
    const Junction junction(map, at);
    if (mask.isStraight()) return junction.highwayStraight(mask.first());

    switch (mask.count()) {
    case 0: return pass == Pass::Full ? std::optional(0) : std::nullopt;
    case 1: return junction.highwayEnd(mask.first(), pass);
    case 2: return highwayCurves.towards(mask == NeighbourMask{Up, Left} ? Up : clockwise(mask.first()));
    case 3: return junction.highwayTee(opposite(mask.firstMissing()));
    default: return map[at].indexRoad() == highwayCrossingVariant ? std::nullopt : std::optional(highwayCrossing);
    }
}

std::optional<Piece> chooseTransition(const CityMap& map, TilePos at) {
    const Piece piece = map[at].indexRoad();
    if (const auto along = axisOf(piece)) return Junction(map, at).transitionFromRoad(*along);
    for (const Side along : {Up, Left}) {
        if (piece == highwayStraights.along(along)) return Junction(map, at).transitionFromHighway(along);
    }
    return std::nullopt;
}

} // namespace bm
