#include "view/vehicles/water/voyage.hpp"

#include "base/coordinates.hpp"
#include "base/log.hpp"
#include "base/random.hpp"
#include "city/world/city_map.hpp"

namespace bm {
namespace {

struct BerthRow {
    std::string_view port;
    TilePos offset; ///< From the anchor of a port that is not mirrored.
    ShipKind kind;
    int heading;
};

constexpr BerthRow berthRows[] = {
    {"m92", {-1, -2}, ShipKind::ContainerShip, 5}, {"m93", {-2, -1}, ShipKind::Tanker, 1},
    {"m94", {-1, 0}, ShipKind::ContainerShip, 13}, {"m95", {0, -1}, ShipKind::Tanker, 9},
    {"m104", {-2, 0}, ShipKind::Ferry, 1},         {"m104", {-2, -2}, ShipKind::Ferry, 1},
    {"m105", {0, 0}, ShipKind::Ferry, 9},          {"m105", {0, -2}, ShipKind::Ferry, 9},
};

constexpr int longestStraight = 10;
constexpr std::size_t shortestVoyage = 4;
constexpr int eighthOfATurn = 2;
constexpr double unitsPerTile = 56;
constexpr double ferryMsPerTile = 3000;
constexpr double cargoMsPerTile = 5000;

/// Ships sail on the odd headings only.
struct Bearing {
    TilePos step;
    Vec2 corner; ///< From a tile's centre to where a turn on it begins or ends.
};

constexpr Bearing bearings[] = {{{-1, 0}, {-19, -9}}, {{-1, -1}, {0, -15}}, {{0, -1}, {19, -9}}, {{1, -1}, {30, 0}},
                                {{1, 0}, {19, 9}},    {{1, 1}, {0, 15}},    {{0, 1}, {-19, 9}},  {{-1, 1}, {-30, 0}}};

const Bearing& bearingOf(int heading) {
    return bearings[(heading - 1) / 2];
}

struct Waypoint {
    TilePos tile;
    int heading = 1; ///< On which it is reached.
};

class Pilot {
public:
    Pilot(const CityMap& map, Random& random) : map_(map), random_(random) {}

    std::vector<Waypoint> chart(const Berth& berth) const {
        if (!isClear(berth.tile, berth.heading, 1)) return {};
        std::vector<Waypoint> way{{berth.tile, berth.heading},
                                  {berth.tile + bearingOf(berth.heading).step, berth.heading}};

        int straightSteps = 0;
        for (const int length = random_.between(50, 100); std::ssize(way) < length;) {
            auto [at, heading] = way.back();
            if (straightSteps < longestStraight && isClear(at, heading, 2)) {
                ++straightSteps;
            } else {
                straightSteps = 0;
                heading = chooseTurn(at, heading);
                if (!isClear(at, heading, 1)) break;
            }
            way.push_back({at + bearingOf(heading).step, heading});
        }
        return way;
    }

private:
    /// So many tiles on from this one, which itself is not looked at.
    bool isClear(TilePos from, int heading, int tiles) const {
        for (int i = 1; i <= tiles; ++i) {
            const TilePos at = from + bearingOf(heading).step * i;
            const TileStats& stats = map_.getTileStats(at);
            if (!isOnMap(at) || !stats.canShipBeHere || stats.occupancy.isBuilding()) return false;
        }
        return true;
    }

    bool hasSeaRoom(TilePos at, int heading, int turn) const {
        const int first = turnedBy(heading, turn);
        const TilePos next = at + bearingOf(first).step;
        return isClear(at, first, 1) && (isClear(next, turnedBy(first, turn), 3) || isClear(next, first, 3));
    }

    /// The same heading if it cannot turn.
    int chooseTurn(TilePos at, int heading) const {
        const int left = turnedBy(heading, -eighthOfATurn);
        const int right = turnedBy(heading, eighthOfATurn);
        bool canGoLeft = hasSeaRoom(at, heading, -eighthOfATurn);
        bool canGoRight = hasSeaRoom(at, heading, eighthOfATurn);
        if (!canGoLeft && !canGoRight) {
            canGoLeft = isClear(at, left, 2);
            canGoRight = isClear(at, right, 2);
        }
        if (canGoLeft && canGoRight) return random_.oneIn(2) ? left : right;
        return canGoLeft ? left : canGoRight ? right : heading;
    }

    const CityMap& map_;
    Random& random_;
};

/// Each corner is cut by a short leg on the heading between the two.
std::vector<TravelLeg> legsThrough(const std::vector<Waypoint>& way) {
    std::vector<TravelLeg> legs;
    for (std::size_t i = 0; i < way.size(); ++i) {
        const Vec2 centre = gridToScreenXY(way[i].tile);
        const int in = way[i].heading;
        const int out = i + 1 < way.size() ? way[i + 1].heading : in;
        if (in == out) {
            legs.push_back({.to = centre, .heading = in});
            continue;
        }
        legs.push_back({.to = centre - bearingOf(in).corner, .heading = in});
        legs.push_back({.to = centre + bearingOf(out).corner,
                        .heading = turnedBy(in, out == turnedBy(in, eighthOfATurn) ? 1 : -1)});
    }
    return legs;
}

/// Takes out a heading that would show for one leg only, between two opposite turns.
void smooth(std::vector<TravelLeg>& legs) {
    for (auto i = std::ssize(legs) - 3; i >= 0; --i) {
        const auto leg = legs.begin() + i;
        if (legs.end() - leg < 3) continue;
        if (leg[0].heading == leg[2].heading && std::abs(leg[0].heading - leg[1].heading) == 1) legs.erase(leg + 1);
    }
}

void addWayHome(std::vector<TravelLeg>& legs) {
    for (std::size_t i = legs.size() - 1; i > 0; --i) {
        legs.push_back({.to = legs[i - 1].to, .heading = reverseOf(legs[i].heading)});
    }
}

} // namespace

Vec2 Berth::restingPoint() const {
    return gridToScreenXY(tile) - (gridToScreenXY(tile + bearingOf(heading).step) - gridToScreenXY(tile)) / 2;
}

std::vector<Berth> shipBerths(const Port& port) {
    std::vector<Berth> berths;
    for (const BerthRow& row : berthRows) {
        if (row.port != port.building->name) continue;
        const TilePos offset = port.mirrored ? TilePos{row.offset.y, row.offset.x} : row.offset;
        berths.push_back({port.anchor + offset, row.kind, port.mirrored ? mirrorOf(row.heading) : row.heading});
    }
    return berths;
}

std::vector<TravelLeg> planVoyage(const CityMap& map, const Berth& berth, Random& random) {
    const std::vector<Waypoint> way = Pilot(map, random).chart(berth);
    if (way.size() < shortestVoyage) {
        if (!way.empty()) logLine("WARNING: route is too short - {}\t{},{}", way.size(), berth.tile.x, berth.tile.y);
        return {};
    }
    std::vector<TravelLeg> legs = legsThrough(way);
    smooth(legs);
    addWayHome(legs);
    legs.back().to = berth.restingPoint();

    const double msPerTile = berth.kind == ShipKind::Ferry ? ferryMsPerTile : cargoMsPerTile;
    Vec2 from = berth.restingPoint();
    for (TravelLeg& leg : legs) {
        leg.time = std::floor((leg.to - std::exchange(from, leg.to)).length() / unitsPerTile * msPerTile);
    }
    return legs;
}

} // namespace bm
