/// A building as it stands on the map: its catalogue row, and the little that sets this copy apart from the others.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/building_spec.hpp"

#include <cstdint>
#include <string_view>

namespace bm {

inline constexpr int maxUpgrade = 10;

/// The catalogue's figures after upgrades, pollution and happiness. The recalculation writes them.
struct RuntimeFigures {
    double residential = 0;
    double jobs = 0;
    EnumArray<Resource, double> resources{};
    double happiness = 0;
    double pollution = 0;
    double price = 0;

    bool operator==(const RuntimeFigures&) const = default;
};

/// Used like a pointer to its row: `if (tile.building) total += tile.building->jobs;`. Trees, landscapes and the
/// padlocks of locked land are buildings too.
struct Building {
    const BuildingSpec* spec = nullptr; ///< Null where no building is anchored.

    // Saved.
    std::int64_t timeLastYield = 0; ///< Game time of the last collection.
    std::int64_t timeLastXP = 0;    ///< Game time of the last award of experience.
    int upgrade = 0;                ///< 0 to `maxUpgrade`.
    bool mirrorBuilding = false;

    // Which needs are met. The recalculation writes these.
    EnumArray<Resource, bool> has{};
    bool hasRoad = false;
    bool hasRailway = false;
    bool hasShore = false;
    bool isOnWater = false;
    bool isOnRoad = false;
    bool canYield = false;         ///< All of them are.
    bool warningDisplayed = false; ///< It asks the player for something, and earns nothing meanwhile.

    bool activeBuilding = false; ///< The player is placing or moving it.
    bool isOnFire = false;

    RuntimeFigures rt;
    double happinessFactor = 0; ///< What its surroundings add to its happiness, and to its residents and jobs too.
    double pollutionFactor = 0; ///< -1 in the worst air, 1 in the best.

    explicit operator bool() const { return spec != nullptr; }
    const BuildingSpec* operator->() const { return spec; }

    // These are safe to ask where there is no building.
    std::string_view name() const { return spec ? std::string_view(spec->name) : std::string_view(); }
    int size() const { return spec ? spec->size : 1; }
    bool isTree() const { return spec && spec->isTree(); }
    bool isPadlock() const { return spec && spec->isPadlock(); }
    bool hasSubway() const { return spec && spec->hasSubway; }
    bool hasYield() const { return spec && (spec->yield > 0 || spec->yieldGold > 0); }

    /// Something that the player owns: there is a building, and it is not a padlock.
    bool isBuilt() const { return spec && !spec->isPadlock(); }

    /// How far a city service reaches: one tile further for every two upgrades.
    int reach() const { return spec ? spec->radius + upgrade / 2 : 0; }

    bool operator==(const Building&) const = default;
};

} // namespace bm
