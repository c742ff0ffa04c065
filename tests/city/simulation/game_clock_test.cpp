#include "city/simulation/advisor_hints.hpp"
#include "city/simulation/running_city.hpp"
#include "city/state/config_record.hpp"
#include "support/test_gates.hpp"

#include <tuple>

namespace bm {
namespace {

using Texts = std::vector<std::string>;

constexpr int framesPerCollection = 402;

struct Playing : RunningCity {
    Playing() {
        // Too little for the achievements that count what the player owns.
        wallet.setMoney(0);
        wallet.setGold(0);
        gameStats.progress.unlockedAreas = {};
        startPlay();
    }

    void restart() {
        const std::string saved = writeConfigRecord(gameStats, {}, clock);
        gameStats.achievements = {};
        ConfigRecord::parse(saved)->applyTo(gameStats, {});
        recalculateAchievements(city);
    }
};

TEST_F(Playing, GameTimeGainsOneSecondATickWhateverIsOnShow) {
    const std::int64_t start = gameStats.gameTime;
    TestGates::set(gameStats.gates.myMap, false);
    runFor(3010);
    EXPECT_EQ(gameStats.gameTime, start + 3);

    clock.advance(10'000);
    loop.runFrame();
    loop.runFrame();
    EXPECT_EQ(gameStats.gameTime, start + 4);
    EXPECT_EQ(gameStats.progress.timePlayed, 4);
}

TEST_F(Playing, SettingTheClockBackDoesNotStopTime) {
    const std::int64_t start = gameStats.gameTime;
    clock.setUnixSeconds(clock.unixSeconds() - 3600);
    runFor(10'000);
    EXPECT_NEAR(gameStats.gameTime, start + 10, 1);
}

TEST_F(Playing, TimeAsleepOrMinimisedCountsAsGameTimeButNotAsPlayed) {
    const std::int64_t start = gameStats.gameTime;
    clock.sleep(8 * 3'600'000);
    runFrames();
    EXPECT_NEAR(gameStats.gameTime, start + 8 * 3600, 1);

    loop.suspend();
    runFor(300'000);
    loop.resume();
    runFrames();
    EXPECT_NEAR(gameStats.gameTime, start + 8 * 3600 + 300, 2);
    EXPECT_EQ(gameStats.progress.timePlayed, 0);
}

TEST_F(Playing, ManyShortAbsencesAddUp) {
    const std::int64_t start = gameStats.gameTime;
    for (const double ms : {50'000.0, 700.0, 1300.0, 50'000.0, 700.0, 1300.0}) {
        clock.sleep(ms);
        runFor(1000);
        loop.suspend();
        runFor(ms);
        loop.resume();
        runFor(500);
    }
    EXPECT_NEAR(gameStats.gameTime, start + (clock.nowMs() + clock.asleepMs()) / 1000, 2);
}

TEST_F(Playing, FourSmallHousesBringLevelTwoOnceNothingIsInTheWay) {
    gameStats.progress.xp = 3 * catalogue.at("r1").xp;
    passSeconds(1);
    EXPECT_DOUBLE_EQ(levelProgress, 0.9);

    gameStats.progress.xp += catalogue.at("r1").xp;
    isOverlayGateOpen = false;
    passSeconds(1);
    isOverlayGateOpen = true;
    const auto passASecondWithout = [&](auto& gate) {
        TestGates::set(gate, false);
        passSeconds(1);
        TestGates::set(gate, true);
    };
    passASecondWithout(gameStats.gates.canCollectIncome);
    passASecondWithout(gameStats.gates.canOnFrame);
    beginSession(Tool::Road);
    passSeconds(1);
    EXPECT_EQ(gameStats.progress.level, 1);
    EXPECT_EQ(levelProgress, 1);

    city.screen.uiMode = {};
    passSeconds(3);
    EXPECT_EQ(gameStats.progress.level, 2);
    EXPECT_EQ(wallet.getMoney(), 50'000);
    EXPECT_EQ(wallet.getGold(), 1);
}

TEST_F(Playing, FractionsOfATradeAreRoundedAgainstThePlayer) {
    gameStats.trade[Resource::Power].selling = 10.5; // for $31.50
    gameStats.trade[Resource::Trash].buying = 4.1;   // for $12.30
    runFrames(framesPerCollection);
    passSeconds(300);
    EXPECT_EQ(wallet.getMoney(), 31 - 13);
}

TEST_F(Playing, TradesSettleEveryFiveMinutesAndAnUnpaidPurchaseIsStopped) {
    gameStats.trade[Resource::Power].selling = 10;
    gameStats.trade[Resource::Trash].buying = 4;
    runFrames(framesPerCollection);
    passSeconds(300);
    EXPECT_EQ(messageTexts(), (Texts{"resources sold: $30", "resources purchased: $12"}));
    EXPECT_EQ(wallet.getMoney(), 18);
    EXPECT_EQ(gameStats.history.at(Series::Income, 0), 18);

    // Trash comes before food, which then finds too little left.
    gameStats.trade[Resource::Food].buying = 13;
    passSeconds(1);
    EXPECT_EQ(wallet.getMoney(), 36);
    EXPECT_EQ(gameStats.trade[Resource::Food].buying, 0);
    EXPECT_EQ(gameStats.trade[Resource::Trash].totalPurchased, 8);
    EXPECT_TRUE(simulation.isRecalculating());

    messages.clear();
    passSeconds(5);
    EXPECT_EQ(messageTexts(),
              (Texts{"resources purchased: $12", "purchase of resources stopped: you do not have enough money"}));
}

TEST_F(Playing, WhatAwaitsThePlayerPaysForTheFirstPurchase) {
    Building& shop = build("shop", {200, 200});
    shop.canYield = true;
    shop.timeLastYield -= 10'000;
    gameStats.trade[Resource::Food].buying = 13;
    beginSession(Tool::Road);
    runFrames(framesPerCollection);
    city.screen.uiMode = {};
    runFrames(framesPerCollection);
    passSeconds(1);
    EXPECT_EQ(gameStats.trade[Resource::Food].buying, 13);
    EXPECT_GT(gameStats.trade[Resource::Food].totalPurchased, 0);
}

TEST_F(Playing, SavingsEarnTheirStarBeforeTheyAreSpent) {
    runFrames(framesPerCollection);
    wallet.setMoney(5'000'000);
    runFrames(framesPerCollection);
    EXPECT_EQ(gameStats.achievements[AchievementId::CityBanker].star, 1);
}

TEST_F(Playing, TheSweepReachesEveryCornerAndLogsItsTakings) {
    for (const TilePos corner : {TilePos{1, 1}, {1, 200}, {200, 1}, {200, 200}}) {
        Building& shop = build("shop", corner);
        shop.canYield = true;
        shop.timeLastYield -= 10'000;
    }
    runFrames(framesPerCollection - 1);
    EXPECT_EQ(wallet.getMoney(), 4 * 40'000);
    EXPECT_EQ(firstCollections, 0);
    runFrames();
    EXPECT_EQ(gameStats.messageLog.entries().back().message, "collected: $160k");
    runFrames(framesPerCollection);
    EXPECT_EQ(firstCollections, 1);
}

TEST_F(Playing, RoundsWithNoNewsBetweenThemShareTheirRowsAndRemindersAreNotRepeated) {
    ActivityLog& log = gameStats.messageLog;
    Building& shop = build("shop", at(0, 0));
    Building& casino = build("casino", at(1, 0));
    shop.canYield = casino.canYield = true;
    const auto collectFrom = [&](std::initializer_list<Building*> due) {
        for (Building* building : due) building->timeLastYield -= 10'000;
        runFrames(framesPerCollection);
    };
    const auto logged = [&] {
        Texts texts;
        for (const ActivityLogEntry& entry : log.entries()) texts.push_back(entry.message);
        return texts;
    };
    const auto remind = [&](const char* text) { log.logMessage(text, 0, ActivityLog::Kind::Reminder); };
    collectFrom({&shop, &casino});
    remind("spin the wheel");
    collectFrom({&shop});
    remind("roads are needed");
    remind("spin the wheel");
    collectFrom({});
    collectFrom({&casino});
    const Texts before{"spin the wheel", "roads are needed", "collected: $80k", "collected: 6 gold"};
    EXPECT_EQ(logged(), before);

    log.logMessage("level 2", 0);
    collectFrom({&shop});
    remind("spin the wheel");
    collectFrom({&shop});
    Texts after = before;
    after.insert(after.end(), {"level 2", "spin the wheel", "collected: $80k"});
    EXPECT_EQ(logged(), after);
}

TEST_F(Playing, TheTenthHousePaysOnceEvenAcrossRestarts) {
    gameStats.counters.byType[BuildingType::Residential].buildings = 10;
    recalculateAchievements(city);
    restart();
    passSeconds(12);
    restart();
    passSeconds(12);
    EXPECT_EQ(wallet.getMoney(), 75'000);
    EXPECT_EQ(messageTexts(), Texts{"new achievement (house builder, level 1). you have been awarded $75k"});
}

TEST_F(Playing, StarsComeOneAtATimeAndNeverFall) {
    std::int64_t& houses = gameStats.counters.byType[BuildingType::Residential].buildings = 25;
    const AchievementState& state = gameStats.achievements[AchievementId::HouseBuilder];
    gameStats.progress.level = 16;
    recalculateAchievements(city);
    recalculateAchievements(city);
    EXPECT_EQ(std::tuple(state.star, state.percent, state.next.money), std::tuple(1, 100, 150'000));

    passSeconds(25);
    EXPECT_EQ(wallet.getMoney(), 225'000);
    EXPECT_EQ(ratingRequests, 1);

    houses = 5;
    recalculateAchievements(city);
    EXPECT_EQ(std::tuple(state.star, state.percent, state.next.target, state.active), std::tuple(2, 10, 50, false));
}

TEST_F(Playing, TheHostsLastStarFollowsAllTheOthers) {
    for (AchievementState& state : gameStats.achievements) state.star = 5;
    gameStats.achievements[AchievementId::MasterfulHost].star = 4;
    recalculateAchievements(city);
    passSeconds(10);
    EXPECT_EQ(wallet.getGold(), 25);
    EXPECT_EQ(gameStats.achievements[AchievementId::MasterfulHost].star, 5);
}

TEST_F(Playing, HintsComeAtTheirTimesOfIdlePlay) {
    gameStats.settings.cityAdvisor = true;
    passSeconds(30);
    city.screen.overlayUp = true;
    passSeconds(10);
    EXPECT_TRUE(messages.empty());

    city.screen.overlayUp = false;
    passSeconds(1 + 120);
    EXPECT_EQ(messageTexts(), Texts{"well done! city happiness is 100%"});
    passSeconds(1);
    EXPECT_EQ(messages.back().text, "you have no power to run your city");
    EXPECT_EQ(messages.back().icon, MessageIcon(Need::Power));
    EXPECT_TRUE(messages.back().isReminder);
}

TEST_F(Playing, TheAdvisorNamesTheMostPressingProblem) {
    totals.resources.fill({.produced = 100, .required = 50});
    totals.residential = 100;
    totals.commercial = 95;
    EXPECT_FALSE(advisorHint(city, 1));
    EXPECT_FALSE(advisorHint(city, 5));

    // Each outranks all those before it.
    const std::pair<std::function<void()>, std::string> troubles[] = {
        {[&] { totals.residential = 0; }, "your city is critically short staffed. add more residents"},
        {[&] { totals.residential = 120; }, "your city has low unemployment"},
        {[&] { totals.residential = 200; }, "your city has major unemployment. add more jobs"},
        {[&] { totals.pollution = 1; }, "there is too much pollution in your city"},
        {[&] { totals.resources[Resource::Water].required = 95; }, "you are running low on water for your city"},
        {[&] { gameStats.trade[Resource::Food].selling = 51; }, "you do not have enough food to run your city"},
        {[&] { totals.buildingsWithoutRailway = 1; }, "there are buildings that need hyperloop"},
        {[&] { totals.buildingsWithoutRoads = 1; }, "there are buildings that need roads"},
        {[&] { totals.resources[Resource::Trash].produced = 0; }, "you have no trash collection for your city"},
    };
    for (const auto& [arise, text] : troubles) {
        arise();
        EXPECT_EQ(advisorHint(city, 1)->text, text);
    }

    totals.incomeMultiplier = 0.85;
    totals.happinessRatio = 0.95;
    EXPECT_TRUE(advisorHint(city, 15)->text.starts_with("income reduced because your city is unbalanced. "));
    EXPECT_EQ(advisorHint(city, 20)->text, "you need to increase happiness. city happiness is 95%");
}

} // namespace
} // namespace bm
