/// What the player has earned, unlocked and chosen. All of it is saved, unless a comment says otherwise.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/achievements.hpp"
#include "city/state/name_list.hpp"
#include "city/state/unlocked_areas.hpp"

#include <cstdint>
#include <string>
#include <vector>

namespace bm {

/// The player's own name for a kind of building.
struct BuildingName {
    std::string building;
    std::string name;

    bool operator==(const BuildingName&) const = default;
};

struct Progress {
    static constexpr double maxXp = 1e10;

    int level = 1;
    double xp = 0; ///< A free upgrade can add tenths. Saving rounds it to a whole number.
    std::int64_t score = 0;
    std::int64_t timePlayed = 0; ///< Seconds; 0 means that nothing was played on this device.
    int daysPlayed = 0;

    UnlockedAreas unlockedAreas;

    NameList unlockedBuildings; ///< Kinds unlocked before their level.
    int unlockedBuildingsCount = 0;
    bool premiumBuildings = false;
    NameList favouriteBuildings;
    std::vector<BuildingName> buildingNames; ///< Of two entries for one kind, the later holds.

    int miniGameLevel = 1; ///< The highest ring puzzle that is open.
    int miniGameHintsRemaining = 20;
};

struct Tutorial {
    /// True until the first run's tutorial ends or is skipped. Nothing is saved meanwhile.
    bool firstLoad = true;
    int step = 1;
};

/// One title's standing. Only `star` is saved; the evaluation fills in the rest.
struct AchievementState {
    int star = 0;
    bool active = false;  ///< The star is new, and waits for its reward.
    AchievementStar next; ///< The last one again when there is none to come.
    int percent = 0;      ///< Towards the next star.
};

using AchievementStates = EnumArray<AchievementId, AchievementState>;

struct BonusBuilding {
    std::string building;
    std::int64_t time = 0;
    bool built = false;

    bool operator==(const BonusBuilding&) const = default;
};

/// The gifts that come with time. Times are seconds of game time.
struct Bonuses {
    static constexpr std::int64_t dailyInterval = 86'400;
    static constexpr std::int64_t buildingInterval = 43'200;

    std::int64_t timeLastDailyBonus = 0;
    std::int64_t timeLastPresentBonus = 0;
    std::int64_t timeLastBonusBuilding = 0;
    int bonusPresentsCollected = 0;
    std::vector<BonusBuilding> bonusBuildingsCollected;
    bool notRewardedForAdView = false; ///< An ad was watched whose gold is still owed.
};

} // namespace bm
