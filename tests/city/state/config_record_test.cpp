#include "city/state/config_record.hpp"
#include "city/state/fresh_start.hpp"
#include "city/state/friend_list.hpp"
#include "engine/system/json.hpp"
#include "support/virtual_clock.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

const VirtualClock testClock;

GameStats loaded(const Json& record) {
    GameStats stats;
    ConfigRecord::parse(record.dump()).value().applyTo(stats, {.deviceTime = 500'000});
    return stats;
}

Json saved(const GameStats& stats) {
    return Json::parse(writeConfigRecord(stats, {}, testClock));
}

/// A record in which no value is its default, and no two counters are alike.
Json fullRecord() {
    Json record = Json::parse(R"({
        "startdeviceID": "first", "startVersion": 1.05, "firstInstall": "long ago", "firstLoad": 0, "tutorialStep": 16,
        "money": 999999999999999, "gold": 7, "xp": 9999999999, "level": 42, "happiness": 1234.5, "cityName": "Åsgård",
        "cityAdvisor": 0, "unlockedBuildings": "ut4|r9|", "favouriteBuildings": ["r1"], "premiumBuildings": true,
        "buildingNames": [{"building": "r1", "name": "my hut"}], "notRewardedForAdView": true,
        "bonusBuildingsCollected": [{"building": "b1", "time": 5, "built": true}], "showBonusBuildings": true,
        "warehouse": [{"building": "r1", "values": [1, 10], "count": 2}], "warehouseCapacity": 3,
        "lastThirtyDays": {"residential": [5, 4], "balance": [1, 2], "rt_happiness": [0.75], "netWorth": [9]},
        "cityAdvisorLog": "one - two,three", "notificationsCollected": "'4','7'", "resetLog": "easy then, ",
        "dontShowRoadUpgradeWarning": true, "friends": "'a','b'", "fbId": "1", "gpId": "2", "appleId": "3",
        "email": "a@b.cd", "appRated": 1, "appRatedValue": 4, "hasInternetSave": true, "language": "ja", "sound": 0,
        "music": 0, "detail": 2, "dayNight": 0, "weather": 0, "showAoE": 1, "rapidBuild": 1, "enhancedEyeTool": 1,
        "eyeToolLegend": 0, "advancedMode": 1, "manualMode": 1, "gridTool": 1, "texturingMode": 1, "forestMode": 3,
        "yScaleOffset": 0.85})");
    record["achievements"] = "12345" + std::string(achievementCount - 6, '0') + "2";
    record["unlockedAreas"] = std::vector(40, std::vector(40, 0));
    record["unlockedAreas"][0] = std::vector(40, 1);
    record["citySize"] = 40 - UnlockedAreas::startAreas;

    int next = 100;
    const Json defaults = saved({});
    for (const auto& [key, value] : defaults.items()) {
        if (value.is_number() && !record.contains(key)) record[key] = ++next;
    }
    for (const char* neverRead : {"balance", "netWorth", "deeds", "resumeCount", "currentVersion"})
        record.erase(neverRead);
    return record;
}

TEST(ConfigRecord, EverySavedFieldSurvives) {
    const Json record = fullRecord();
    const Json again = saved(loaded(record));
    EXPECT_GE(record.size(), 153U) << "a counter is no longer saved";
    for (const auto& [key, value] : record.items()) {
        EXPECT_EQ(again.value(key, Json()), value) << key << "; a new flag needs a value in fullRecord()";
    }
}

TEST(ConfigRecord, KeysLandInTheRightFields) {
    const GameStats stats =
        loaded(Json::parse(R"({"totalSpentOnArcology": 5, "totalFoodPurchased": 6, "trashSelling": 7,
        "achievements": "03x9", "unlockedBuildings": "ut4|r2|", "unlockedAreas": [[0, true]],
        "lastThirtyDays": {"residential": [100, 50], "commercial": [10], "community": [1], "transport": [2]}})"));
    EXPECT_EQ(stats.counters.byType[BuildingType::Arcologies].spent, 5);
    EXPECT_EQ(stats.trade[Resource::Food].totalPurchased, 6);
    EXPECT_EQ(stats.trade[Resource::Trash].selling, 7);
    EXPECT_EQ(stats.achievements[AchievementId::Entrepreneur].star, 3);
    EXPECT_EQ(stats.achievements[AchievementId::IndustrialMagnate].star, 0);
    EXPECT_EQ(stats.achievements[AchievementId::CommunitySpirit].star, 5);
    EXPECT_TRUE(stats.progress.unlockedBuildings.contains("ut4"));
    EXPECT_FALSE(stats.progress.unlockedBuildings.contains("t4"));
    EXPECT_EQ(stats.progress.unlockedBuildingsCount, 2);
    EXPECT_TRUE(stats.progress.unlockedAreas.isTileUnlocked(5, 6));
    EXPECT_FALSE(stats.progress.unlockedAreas.isTileUnlocked(100, 100));
    EXPECT_THAT(stats.history.days(Series::Balance), testing::ElementsAre(87, 50));
}

TEST(ConfigRecord, OddValuesAreHeldToTheirRangesOrCountAsMissing) {
    const struct {
        const char* key;
        Json read;
        Json written;
    } cases[] = {
        {"money", 2e15, 1'000'000'000'000'000},
        {"money", 1234.7, 1234},
        {"money", nullptr, 2'000'000},
        {"gold", -5, 0},
        {"gold", "12", 12},
        {"xp", "lots", 0},
        {"xp", 1e300, 10'000'000'000},
        {"level", 0, 1},
        {"residential", 10.6, 11},
        {"yScaleOffset", 0, 0.8},
        {"detail", 9, 2},
        {"fbId", 12345678901234567, "12345678901234567"},
        {"lastNotificationID", nullptr, 1000},
        {"timeLastBonusBuilding", nullptr, 500'000 - 43'200},
        {"cityName", "A&B", "A B"},
        {"friends", "'a',,'b\r\nx: y','c',", "'a','c'"},
        {"notificationsCollected", "'3','0'", "'3'"},
        {"favouriteBuildings", Json::object(), Json::array()},
        {"unlockedAreas", 7, saved({})["unlockedAreas"]},
        {"warehouse", Json::parse(R"([{"building": "r1", "upgrade": 2}, {"building": "r1", "upgrade": 99},
                                      {"building": "c1", "values": [1], "count": 8}, {"building": ""}, 3])"),
         Json::parse(
             R"([{"building": "r1", "values": [2, 10], "count": 2}, {"building": "c1", "values": [1], "count": 1}])")},
    };
    for (const auto& [key, read, written] : cases) {
        EXPECT_EQ(saved(loaded({{key, read}}))[key], written) << key << " = " << read;
    }
    EXPECT_EQ(loaded({{"warehouse", Json::array()}, {"warehouseCapacity", 0}}).warehouse.capacity(), 1);
    EXPECT_EQ(saved(loaded({{"firstLoad", 0}, {"tutorialStep", 7}}))["tutorialStep"], 1);
}

TEST(ConfigRecord, NonsenseInEveryKeyStillGivesARecordWithoutExponents) {
    const Json keys = fullRecord();
    for (const char* nonsense :
         {"null", "\"x\"", "1e300", "-1e300", "1e-9", "[[{}],-1e300]", "{\"income\":[1e300,1e-7]}"}) {
        Json record;
        for (const auto& entry : keys.items()) record[entry.key()] = Json::parse(nonsense);
        const Json again = saved(loaded(record)).flatten();
        for (const Json& value : again) {
            EXPECT_FALSE(value.is_number() && value.dump().find('e') != std::string::npos) << nonsense << " " << value;
        }
    }
}

TEST(ConfigRecord, AnUnpaidStarIsNotSaved) {
    GameStats stats;
    stats.achievements[AchievementId::HouseBuilder] = {.star = 2, .active = true};
    stats.achievements[AchievementId::Entrepreneur] = {.star = 2};
    EXPECT_THAT(saved(stats)["achievements"].get<std::string>(), testing::StartsWith("120"));
}

TEST(ConfigRecord, KeepsTheLastHundredFriends) {
    NameList friends;
    for (int i = 0; i < 150; ++i) friends.add(std::to_string(i));
    const NameList kept = loaded({{"friends", friends.quotedText()}}).social.friends;
    EXPECT_EQ(kept.size(), 100);
    EXPECT_EQ(*kept.begin(), "50");
}

TEST(ConfigRecord, RemovingTheFirstFriendLeavesItsComma) {
    GameStats stats = loaded({{"friends", "'a','b','c','d'"}});
    const std::pair<const char*, const char*> removals[] = {
        {"c", "'a','b','d'"}, {"a", ",'b','d'"}, {"b", ",'d'"}, {"d", ""}};
    for (const auto& [cityId, text] : removals) {
        removeFriend(stats.social.friends, cityId);
        stats = loaded(saved(stats));
        EXPECT_EQ(saved(stats)["friends"], text);
    }
}

TEST(Reset, EasyKeepsProgressAndHardOnlyWhoThePlayerIs) {
    const Json before = fullRecord();
    const auto after = [&](ResetMode mode) {
        GameStats stats = loaded(before);
        resetGameStats(stats, mode, testClock);
        return saved(stats);
    };
    const Json easy = after(ResetMode::Easy);
    const Json hard = after(ResetMode::Hard);
    const Json fresh = saved({});

    for (const char* key : {"residential", "lastThirtyDays", "powerSelling", "moneyExchangedForGold", "detail"}) {
        EXPECT_EQ(easy[key], fresh[key]) << key;
    }
    for (const char* key :
         {"money", "level", "xp", "unlockedAreas", "warehouse", "warehouseCapacity", "achievements", "totalPowerSold",
          "totalSpentOnSpecial", "mg_level", "notificationsCollected", "yScaleOffset"}) {
        EXPECT_EQ(easy[key], before[key]) << key;
        EXPECT_EQ(hard[key], fresh[key]) << key;
    }
    for (const char* key : {"cityName", "email", "friends", "sound", "totalPathsPlaced", "adsShown"}) {
        EXPECT_EQ(hard[key], before[key]) << key;
    }
    EXPECT_EQ(hard["resetLog"], "easy then, hard Mon Jun 15 12:00:00 2026, ");
}

} // namespace
} // namespace bm
