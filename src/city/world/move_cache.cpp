/*
 * Keeps each tile as it was before a tool session first changed it, so that a cancel can put it
 * back. Entries stand in a vector in order of first change, and a map from tile key to index finds
 * them; the two must change together.
 */
#include "city/world/move_cache.hpp"

#include "city/world/city.hpp"
#include "city/world/water.hpp"

namespace bm {
namespace {

int keyOf(TilePos at) {
    // Unique only on the grid: with a height of 100, (0, 100) would share key 100 with (1, 0), so
    // `find` tests the tile first.
    return at.x * gridTiles.height() + at.y;
}

bool goesOverTilesRepeatedly(Tool tool) {
    return tool == Tool::Texture || tool == Tool::Water || tool == Tool::Trees;
}

void restoreAndRedraw(City& city, const Move& move) {
    city.map.edit(move.at) = move.restore;
    city.listener->groundChanged(move.at);
    city.listener->buildingChanged(move.at);
}

} // namespace

const Move* MoveCache::find(TilePos at) const {
    const auto found = isOnGrid(at) ? positions_.find(keyOf(at)) : positions_.end();
    return found == positions_.end() ? nullptr : &entries_[found->second];
}

void MoveCache::add(const Move& move) {
    // The size before the push is the new entry's index. A second add inserts nothing, so the
    // earliest state survives.
    if (positions_.try_emplace(keyOf(move.at), entries_.size()).second) entries_.push_back(move);
}

void MoveCache::erase(TilePos at) {
    std::erase_if(entries_, [at](const Move& move) { return move.at == at; });
    positions_.clear();
    // Erasing shifts the later entries down, so the indices are rebuilt.
    for (std::size_t i = 0; i < entries_.size(); ++i) positions_[keyOf(entries_[i].at)] = i;
}

void MoveCache::clear() {
    entries_.clear();
    positions_.clear();
    isSettled_ = false;
}

void recordMove(City& city, TilePos at, MoveNote note) {
    if (!city.uiMoves.isInCache(at)) addMoveToCache(city, at, note);
}

void addMoveToCache(City& city, TilePos at, MoveNote note) {
    if (city.screen.uiMode.isIdle() || !isOnGrid(at)) return;

    const Move* earlier = city.uiMoves.find(at);
    if (!earlier) {
        city.uiMoves.add({.at = at, .added = note.added, .treeIndex = note.treeIndex, .restore = city.map[at]});
    } else if (earlier->restore.building.isTree() && !goesOverTilesRepeatedly(city.screen.uiMode.tool)) {
        // The entry stays, so a later cancel still has the first state.
        restoreAndRedraw(city, *earlier);
    }
}

void removeMoveFromCache(City& city, TilePos at) {
    const Move* move = city.uiMoves.find(at);
    if (!move || !move->added) return;
    // Must come before the erase, which leaves `move` dangling.
    city.map.edit(at) = move->restore;
    city.uiMoves.erase(at);
}

void redrawFromCache(City& city) {
    const std::vector<Move>& moves = city.uiMoves.entries();
    for (auto move = moves.rbegin(); move != moves.rend(); ++move) restoreAndRedraw(city, *move);

    // These two tools move the shore: the railway's platforms turn water into land.
    const Tool tool = city.screen.uiMode.tool;
    if (tool == Tool::Water || tool == Tool::Railway) {
        // Counting down from the starting size leaves out entries appended meanwhile; `clear` then
        // drops them.
        for (std::size_t i = moves.size(); i-- > 0;) redrawWater(city, moves[i].at);
    }
    city.uiMoves.clear();
}

} // namespace bm
