/*
 * Decides whether a building fits at an anchor, and searches outwards for an anchor where it does.
 * canPlace() wraps map, anchor and object in a short-lived Site, whose fits() picks the road, the
 * water or the ground rules. getFreeTile() puts one candidate after another through canPlace() and
 * returns the first that passes. The map is only read here, so placing the building is left to the
 * caller.
 */
#include "city/world/placement.hpp"

#include "city/world/city.hpp"
#include "city/world/edge_trees.hpp"
#include "city/world/surroundings.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

/// The road pieces that a roadside building lines up with, by the way in which they run.
struct RoadKind {
    PieceSet alongY;
    PieceSet alongX;
};

// Dead ends and straights only. Curves and junctions are in neither set, so a building tied to a
// street is refused there.
constexpr RoadKind street{"1, 3, 5", "2, 4, 6"};
constexpr RoadKind highway{"75, 77, 79, 146, 148", "76, 78, 80, 147, 149"};
// Adds the plain straights 5 and 6 to the highway pieces, but not the plain dead ends 1 to 4.
constexpr RoadKind highwayOrStraightStreet{"5, 75, 77, 79, 146, 148", "6, 76, 78, 80, 147, 149"};

/// Mirroring a building turns it to the other axis.
struct OrientationRule {
    // Sized for the longest row. A tenth name needs a larger number here.
    std::array<std::string_view, 9> names;
    RoadKind road;
    bool drawnAlongY;
};

// The first row that lists a name decides. A name in no row may stand along any road.
constexpr OrientationRule orientationRules[] = {
    {{"m2", "m3", "m5", "m6", "m13", "m123", "m124", "m131", "m132"}, street, true},
    {{"m1", "m4", "m7", "m8", "m14", "m127", "m128", "m137", "m138"}, street, false},
    {{"m9", "m11", "m125", "m126", "m133"}, highway, true},
    {{"m10", "m12", "m129", "m130", "m139"}, highway, false},
    {{"m135", "m136"}, highwayOrStraightStreet, true},
    {{"m140", "m141"}, highwayOrStraightStreet, false},
};

/// The crossings with room in the middle, and the decorations made for them.
constexpr PieceSet roundabouts = "37, 38, 64";
constexpr std::string_view roundaboutDecorations[] = {"d132", "d133", "d134", "d135", "d136",
                                                      "d137", "d138", "d139", "d140", "d141"};

template <class Names>
bool isListed(const Names& names, std::string_view name) {
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

/// One building on one anchor.
class Site {
public:
    Site(const CityMap& map, TilePos anchor, const Placeable& object)
        : map_(map), anchor_(anchor), object_(object), spec_(object.spec) {}

    bool fits() const {
        // The order matters: a road building never reaches the water or ground tests, nor the one
        // for water beside it.
        if (spec_.onRoad) return fitsOnRoad();
        if (spec_.onWater) return everyTile(&Site::isFreeWater);
        // On its start anchor a ground building skips the tile tests, so it can go back even where
        // a tile would now be refused.
        if (!isAtStart() && !everyTile(&Site::isFreeGround)) return false;
        return !spec_.nextToWater || isNextToWater(map_, anchor_, spec_.size);
    }

private:
    bool isAtStart() const { return object_.start == anchor_; }

    // Ground and water share this loop, so that both refuse a footprint with even one locked tile.
    bool everyTile(bool (Site::*test)(TilePos) const) const {
        for (const TilePos at : footprint(anchor_, spec_.size)) {
            if (map_.isTileLocked(at) || !(this->*test)(at)) return false;
        }
        return true;
    }

    /// Trees give way to anything but another tree.
    bool isOccupied(TilePos at) const {
        // Lets a building shift by less than its own size: one of size 2 moved by one tile
        // overlaps its old place, which counts as free.
        if (object_.start && footprint(*object_.start, spec_.size).contains(at)) return false;
        return spec_.isTree() ? map_.isTileABuilding(at) : map_.isTileBuiltOn(at);
    }

    /// Landscapes may overlap, as long as each has an anchor of its own.
    bool isOccupiedForLandscape(TilePos at) const {
        // Another landscape blocks only if our anchor would land on its base tile. A landscape
        // being moved needs no exemption for its own tiles, as fits() has already let its start
        // through.
        const Occupancy& occupancy = map_.getTileStats(at).occupancy;
        return occupancy.isLandscape ? occupancy.isBaseTile && at == anchor_ : map_.isTileBuiltOn(at);
    }

    bool suitsTheSurface(TilePos at) const {
        if (spec_.isTree()) {
            const auto edgeTrees = getTree(map_, at);
            // Where the surroundings call for particular trees, only those fit, and the surface
            // tests below are skipped. With an empty list a tree follows the general rule.
            if (!edgeTrees.empty()) return isListed(edgeTrees, spec_.name);
        }
        const Tile& tile = map_[at];
        return !tile.hasSurfaceTransport() && (!tile.isWater || spec_.type == BuildingType::Decorations);
    }

    bool isFreeGround(TilePos at) const {
        return suitsTheSurface(at) && !(spec_.isLandscape() ? isOccupiedForLandscape(at) : isOccupied(at));
    }

    bool isFreeWater(TilePos at) const {
        return map_[at].isWater && !map_[at].hasSurfaceTransport() && !isOccupied(at);
    }

    bool linesUpWith(Piece road) const {
        for (const OrientationRule& rule : orientationRules) {
            if (!isListed(rule.names, spec_.name)) continue;
            // The inequality acts as an exclusive or. "m2" is drawn along y: unmirrored it needs
            // piece 1, 3 or 5, and mirrored it needs 2, 4 or 6.
            return (rule.drawnAlongY != object_.mirrored ? rule.road.alongY : rule.road.alongX).contains(road);
        }
        return true;
    }

    /// Only the anchor matters here, and not even whether its land is owned.
    bool fitsOnRoad() const {
        const Tile& tile = map_[anchor_];
        if ((tile.building && !isAtStart()) || tile.isRailway() || tile.isOverpass()) return false;
        // These return before the orientation test, since a crossing has no single direction to
        // line up with.
        if (isListed(roundaboutDecorations, spec_.name)) return roundabouts.contains(tile.indexRoad());
        return tile.isOnRoad() && linesUpWith(tile.indexRoad());
    }

    const CityMap& map_;
    TilePos anchor_;
    const Placeable& object_;
    const BuildingSpec& spec_;
};

std::optional<TilePos> firstFitOnRing(const CityMap& map, TilePos centre, int radius, const Placeable& object) {
    for (int x = centre.x - radius; x <= centre.x + radius; ++x) {
        // For radius 2 the two outer columns test five tiles each, while the three between them
        // step by 4 and test only their top and bottom: 16 tiles in all.
        const int step = std::abs(x - centre.x) == radius ? 1 : 2 * radius; // Between its sides the ring is hollow.
        for (int y = centre.y - radius; y <= centre.y + radius; y += step) {
            // fitsOnRoad() does not ask about locks, so without the first test a road building
            // could be offered a locked tile.
            if (!map.isTileLocked({x, y}) && canPlace(map, {x, y}, object)) return TilePos{x, y};
        }
    }
    return std::nullopt;
}

} // namespace

bool canPlace(const CityMap& map, TilePos anchor, const Placeable& object) {
    return Site(map, anchor, object).fits();
}

std::optional<TilePos> getFreeTile(const City& city, TilePos from, const Placeable& object) {
    if (!city.gameStats.tutorial.firstLoad) {
        for (const Side side : {Side::Right, Side::Left, Side::Down, Side::Up}) {
            // A distance of one whole size makes equal footprints touch without overlapping: size
            // 3 at x = 10 tries x = 13 and x = 7.
            const TilePos beside = neighbour(from, side, object.spec.size);
            if (canPlace(city.map, beside, object)) return beside;
        }
    }
    // Distance is the larger of the x and y offsets, so a diagonal neighbour is as near as a
    // straight one. Within a ring the smallest x wins, then the smallest y.
    for (int radius = 1; radius <= maxTilesX; ++radius) {
        if (const auto found = firstFitOnRing(city.map, from, radius, object)) return found;
    }
    return std::nullopt;
}

} // namespace bm
