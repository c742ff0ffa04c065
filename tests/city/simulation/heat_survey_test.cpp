#include "city/simulation/heat_survey.hpp"
#include "support/test_city.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

struct HeatSurveyTest : testing::Test, TestCity {
    Building& buildHome(TilePos anchor, int size) {
        const auto isHome = [size](const BuildingSpec& kind) {
            return kind.type == BuildingType::Residential && kind.size == size && !kind.onWater;
        };
        Building& home = build(std::ranges::find_if(catalogue.buildings(), isHome)->name, anchor);
        home.rt.residential = 10;
        home.canYield = true;
        return home;
    }
    HeatReading read(HeatTopic topic, TilePos at) const { return HeatSurvey(map).read(topic)[at]; }
};

TEST_F(HeatSurveyTest, FaintPollutionShowsFaintlyAndCleanAirIsEcology) {
    map.editTileStats({10, 10}).air.pollution = 5;
    map.editTileStats({20, 20}).air.pollution = -40;
    EXPECT_DOUBLE_EQ(read(HeatTopic::Pollution, {10, 10}).value, -0.05);
    EXPECT_EQ(read(HeatTopic::Pollution, {20, 20}).value, 0);
    EXPECT_EQ(read(HeatTopic::Ecology, {20, 20}).value, 1);
    EXPECT_EQ(read(HeatTopic::Ecology, {10, 10}).value, 0);
}

TEST_F(HeatSurveyTest, AWorkingHomeWithoutPoliceIsRedAllOverAndACoveredOneShowsItsMean) {
    buildHome({10, 10}, 2);
    buildHome({20, 20}, 2).canYield = false;
    buildHome({30, 30}, 2);
    map.editTileStats({29, 29}).coverage[CityService::Police] = 3;

    const Grid<HeatReading> police = HeatSurvey(map).read(HeatTopic::Police);
    for (const TilePos at : footprint({10, 10}, 2)) EXPECT_TRUE(police[at].isBad && police[at].value == -1) << at;
    for (const TilePos at : footprint({20, 20}, 2)) EXPECT_EQ(police[at].value, 0) << at;
    for (const TilePos at : footprint({30, 30}, 2)) EXPECT_EQ(police[at].value, 0.25) << at;
}

TEST_F(HeatSurveyTest, ConsumersAreRedByAPositiveShare) {
    buildHome({10, 10}, 1).rt.resources[Resource::Power] = -5;
    buildHome({20, 20}, 1).rt.resources[Resource::Power] = -20;
    const HeatReading reading = read(HeatTopic::Power, {10, 10});
    EXPECT_EQ(reading.value, 0.25);
    EXPECT_TRUE(reading.isBad);
}

TEST_F(HeatSurveyTest, OnlyRealUnhappinessShows) {
    Building& home = buildHome({10, 10}, 1);
    home.rt.happiness = -50;
    EXPECT_FALSE(read(HeatTopic::Happiness, {10, 10}).isBad);
    home.rt.happiness = -5000;
    EXPECT_EQ(read(HeatTopic::Happiness, {10, 10}).value, -1);
}

TEST_F(HeatSurveyTest, ABuildingThatHangsOverTheEdgeDoesNoHarm) {
    map.edit({1, 1}).building = buildHome({50, 50}, 3);
    EXPECT_GT(read(HeatTopic::Residents, {1, 1}).value, 0);
    EXPECT_EQ(read(HeatTopic::Fire, {1, 1}).value, -1);
}

} // namespace
} // namespace bm
