/// The experience that each player level asks for.
#pragma once

namespace bm {

/// The top level, which is never left.
inline constexpr int maxLevel = 1000;

/// The total experience at which a player of this level rises to the next: 0 below level 1, 100 at level 1, and out
/// of reach (1e33) from `maxLevel` on.
double xpToLeaveLevel(int level);

/// How far a player is through a level, from 0 to 1.
double levelProgress(int level, double xp);

} // namespace bm
