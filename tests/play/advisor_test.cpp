#include "app/game.hpp"
#include "base/coordinates.hpp"
#include "city/actions/catalogue_list.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/map_rebuild.hpp"
#include "play/social_play.hpp"
#include "support/test_gates.hpp"
#include "view/overlays/cityadvisor/building_warnings.hpp"
#include "view/overlays/citymap/map_frame.hpp"

namespace bm {
namespace {

bool isRed(Pixel pixel) {
    return pixel.r > pixel.g + 60 && pixel.r > pixel.b + 60;
}

bool isGreen(Pixel pixel) {
    return pixel.g > pixel.r + 20 && pixel.g > pixel.b + 20;
}

class AdvisorPlay : public SocialPlay {
protected:
    const std::string& overlay() { return game().ui.scenes.activeScene(); }

    void openAdvisor(std::string_view tab) {
        drive().wait(1000);
        pressIcon(drive(), "advisor");
        press(drive(), tab);
    }

    void removePowerPlants() {
        City& city = game().city;
        for (const TilePos tile : mapTiles) {
            const Building& building = city.map[tile].building;
            if (building && building->produces(Resource::Power)) removeBuilding(city, tile);
        }
        rebuildBuildings(city);
        recalculateAtOnce(city);
    }

    void expectCentredOn(TilePos tile) {
        EXPECT_EQ(overlay(), "");
        EXPECT_LE(getRadius(scene().camera.centreTile(), tile), 3);
    }

    void openCityMap() {
        drive().wait(1000);
        openFromMoreMenu(drive(), "cityMap");
        drive().until("transportation");
        drive().wait(1000);
    }

    /// In the middle of the screen, clear of all controls.
    int countPixels(bool (*matches)(Pixel)) {
        Display& display = drive().display;
        const Bitmap picture = display.capture(display.stage(), Rect::around(display.screen().centre(), {400, 300}), 1);
        const Pixel* first = picture.row(0);
        return static_cast<int>(std::count_if(first, first + picture.width() * picture.height(), matches));
    }
};

TEST_F(AdvisorPlay, ACityWithoutPowerIsLedToThePlantsAndToItsDarkBuildings) {
    startCity();
    removePowerPlants();
    openAdvisor("ADVISOR");
    EXPECT_TRUE(drive().shows("massive power shortage! your city has no power available"));
    press(drive(), "FIX IT");
    EXPECT_EQ(overlay(), "addbuilding");
    EXPECT_TRUE(drive().shows("diesel generator"));
    drive().key("escape");

    scene().camera.centreOn({60, 60});
    openAdvisor("WARNINGS");
    const WarningEntry first = listWarnings(game().city.map).front();
    drive().tap(drive().display.screen().topLeft() + Vec2{500, 170});
    drive().wait(1000);
    expectCentredOn(first.anchor);
    EXPECT_TRUE(drive().shows(first.kind->displayName));
}

TEST_F(AdvisorPlay, ShowMeLeadsToTheMapOrElseToTheCatalogue) {
    enterMetropolis();
    openAdvisor("ADVISOR");
    EXPECT_FALSE(drive().shows("WARNINGS"));
    press(drive(), "BUILDINGS");
    pressIcon(drive(), "r1");
    press(drive(), "SHOW ME");
    EXPECT_EQ(overlay(), "");
    EXPECT_TRUE(drive().shows("small house"));

    game().city.map.buildingsPlaced.clear();
    game().ui.scenes.showOverlay("cityadvisor");
    drive().wait(500);
    press(drive(), "BUILDINGS");
    pressIcon(drive(), "filter");
    drive().tapText("utilities");
    drive().wait(250);
    drive().tapNamed("up1");
    drive().wait(600);
    EXPECT_FALSE(drive().shows("SHOW ME")) << "a tap just after the menu is not meant for a card";
    pressIcon(drive(), "up1");
    press(drive(), "SHOW ME");
    EXPECT_EQ(overlay(), "addbuilding");
    EXPECT_EQ(game().ui.memory.buildingMenu.lastMenu, getCategory(BuildingType::Utilities));
}

TEST_F(AdvisorPlay, TheHistoryHasWhatTheServerRecorded) {
    goOnline();
    startCity();
    stats().messageLog.restore("an old message,an older one");
    stats().messageLog.logMessage("a fire broke out", drive().clock.unixSeconds() - 7200);
    game().online.log.logBuilding("r1", 1234, 0);
    game().online.log.logBuilding("-i9", 0, 0);
    openAdvisor("HISTORY");
    EXPECT_TRUE(drive().shows("2 hours ago"));
    press(drive(), "BUILDINGS");
    EXPECT_TRUE(drive().shows("brickworks were deleted"));
    pressIcon(drive(), "r1");
    EXPECT_TRUE(drive().shows("SHOW ME"));
}

TEST_F(AdvisorPlay, TheCityMapColoursTheRoadsAndGoesWhereItIsTapped) {
    enterMetropolis();
    openCityMap();
    EXPECT_GT(countPixels(isGreen), 5000);

    press(drive(), "transportation");
    press(drive(), "roads");
    drive().wait(1000);
    EXPECT_GT(countPixels(isRed), 5000);
    EXPECT_EQ(countPixels(isGreen), 0);

    const Screen& screen = drive().display.screen();
    const Vec2 harbour =
        screen.centre() + MapFrame::fittedTo(screen.size()).fromMap(gridToScreenXY(metropolis::harbour));
    for (const double pauseMs : {250, 600}) {
        drive().tap(harbour);
        drive().wait(pauseMs);
        ASSERT_EQ(overlay(), "citymap") << "closing the legend chooses no tile";
    }
    drive().tap(harbour);
    drive().wait(1000);
    expectCentredOn(metropolis::harbour);
}

TEST_F(AdvisorPlay, TheCityMapCanBeLeftBeforeItIsDrawn) {
    startCity();
    pressIcon(drive(), "more");
    drive().tapNamed("cityMap");
    drive().wait(150);
    drive().key("escape");
    drive().wait(1000);
    EXPECT_TRUE(scene().isIdle());
    EXPECT_EQ(scene().layers.master.alpha(), 1);
    EXPECT_FALSE(drive().shows("city map"));
}

TEST_F(AdvisorPlay, AVisitedCityShowsItsFiresAndNoFigures) {
    startCity();
    pressIcon(drive(), "more");
    drive().tapNamed("cityMap");
    TestGates::set(stats().gates.myMap, false);
    for (const TilePos tile : mapTiles) {
        Building& building = game().city.map.edit(tile).building;
        building.isOnFire = building && building->produces(Resource::Power);
    }
    drive().wait(2500);
    EXPECT_GT(countPixels(isRed), 30);
    EXPECT_FALSE(drive().shows("employment"));
}

TEST_F(AdvisorPlay, AchievementsKeepTheirOrderWithTheCompletedOnesLast) {
    startCity();
    stats().achievements[AchievementId::AttentiveHost].star = starsPerAchievement;
    stats().counters.totalGoldSpent = 15;
    openFromMoreMenu(drive(), "achievements");
    drive().wait(500);
    EXPECT_TRUE(drive().shows("of 335 completed"));
    EXPECT_TRUE(drive().shows("be the boss"));
    EXPECT_TRUE(drive().shows("60%"));
    EXPECT_FALSE(drive().shows("attentive host"));

    pressIcon(drive(), "order");
    pressIcon(drive(), "close");
    drive().wait(1000);
    openFromMoreMenu(drive(), "achievements");
    EXPECT_TRUE(drive().shows("water seller"));
    drive().wheel({480, 300}, -500);
    drive().wait(2000);
    EXPECT_TRUE(drive().shows("attentive host"));
}

} // namespace
} // namespace bm
