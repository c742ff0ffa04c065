#include "city/actions/visit_fires.hpp"

#include "support/test_city.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

TEST(VisitFires, SpareTreesAndEndWithTheDailyLimit) {
    TestCity visit;
    visit.draw({"TTTT"});
    const Building& house = visit.build("r1", visit.at(2, 2));

    visit.gameStats.counters.otherCityFiresToday = maxFiresPerDay;
    startFiresInCityBeingVisited(visit.city);
    EXPECT_FALSE(house.isOnFire);

    visit.gameStats.counters.otherCityFiresToday = maxFiresPerDay - 1;
    startFiresInCityBeingVisited(visit.city);
    for (const TilePos tile : tilesAround(visit.origin, 5)) {
        EXPECT_EQ(visit.map[tile].building.isOnFire, tile == visit.at(2, 2)) << tile;
    }
}

} // namespace
} // namespace bm
