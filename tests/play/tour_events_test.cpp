/// The tour of what comes to the player unasked: rewards, offers and notices.
#include "play/grand_tour.hpp"

#include "city/actions/land_expansion.hpp"
#include "city/catalogue/levels.hpp"
#include "city/storage/city_storage.hpp"
#include "city/storage/save_files.hpp"
#include "engine/system/calendar.hpp"
#include "view/scene/cities/version_notices.hpp"

namespace bm {
namespace {

TEST_F(GrandTour, Rewards) {
    startInTown(9);
    stats().progress.xp = xpToLeaveLevel(9);
    await("#close");
    pictureAfter(1500, "level");
    leave();

    stats().bonuses.timeLastDailyBonus = 0;
    stats().progress.daysPlayed = 3;
    stop("daily", {}, "#dailyBonus");
    stop("wheel", {"#dailyBonus"}, "#spin");
    stop("prize", {"#spin"}, "#close");
    leave();

    stop("countdown", {"#bonusBuilding"}, "bonus building in");
    leave();
    stats().bonuses.timeLastBonusBuilding = 0;
    stop("carousel", {"#bonusBuilding"}, "#spin");
    stop("award", {"#spin"}, "#confirm");
    stop("placing", {"#confirm"}, "#cancel");
    leave("#cancel");
}

TEST_F(GrandTour, Present) {
    options.now = utcSeconds({2026, 12, 27});
    startInTown();
    stats().bonuses.timeLastPresentBonus = 0;
    const auto isPresent = [](const DisplayObject& graphic) {
        const std::vector<DisplayObject> parts = Group::from(graphic).children();
        return !parts.empty() && parts.back().name() == "present";
    };
    drive().wait(10'000);
    const std::vector<DisplayObject> graphics = scene().layers.building.children();
    const auto present = std::ranges::find_if(graphics, isPresent);
    ASSERT_NE(present, graphics.end());
    scene().camera.centreOn(worldXYToGrid(present->position()));
    pictureAfter(1000, "waiting");
    press({"#present"});
    picture("opened");
}

TEST_F(GrandTour, Ads) {
    goOnline();
    startInTown(5);
    select(LandArea::of({113, 100}).padlock());
    stop("land", {}, "#watchAd");
    leave();

    press({"#addBuilding"});
    awaitCatalogue();
    press({"#r1"});
    while (!offers("UNLOCK")) press({"#right"});
    stop("unlock", {"UNLOCK"}, "#freegold");
    press({"#freegold"});
    drive().wait(500);
    stop("unlocked", {}, "BUILD");
    escapeToCity();

    relaunch(); // which ends the pause between two ads
    startInTown(5);
    await("#freeGold");
    pictureAfter(3000, "offer");
    stats().counters.adsShownToday = maxAdsPerDay;
    stop("sorry", {"#freeGold"}, "sorry an ad is not available at this time");
    leave("CLOSE");

    stats().counters.adsShownToday = 0;
    stats().counters.adsShown = 999;
    stop("thousandth", {"#freeGold"}, "congratulations");
    stop("premium", {"CLOSE"}, "#tab10");
    leave();
}

TEST_F(GrandTour, Rating) {
    goOnline();
    startInTown(16);
    stats().counters.citiesVisited = 1000; // The question follows an achievement.
    press({"#more", "#achievements"});
    leave();
    const std::int64_t money = stats().wallet.getMoney();
    drive().until([&] { return stats().wallet.getMoney() > money + 10'000; }, "the reward");
    pictureAfter(600, "achievement");
    stop("question", {}, "#star5");
    visitTabs({"#star4", "NO"});
    leave("NO");
}

TEST_F(GrandTour, Versions) {
    goOnline();
    startInTown(12);
    // Only another build could write such a version.
    stats().identity.currentVersion = {};
    scene().versionNotices->showGameUpdatedNotice();
    stop("updated", {}, "GAME UPDATED");
    leave("NO");

    drive().suspend();
    drive().wait(500);
    server->upload(stats().identity.deviceID,
                   {{"data", R"({"device": "Android 13", "level": 14, "currentGameTime": "Sat Dec 26 10:48:22 2026",
                                 "currentVersion": 99, "xp": 1e9})"}});
    drive().resume();
    stop("newer", {}, "newer save detected");
    leave("CLOSE");

    scene().versionNotices->showOldVersionNotice();
    stop("old", {}, "old version detected");
    leave("CLOSE");

    scene().versionNotices->showUnreadableSaveNotice();
    stop("unreadable", {}, "no data");
    leave("CLOSE");
}

TEST_F(GrandTour, LostCity) {
    startInTown(12);
    stats().account.hasInternetSave = true;
    game().storage.saveMap({.immediate = true});
    ASSERT_TRUE(drive().files.remove(Folder::Documents, mapFile));
    relaunch();
    pictureAfter(2000, "splash");
    stop("loading", {}, "downloading data, please wait...");
    stop("notice", {}, "no data");
    leave("CLOSE");
}

} // namespace
} // namespace bm
