/// What tells a city that was played on from one that has only earned by itself.
#pragma once

#include <cstdint>

namespace bm {

struct GameStats;

/// All that the player has ever built, changed, removed, unlocked, solved and won in it, added up. A road counts once,
/// however long it is.
std::int64_t countDeeds(const GameStats&);

} // namespace bm
