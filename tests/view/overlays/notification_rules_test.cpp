#include "view/overlays/systemnotifications/notification_rules.hpp"

#include "support/test_city.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

TEST(NotificationRules, OnlyTheFirstRewardCountsAndOnlyARealBuilding) {
    const Catalogue catalogue = TestCity::packagedCatalogue();
    const auto money = rewardOf({.money = 500, .gold = 5, .building = "r1"}, catalogue);
    EXPECT_EQ(std::get<results::Credit>(money.value()).amount, 500);
    const auto house = rewardOf({.id = 7, .building = "r1"}, catalogue);
    EXPECT_EQ(std::get<results::BuildingFromNotification>(house.value()).notificationID, 7);
    for (const char* name : {"", "padlock", "../r1"}) EXPECT_FALSE(rewardOf({.building = name}, catalogue)) << name;
}

} // namespace
} // namespace bm
