#include "base/numbers.hpp"
#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "city/state/friend_list.hpp"
#include "city/state/json_fields.hpp"
#include "city/state/saved_fields.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr std::size_t maxFriends = 100;
/// A city saved before there were notifications is not shown the earliest ones.
constexpr int lastNotificationOfOldCities = 1000;
constexpr double highestUpgrade = 10;
/// Leaves an `int` room to go on counting.
constexpr double largestInt = 1e9;

/// Overwrites a field only when its key holds something usable.
struct FieldReader {
    const Json& record;

    void operator()(std::string_view key, double& field, SavedRange range = {}) const {
        if (const auto number = asNumber(member(record, key))) field = mclamp(*number, range.low, range.high);
    }
    void operator()(std::string_view key, std::int64_t& field, SavedRange range = {}) const {
        if (const auto number = asNumber(member(record, key))) {
            field = roundToInt64(mclamp(*number, range.low, range.high));
        }
    }
    void operator()(std::string_view key, int& field, SavedRange range = {}) const {
        std::int64_t wide = field;
        (*this)(key, wide, {std::max(range.low, -largestInt), std::min(range.high, largestInt)});
        field = static_cast<int>(wide);
    }
    void operator()(std::string_view key, bool& field, SavedFlag = {}) const {
        field = asFlag(member(record, key)).value_or(field);
    }
    void operator()(std::string_view key, Detail& field) const {
        int number = static_cast<int>(field);
        (*this)(key, number, {static_cast<int>(Detail::Off), static_cast<int>(Detail::Medium)});
        field = static_cast<Detail>(number);
    }
    void operator()(std::string_view key, std::string& field) const {
        field = asText(member(record, key)).value_or(field);
    }
    void textOrNumber(std::string_view key, std::string& field) const {
        field = asTextOrNumber(member(record, key)).value_or(field);
    }
    void rounded(std::string_view key, double& field, SavedRange range = {}) const { (*this)(key, field, range); }
};

std::string textAt(const Json& record, std::string_view key) {
    return asText(member(record, key)).value_or("");
}

Wallet readWallet(const Json& record) {
    double money = Wallet::startMoney;
    double gold = Wallet::startGold;
    FieldReader{record}("money", money, {0, Wallet::maxSavedMoney});
    FieldReader{record}("gold", gold, {0, Wallet::maxSavedGold});
    Wallet wallet;
    wallet.setMoney(floorToInt64(money));
    wallet.setGold(floorToInt64(gold));
    return wallet;
}

UnlockedAreas readAreas(const Json& grid) {
    const Json::array_t& columns = asList(grid);
    if (columns.empty()) return {};
    UnlockedAreas areas = UnlockedAreas::allLocked();
    for (int x = 0; x < std::ssize(columns); ++x) {
        const Json::array_t& cells = asList(columns[x]);
        for (int y = 0; y < std::ssize(cells); ++y)
            if (asFlag(cells[y]).value_or(false)) areas.unlock(x + 1, y + 1);
    }
    return areas;
}

void readProgress(const Json& record, Progress& progress) {
    progress.unlockedAreas = readAreas(member(record, "unlockedAreas"));

    std::vector<std::string> names = split(textAt(record, "unlockedBuildings"), "|");
    std::erase(names, "");
    progress.unlockedBuildings = NameList(std::move(names));
    progress.unlockedBuildingsCount = progress.unlockedBuildings.size();

    std::vector<std::string> favourites;
    for (const Json& entry : asList(member(record, "favouriteBuildings"))) {
        if (const auto name = asText(entry)) favourites.push_back(*name);
    }
    progress.favouriteBuildings = NameList(std::move(favourites));

    for (const Json& entry : asList(member(record, "buildingNames"))) {
        const auto building = asText(member(entry, "building"));
        const auto name = asText(member(entry, "name"));
        if (building && name) progress.buildingNames.push_back({*building, *name});
    }
}

void readBonuses(const Json& record, Bonuses& bonuses) {
    for (const Json& entry : asList(member(record, "bonusBuildingsCollected"))) {
        BonusBuilding bonus{.building = textAt(entry, "building")};
        FieldReader{entry}("time", bonus.time, saved::moment);
        FieldReader{entry}("built", bonus.built);
        if (!bonus.building.empty()) bonuses.bonusBuildingsCollected.push_back(std::move(bonus));
    }
    bonuses.notRewardedForAdView = record.contains("notRewardedForAdView");
}

int upgradeLevel(const Json& value) {
    return floorToInt(mclamp(asNumber(value).value_or(0), 0, highestUpgrade));
}

/// Older records list every stored copy by itself, with "upgrade" in place of "values".
Warehouse readWarehouse(const Json& record) {
    std::vector<WarehouseSlot> slots;
    for (const Json& entry : asList(member(record, "warehouse"))) {
        const std::string building = textAt(entry, "building");
        const bool isSingleCopy = entry.contains("upgrade");
        auto slot = slots.end();
        if (isSingleCopy) {
            slot =
                std::find_if(slots.begin(), slots.end(), [&](const auto& held) { return held.building == building; });
        }
        if (slot == slots.end()) {
            if (slots.size() >= maxWarehouseSpace * maxWarehouseDepth) break;
            slot = slots.insert(slot, {.building = building});
        }
        if (isSingleCopy) {
            slot->values.push_back(upgradeLevel(member(entry, "upgrade")));
        } else {
            for (const Json& level : asList(member(entry, "values"))) slot->values.push_back(upgradeLevel(level));
        }
    }
    int capacity = 1;
    if (record.contains("warehouse")) FieldReader{record}("warehouseCapacity", capacity);
    Warehouse warehouse;
    warehouse.init(std::move(slots), capacity);
    return warehouse;
}

void readStars(std::string_view digits, AchievementStates& states) {
    for (std::size_t i = 0; i < std::min(digits.size(), states.size()); ++i) {
        const bool isDigit = digits[i] >= '0' && digits[i] <= '9';
        states.values[i].star = isDigit ? std::min(digits[i] - '0', starsPerAchievement) : 0;
    }
}

History readHistory(const Json& map) {
    constexpr SavedRange range;
    History history;
    for (Series series : enumValues<Series>()) {
        std::vector<double> days;
        for (const Json& day : asList(member(map, saved::seriesKeys[series]))) {
            days.push_back(mclamp(asNumber(day).value_or(0), range.low, range.high));
        }
        history.setDays(series, std::move(days));
    }
    history.fillMissingBalance();
    return history;
}

/// The last `most` well-formed ids of a text such as "'a','b'".
NameList readQuotedIds(std::string_view text, std::size_t most = std::string::npos) {
    std::vector<std::string> ids = split(replaceAll(text, "'", ""), ",");
    std::erase_if(ids, [](const std::string& id) { return !isValidCityId(id); });
    if (ids.size() > most) ids.erase(ids.begin(), ids.end() - static_cast<std::ptrdiff_t>(most));
    return NameList(std::move(ids));
}

NameList readFriends(std::string_view text) {
    const NameList friends = readQuotedIds(text, maxFriends);
    return text.starts_with(',') && std::cmp_less(friends.size(), maxFriends) ? withLeadingGap(friends) : friends;
}

/// A state that holds nothing but the defaults for missing keys, and what a load leaves alone.
GameStats blankFor(const GameStats& current, const ConfigDefaults& defaults) {
    return {
        .identity = {.deviceID = current.identity.deviceID, .resumeCount = current.identity.resumeCount},
        .account = {.lastNotificationID = lastNotificationOfOldCities},
        .social = {.cityRating = current.social.cityRating, .myRank = current.social.myRank},
        .settings = {.language = defaults.language},
        .bonuses = {.timeLastDailyBonus = current.gameTime,
                    .timeLastPresentBonus = defaults.deviceTime - Bonuses::dailyInterval,
                    .timeLastBonusBuilding = defaults.deviceTime - Bonuses::buildingInterval},
        .messageLog = current.messageLog,
        .gameTime = current.gameTime,
        .lastOnlineSaveTime = current.lastOnlineSaveTime,
        .gates = current.gates,
        .traffic = current.traffic,
        .view = current.view,
    };
}

} // namespace

struct ConfigRecord::Document {
    Json root;
};

std::optional<ConfigRecord> ConfigRecord::parse(std::string_view json) {
    std::optional<Json> root = parseJson(json);
    if (!root || !root->is_object()) return std::nullopt;
    ConfigRecord record;
    record.document_ = std::make_shared<Document>(Document{std::move(*root)});
    return record;
}

std::optional<double> ConfigRecord::number(std::string_view key) const {
    return asNumber(member(document_->root, key));
}

std::optional<std::string> ConfigRecord::text(std::string_view key) const {
    return asText(member(document_->root, key));
}

bool ConfigRecord::describesCity() const {
    const auto cityId = text("deviceID");
    return number("xp") && (!cityId || isValidCityId(*cityId));
}

void ConfigRecord::applyTo(GameStats& target, const ConfigDefaults& defaults) const {
    const Json& record = document_->root;
    const FieldReader read{record};
    GameStats stats = blankFor(target, defaults);

    readProgress(record, stats.progress);
    saved::plainFields(stats, read);
    read("currentVersion", stats.identity.currentVersion);
    read("cityName", stats.identity.cityName);
    if (!stats.tutorial.firstLoad) read("tutorialStep", stats.tutorial.step, {.low = 1});

    stats.wallet = readWallet(record);
    stats.warehouse = readWarehouse(record);
    stats.history = readHistory(member(record, "lastThirtyDays"));
    stats.social.friends = readFriends(textAt(record, "friends"));
    stats.account.notificationsCollected =
        readQuotedIds(replaceAll(textAt(record, "notificationsCollected"), ",'0'", ""));
    stats.messageLog.restore(textAt(record, "cityAdvisorLog"));
    readStars(textAt(record, "achievements"), stats.achievements);
    readBonuses(record, stats.bonuses);

    target = std::move(stats);
}

} // namespace bm
