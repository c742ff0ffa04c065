#include "engine/system/json.hpp"
#include "support/fake_device.hpp"
#include "support/virtual_clock.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

TEST(Device, OpensWebPagesOnly) {
    FakeDevice device;
    for (const char* url : {"file:///etc/passwd", "--help", "javascript:x", "http://", "https://a.example/\n-x", ""}) {
        EXPECT_FALSE(device.openUrl(url)) << url;
    }
    const std::string support = "https://a.example/support.htm#game=Brindlemark+3&debug=50%%2C+x";
    EXPECT_TRUE(device.openUrl(support));
    EXPECT_THAT(device.openedUrls, testing::ElementsAre(support));
}

TEST(Device, NamesItsModel) {
    EXPECT_EQ(getDeviceModel({.platformVersion = "6.1"}), "Linux 6.1  desktop");
    EXPECT_EQ(
        getDeviceModel({.platformName = "iOS", .platformVersion = "17", .architecture = "iPad8,1", .isIOS = true}),
        "iOS 17 iPad");
}

TEST(Calendar, ConvertsBothWaysAndWritesAnyMoment) {
    const VirtualClock clock;
    EXPECT_EQ(dateText(clock.localDate(clock.unixSeconds())), "Mon Jun 15 12:00:00 2026");
    EXPECT_EQ(localSeconds(clock, {2026, 6, 15, 12}), clock.unixSeconds());
    EXPECT_EQ(utcDate(INT64_MAX).year, 9999);
}

TEST(Json, RefusesWhatIsBrokenOrTooDeep) {
    const auto nested = [](int depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    EXPECT_TRUE(parseJson(nested(maxJsonDepth)));
    EXPECT_TRUE(parseJson("\"\\\"" + nested(1000) + "\""));
    for (const std::string& text : {nested(1'000'000), std::string("{\"a\":"), std::string("1e999"), std::string()}) {
        EXPECT_FALSE(parseJson(text));
    }
    EXPECT_EQ(jsonText("a\xFF"), "\"a\uFFFD\"");
}

} // namespace
} // namespace bm
