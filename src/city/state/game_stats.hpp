/// Everything about the player's city except its map: a few small records that any part of the game reads and writes.
#pragma once

#include "city/catalogue/bonus_buildings.hpp"
#include "city/state/activity_log.hpp"
#include "city/state/city_totals.hpp"
#include "city/state/counters.hpp"
#include "city/state/gates.hpp"
#include "city/state/history.hpp"
#include "city/state/identity.hpp"
#include "city/state/player_settings.hpp"
#include "city/state/progress.hpp"
#include "city/state/view_state.hpp"
#include "city/state/wallet.hpp"
#include "city/state/warehouse.hpp"

#include <algorithm>
#include <cstdint>

namespace bm {

/// While another city is visited these stay the player's own; only the map is replaced.
struct GameStats {
    Identity identity;
    Account account;
    Social social;
    PlayerSettings settings;
    Tutorial tutorial;

    Wallet wallet;
    Progress progress;
    Bonuses bonuses;
    Counters counters;
    Warehouse warehouse;
    AchievementStates achievements{};

    CityTotals totals;
    EnumArray<Resource, Trade> trade{};
    History history;
    ActivityLog messageLog;

    // Not saved.
    /// Whole seconds, on the scale of the device clock: set from the city server, then advanced by the game clock.
    std::int64_t gameTime = 0;
    /// The game time at which the last upload was answered.
    std::int64_t lastOnlineSaveTime = 0;
    Gates gates;
    TrafficTotals traffic;
    ViewState view;

    /// The titles whose new star has not been paid yet.
    int achievementsActive() const {
        int waiting = 0;
        for (const AchievementState& state : achievements) {
            waiting += state.active ? 1 : 0;
        }
        return waiting;
    }

    /// An award that was taken but not built is still left.
    bool hasBonusBuildingsLeft() const {
        const auto built = std::ranges::count(bonuses.bonusBuildingsCollected, true, &BonusBuilding::built);
        return identity.earnsBonusBuildings() && built < bonusBuildingCount;
    }
};

} // namespace bm
