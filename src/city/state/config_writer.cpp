#include "base/numbers.hpp"
#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "city/state/deeds.hpp"
#include "city/state/friend_list.hpp"
#include "city/state/saved_fields.hpp"
#include "engine/system/calendar.hpp"
#include "engine/system/device.hpp"
#include "engine/system/json.hpp"

#include <cmath>
#include <concepts>

namespace bm {
namespace {

/// A tutorial left before this step starts over.
constexpr int firstResumableTutorialStep = 15;

/// The JSON library gives an exponent to very small and very large doubles, which the record never holds.
Json plainNumber(double value) {
    const bool keepsFraction = value != std::floor(value) && std::abs(value) >= 1e-4 && std::abs(value) < 1e15;
    return keepsFraction ? Json(value) : Json(roundToInt64(value));
}

struct FieldWriter {
    Json& record;

    void operator()(const std::string& key, std::integral auto value, SavedRange range = {}) {
        record[key] = std::max<std::int64_t>(value, floorToInt64(range.low));
    }
    void operator()(const std::string& key, double value, SavedRange = {}) { record[key] = plainNumber(value); }
    void operator()(const std::string& key, bool value, SavedFlag form = SavedFlag::AsDigit) {
        record[key] = form == SavedFlag::AsDigit ? Json(value ? 1 : 0) : Json(value);
    }
    void operator()(const std::string& key, Detail value) { record[key] = static_cast<int>(value); }
    void operator()(const std::string& key, const std::string& value) { record[key] = value; }
    void textOrNumber(const std::string& key, const std::string& value) { record[key] = value; }
    void rounded(const std::string& key, double value, SavedRange range = {}) {
        (*this)(key, roundToInt64(value), range);
    }
};

Json areasGrid(const UnlockedAreas& areas) {
    Json grid = Json::array();
    for (int x = 1; x <= UnlockedAreas::areasPerSide; ++x) {
        Json& column = grid.emplace_back(Json::array());
        for (int y = 1; y <= UnlockedAreas::areasPerSide; ++y) column.push_back(areas.isUnlocked(x, y) ? 1 : 0);
    }
    return grid;
}

Json historyMap(const History& history) {
    Json map = Json::object();
    for (Series series : enumValues<Series>()) {
        for (double value : history.days(series)) map[saved::seriesKeys[series]].push_back(plainNumber(value));
    }
    return map;
}

/// A star whose reward is still unpaid is left out, so that it is earned again, and paid, after a restart.
std::string starDigits(const AchievementStates& states) {
    std::string digits;
    for (const AchievementState& state : states)
        digits += std::to_string(std::max(0, state.star - (state.active ? 1 : 0)));
    return digits;
}

void writeProgress(Json& record, const Progress& progress) {
    record["unlockedAreas"] = areasGrid(progress.unlockedAreas);
    record["citySize"] = progress.unlockedAreas.countBought();

    std::string unlocked;
    for (const std::string& name : progress.unlockedBuildings) unlocked += name + "|";
    record["unlockedBuildings"] = unlocked;

    record["favouriteBuildings"] =
        Json::array_t(progress.favouriteBuildings.begin(), progress.favouriteBuildings.end());

    Json& names = record["buildingNames"] = Json::array();
    for (const auto& [building, name] : progress.buildingNames)
        names.push_back({{"building", building}, {"name", name}});
}

void writeBonuses(Json& record, const GameStats& stats) {
    const Bonuses& bonuses = stats.bonuses;
    Json& collected = record["bonusBuildingsCollected"] = Json::array();
    for (const auto& [building, time, built] : bonuses.bonusBuildingsCollected) {
        collected.push_back({{"building", building}, {"time", time}, {"built", built}});
    }
    if (stats.hasBonusBuildingsLeft()) record["showBonusBuildings"] = true;
    if (bonuses.notRewardedForAdView) record["notRewardedForAdView"] = true;
}

void writeWarehouse(Json& record, const Warehouse& warehouse) {
    record["warehouseCapacity"] = warehouse.capacity();
    Json& slots = record["warehouse"] = Json::array();
    for (const WarehouseSlot& slot : warehouse.getBuildings()) {
        slots.push_back({{"building", slot.building}, {"values", slot.values}, {"count", slot.count()}});
    }
}

/// Keys that are there for the city server and for support.
void writeReport(Json& record, const GameStats& stats, const RecordOrigin& origin, const Clock& clock) {
    record["buildCode"] = std::to_string(buildCode);
    record["device"] = origin.device;
    record["country"] = origin.country;
    record["currentGameTime"] = dateText(clock.localDate(stats.gameTime));
    record["lastDailyBonus"] = dateText(clock.localDate(stats.bonuses.timeLastDailyBonus));
    record["resumeCount"] = stats.identity.resumeCount;
    record["balance"] = stats.totals.balance();
    record["netWorth"] = stats.totals.netWorth;
    record["deeds"] = countDeeds(stats);
}

/// "BR" for "pt_BR.UTF-8".
std::string countryOf(std::string_view locale) {
    const std::vector<std::string> parts = split(locale, "_-.@");
    return parts.size() > 1 && parts[1].size() == 2 ? parts[1] : "";
}

} // namespace

RecordOrigin originOf(const DeviceFacts& facts) {
    return {getDeviceModel(facts), countryOf(facts.localeLanguage)};
}

std::string writeConfigRecord(const GameStats& stats, const RecordOrigin& origin, const Clock& clock) {
    Json record = Json::object();
    saved::plainFields(stats, FieldWriter{record});

    record["deviceID"] = stats.identity.deviceID;
    record["currentVersion"] = runningVersion();
    record["cityName"] = replaceAll(stats.identity.cityName, "&", " ");
    record["money"] = std::min(stats.wallet.getMoney(), Wallet::maxSavedMoney);
    record["gold"] = std::min(stats.wallet.getGold(), Wallet::maxSavedGold);
    record["tutorialStep"] = stats.tutorial.step < firstResumableTutorialStep ? 1 : stats.tutorial.step;
    record["achievements"] = starDigits(stats.achievements);
    record["lastThirtyDays"] = historyMap(stats.history);
    record["cityAdvisorLog"] = stats.messageLog.toSavedText();
    record["friends"] = friendsText(stats.social.friends);
    record["notificationsCollected"] = stats.account.notificationsCollected.quotedText();
    writeProgress(record, stats.progress);
    writeBonuses(record, stats);
    writeWarehouse(record, stats.warehouse);
    writeReport(record, stats, origin, clock);
    return jsonText(record);
}

} // namespace bm
