#include "support/test_city.hpp"
#include "view/overlays/settings/email_entry.hpp"
#include "view/overlays/settings/perspective_band.hpp"
#include "view/overlays/systemnotifications/notification_rules.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

TEST(SettingsRules, AnAddressIsJudgedAsAWhole) {
    for (const char* address : {"a@b.co", "A.b_c%d+e-9@mail-1.example.org"})
        EXPECT_TRUE(isValidEmail(address)) << address;
    for (const char* address :
         {"", "a@b.c", "@b.co", "a@.co", "a.b@co", "a@b.c0", "a@b@c.de", "a b@c.de", "a@b.co\n"}) {
        EXPECT_FALSE(isValidEmail(address)) << address;
    }
}

TEST(SettingsRules, TheSliderLandsOnExactPerspectives) {
    EXPECT_EQ(perspectiveAt(0, false), 1);
    EXPECT_EQ(perspectiveAt(50, false), 0.9);
    EXPECT_EQ(perspectiveAt(100, false), 0.8);
    EXPECT_EQ(perspectiveAt(12.2, true), 0.975);
    EXPECT_EQ(perspectiveAt(12.2, false), 0.97);
    EXPECT_NEAR(sliderPositionOf(0.9), 50, 1e-9);
}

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
