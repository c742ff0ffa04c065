#include "city/world/water.hpp"

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

// The bits of `shoreNeighbours`.
constexpr unsigned above = 1, toRight = 2, below = 4, toLeft = 8;
constexpr unsigned aboveLeft = 16, aboveRight = 32, belowRight = 64, belowLeft = 128;

struct ShoreRule {
    unsigned land;
    Piece piece;
};

/// The first rule whose neighbours are all land gives the piece.
constexpr ShoreRule shoreRules[] = {
    // A pond, and the ends of channels.
    {above | below | toLeft | toRight, 15},
    {toLeft | above | toRight, 11},
    {above | toRight | below, 12},
    {toRight | below | toLeft, 13},
    {below | toLeft | above, 14},
    // Bends of a channel, then its straights.
    {toLeft | above | belowRight, 16},
    {above | toRight | belowLeft, 17},
    {toRight | below | aboveLeft, 18},
    {below | toLeft | aboveRight, 19},
    {above | below, 5},
    {toLeft | toRight, 6},
    // Corners of a bay.
    {toLeft | above, 7},
    {above | toRight, 8},
    {toRight | below, 9},
    {below | toLeft, 10},
    // A straight shore, facing two headlands, one or none.
    {above | belowLeft | belowRight, 37},
    {toRight | belowLeft | aboveLeft, 38},
    {below | aboveLeft | aboveRight, 39},
    {toLeft | aboveRight | belowRight, 40},
    {above | belowRight, 33},
    {toRight | belowLeft, 34},
    {below | aboveLeft, 35},
    {toLeft | aboveRight, 36},
    {below | aboveRight, 42},
    {toLeft | belowRight, 43},
    {above | belowLeft, 44},
    {toRight | aboveLeft, 45},
    {above, 1},
    {toRight, 2},
    {below, 3},
    {toLeft, 4},
    // Headlands alone.
    {aboveLeft | belowLeft | aboveRight | belowRight, 46},
    {aboveLeft | aboveRight | belowRight, 28},
    {aboveRight | belowRight | belowLeft, 29},
    {belowRight | belowLeft | aboveLeft, 30},
    {belowLeft | aboveLeft | aboveRight, 31},
    {aboveLeft | aboveRight, 24},
    {aboveRight | belowRight, 25},
    {belowRight | belowLeft, 26},
    {belowLeft | aboveLeft, 27},
    {aboveLeft | belowRight, 47},
    {belowLeft | aboveRight, 48},
    {aboveLeft, 20},
    {aboveRight, 21},
    {belowRight, 22},
    {belowLeft, 23},
};

constexpr Piece pieceByRules(unsigned land) {
    for (const ShoreRule& rule : shoreRules) {
        if ((land & rule.land) == rule.land) return rule.piece;
    }
    return 0;
}

constexpr auto shorePieces = [] {
    std::array<Piece, 1U << shoreNeighbours.size()> pieces{};
    for (unsigned land = 0; land < pieces.size(); ++land) pieces[land] = pieceByRules(land);
    return pieces;
}();

} // namespace

Piece shorePiece(std::uint8_t landNeighbours) {
    return shorePieces[landNeighbours];
}

Piece getWaterTileIndex(const CityMap& map, TilePos at) {
    if (!isOnMap(at) || !map[at].isWater) return 0;
    return shorePieceAt(at, [&map](TilePos other) { return map[other].isWater; });
}

bool addWater(City& city, TilePos at, Redraw redraw) {
    if (!isOnMap(at)) return city.map[at].isWater;

    const bool flooding = !city.map[at].isWater;
    addMoveToCache(city, at, {.added = flooding});
    if (flooding) removeTree(city, at);
    city.map.edit(at).isWater = flooding;
    city.feedback->play(Sound::Place);
    if (redraw == Redraw::Now) city.listener->groundChanged(at);
    return flooding;
}

void redrawWater(City& city, TilePos at) {
    if (!city.gameStats.gates.loaded) return;
    for (const TilePos nearby : tilesAround(at, 1).clippedTo(mapTiles)) {
        if (!city.map[nearby].isWater) continue;
        recordMove(city, nearby, {.added = true});
        city.listener->groundChanged(nearby);
    }
}

} // namespace bm
