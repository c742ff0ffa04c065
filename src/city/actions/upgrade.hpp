/// Buying levels for buildings: what they cost, what they add, and the purchase.
#pragma once

#include "base/tile_pos.hpp"

#include <cstdint>
#include <string>
#include <vector>

namespace bm {

struct BuildingSpec;
struct City;

enum class UpgradeTo { NextLevel, Maximum };

struct UpgradeGains {
    double people = 0;
    double income = 0;
    double happiness = 0;
    double ecology = 0;
    double output = 0; ///< of the resource that it produces
    int reach = 0;     ///< of a city service
};

struct UpgradeQuote {
    const BuildingSpec* kind = nullptr;
    std::vector<TilePos> tiles;
    UpgradeTo to = UpgradeTo::NextLevel;
    bool isWholeKind = false;
    std::int64_t cost = 0;
    double xp = 0;
    UpgradeGains gains;
};

/// Kinds that were not bought with money rise for nothing, but earn little experience by it.
bool hasFreeUpgrades(const BuildingSpec& kind);

/// For the building anchored on the tile, which must hold one.
UpgradeQuote quoteUpgrade(const City& city, TilePos anchor, UpgradeTo to);
/// For every copy on the map that is below the top level.
UpgradeQuote quoteUpgradeAll(const City& city, const BuildingSpec& kind, UpgradeTo to);
/// "+ 12 residents" and the like, translated.
std::vector<std::string> describeGains(const City& city, const UpgradeQuote& quote);

/// Charges for the levels and brings those buildings' own figures up to date. The caller recalculates the city.
/// False, and nothing changes, if it can no longer be paid.
bool applyUpgrade(City& city, const UpgradeQuote& quote);

} // namespace bm
