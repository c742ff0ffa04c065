#include "view/overlays/cityachievements/achievement_order.hpp"

#include <algorithm>

namespace bm {

std::vector<AchievementId> sortAchievements(const AchievementStates& states, bool ascending) {
    std::vector<AchievementId> ids;
    for (const Achievement& each : achievements()) ids.push_back(each.id);

    std::ranges::sort(ids, {}, [](AchievementId id) { return achievement(id).title; });
    if (!ascending) std::ranges::reverse(ids);
    std::ranges::stable_sort(ids, {}, [&](AchievementId id) { return states[id].star >= starsPerAchievement; });
    return ids;
}

} // namespace bm
