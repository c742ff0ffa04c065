#include "view/overlays/settings/email_entry.hpp"
#include "view/overlays/settings/perspective_band.hpp"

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

} // namespace
} // namespace bm
