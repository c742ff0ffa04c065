#include "city/simulation/runways.hpp"

#include "city/world/city_map.hpp"

namespace bm {
namespace {

constexpr int shortestRunway = 5;

/// A set of runway pieces by the numbers in their names, as they lie in a runway along x. Mirroring a piece makes it
/// the same part of a runway along y.
struct RunwayPieces {
    PieceSet unmirrored;
    PieceSet mirrored;

    bool fits(const Building& building, bool alongX) const {
        const PieceSet& numbers = building.mirrorBuilding == alongX ? mirrored : unmirrored;
        return building.name().starts_with("rw") && numbers.contains(numberInName(building.name()));
    }
};

/// Plain tarmac, which shows by itself which way the runway goes.
constexpr RunwayPieces tarmac{"2, 39, 40", "1, 37, 38"};
/// Tarmac, and the junctions and crossings that a runway passes through.
constexpr RunwayPieces through{"2, 12, 14, 15, 39, 40", "1, 11, 13, 15, 37, 38"};

struct RunwayEnd {
    int step; ///< Along the axis, towards this end.
    RunwayPieces directional;
    RunwayPieces plain; ///< With the bends and junctions in which a runway can finish.
};

constexpr RunwayEnd runwayEnds[] = {
    {-1, {"6", "3"}, {"7, 11, 16, 17", "9, 12, 17, 18"}},
    {+1, {"5", "4"}, {"8, 13, 18, 19", "10, 14, 16, 19"}},
};

constexpr TilePos axis(bool alongX) {
    return alongX ? TilePos{1, 0} : TilePos{0, 1};
}

class RunwayFinder {
public:
    explicit RunwayFinder(const CityMap& map) : map_(map) {}

    void traceFrom(TilePos start) {
        for (const bool alongX : {true, false}) {
            if (!tarmac.fits(map_[start].building, alongX) || isClaimed(start, true) || isClaimed(start, false))
                continue;

            Runway runway{.centre = start, .tiles = {start, start}};
            for (const RunwayEnd& end : runwayEnds) extend(runway, end, alongX);
            if (placeCentre(runway, alongX)) runways_.push_back(runway);
        }
    }

    const std::vector<Runway>& runways() const { return runways_; }

private:
    bool isClaimed(TilePos at, bool alongX) const {
        return std::any_of(runways_.begin(), runways_.end(), [&](const Runway& runway) {
            return runway.isAlongX() == alongX && runway.tiles.contains(at);
        });
    }

    void extend(Runway& runway, const RunwayEnd& end, bool alongX) const {
        TilePos& tip = end.step < 0 ? runway.tiles.first : runway.tiles.last;
        const TilePos step = axis(alongX) * end.step;
        for (TilePos next = tip + step; isOnMap(next) && !isClaimed(next, alongX); next += step) {
            const Building& piece = map_[next].building;
            if (through.fits(piece, alongX)) {
                tip = next;
                continue;
            }
            const bool isDirectional = end.directional.fits(piece, alongX);
            if (isDirectional) runway.direction = -end.step;
            if (isDirectional || end.plain.fits(piece, alongX)) tip = next;
            return;
        }
    }

    /// False when the runway is too short, or other runways cross it all over its middle.
    bool placeCentre(Runway& runway, bool alongX) const {
        const int tiles = alongX ? runway.tiles.width() : runway.tiles.height();
        if (tiles < shortestRunway) return false;

        const int middle = alongX ? tiles / 2 : (tiles - 1) / 2;
        for (const int shift : {0, 1, -1}) {
            runway.centre = runway.tiles.first + axis(alongX) * (middle + shift);
            if (!isClaimed(runway.centre, !alongX)) return true;
        }
        return false;
    }

    const CityMap& map_;
    std::vector<Runway> runways_;
};

} // namespace

std::vector<Runway> findRunways(const CityMap& map, std::span<const TilePos> pieces) {
    RunwayFinder finder(map);
    for (const TilePos at : pieces) finder.traceFrom(at);
    return finder.runways();
}

} // namespace bm
