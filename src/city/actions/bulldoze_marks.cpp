#include "city/actions/bulldoze_marks.hpp"

#include "city/world/bridges.hpp"
#include "city/world/city_map.hpp"

namespace bm {
namespace {

/// How an overpass is followed towards one side.
struct OverpassWalk {
    Side side;
    PieceSet branches; ///< Pieces from which it is followed all the way to a ramp.
    PieceSet through;  ///< Pieces from which it is followed as far as one of `ends`.
    PieceSet ends;
};

constexpr PieceSet throughAlongY = "111, 113, 115, 122, 124, 126, 128, 130, 132-139";
constexpr PieceSet throughAlongX = "112, 114, 116, 121, 123, 125, 127, 129, 131, 133-139";

constexpr OverpassWalk overpassWalks[] = {
    {Side::Up, "117, 118, 121, 125, 129", throughAlongY, "113, 119, 120, 123, 127, 131"},
    {Side::Right, "118, 119, 122, 126, 130", throughAlongX, "114, 117, 120, 124, 128, 132"},
    {Side::Down, "119, 120, 123, 127, 131", throughAlongY, "111, 117, 118, 121, 125, 129"},
    {Side::Left, "117, 120, 124, 128, 132", throughAlongX, "112, 118, 119, 122, 126, 130"},
};

class Marker {
public:
    Marker(const CityMap& map, TileRect selection) : map_(map), selection_(selection) {}

    void select(TilePos at) {
        const Tile& tile = map_[at];
        const bool isSingle = selection_.first == selection_.last;
        mark(at, isSingle && tile.isOverpass() ? Clearance::Overpass : Clearance::Selected);
        if (tile.isBridge()) followBridge(at);
        if (!tile.isOverpass()) return;
        for (const OverpassWalk& walk : overpassWalks) followOverpass(at, walk);
    }

    std::vector<BulldozeMark> marks;

private:
    /// The first marking of a tile decides what becomes of it.
    void mark(TilePos at, Clearance type) {
        if (map_.isTileLocked(at) || isMarked_[at]) return;
        isMarked_[at] = true;
        marks.push_back({at, type});
    }

    void followBridge(TilePos from) {
        for (const BridgeKind& kind : bridgeKinds) {
            for (const Side side : allSides) {
                const auto isOnSpan = [&](TilePos at) {
                    return kind.spans.runsAlong(side, map_[at].piece(kind.network));
                };
                for (TilePos at = from; isOnSpan(at); at = neighbour(at, side)) {
                    mark(at, Clearance::Bridge);
                }
            }
        }
    }

    void followOverpass(TilePos from, const OverpassWalk& walk) {
        const bool isBranch = walk.branches.contains(map_[from].indexOverpass());
        if (!isBranch && !walk.through.contains(map_[from].indexOverpass())) return;

        const Clearance beyond = isAlongY(walk.side) ? Clearance::OverpassX : Clearance::OverpassY;
        for (TilePos at = from; map_[at].isOverpass(); at = neighbour(at, walk.side)) {
            mark(at, selection_.contains(at) ? Clearance::Selected : beyond);
            const Piece piece = map_[at].indexOverpass();
            if (isBranch ? piece == ramps.towards(opposite(walk.side)) : walk.ends.contains(piece)) return;
        }
    }

    const CityMap& map_;
    TileRect selection_;
    Grid<char> isMarked_;
};

} // namespace

std::vector<BulldozeMark> findBulldozeMarks(const CityMap& map, TileRect selection) {
    Marker marker(map, selection);
    for (const TilePos at : selection) marker.select(at);
    return std::move(marker.marks);
}

} // namespace bm
