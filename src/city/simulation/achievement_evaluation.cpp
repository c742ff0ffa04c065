#include "city/simulation/achievement_evaluation.hpp"

#include "base/constants.hpp"
#include "base/numbers.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

using Measures = EnumArray<AchievementId, double>;

constexpr int hostGoldPerStar = 5;

/// The figure that each title's targets are held against. "masterful host" has none.
Measures measure(const GameStats& gameStats) {
    using enum AchievementId;
    const Counters& counters = gameStats.counters;
    const CityTotals& totals = gameStats.totals;
    const auto& byType = counters.byType;

    Measures measures;
    const auto use = [&](auto figure, auto... titles) { ((measures[titles] = static_cast<double>(figure)), ...); };

    use(byType[BuildingType::residential].buildings, houseBuilder, masterDeveloper);
    use(byType[BuildingType::commercial].buildings, entrepreneur, beTheBoss);
    use(byType[BuildingType::industrial].buildings, industrialMagnate, industrialMogul);
    use(byType[BuildingType::community].buildings, communitySpirit);
    use(byType[BuildingType::utilities].buildings, communityProvider);
    use(byType[BuildingType::transport].buildings, logistician, transportation);
    use(byType[BuildingType::decorations].buildings, natureLover, conservationist);
    use(byType[BuildingType::sports].buildings, teamBuilder);

    use(byType[BuildingType::residential].spent, developer);
    use(byType[BuildingType::commercial].spent, commercialBaron);
    use(byType[BuildingType::industrial].spent, captainOfIndustry);
    use(byType[BuildingType::community].spent, communityFocused);
    use(byType[BuildingType::transport].spent, transitManager);
    use(byType[BuildingType::decorations].spent, ecologist);
    use(byType[BuildingType::sports].spent, teamManager);

    use(byType[BuildingType::commercial].collections, taxInspector);
    use(byType[BuildingType::industrial].collections, taxCollector);
    use(byType[BuildingType::transport].collections, taxMinister);
    use(byType[BuildingType::sports].collections, teamTreasurer);

    use(counters.totalRoadsPlaced, roadWorker);
    use(counters.totalRailwayPlaced, trackLayer);
    use(counters.totalSubwayPlaced, subwayOperator);
    use(counters.totalWaterPlaced, riverMaster);
    use(counters.totalTexturesChanged, gardener);
    use(counters.totalBuildingsMoved, relocator, landscaper);
    use(counters.totalBuildingsDestroyed, demolisher);
    use(counters.totalBuildingsUpgraded, improver);
    use(counters.totalUpgradesToLevelTen, masterUpgrader, masterImprover);
    use(counters.totalMoneySpent, cityInvestor);
    use(counters.totalGoldSpent, bigSpender, cityTycoon);
    use(counters.totalGoldCollected, goldMiner);
    use(counters.citiesVisited, socialButterfly);
    use(counters.citiesLiked, networker);
    use(counters.otherCityFires, firefighter);

    use(totals.residential, cityBuilder, masterCityBuilder);
    use(totals.totalJobs(), cityEmployer, masterEmployer);
    use(totals.ecology, cleanAir);

    const auto useResource = [&](Resource resource, AchievementId maker, AchievementId seller, AchievementId buyer) {
        use(totals.resources[resource].produced, maker);
        use(gameStats.trade[resource].totalSold, seller);
        use(gameStats.trade[resource].totalPurchased, buyer);
    };
    useResource(Resource::power, powerMad, powerSeller, powerBuyer);
    useResource(Resource::water, waterProvider, waterSeller, waterBuyer);
    useResource(Resource::food, horticulturist, foodSeller, foodBuyer);
    useResource(Resource::trash, trashCollector, trashSeller, trashBuyer);

    use(gameStats.wallet.getMoney(), cityBanker);
    use(gameStats.wallet.getGold(), prospector);
    use(gameStats.warehouse.capacity(), storageDepot);
    use(static_cast<double>(gameStats.progress.timePlayed) / secondsPerHour, attentiveHost);
    use(gameStats.progress.citySize, landOwner, landProprietor);
    use(gameStats.progress.unlockedBuildingsCount, cutTheRibbon);
    return measures;
}

void setProgress(AchievementState& state, const Language& language, double reached, double target, bool isComplete) {
    state.percent = isComplete ? 100 : mclamp(floorToInt(divideOr(reached, target) * 100), 0, 100);
    state.progress = isComplete ? language.translate("complete") : std::to_string(state.percent) + "%";
}

AchievementState evaluate(const Achievement& title, double figure, int savedStar, const Language& language) {
    // Stars never fall, and they rise one at a time, so that each is paid for.
    AchievementState state;
    const bool gainsStar = savedStar < starsPerAchievement &&
                           figure >= static_cast<double>(title.stars[static_cast<std::size_t>(savedStar)].target);
    state.star = savedStar + (gainsStar ? 1 : 0);
    state.active = gainsStar;

    // With nothing at all to measure, the title reads as it did at the start.
    const int shownStar = figure == 0 ? 0 : state.star;
    const AchievementStar& current = title.stars[static_cast<std::size_t>(std::max(shownStar - 1, 0))];
    const AchievementStar& next = title.stars[static_cast<std::size_t>(std::min(shownStar, starsPerAchievement - 1))];
    const auto target = static_cast<double>(next.target);
    state.currentMoney = current.money;
    state.currentGold = current.gold;
    state.rewardMoney = next.money;
    state.rewardGold = next.gold;
    state.message = language.translate(title.message, language.comma_value(target, Digits::Exact));
    setProgress(state, language, figure, target, shownStar == starsPerAchievement);
    return state;
}

/// A star for every fifth of all the stars there are.
AchievementState evaluateHost(int allStars, int savedStar, const Language& language) {
    constexpr int titles = achievementCount;
    // The very last star is the host's own.
    if (allStars == titles * starsPerAchievement - 1) ++allStars;

    AchievementState state;
    state.star = std::max(allStars / titles, savedStar);
    state.active = state.star > savedStar;

    const int nextStar = std::min(state.star + 1, starsPerAchievement);
    state.currentGold = hostGoldPerStar * state.star;
    state.rewardGold = hostGoldPerStar * nextStar;
    state.message = language.translate("complete <>% of the achievements", nextStar * 100 / starsPerAchievement);
    setProgress(state, language, allStars, titles * nextStar, state.star == starsPerAchievement);
    return state;
}

} // namespace

void recalculateAchievements(City& city) {
    GameStats& gameStats = city.gameStats;
    if (!gameStats.gates.myMap || gameStats.achievementsActive() > 0) return;

    const Measures measures = measure(gameStats);
    AchievementStates states;
    int allStars = 0;
    for (const Achievement& title : achievements()) {
        const int savedStar = mclamp(gameStats.achievements[title.id].star, 0, starsPerAchievement);
        states[title.id] = evaluate(title, measures[title.id], savedStar, city.language);
        allStars += states[title.id].star;
    }
    AchievementState& host = states[AchievementId::masterfulHost];
    host = evaluateHost(allStars, host.star, city.language);
    gameStats.achievements = std::move(states);
}

int starsEarned(const GameStats& gameStats) {
    int stars = 0;
    for (const AchievementState& state : gameStats.achievements) stars += state.star;
    return stars;
}

std::optional<AchievementReward> payNextAchievement(GameStats& gameStats) {
    for (const Achievement& title : achievements()) {
        AchievementState& state = gameStats.achievements[title.id];
        if (!state.active) continue;

        const AchievementReward reward{.id = title.id,
                                       .star = state.star,
                                       .money = state.currentMoney,
                                       .gold = state.currentMoney > 0 ? 0 : state.currentGold};
        gameStats.wallet.addMoney(static_cast<double>(reward.money));
        gameStats.wallet.addGold(static_cast<double>(reward.gold));
        state.active = false;
        return reward;
    }
    return std::nullopt;
}

std::string achievementAnnouncement(const City& city, const AchievementReward& reward) {
    const Language& language = city.language;
    std::string text = language.translate("new achievement") + " (" + language.translate(achievement(reward.id).title) +
                       ", " + language.translate("level <>", reward.star) + "). ";
    text += language.getLanguage() == "en" ? "you have been awarded " : language.translate("reward") + ": ";
    if (reward.money > 0) return text + "$" + language.comma_value(static_cast<double>(reward.money));
    return text + language.comma_value(static_cast<double>(reward.gold)) + " " + language.translate("gold");
}

} // namespace bm
