#include "support/metropolis.hpp"

#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "support/test_city.hpp"
#include "support/test_system.hpp"

#include <gtest/gtest.h>

#include <set>

namespace bm {
namespace {

int countTiles(const CityMap& map, bool (*test)(const Tile&)) {
    int count = 0;
    for (const TilePos at : mapTiles) count += test(map[at]) ? 1 : 0;
    return count;
}

TEST(Metropolis, IsLargeVariedAndInWorkingOrder) {
    TestCity town;
    buildMetropolis(town.city);
    const CityMap& map = town.map;
    const CityTotals& totals = town.gameStats.totals;

    std::set<std::string_view> kinds;
    for (const TilePos at : mapTiles) {
        const Building& building = map[at].building;
        if (!building || building.isTree()) continue;
        kinds.insert(building.name());
        EXPECT_TRUE(building.canYield) << building.name() << " at " << at;
        for (const TilePos covered : footprint(at, building.size())) {
            ASSERT_EQ(map.getTileStats(covered).occupancy.anchor, at);
        }
    }
    EXPECT_GE(kinds.size(), 300U);
    EXPECT_GE(town.gameStats.counters.totalBuildingsBuilt, 6000);
    EXPECT_GE(town.gameStats.counters.totalRoadsPlaced, 8000);
    EXPECT_GT(countTiles(map, [](const Tile& tile) { return tile.isOverpassExit(); }), 20);
    EXPECT_GT(countTiles(map, [](const Tile& tile) { return tile.isBridge() && isHighway(tile.indexRoad()); }), 0);
    EXPECT_GT(countTiles(map, [](const Tile& tile) { return tile.isBridge() && tile.isPath(); }), 0);

    EXPECT_EQ(map.sites.validRunways.size(), 2U);
    EXPECT_EQ(map.sites.validShipPorts.size(), 7U);
    for (const TransportKind kind : enumValues<TransportKind>()) {
        EXPECT_GT(totals.transportCapacity[kind], 0) << toText(kind);
    }
    EXPECT_GT(totals.incomeMultiplier, 1);
    EXPECT_GT(town.gameStats.history.at(Series::Residential, History::daysKept - 1), 0);

    recalculateAchievements(town.city);
    EXPECT_EQ(town.gameStats.achievementsActive(), 0);
}

TEST(Metropolis, LoadsAsThePlayersCityWithTheSameFigures) {
    TestCity built;
    buildMetropolis(built.city);

    struct Loading : TestSystem, TestCity {
        Simulation simulation{city, loop};
        Online online{{gameStats, loop, http, device, settings}, services, language};
        CityStorage storage{city, simulation, online, files, language};
    } game;
    saveMetropolis(game.files, game.clock);
    game.storage.getData();
    ASSERT_TRUE(game.runUntil([&] { return game.gameStats.gates.gotData; }));
    game.storage.getMyMap();
    ASSERT_TRUE(game.runUntil([&] { return game.gameStats.totals.ranking.has_value(); }));

    EXPECT_EQ(game.gameStats.progress.level, built.gameStats.progress.level);
    EXPECT_EQ(game.gameStats.totals.netWorth, built.gameStats.totals.netWorth);
    EXPECT_EQ(game.gameStats.totals.residential, built.gameStats.totals.residential);
}

} // namespace
} // namespace bm
