#include "city/actions/transport_guides.hpp"

#include "city/world/bridges.hpp"
#include "city/world/city_map.hpp"
#include "city/world/networks.hpp"

namespace bm {
namespace {

/// A diagonal is a staircase of two pieces in turn. Each leg leaves by one side, and then turns at every tile.
struct Leg {
    Side first;
    Side second;
};

/// For the four diagonal pieces in the order of their numbers. Pieces two apart make a pair.
constexpr std::array<Leg, 2> diagonalLegs[] = {
    {{{Side::Up, Side::Right}, {Side::Left, Side::Down}}},
    {{{Side::Up, Side::Left}, {Side::Right, Side::Down}}},
    {{{Side::Right, Side::Up}, {Side::Down, Side::Left}}},
    {{{Side::Left, Side::Up}, {Side::Down, Side::Right}}},
};

constexpr Piece firstRoadDiagonal = 39;
constexpr Piece firstTrackDiagonal = 26;

std::optional<StraightPieces> straightsLike(Network network, Piece piece) {
    StraightPieces pair = straights;
    if (network == Network::Overpass) pair.alongY += overpassOffset;
    if (network == Network::Road && isHighway(piece)) pair = highwayStraights;
    return piece == pair.along(Side::Up) || piece == pair.along(Side::Left) ? std::optional(pair) : std::nullopt;
}

class GuideFinder {
public:
    GuideFinder(const CityMap& map, Network network, TilePos from) : map_(map), network_(network), from_(from) {}

    void addStraight(Side heading, Piece piece) {
        for (int step = 1;; ++step) {
            const TilePos at = neighbour(from_, heading, step);
            if (!canEnter(at, piece, heading) || (map_[at].isWater && !canCross(at, heading))) return;
            guides.push_back({.at = at, .piece = piece, .step = step, .isSpan = needsBridge(at)});
        }
    }

    void addDiagonal(Leg leg, Piece laid, Piece partner) {
        TilePos at = from_;
        for (int step = 1;; ++step) {
            const bool isOdd = step % 2 == 1;
            const Piece piece = isOdd ? partner : laid;
            at = neighbour(at, isOdd ? leg.first : leg.second);
            if (needsBridge(at) || !canEnter(at, piece, std::nullopt)) return;
            guides.push_back({.at = at, .piece = piece, .step = step, .isDiagonal = true});
        }
    }

    std::vector<GuidePiece> guides;

private:
    bool needsBridge(TilePos at) const { return map_[at].isWater && canBridge(network_); }

    /// A diagonal has no heading.
    bool canEnter(TilePos at, Piece piece, std::optional<Side> heading) const {
        const Tile& tile = map_[at];
        if (map_.isTileLocked(at) || tile.has(network_)) return false;
        if (network_ == Network::Subway) return !tile.building.hasSubway();

        const bool wantsRoad = network_ == Network::Road && tile.building && tile.building->onRoad;
        if ((map_.isTileBuiltOn(at) && !wantsRoad) || tile.isTunnelExit()) return false;

        switch (network_) {
        case Network::Road: return !tile.isOverpassExit() || (heading && ramps.sideOf(tile.indexOverpass()) != heading);
        case Network::Railway:
            return !tile.isOverpass() && !tile.isBridge() && !doesRailwayFormAnInvalidConnection(map_, at, piece);
        case Network::Overpass: return !tile.isRailway() && !tile.isBridge();
        default: return true;
        }
    }

    /// Whether the water is clear from here to a shore on which nothing is built.
    bool canCross(TilePos water, Side heading) const {
        if (network_ == Network::Subway) return true;
        const bool stopsAtItsOwnKind = network_ == Network::Road || network_ == Network::Railway;
        for (TilePos at = water; isOnMap(at) && !map_.isTileBuiltOn(at); at = neighbour(at, heading)) {
            const Tile& tile = map_[at];
            if (!tile.isWater) return true;
            const bool isTaken = tile.isBridge() || tile.isTunnelExit() || tile.isOverpassExit();
            if (map_.isTileLocked(at) || isTaken || (stopsAtItsOwnKind && tile.has(network_))) break;
        }
        return false;
    }

    const CityMap& map_;
    Network network_;
    TilePos from_;
};

} // namespace

std::vector<GuidePiece> findGuides(const CityMap& map, Network network, Piece laid, TilePos from) {
    GuideFinder finder(map, network, from);
    const TurnedPieces diagonals{network == Network::Road ? firstRoadDiagonal : firstTrackDiagonal};

    if (const auto pair = straightsLike(network, laid)) {
        for (const Side heading : allSides) finder.addStraight(heading, pair->along(heading));
    } else if (diagonals.contains(laid)) {
        const int index = laid - diagonals.first;
        for (const Leg leg : diagonalLegs[index]) finder.addDiagonal(leg, laid, diagonals.first + (index + 2) % 4);
    }
    return std::move(finder.guides);
}

} // namespace bm
