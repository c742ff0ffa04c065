/// Everything that the player is given: for an ad, a level, a new day, a wait, or the season.
#pragma once

#include "city/actions/land_expansion.hpp"
#include "city/simulation/rewards.hpp"
#include "engine/system/signal.hpp"
#include "view/scene/rewards/seasonal_present.hpp"

#include <optional>
#include <string>

namespace bm {

class Rewards {
public:
    explicit Rewards(SceneContext& scene);

    /// Once a minute: offers the daily bonus and hides a present.
    void housekeeping();

    /// Each returns false, after an apology, when there is no ad to play.
    bool playRewardedAd();
    bool playAdToUnlock(const std::string& building);
    bool playAdToUnlock(LandArea area);
    /// On entering the scene: the gold of an ad that the last run began is paid ten seconds later.
    void payOwedAdGold();

    /// Flying coins and fireworks.
    void achievementPaid(const AchievementReward& reward) const;

    /// The daily bonus is due. Returns whether it could be offered.
    Signal<bool()> dailyBonusDue;
    /// The player has asked for an ad.
    Signal<void()> adAsked;

private:
    void onRewardedAdFinished();
    void grantBuilding(const std::string& building);
    void grantLand(LandArea area);
    void announceAdGold() const;
    void showPremiumUnlockedNotice();

    SceneContext& scene_;
    SeasonalPresent present_;

    // What the next finished ad unlocks in place of paying gold. An ad that is abandoned leaves them standing.
    std::optional<std::string> unlockBuilding_;
    std::optional<LandArea> unlockLand_;
    Scope scope_;
};

} // namespace bm
