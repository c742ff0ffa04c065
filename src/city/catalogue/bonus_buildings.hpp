/// The pools from which a new player's free buildings are drawn.
#pragma once

#include <array>
#include <span>
#include <string_view>

namespace bm {

inline constexpr int bonusBuildingCount = 10;

/// The name codes on one turn of the carousel.
using BonusPool = std::array<std::string_view, 8>;

/// One pool per award: the entry at the number of awards already taken is the next.
std::span<const BonusPool, bonusBuildingCount> bonusBuildings();

} // namespace bm
