/// The undo list of a tool session: every tile that the session changed, as it was before its first change.
#pragma once

#include "city/world/tile.hpp"

#include <cstddef>
#include <unordered_map>
#include <vector>

namespace bm {

struct City;

/// What a tool notes with a tile that it changes.
struct MoveNote {
    bool added = false;                      ///< The change adds something, or marks the tile.
    const BuildingSpec* treeIndex = nullptr; ///< A tree that the forest tool must plant again when it re-rolls.
};

struct Move {
    TilePos at;
    bool added = false; ///< As noted with its first change.
    const BuildingSpec* treeIndex = nullptr;
    Tile restore;
};

/// At most one entry per tile, in the order in which they were first changed. Every session starts with `clear`.
/// Re-tiling appends to the list, so walk it by index whenever the loop edits the map.
class MoveCache {
public:
    const std::vector<Move>& entries() const { return entries_; }
    bool empty() const { return entries_.empty(); }

    /// Null when the tile has no entry.
    const Move* find(TilePos at) const;
    bool isInCache(TilePos at) const { return find(at) != nullptr; }

    /// Does nothing when the tile has an entry already.
    void add(const Move& move);
    void erase(TilePos at);
    void clear();

    /// A confirm calls this first. Until then a save stores the recorded tiles as they were, since the edits are not
    /// paid for; from then until the next `clear` it stores them as they are.
    void settle() { isSettled_ = true; }
    bool isSettled() const { return isSettled_; }

private:
    std::vector<Move> entries_;
    std::unordered_map<int, std::size_t> positions_; ///< Where in the list each tile is: a block can be the whole map.
    bool isSettled_ = false;
};

// A session is open while a tool is in hand (`uiMode` is not idle). Outside one, nothing is recorded.

/// Records a tile that is about to change, unless it has been recorded already.
void recordMove(City& city, TilePos at, MoveNote note);

/// Records a tile that the player is about to change. Touching again a tile that first held a tree puts it back as
/// it was, which is how rubbing out a new road brings the tree back; the water, texture and forest tools go over
/// tiles repeatedly and are exempt.
void addMoveToCache(City& city, TilePos at, MoveNote note);

/// Unmarks a tile: restores it, without a redraw, and drops its entry. Only entries that are `added` count.
void removeMoveFromCache(City& city, TilePos at);

/// Cancels the session: puts every recorded tile back, has it redrawn and empties the cache.
void redrawFromCache(City& city);

} // namespace bm
