#include "city/actions/building_report.hpp"
#include "city/simulation/simulation.hpp"
#include "support/test_city.hpp"
#include "view/overlays/citystats/figures/analytics.hpp"
#include "view/overlays/citystats/figures/coverage.hpp"
#include "view/overlays/citystats/figures/finance.hpp"
#include "view/overlays/citystats/figures/overview.hpp"
#include "view/overlays/citystats/figures/trading.hpp"
#include "view/overlays/citystats/figures/transport.hpp"
#include "view/overlays/citystats/figures/usage.hpp"
#include "view/overlays/citystats/table.hpp"
#include "view/ui/charts/graphs.hpp"
#include "view/ui/charts/pie_chart.hpp"

#include <gmock/gmock.h>

#include <tuple>

namespace bm::stats {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Statistics : testing::Test, TestCity {
    /// A finished, working house in that column.
    Building& house(int column, int upgrade = 0) {
        Building& building = build("r1", at(column, 0), upgrade);
        building.canYield = true;
        building.timeLastYield = 0;
        building.rt.residential = building->residential;
        return building;
    }

    /// Each band as its label and the columns of its buildings.
    std::vector<std::string> described(const std::vector<Band>& bands) const {
        std::vector<std::string> lines;
        for (const Band& band : bands) {
            std::string& line = lines.emplace_back(band.label);
            for (const ListedBuilding& entry : band.buildings) line += " " + std::to_string(entry.tile.x - origin.x);
        }
        return lines;
    }

    std::string advice(AdviceTopic topic) const { return cityAdvice(language, gameStats.totals, topic); }
};

TEST_F(Statistics, ResidentsWithoutJobsAreToldToBuildShops) {
    EXPECT_EQ(zoneDemand(gameStats.totals)[Zone::Commercial].trend, Trend::Steady);
    EXPECT_THAT(advice(AdviceTopic::Population), HasSubstr("no people living"));
    EXPECT_FALSE(jobShares(gameStats.totals));

    gameStats.totals.residential = 12'500;
    EXPECT_EQ(zoneDemand(gameStats.totals)[Zone::Commercial].trend, Trend::Up);
    EXPECT_EQ(zoneDemand(gameStats.totals)[Zone::Residential].trend, Trend::Down);
    EXPECT_THAT(advice(AdviceTopic::Population),
                testing::ContainsRegex("12.5k people.* 100% of your pop.*new commercial"));

    gameStats.totals.commercial = 12'499;
    EXPECT_THAT(advice(AdviceTopic::Population), HasSubstr("well done"));
    EXPECT_EQ(advice(AdviceTopic::Balance), "");
}

TEST_F(Statistics, TheAirIsRatedByItsRatio) {
    for (const auto& [ecology, pollution, words] : {std::tuple{300, 100, "rating is good"},
                                                    {301, 100, "very good"},
                                                    {0, 50, "critical"},
                                                    {100, 200, "too high"},
                                                    {5, 0, "no pollution"}}) {
        gameStats.totals.ecology = ecology;
        gameStats.totals.pollution = pollution;
        EXPECT_THAT(advice(AdviceTopic::Utilities), HasSubstr(words));
    }
}

TEST_F(Statistics, AnalyticsRanksTheWorkingBuildings) {
    house(0).rt.residential = 50;
    house(4).happinessFactor = -0.25;
    house(8).rt.residential = 0;
    gameStats.trade[Resource::Power].buying = 100;

    const Analytics analytics = analyticsOf(city);
    const AnalyticsRow& homes = analytics.rows[BuildingType::Residential];
    EXPECT_EQ(homes.residents.effect(), 50 - catalogue.at("r1").residential);
    EXPECT_EQ(analytics.rows[BuildingType::Utilities].resources[Resource::Power], 100);
    EXPECT_THAT(described(rankedBands(language, homes.buildings, SortKey::People, false)),
                ElementsAre("residents 4 0"));
    EXPECT_THAT(described(rankedBands(language, homes.buildings, SortKey::HappinessPercent, true)),
                ElementsAre("in a happy zone 8 0", "in an unhappy zone 4"));
}

TEST_F(Statistics, FinanceCountsTradesAndOnlyFinishedBuildings) {
    house(0, 3).timeLastYield = gameStats.gameTime + 1;
    const Building& finished = house(4, maxUpgrade);
    gameStats.trade[Resource::Food].buying = 50;

    const Finance finance = financeOf(city);
    EXPECT_EQ(finance.rows[BuildingType::Utilities].incomePerHour, -1800);
    EXPECT_DOUBLE_EQ(finance.offlineMaximum, 3.0 * 4 * static_cast<double>(finished->yield));
    EXPECT_THAT(described(upgradeBands(language, finance.rows[BuildingType::Residential].upgradable)),
                ElementsAre("level 3 0"));
}

TEST_F(Statistics, OnABoundaryServicesRoundUpAndAirDown) {
    for (const auto& [column, share] : {std::pair{0, 0.75}, {4, 0.0}, {8, 1.0}}) {
        house(column).pollutionFactor = share;
        map.editTileStats(at(column, 0)).coverage[CityService::Police] = share;
    }
    const Coverage coverage = coverageOf(city);
    const CoverageRow& police = coverage.services[CityService::Police];
    EXPECT_THAT(described(coverageBands(language, police.buildings)), ElementsAre("no coverage 4", "max coverage 0"));
    EXPECT_THAT(described(coverageBands(language, coverage.ecology.buildings)),
                ElementsAre("no coverage 4", "high coverage 0"));
    EXPECT_EQ(coverage.ecology.residents, -police.residents);
}

TEST_F(Statistics, WhatTheServicesAddIsNotPutDownToEcology) {
    using enum BuildingType;
    const BuildingSpec home{.name = "home", .type = Residential, .residential = 1000};
    const BuildingSpec office{.name = "office", .type = Commercial, .jobs = 1000};
    BuildingSpec station{.name = "station", .type = Community, .radius = 2};
    putBuilding(city, at(0, 0), home);
    putBuilding(city, at(1, 0), station);
    putBuilding(city, at(1, 1), office);
    rebuildBuildings(city);
    recalculateAtOnce(city);
    for (const CityService service : enumValues<CityService>()) {
        SCOPED_TRACE(toText(service));
        station.cityService = service;
        // The first is all that a new station gets until the second has come round.
        for (const auto& bringUpToDate : {rebuildTileStats, recalculateAtOnce}) {
            bringUpToDate(city);
            // Nothing here touches the air.
            for (const TilePos served : {at(0, 0), at(1, 1)}) {
                const std::vector<PeopleFactor> factors = peopleFactorsOf(city, served);
                ASSERT_FALSE(factors.empty());
                EXPECT_NEAR(factors.front().share, 0, 0.01);
            }
            const Coverage coverage = coverageOf(city);
            EXPECT_GT(coverage.total.residents * coverage.total.jobs, 0);
            EXPECT_EQ(coverage.ecology.residents, 0);
            EXPECT_EQ(coverage.ecology.jobs, 0);
        }
    }
}

TEST_F(Statistics, EcologyCountsWaterAndListsTheWorstPolluterFirst) {
    house(0).rt.pollution = 2;
    house(4).rt.pollution = 8;
    house(8).rt.pollution = 0;
    map.edit(at(0, 5)).isWater = true;
    const Ecology ecology = ecologyOf(city);
    EXPECT_EQ(ecology[Cover::Water].ecology, 20);
    EXPECT_THAT(described(pollutionBands(language, ecology[BuildingType::Residential].buildings)),
                ElementsAre("polluting 4 0"));
}

TEST_F(Statistics, TreesOnLockedLandAreNotThePlayers) {
    gameStats.progress.unlockedAreas = {};
    draw({"TT", "rr", "rr"});
    map.editTileStats(at(0, 0)).isLocked = true;
    const Usage usage = usageOf(city);
    EXPECT_EQ(usage.wholeMap.total().tiles, 6);
    EXPECT_EQ(usage.unlocked.uses[Cover::Trees].number, 1);
    EXPECT_EQ(usage.unlocked.shareText(3), "< 1%");
    EXPECT_EQ(usage.unlocked.shareText(6), "2%");
}

TEST_F(Statistics, ARoadCarriesTwentyPeopleAndAHighwayFortyFive) {
    // A thousand tiles, since the capacity is rounded up to whole thousands.
    const struct {
        Piece road, overpass;
        int capacity, pollution;
    } cases[] = {{5, 0, 20'000, 5000}, {79, 0, 45'000, 10'000}, {0, 116, 20'000, 5000}, {5, 116, 20'000, 5000}};
    for (const auto& [road, overpass, capacity, pollution] : cases) {
        for (const TilePos at : TileRect{{1, 1}, {100, 10}}) {
            map.edit(at).setPiece(Network::Road, road);
            map.edit(at).setPiece(Network::Overpass, overpass);
        }
        const TransportRow roads = transportOf(city).roads;
        EXPECT_EQ(roads.capacity, capacity) << road << " under " << overpass;
        EXPECT_EQ(roads.pollution, pollution) << road << " under " << overpass;
    }
}

TEST_F(Statistics, PublicTransportSharesTheCarsItReplaced) {
    draw({"rrrr"});
    EXPECT_EQ(transportOf(city).roads.percentOfTrips, 0);

    gameStats.traffic = {.maxCars = 100, .maxCarsAdjusted = 70, .carsRemovedByPublicTransport = 30};
    gameStats.totals.transportCapacity[TransportKind::Buses] = 200;
    gameStats.totals.transportCapacity[TransportKind::Subway] = 100;
    const Transport transport = transportOf(city);
    EXPECT_EQ(transport.roads.capacity, 1000);
    EXPECT_EQ(transport.kinds[TransportKind::Buses].percentOfTrips, 20);
    EXPECT_EQ(transport.roads.percentOfTrips, 70);
}

TEST_F(Statistics, TradesAreShownWithinTheirLimitsButChargedInFull) {
    EXPECT_FALSE(tradeRowOf(gameStats, Resource::Power).available);

    gameStats.totals.resources[Resource::Power] = {.produced = 2000, .required = 1200};
    gameStats.trade[Resource::Power].selling = 600;
    EXPECT_EQ(tradeRowOf(gameStats, Resource::Power).available.value().percent, 10);

    gameStats.totals.resources[Resource::Water].required = 100;
    gameStats.trade[Resource::Water].buying = 200;
    const TradeRow water = tradeRowOf(gameStats, Resource::Water);
    EXPECT_EQ(water.used.value().percent, 100);
    EXPECT_EQ(water.buying.value().amount, 150);
    EXPECT_FALSE(water.isShort);
    EXPECT_EQ(tradeProceeds(gameStats).cost, 600);
}

TEST_F(Statistics, CellsLeaveZeroBlankAndPutTheSignFirst) {
    const CellWriter write(language);
    EXPECT_EQ(write.change(0).text + write.money(0.4).text, "");
    EXPECT_EQ(write.moneyOrZero(0).text, "$0");
    EXPECT_EQ(write.change(25'000).text, "+25k");
    EXPECT_EQ(write.money(-1500).text, "-$1,500");
}

TEST(Charts, AxesEndOnRoundNumbersAndCurvesNeverOvershoot) {
    for (const auto& [largest, top] : {std::pair{0.0, 0.0}, {7, 8}, {100, 100}, {101, 120}, {2600, 4000}}) {
        EXPECT_DOUBLE_EQ(niceAxisMax(largest), top);
    }
    const std::vector<double> columns = resampleColumns({10, 10, 1000, 1000}, 200);
    EXPECT_TRUE(std::ranges::is_sorted(columns));
    EXPECT_EQ(columns.front(), 10);
    EXPECT_EQ(columns.back(), 1000);
}

TEST(Charts, APieGathersSmallSlicesAndEndsOnTheRemainder) {
    EXPECT_TRUE(layOutPie({{"nothing", 0}}, 100, "others").empty());

    std::vector<std::string> labels;
    const std::vector<PieSlice> slices{{.label = "rest", .value = 400, .percent = 77, .isRemainder = true},
                                       {"small", 30},
                                       {"tiny", 1},
                                       {"negative", -50}};
    for (const PieSector& sector : layOutPie(slices, 100, "others"))
        labels.push_back(sector.slice.label + " " + std::to_string(*sector.slice.percent));
    EXPECT_THAT(labels, ElementsAre("negative 10", "small 6", "others 1", "rest 77"));
}

TEST(Charts, CrowdedPieLabelsKeepApartAndOffThePie) {
    std::vector<PieSlice> slices(11, {"thin", 1.1});
    slices.push_back({.label = "rest", .value = 87.9, .isRemainder = true});
    const std::vector<PieSector> sectors = layOutPie(slices, 100, "others");
    for (std::size_t i = 1; i < 11; ++i) {
        EXPECT_GT(sectors[i].leaderEnd.y - sectors[i - 1].leaderEnd.y, 17);
        EXPECT_GT(sectors[i].leaderEnd.length(), 100);
        EXPECT_GT(sectors[i - 1].leaderEnd.y, -190);
    }
}

} // namespace
} // namespace bm::stats
