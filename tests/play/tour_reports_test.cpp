/// The tour of the screens that report on the city: its statistics and its advisor.
#include "play/grand_tour.hpp"

#include "city/simulation/simulation.hpp"

namespace bm {
namespace {

TEST_F(GrandTour, Statistics) {
    startInMetropolis();
    const auto openList = [this](std::string_view name, std::string_view row) {
        stop(name, {row}, "#listed");
        press({"#close"});
    };
    const auto explain = [this](std::string_view name, std::string_view control, std::string_view title) {
        stop(name, {control}, title);
        press({"CLOSE"});
    };

    stop("overview", {"#statistics"}, "demand in your city");
    explain("balance", "=" + game().ui.translate({"you have", "people"}), "how to balance your city");
    visitTabs({"UTILITIES", "EMPLOYMENT", "HAPPINESS", "ANALYTICS"});
    openList("ranked", "residential");
    visitTabs({"FINANCE"});
    openList("upgrades", "commercial");
    explain("income", "total", "income analysis");
    visitTabs({"COVERAGE"});
    openList("covered", "police");
    visitTabs({"ECOLOGY"});
    openList("polluters", "sports");
    stop("nature", {"ECOLOGY"}, "trees");
    visitTabs({"TRADING"});
    stop("trade", {"#power"}, "#sellKeypad");
    stop("keypad", {"#sellKeypad"}, "#yes1");
    escape();
    escape();
    visitTabs({"USAGE", "TRANSPORT"});
    explain("public", "total", "public transport");
    const std::string days = "=" + game().ui.translate("<> DAYS", History::daysKept);
    stop("days", {days}, "#selector");
    stop("figures", {"#selector"}, "total value");
    visitTabs({"total value"});
    leave();
}

/// Zeros, empty graphs, and land that is still locked.
TEST_F(GrandTour, FirstStatistics) {
    startInTown();
    stop("overview", {"#statistics"}, "demand in your city");
    visitTabs({"EMPLOYMENT", "HAPPINESS", "FINANCE", "USAGE", "TOTAL"});
    leave();
    stop("info", {"#levelRing"}, "your progress");
    leave();
    stats().messageLog = {};
    stop("log", {"#advisor", "HISTORY"}, "activity log");
    leave();
}

TEST_F(GrandTour, Advisor) {
    goOnline();
    startInTown();
    press({"#addBuilding"});
    awaitCatalogue();
    press({"#r1", "BUILD", "#confirm"});
    if (offers("#cancel")) leave("#cancel");
    stand("c9", {93, 106});
    stats().messageLog.logMessage(game().ui.translate("daily bonus"), options.now);
    game().simulation.reCalculateStats();
    drive().wait(5000);

    stop("advice", {"#advisor"}, "city advisor");
    visitTabs({"WARNINGS", "BUILDINGS"});
    stop("card", {"#r1"}, "SHOW ME");
    escape();
    stop("categories", {"#filter"}, "arcologies");
    press({"arcologies"});
    visitTabs({"HISTORY"});
    stop("built", {"BUILDINGS"}, "#r1");
    leave();
}

} // namespace
} // namespace bm
