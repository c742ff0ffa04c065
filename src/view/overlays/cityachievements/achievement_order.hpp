/// The order in which the achievements are listed.
#pragma once

#include "city/state/progress.hpp"

#include <vector>

namespace bm {

/// By their English titles in any language, with the completed ones last.
std::vector<AchievementId> sortAchievements(const AchievementStates& states, bool ascending);

} // namespace bm
