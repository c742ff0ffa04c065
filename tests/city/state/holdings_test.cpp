#include "city/state/game_stats.hpp"

#include <gmock/gmock.h>

#include <iterator>
#include <limits>

namespace bm {
namespace {

using Slots = std::vector<WarehouseSlot>;

TEST(Wallet, StopsAtZeroAndNeverOverflows) {
    constexpr std::int64_t lowest = std::numeric_limits<std::int64_t>::min();
    constexpr std::int64_t highest = std::numeric_limits<std::int64_t>::max();
    constexpr std::int64_t fullest = 1'000'000'000'000'000'000;
    const struct {
        std::int64_t start;
        std::int64_t change;
        std::int64_t result;
    } cases[] = {{5, -3, 2}, {5, -10, 0}, {5, lowest, 0}, {5, highest, fullest}, {highest, highest, fullest}};
    for (const auto& [start, change, result] : cases) {
        Wallet wallet;
        wallet.setGold(start);
        wallet.add(Currency::Gold, change);
        EXPECT_EQ(wallet.get(Currency::Gold), result) << start << " + " << change;
        EXPECT_EQ(wallet.get(Currency::Money), Wallet::startMoney);
    }
}

TEST(Warehouse, FillsASlotBeforeOpeningTheNext) {
    Warehouse warehouse;
    warehouse.setCapacity(2);
    for (int i = 0; i < 12; ++i) EXPECT_TRUE(warehouse.addBuildingToWarehouse("r1", i / 10));
    EXPECT_EQ(warehouse.getBuildings(), (Slots{{"r1", std::vector(10, 0)}, {"r1", {1, 1}}}));
    EXPECT_TRUE(warehouse.hasCapacity("r1"));
    EXPECT_FALSE(warehouse.hasCapacity("c1"));
    EXPECT_FALSE(warehouse.addBuildingToWarehouse("c1", 0));
    EXPECT_EQ(warehouse.getCountOfBuildings(), 12);
}

TEST(Warehouse, ClosesGapsAndMergesSlotsThatFit) {
    Warehouse warehouse;
    warehouse.init({{"r1", {1, 2, 3, 4, 5, 6}}, {"c1", {9}}, {"", {1}}, {"r1", {7, 7, 7, 7, 7}}}, 4);
    EXPECT_EQ(warehouse.getUsage().percent, 75);

    warehouse.removeBuildingFromWarehouse("r1", 1);
    warehouse.removeBuildingFromWarehouse("r1", 7);
    EXPECT_EQ(warehouse.getCountOfBuildings(), 12);

    warehouse.removeBuildingFromWarehouse("c1", 1);
    warehouse.removeBuildingFromWarehouse("r1", 0, 2);
    EXPECT_EQ(warehouse.getBuildings(), (Slots{{"r1", {1, 2, 4, 5, 6, 7, 7, 7, 7, 7}}}));
}

TEST(Warehouse, AFailedMoveLeavesNoTrace) {
    Warehouse warehouse;
    warehouse.init({{"r1", {3}}}, 2);
    warehouse.beginMove();
    for (const char* name : {"r1", "c1", "i1"}) warehouse.addBuildingToWarehouse(name, 0);
    warehouse.endMove(false);
    EXPECT_EQ(warehouse.getBuildings(), (Slots{{"r1", {3}}}));
}

TEST(ActivityLog, KeepsTheNewestMessagesEvenAfterAnOverlongRestore) {
    ActivityLog log;
    log.restore(std::string(299, ',') + "last");
    log.logMessage("", 1);
    log.logMessage("please wait... now", 1);
    EXPECT_EQ(log.entries().size(), 300U);

    log.logMessage("new", 7);
    ASSERT_EQ(log.entries().size(), 250U);
    EXPECT_EQ(log.entries()[248], (ActivityLogEntry{"last"}));
    EXPECT_EQ(log.entries()[249], (ActivityLogEntry{"new", 7}));
}

TEST(ActivityLog, SavesItsOldestCharacters) {
    ActivityLog log;
    log.logMessage("power, water: $1,000", 1);
    std::string accents;
    for (int i = 0; i < 16'000; ++i) accents += "é";
    log.logMessage(accents, 2);

    ActivityLog restored;
    restored.restore(log.toSavedText());
    EXPECT_EQ(restored.entries().at(0).message, "power, water: $1000");
    EXPECT_EQ(restored.entries().at(1).message.size(), 2 * (15'000 - std::size("power - water: $1000")));
}

TEST(History, ShiftsEveryWrittenSeriesAndKeepsSixtyDays) {
    History history;
    history.today(Series::Income) += 5;
    history.setDays(Series::Ecology, std::vector(60, 2.0));
    history.shiftDay();
    EXPECT_THAT(history.days(Series::Income), testing::ElementsAre(0, 5));
    EXPECT_EQ(history.days(Series::Ecology).size(), 60U);
    EXPECT_TRUE(history.days(Series::Sports).empty());
}

} // namespace
} // namespace bm
