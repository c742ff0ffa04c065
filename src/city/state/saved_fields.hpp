/// The plain fields of the configuration record: one row for each serves both reading and writing.
#pragma once

#include "city/catalogue/levels.hpp"
#include "city/state/game_stats.hpp"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

/// The values that a number is held to when it is read. The defaults keep sums of a few fields from overflowing.
struct SavedRange {
    double low = -1e18;
    double high = 1e18;
};

/// How a flag is written.
enum class SavedFlag { AsDigit, AsBoolean };

/// The last second of the year 9999.
constexpr std::int64_t latestGameTime = 253'402'300'799;

namespace saved {

constexpr SavedRange notNegative{.low = 0};
constexpr SavedRange moment{-latestGameTime, latestGameTime};

constexpr EnumArray<Series, std::string_view> seriesKeys{
    "residential", "commercial", "industrial", "community", "transport", "sports",       "utilities",
    "netWorth",    "ecology",    "pollution",  "happiness", "balance",   "rt_happiness", "income"};

/// The ending of a type's keys, and which of the totals beyond its buildings and its cost are saved.
struct TypeKeys {
    std::optional<BuildingType> type; ///< Absent for the special buildings.
    std::string_view ending;
    bool hasCollections;
    bool hasValueCollected;
};

constexpr TypeKeys typeKeys[] = {
    {BuildingType::Residential, "Residential", true, true}, {BuildingType::Commercial, "Commercial", true, true},
    {BuildingType::Industrial, "Industrial", true, true},   {BuildingType::Community, "Community", false, false},
    {BuildingType::Utilities, "Utilities", false, true},    {BuildingType::Decorations, "Decorations", false, false},
    {BuildingType::Transport, "Transport", true, true},     {BuildingType::Sports, "Sports", true, true},
    {BuildingType::Arcologies, "Arcology", true, true},     {std::nullopt, "Special", true, true},
};

constexpr EnumArray<Resource, std::string_view> capitalisedResources{"Power", "Water", "Food", "Trash"};

void identityFields(auto& identity, auto& field) {
    field("startdeviceID", identity.startDeviceID);
    field("startVersion", identity.startVersion);
    field("resetCount", identity.resetCount, notNegative);
    field("resetLog", identity.resetLog);
    field("lowMemoryCount", identity.lowMemoryCount);
    field.textOrNumber("firstInstall", identity.firstInstall);
}

void accountFields(auto& account, auto& social, auto& field) {
    field.textOrNumber("fbId", account.fbId);
    field.textOrNumber("gpId", account.gpId);
    field.textOrNumber("appleId", account.appleId);
    field("email", account.email);
    field("hasInternetSave", account.hasInternetSave, SavedFlag::AsBoolean);
    field("appRated", account.appRated);
    field("appRatedValue", account.appRatedValue, {0, 5});
    field("lastNotificationID", account.lastNotificationID);
    field("myViews", social.myViews);
    field("myLikes", social.myLikes);
}

void settingsFields(auto& settings, auto& field) {
    field("language", settings.language);
    field("sound", settings.sound);
    field("music", settings.music);
    field("detail", settings.detail);
    field("weather", settings.weather);
    field("dayNight", settings.dayNight);
    field("yScaleOffset", settings.yScaleOffset, {PlayerSettings::minYScaleOffset, PlayerSettings::maxYScaleOffset});
    field("cityAdvisor", settings.cityAdvisor);
    field("showAoE", settings.showAoE);
    field("rapidBuild", settings.rapidBuild);
    field("enhancedEyeTool", settings.enhancedEyeTool);
    field("eyeToolLegend", settings.eyeToolLegend);
    field("advancedMode", settings.advancedMode);
    field("gridTool", settings.gridTool);
    field("manualMode", settings.manualMode);
    field("texturingMode", settings.texturingMode);
    field("forestMode", settings.forestMode, {1, PlayerSettings::forestModes});
    field("dontShowRoadUpgradeWarning", settings.dontShowRoadUpgradeWarning, SavedFlag::AsBoolean);
}

void progressFields(auto& progress, auto& field) {
    field("level", progress.level, {1, maxLevel});
    field.rounded("xp", progress.xp, {0, Progress::maxXp});
    field("score", progress.score, notNegative);
    field("timePlayed", progress.timePlayed);
    field("daysPlayed", progress.daysPlayed);
    field("unlockedBuildingsCount", progress.unlockedBuildingsCount);
    field("premiumBuildings", progress.premiumBuildings, SavedFlag::AsBoolean);
    field("mg_level", progress.miniGameLevel, {.low = 1});
    field("mg_hintsRemaining", progress.miniGameHintsRemaining, notNegative);
}

void bonusFields(auto& bonuses, auto& field) {
    field("timeLastDailyBonus", bonuses.timeLastDailyBonus, moment);
    field("timeLastPresentBonus", bonuses.timeLastPresentBonus, moment);
    field("timeLastBonusBuilding", bonuses.timeLastBonusBuilding, moment);
    field("bonusPresentsCollected", bonuses.bonusPresentsCollected);
}

void totalsFields(auto& totals, auto& field) {
    field("residential", totals.residential, notNegative);
    field("commercial", totals.commercial, notNegative);
    field("industrial", totals.industrial, notNegative);
    field("happiness", totals.happiness);
    field("startHappiness", totals.startHappiness);
    field("pollution", totals.pollution);
    field("ecology", totals.ecology);
}

void counterFields(auto& counters, auto& field) {
    field("totalBuildingsBuilt", counters.totalBuildingsBuilt);
    field("totalBuildingsMoved", counters.totalBuildingsMoved);
    field("totalBuildingsUpgraded", counters.totalBuildingsUpgraded);
    field("totalBuildingsDestroyed", counters.totalBuildingsDestroyed);
    field("totalUpgradesToLevelTen", counters.totalUpgradesToLevelTen);
    field("totalRoadsPlaced", counters.totalRoadsPlaced);
    field("totalRailwayPlaced", counters.totalRailwayPlaced);
    field("totalSubwayPlaced", counters.totalSubwayPlaced);
    field("totalWaterPlaced", counters.totalWaterPlaced);
    field("totalPathsPlaced", counters.totalPathsPlaced);
    field("totalTexturesChanged", counters.totalTexturesChanged);
    field("totalMoneySpent", counters.totalMoneySpent);
    field("totalGoldSpent", counters.totalGoldSpent);
    field("totalGoldCollected", counters.totalGoldCollected);
    field("moneyExchangedForGold", counters.moneyExchangedForGold);
    field("goldExchangedForMoney", counters.goldExchangedForMoney);
    field("totalMoneySpentOnUnlocking", counters.totalMoneySpentOnUnlocking);
    field("totalGoldSpentOnUnlocking", counters.totalGoldSpentOnUnlocking);
    field("adsShown", counters.adsShown);
    field("adsShown_Today", counters.adsShownToday);
    field("adsShownToUnlockBuildings", counters.adsShownToUnlockBuildings);
    field("adsShownToUnlockLand", counters.adsShownToUnlockLand);
    field("rewardGold", counters.rewardGold);
    field("otherCityFires", counters.otherCityFires);
    field("otherCityFires_Today", counters.otherCityFiresToday);
    field("collectFromBalloon", counters.collectFromBalloon);
    field("citiesVisited", counters.citiesVisited);
    field("citiesLiked", counters.citiesLiked);
    field("otherDeeds", counters.otherDeeds);
}

void typeTotalFields(auto& counters, auto& field) {
    for (const TypeKeys& keys : typeKeys) {
        auto& totals = keys.type ? counters.byType[*keys.type] : counters.special;
        const std::string ending(keys.ending);
        field("totalBuildings" + ending, totals.buildings);
        field.rounded("totalSpentOn" + ending, totals.spent);
        if (keys.hasCollections) field.rounded("totalCollectFrom" + ending, totals.collections);
        if (keys.hasValueCollected) field.rounded("totalValueCollectFrom" + ending, totals.valueCollected);
    }
}

void tradeFields(auto& trade, auto& field) {
    for (Resource resource : allResources) {
        const std::string name(toText(resource));
        const std::string total = "total" + std::string(capitalisedResources[resource]);
        field(name + "Selling", trade[resource].selling);
        field(name + "Buying", trade[resource].buying);
        field.rounded(total + "Sold", trade[resource].totalSold);
        field.rounded(total + "Purchased", trade[resource].totalPurchased);
    }
}

/// Hands `field` every plain field of `stats` with its key.
void plainFields(auto& stats, auto&& field) {
    field("firstLoad", stats.tutorial.firstLoad);
    identityFields(stats.identity, field);
    accountFields(stats.account, stats.social, field);
    settingsFields(stats.settings, field);
    progressFields(stats.progress, field);
    bonusFields(stats.bonuses, field);
    totalsFields(stats.totals, field);
    counterFields(stats.counters, field);
    typeTotalFields(stats.counters, field);
    tradeFields(stats.trade, field);
}

} // namespace saved
} // namespace bm
