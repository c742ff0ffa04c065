#include "view/scene/rewards/rewards.hpp"

#include "city/actions/ad_rewards.hpp"
#include "city/actions/catalogue_list.hpp"
#include "city/actions/daily_bonus.hpp"
#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

// The player is given a moment to come back from the ad.
constexpr double unlockDelayMs = 500;
constexpr double goldDelayMs = 1000;
constexpr double playDelayMs = 750;

} // namespace

Rewards::Rewards(SceneContext& scene) : scene_(scene), present_(scene) {
    scene.online.ads.setCallback(scope_, [this] { onRewardedAdFinished(); });
}

void Rewards::housekeeping() {
    GameStats& stats = scene_.gameStats;
    if (stats.tutorial.firstLoad || !stats.gates.loaded) return;

    if (isDailyBonusDue(stats) && stats.gates.myMap && scene_.isIdle() && dailyBonusDue.offer()) {
        scene_.messageBar->addMessage(
            {.text = scene_.ui.translate("your daily bonus is ready — spin the wheel!"), .isReminder = true});
    }
    present_.checkSeason();
}

bool Rewards::playRewardedAd() {
    adAsked.emit();
    if (!scene_.online.ads.isAdAvailable()) {
        unlockBuilding_.reset();
        unlockLand_.reset();
        msgbox(scene_.ui, "free gold", "sorry an ad is not available at this time");
        return false;
    }
    if (!unlockBuilding_ && !unlockLand_) {
        scene_.gameStats.bonuses.notRewardedForAdView = true;
        scene_.storage.saveData();
    }
    scene_.online.ads.play();
    return true;
}

bool Rewards::playAdToUnlock(const std::string& building) {
    unlockBuilding_ = building;
    return playRewardedAd();
}

bool Rewards::playAdToUnlock(LandArea area) {
    unlockLand_ = area;
    return playRewardedAd();
}

void Rewards::payOwedAdGold() {
    scene_.ui.loop.after(scope_, 10'000, [this] {
        if (!scene_.gameStats.bonuses.notRewardedForAdView) return;
        payAdGold(scene_.gameStats);
        announceAdGold();
        scene_.storage.saveData();
    });
}

void Rewards::onRewardedAdFinished() {
    const std::optional<LandArea> area = std::exchange(unlockLand_, {});
    if (const auto building = std::exchange(unlockBuilding_, {})) return grantBuilding(*building);
    if (area) return grantLand(*area);

    // The game may be closed before the player is told.
    payAdGold(scene_.gameStats);
    scene_.ui.loop.after(scope_, goldDelayMs, [this] {
        announceAdGold();
        if (earnPremiumBuildings(scene_.gameStats)) showPremiumUnlockedNotice();
        scene_.storage.saveData();
    });
}

void Rewards::grantBuilding(const std::string& building) {
    if (!unlockBuildingByAd(scene_.city, building)) return;
    scene_.storage.saveMap();
    scene_.ui.loop.after(scope_, unlockDelayMs, [this, building] {
        if (!scene_.isIdle()) return;
        scene_.ui.scenes.showOverlay(screens::AddBuilding{.building = building});
    });
}

void Rewards::grantLand(LandArea area) {
    scene_.ui.loop.after(scene_.city.map.scope(), unlockDelayMs, [this, area] {
        if (!unlockLand(scene_.city, area)) return;
        ++scene_.gameStats.counters.adsShownToUnlockLand;
        scene_.storage.saveMap();
    });
}

void Rewards::announceAdGold() const {
    announceCredit(scene_, Currency::Gold, goldPerAd, 500);
}

void Rewards::showPremiumUnlockedNotice() {
    Ui& ui = scene_.ui;
    const MessageOptions box{.title = "congratulations", .message = "premium buildings are now unlocked and available"};
    scene_.messageBar->addMessage(
        {.text = ui.translate("congratulations - premium buildings are now unlocked and available"),
         .durationMs = 500});
    scene_.storage.saveMap(saveAndUploadNow, scope_, [&ui] { addFireworks(ui, 25); });
    // A player who has gone on to something else is only told.
    if (!scene_.isIdle()) return msgbox(ui, scope_, box);

    const Hold hold = scene_.holds.take({Held::Play, Held::Map});
    msgbox(ui, scope_, box, [this, hold] {
        const Hold play = scene_.holds.take({Held::Play});
        hold.letGo();
        scene_.ui.loop.after(scope_, playDelayMs, [play] { play.letGo(); });
        scene_.simulation.reCalculateStats();
        scene_.ui.memory.buildingMenu = {.lastMenu = premiumTab};
        scene_.ui.scenes.showOverlay(screens::AddBuilding{});
    });
}

void Rewards::achievementPaid(const AchievementReward& reward) const {
    animateResourcesIcon(scene_, Currency::Money, static_cast<double>(reward.money));
    animateResourcesIcon(scene_, Currency::Gold, static_cast<double>(reward.gold));
    addFireworks(scene_.ui, 5);
}

} // namespace bm
