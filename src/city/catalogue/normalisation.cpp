#include "city/catalogue/normalisation.hpp"

#include "base/constants.hpp"
#include "base/utf8.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace bm {
namespace {

using PerResource = EnumArray<Resource, int>;

constexpr int largestFootprint = 4;

// A building uses one unit of a resource for this much of its price.
constexpr PerResource pricePerUnitUsed{3000, 4500, 6500, 8000};
constexpr PerResource arcologyPricePerUnitUsed{1200, 1300, 1400, 1500};
constexpr PerResource premiumUse{-150, -125, -100, -75};

/// One for each started `step` of the price.
int perPrice(const PackagedRow& row, int step) {
    return static_cast<int>((row.spec.price + step - 1) / step);
}

int roundTo5(double value) {
    return static_cast<int>(std::floor((value + 2.5) / 5)) * 5;
}

void applyPremiumRules(PackagedRow& row) {
    const bool isDecoration = row.spec.type == BuildingType::Decorations;
    for (Resource resource : allResources) row.resources[resource] = isDecoration ? 0 : premiumUse[resource];
    row.happiness = row.spec.type == BuildingType::Community ? 50'000 : 1500;
    row.pollution = isDecoration ? -50'000 : -1500;
}

void applyDecorationRules(PackagedRow& row) {
    row.resources.fill(0);
    row.happiness = perPrice(row, 200);
    row.pollution = -perPrice(row, 200);
}

void applyUtilityRules(PackagedRow& row) {
    const int step = row.spec.gold > 0 ? 3000 : 1000;
    const bool isDump = row.spec.displayName == "trash";
    row.pollution = perPrice(row, isDump ? step / 4 : step);
}

void applyTransportRules(PackagedRow& row) {
    if (row.spec.isRunway) {
        row.resources.fill(0);
    } else if (row.spec.jobs == 0) {
        row.resources[Resource::Water] = row.resources[Resource::Food] = row.resources[Resource::Trash] = 0;
        row.pollution = 0;
    }

    struct PublicTransport {
        bool (*matches)(std::string_view name);
        int pollution;
        int happiness;
    };
    constexpr PublicTransport benefits[] = {
        {isBuildingABusStop, -100, 250},
        {isBuildingARailStation, -350, 1000},
        {isBuildingASubwayStation, -400, 1250},
    };
    for (const PublicTransport& benefit : benefits) {
        if (!benefit.matches(row.spec.name)) continue;
        row.pollution = benefit.pollution;
        row.happiness = benefit.happiness;
    }
}

void applyArcologyRules(PackagedRow& row) {
    for (Resource resource : allResources) row.resources[resource] = -perPrice(row, arcologyPricePerUnitUsed[resource]);
    row.pollution = perPrice(row, 1800);
    row.happiness = -perPrice(row, 2000);
}

/// These rules replace whatever the row says itself.
void applyRulesOfKind(PackagedRow& row) {
    if (row.spec.isPremium) return applyPremiumRules(row);
    switch (row.spec.type) {
    case BuildingType::Decorations: return applyDecorationRules(row);
    case BuildingType::Utilities: return applyUtilityRules(row);
    case BuildingType::Transport: return applyTransportRules(row);
    case BuildingType::Arcologies: return applyArcologyRules(row);
    case BuildingType::Community:
    case BuildingType::Sports: row.happiness = row.spec.gold > 0 ? row.spec.gold * 100 : perPrice(row, 100); return;
    default: return;
    }
}

void applySpecialRules(PackagedRow& row) {
    for (int& amount : row.spec.resources) amount = static_cast<int>(std::floor(amount / 5.0));
    row.spec.pollution = perPrice(row, 17'500);
    row.spec.happiness = -perPrice(row, 6250);
}

} // namespace

BuildingSpec normalise(PackagedRow row) {
    BuildingSpec& spec = row.spec;
    spec.size = std::clamp(spec.width / static_cast<int>(tileW), 1, largestFootprint);
    spec.isPremium = isBuildingPremium(spec.name);
    if (spec.yieldGold > 0) spec.yield = 0;

    applyRulesOfKind(row);
    spec.xp = row.xp.value_or(spec.price / 1500 * 5 * (spec.gold > 0 ? 10 : 1));
    spec.pollution = row.pollution.value_or(perPrice(row, 4500));
    spec.happiness = row.happiness.value_or(-perPrice(row, 2000));
    for (Resource resource : allResources) {
        spec.resources[resource] = row.resources[resource].value_or(-perPrice(row, pricePerUnitUsed[resource]));
    }
    if (spec.isSpecial) applySpecialRules(row);

    // A gold row has a price only to derive its figures from.
    if (spec.gold > 0) {
        spec.gold = roundTo5(spec.gold * 0.5);
        spec.price = 0;
    }
    spec.displayName = utf8::lowerCase(spec.displayName);
    spec.originalName = spec.displayName;
    return std::move(spec);
}

} // namespace bm
