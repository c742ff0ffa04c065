#include "play/play_test.hpp"

namespace bm {
namespace {

struct StatisticsPlay : PlayTest {
    void open() {
        drive().wait(1000);
        drive().tapNamed("statistics");
        drive().wait(400);
    }
    void tap(std::initializer_list<std::string_view> texts) {
        for (const std::string_view text : texts) {
            text.starts_with('#') ? drive().tapNamed(text.substr(1)) : drive().tapText(text);
            drive().wait(300);
        }
    }
};

TEST_F(StatisticsPlay, EveryTabOfANewCityOpens) {
    enterCity();
    open();
    EXPECT_FALSE(drive().shows("60 DAYS"));
    tap({"you have"});
    EXPECT_TRUE(drive().shows("how to balance your city"));
    tap({"CLOSE"});
    EXPECT_FALSE(drive().shows("how to balance your city"));

    tap({"UTILITIES", "EMPLOYMENT", "HAPPINESS", "ANALYTICS", "FINANCE", "COVERAGE", "USAGE", "TRADING", "TRANSPORT",
         "total"});
    EXPECT_TRUE(drive().shows("public transport replaces car traffic, up to 30% max"));
    tap({"public transport replaces car traffic, up to 30% max"});
    EXPECT_FALSE(drive().shows("public transport replaces"));
}

TEST_F(StatisticsPlay, TradingIsDrawnAfreshOnTheFirstReturnAfterATrade) {
    enterCity();
    open();
    tap({"TRADING", "#power", "CONFIRM", "USAGE"});
    stats().totals.resources[Resource::Water].produced = 777;
    tap({"TRADING"});
    EXPECT_TRUE(drive().shows("777"));
}

TEST_F(StatisticsPlay, ASaleOutlastsARestartAndAPictureLeadsToTheMap) {
    enterMetropolis();
    game().gameStats.trade = {};
    open();
    tap({"TRADING", "#power", "#sellKeypad", "1", "0", "0", "#yes1", "CONFIRM"});
    EXPECT_TRUE(drive().shows("$300"));

    relaunch();
    enterCity();
    open();
    tap({"TRADING"});
    EXPECT_TRUE(drive().shows("$300"));

    tap({"ANALYTICS", "residential", "#tabstrippeople"});
    drive().tap({60, 230});
    drive().wait(500);
    EXPECT_EQ(game().overlayName(), "");
}

} // namespace
} // namespace bm
