#include "play/tour.hpp"

#include "city/actions/land_expansion.hpp"
#include "city/catalogue/levels.hpp"
#include "city/simulation/building_search.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/placement.hpp"
#include "support/local_server.hpp"
#include "view/scene/hud/version_notices.hpp"
#include "view/ui/dialogs/rate_app_box.hpp"

namespace bm {
namespace {

/// A tour may set the stage by hand, but it reaches every screen by touches from the city.
class GrandTour : public Tour {
protected:
    void startInTown() {
        enterCity();
        awaitCity();
    }
    void startInMetropolis() {
        enterMetropolis();
        awaitCity();
    }
    void goOnline() {
        server_.emplace();
        options.settings = {.server = server_->serverBaseUrl(), .website = server_->websiteBaseUrl()};
        options.now = std::time(nullptr);
    }

    /// Another player's game puts a city on the server that is old enough to be visited.
    void foundNeighbour() {
        Driver other({.seed = 2, .now = options.now, .settings = options.settings});
        other.enterCity();
        other.game().gameStats.identity.cityName = "cold harbour";
        other.game().gameStats.progress.level = 12;
        other.wait(1000);
        other.game().storage.saveMap(saveAndUploadNow);
        other.wait(100);
    }

    void leave(std::string_view control = "#close") {
        press({control});
        awaitCity();
    }

    void visitTabs(Controls tabs) {
        for (const std::string_view tab : tabs) {
            press({tab});
            drive().wait(600);
            picture(lowerCase(tab.substr(tab.starts_with('#') ? 1 : 0)));
        }
    }

    TilePos stand(std::string_view kind, TilePos near) {
        const BuildingSpec& spec = game().catalogue.at(kind);
        const TilePos tile = getFreeTile(game().city, near, {spec}).value();
        putBuilding(game().city, tile, spec);
        rebuildBuildings(game().city);
        return tile;
    }

    TilePos findBuilding(std::string_view kind) {
        for (const TilePos at : mapTiles) {
            const Building& building = game().city.map[at].building;
            if (building && building.name() == kind) return at;
        }
        throw std::runtime_error("the city has no such building");
    }

    void select(TilePos tile) {
        scene().camera.centreOn(tile);
        drive().wait(500);
        tapTile(tile);
    }

    std::optional<test::LocalServer> server_;
};

TEST_F(GrandTour, Hud) {
    startInMetropolis();
    picture("city");
    stop("tools", {"#tools"}, "#bulldoze");
    tapAt({480, 200});
    stop("more", {"#more"}, "#settings");
    stop("hidden", {"#hideHud"}, "#close");
    leave();
    stop("eye", {"#eyeTool"}, "#eyeToolLegend");
    leave("#eyeTool");
    press({"#heatMap"});
    visitTabs({"police", "value"});
    leave();

    press({"#more", "#cityMap"});
    drive().wait(1000);
    stop("map", {}, "transportation");
    press({"transportation"});
    visitTabs({"roads"});
    escape();
    awaitCity();
    stop("achievements", {"#more", "#achievements"}, "#order");
    leave();
}

TEST_F(GrandTour, Catalogue) {
    startInTown();
    press({"#addBuilding"});
    visitTabs({"#tab2", "#tab3", "#tab4", "#tab5", "#tab6", "#tab7", "#tab8", "#tab9", "#tab10", "#tab1"});
    stop("filters", {"#filter"}, "hide locked buildings");
    press({"#close"});
    stop("search", {"#searchsmall"}, "SEARCH");
    escape();
    stop("card", {"#r1"}, "BUILD");
    while (!offers("UNLOCK")) press({"#right"});
    picture("locked");
    stop("unlock", {"UNLOCK"}, "or");
    stop("preview", {"#right", "#left", "PREVIEW"}, "#cancel");
    leave("#cancel");
}

TEST_F(GrandTour, SearchByTranslatedName) {
    options.language = "ru";
    startInTown();
    press({"#addBuilding", "#searchsmall"});
    drive().type("ПЕКАР");
    stop("found", {"SEARCH"}, "=пекарня");
    EXPECT_FALSE(offers("small house"));
}

TEST_F(GrandTour, Buildings) {
    startInMetropolis();
    const TilePos house = findBuilding("r1");
    game().city.map.edit(house).building.upgrade = 2;
    select(house);
    stop("selected", {}, "#info");
    stop("information", {"#info"}, "UPGRADE");
    visitTabs({"#right"});
    stop("upgrade", {"UPGRADE"}, "MAXIMUM");
    escape();
    awaitCity();
    select(house);
    stop("copy", {"#copy"}, "#confirm");
    leave("#cancel");
    select(house);
    stop("delete", {"#delete"}, "#cancel");
    leave("#cancel");

    stats().warehouse.init({}, 8);
    for (const char* kind : {"r1", "r1", "r9", "c4", "i3", "d5"}) stats().warehouse.addBuildingToWarehouse(kind, 2);
    stop("warehouse", {"#warehouse"}, "#r1");
    stop("stored", {"#c4"}, "BUILD");
    escape();
    awaitCity();

    stop("exchange", {"#moneyPlate"}, "#calculator");
    stop("keypad", {"#calculator"}, "#yes1");
    escape();
    visitTabs({"#gold"});
    leave();
}

TEST_F(GrandTour, Tools) {
    startInTown();
    stop("picker", {"#addTransport"}, "#road");
    stop("road", {"#road"}, "#confirm");
    press({"#toolHelp"});
    drive().wait(1000);
    picture("help");
    tapAt({480, 400});
    leave("#cancel");
    for (const std::string_view network : {"#highway", "#overpass", "#path", "#hyperloop", "#subway"}) {
        stop(network.substr(1), {"#addTransport", network}, "#confirm");
        leave("#cancel");
    }
    for (const std::string_view tool : {"#water", "#textures", "#trees", "#bulldoze"}) {
        stop(tool.substr(1), {"#tools", tool}, "#cancel");
        leave("#cancel");
    }

    select(LandArea::of({113, 100}).padlock());
    stop("land", {}, "expand into this area?");
    leave();
}

TEST_F(GrandTour, Statistics) {
    startInMetropolis();
    stop("overview", {"#statistics"}, "you have");
    stop("balance", {"you have"}, "how to balance your city");
    press({"CLOSE"});
    visitTabs({"UTILITIES", "EMPLOYMENT", "HAPPINESS", "ANALYTICS"});
    stop("list", {"residential"}, "#listed");
    press({"#close"});
    visitTabs({"FINANCE", "COVERAGE", "ECOLOGY", "TRADING"});
    stop("trade", {"#power"}, "#sellKeypad");
    escape();
    visitTabs({"USAGE", "TRANSPORT"});
    const std::string days = "=" + game().ui.translate("<> DAYS", History::daysKept);
    stop("days", {days}, "#selector");
    leave();
}

TEST_F(GrandTour, Advisor) {
    goOnline();
    startInTown();
    stand("c9", {93, 106});
    game().simulation.reCalculateStats();
    drive().wait(5000);
    stop("advice", {"#advisor"}, "city advisor");
    visitTabs({"HISTORY", "WARNINGS", "BUILDINGS"});
    stop("card", {"#r1"}, "SHOW ME");
    escape();
}

TEST_F(GrandTour, Settings) {
    goOnline();
    startInTown();
    stop("notifications", {"#more", "#notifications"}, "need help?");
    leave();
    stop("settings", {"#more", "#settings"}, "SECURE NOW");
    stop("email", {"SECURE NOW"}, "NO");
    press({"NO"});
    scrollTo("animation level");
    picture("switches");
    scrollTo("#flag_de");
    picture("languages");
    scrollTo("reset city...");
    stop("reset", {"reset city..."}, "hard reset");
    stop("landscape", {"easy reset", "YES"}, "select your landscape...");
    stop("amounts", {"#next"}, "trees");
    stop("terrain", {"#next"}, "CONFIRM");
}

TEST_F(GrandTour, Community) {
    goOnline();
    foundNeighbour();
    startInMetropolis();
    stop("info", {"#levelRing"}, "your progress");
    visitTabs({"STATS", "VIEWS", "LIKES", "RATINGS", "MORE GAMES"});
    leave();

    press({"#leaderboard"});
    visitTabs({"#rankbm", "LIKES", "FRIENDS", "#rating", "#random"});
    stop("loading", {"VISIT"}, "#backdrop");
    await("#goHome");
    drive().wait(4000);
    picture("visiting");
    stop("rate", {"#like"}, "#star4");
    press({"#star4"});
    drive().wait(1000);
    stop("ratings", {"#ratings"}, "#close");
    press({"#close"});
    leave("#goHome");
}

TEST_F(GrandTour, Rewards) {
    startInTown();
    stop("refusal", {"#warehouse"}, "CLOSE");
    leave("CLOSE");

    stats().progress.level = 9;
    stats().progress.xp = xpToLeaveLevel(9);
    await("#close");
    drive().wait(1500);
    picture("level");
    leave();

    stats().bonuses.timeLastDailyBonus = 0;
    stop("daily", {}, "#dailyBonus");
    stop("wheel", {"#dailyBonus"}, "#spin");
    stop("prize", {"#spin"}, "#close");
    leave();

    stats().bonuses.timeLastBonusBuilding = 0;
    stop("carousel", {"#bonusBuilding"}, "#spin");
    stop("award", {"#spin"}, "#confirm");
    stop("placing", {"#confirm"}, "#cancel");
    leave("#cancel");
}

TEST_F(GrandTour, Notices) {
    startInTown();
    rateAppBox(game().ui, scene().city.map.scope(), {});
    stop("rate", {}, "#star5");
    escape();
    stats().identity.currentVersion = {};
    scene().versionNotices->showGameUpdatedNotice();
    stop("updated", {}, "GAME UPDATED");
    leave("NO");
    scene().versionNotices->showNewerSaveNotice("Android 13 Phone", "Sat Dec 26 10:48:22 2026", 12);
    stop("newer", {}, "newer save detected");
    leave("CLOSE");
}

TEST_F(GrandTour, Resizing) {
    options.size = {1280, 540};
    startInTown();
    press({"#statistics"});
    drive().resize({600, 800});
    stop("narrowed", {"TRANSPORT"}, "total");
    leave();
    EXPECT_EQ(game().ui.screen().size(), (Vec2{960, 1280})) << "the city has the whole window again";

    press({"#addTransport", "#road"});
    drive().resize({1280, 540});
    stop("widened", {}, "#piece0");
    leave("#cancel");
}

TEST_F(GrandTour, Games) {
    startInTown();
    select(stand("d00", {93, 106}));
    stop("levels", {"#play"}, "SELECT LEVEL");
    press({"PLAY", "#e2", "#e4"});
    drive().wait(2000);
    stop("chess", {"#g1"}, "#target");
    stop("again", {"#close"}, "NO");
    leave("NO");

    stats().progress.miniGameLevel = 11;
    select(stand("d0", {106, 93}));
    press({"#play"});
    drive().wait(2000);
    picture("rings");
    stop("hint", {"=?"}, "need a hint?");
}

} // namespace
} // namespace bm
