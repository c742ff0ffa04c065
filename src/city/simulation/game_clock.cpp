#include "city/simulation/game_clock.hpp"

#include "base/numbers.hpp"
#include "city/catalogue/levels.hpp"
#include "city/simulation/advisor_hints.hpp"
#include "city/simulation/demand.hpp"
#include "city/simulation/simulation.hpp"
#include "city/simulation/trade_settlement.hpp"

namespace bm {
namespace {

constexpr int longestSlowFrameSeconds = 60;
constexpr int secondsBetweenHints = 120;
constexpr int secondsBetweenAwards = 5;

constexpr int tradeMessageMs = 2000;
constexpr int awardMessageMs = 6000;
constexpr int reevaluationDelayMs = 1000;

constexpr int firstLevelAskedForRating = 16;
constexpr int ratePromptDelayMs = 10'000;

GameMessage tradeMessage(const Language& language, const std::string& heading, std::int64_t money) {
    return {.text = heading + " $" + language.comma_value(static_cast<double>(money)),
            .durationMs = tradeMessageMs,
            .isLogged = false};
}

/// A wrong clock may have left a time ahead of now. It counts as now, so that no gift is further off than its interval.
void bringBack(Bonuses& bonuses, std::int64_t gameTime) {
    for (std::int64_t* time :
         {&bonuses.timeLastDailyBonus, &bonuses.timeLastPresentBonus, &bonuses.timeLastBonusBuilding}) {
        *time = std::min(*time, gameTime);
    }
}

} // namespace

std::int64_t secondsUntilBonusBuilding(const GameStats& gameStats) {
    const std::int64_t readyAt = gameStats.bonuses.timeLastBonusBuilding + Bonuses::buildingInterval;
    return std::max<std::int64_t>(readyAt - gameStats.gameTime, 0);
}

GameClock::GameClock(City& city, EventLoop& loop, Recalculation& recalculation,
                     ListenerSlot<SimulationListener>& listener)
    : city_(city), gameStats_(city.gameStats), loop_(loop), recalculation_(recalculation), listener_(listener),
      sweep_(city, loop) {}

void GameClock::start() {
    lastTickSecond_ = loop_.clock().unixSeconds();
    if (frameHandler_.active()) return;

    lastTickMs_ = passedMs();
    lastFrameMs_ = loop_.nowMs();
    frameHandler_ = loop_.onFrame(scope_, [this] { onGameFrame(); });
    // While the window is minimised the frames go no further than this.
    loop_.on(FramePhase::Poll, scope_, [this] {
        if (loop_.isSuspended()) passTimeAway();
    });
    loop_.slept.connect(scope_, [this] { passTimeAway(); });
}

/// On a clock that the player cannot set.
double GameClock::passedMs() const {
    return loop_.nowMs() + loop_.clock().asleepMs();
}

void GameClock::onGameFrame() {
    measureFrameRate();

    // A popup that opens in the course of this frame closes the gates for the next one.
    const bool isLive = gameStats_.gates.isLive();
    const bool mayEarn = gameStats_.gates.canCollectIncome;

    if (loop_.clock().unixSeconds() != lastTickSecond_) {
        passSecond();
        if (isLive) {
            bringBack(gameStats_.bonuses, gameStats_.gameTime);
            if (!tradeIfDue()) return;
            listener_->liveTicked();
            if (!city_.screen.overlayUp && city_.screen.uiMode.isIdle()) onIdleTick(mayEarn);
        }
    }
    if (isLive && mayEarn && !gameStats_.gates.saving) collect();
}

void GameClock::measureFrameRate() {
    const double nowMs = loop_.nowMs();
    if (nowMs > lastFrameMs_) gameStats_.view.avgFPS = floorToInt(1000 / (nowMs - lastFrameMs_));
    lastFrameMs_ = nowMs;
}

void GameClock::collect() {
    // With a tool in hand nothing is collected. The first round waits for it, as it has to bring all that has gathered.
    const bool isFirstRound = !gameStats_.gates.hasDoneFullCollection;
    if (isFirstRound && !city_.screen.uiMode.isIdle()) return;
    if (!sweep_.advance()) return;

    // What has come in may be spent before anything else counts it.
    recalculateAchievements(city_);
    if (!isFirstRound) return;
    gameStats_.gates.hasDoneFullCollection.set(true);
    listener_->firstCollectionEnded();
}

/// All of it, unlike that of a slow frame: the window is minimised, or the machine slept.
void GameClock::passTimeAway() {
    const std::int64_t seconds = floorToInt64((passedMs() - lastTickMs_) / 1000);
    if (seconds < 1) return;
    gameStats_.gameTime += seconds;
    lastTickMs_ += static_cast<double>(seconds) * 1000;
    lastTickSecond_ = loop_.clock().unixSeconds();
}

/// One second only, however long the frame took, unless the whole game stood still.
void GameClock::passSecond() {
    lastTickSecond_ = loop_.clock().unixSeconds();
    if (gameStats_.gameTime == 0) gameStats_.gameTime = lastTickSecond_;
    const double lastTickMs = std::exchange(lastTickMs_, passedMs());
    const std::int64_t seconds = floorToInt64((lastTickMs_ - lastTickMs) / 1000);
    gameStats_.gameTime += seconds > longestSlowFrameSeconds ? seconds : 1;
    ++gameStats_.progress.timePlayed;
    listener_->ticked();
}

bool GameClock::tradeIfDue() {
    // What the city has earned since it was last played may have to pay for the first purchase.
    if (!gameStats_.gates.hasDoneFullCollection) return true;
    if (liveTicks_++ % secondsBetweenTrades != 0) return true;

    const Settlement settlement = settleTrades(city_);
    announce(settlement);
    if (settlement.hasFailedPurchase) recalculation_.startInBackground();
    return !settlement.hasFailedPurchase;
}

/// One after the other, as each message takes the place of the one before.
void GameClock::announce(const Settlement& settlement) {
    const Language& language = city_.language;
    if (settlement.sold > 0) {
        listener_->showMessage(tradeMessage(language, language.translate("resources sold:"), settlement.sold));
    }
    double waitMs = tradeMessageMs;
    const auto showNext = [&](const GameMessage& message) {
        loop_.after(scope_, waitMs, [this, message] { listener_->showMessage(message); });
        waitMs += tradeMessageMs;
    };
    if (settlement.purchased > 0) {
        showNext(tradeMessage(language, language.translate("resources purchased:"), settlement.purchased));
    }
    if (settlement.hasFailedPurchase) {
        showNext({.text = language.translate("purchase of resources stopped: you do not have enough money")});
    }
}

void GameClock::onIdleTick(bool mayEarn) {
    followExperience(mayEarn);
    followDemand();
    if (mayEarn && lastTickSecond_ % secondsBetweenAwards == 0) payAchievement();
    listener_->idleTicked();
    countDownToHint();
}

void GameClock::followExperience(bool mayEarn) {
    Progress& progress = gameStats_.progress;
    if (progress.xp >= xpToLeaveLevel(progress.level) && listener_->canOverlay()) {
        if (mayEarn) listener_->levelGained(gainLevel(gameStats_));
    } else if (progress.xp != reportedXp_) {
        reportedXp_ = progress.xp;
        listener_->levelProgressChanged(levelProgress(progress.level, progress.xp));
    }
}

void GameClock::followDemand() {
    CityTotals& totals = gameStats_.totals;
    const std::array people{totals.residential, totals.commercial, totals.industrial};
    if (people == reportedPeople_) return;

    reportedPeople_ = people;
    totals.demand = demandOf(totals);
    listener_->demandChanged();
}

void GameClock::payAchievement() {
    const auto reward = payNextAchievement(gameStats_);
    if (!reward) return;

    listener_->showMessage({.text = achievementAnnouncement(city_, *reward), .durationMs = awardMessageMs});
    listener_->achievementPaid(*reward);

    if (gameStats_.achievementsActive() == 0) {
        loop_.after(city_.map.scope(), reevaluationDelayMs, [&city = city_] { recalculateAchievements(city); });
    }
    if (gameStats_.progress.level >= firstLevelAskedForRating && !gameStats_.account.appRated) {
        ratePromptTimer_.cancel();
        ratePromptTimer_ = loop_.after(scope_, ratePromptDelayMs, [this] { listener_->askForRating(); });
    }
}

void GameClock::countDownToHint() {
    if (hintCountdown_ > 0) {
        --hintCountdown_;
        return;
    }
    if (gameStats_.tutorial.firstLoad || !gameStats_.settings.cityAdvisor) return;

    hintCountdown_ = secondsBetweenHints;
    if (auto hint = advisorHint(city_, hintTurns_++)) {
        hint->isReminder = true;
        listener_->showMessage(*hint);
    }
}

} // namespace bm
