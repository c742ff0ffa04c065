/// One achievement in the list: its stars, its next goal, the reward for that and the progress towards it.
#pragma once

#include "city/catalogue/achievements.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct Ui;

inline constexpr double achievementRowHeight = 150;

/// The row's origin is its top left corner.
void buildAchievementRow(const Ui& ui, const Group& row, AchievementId id, double width);

} // namespace bm
