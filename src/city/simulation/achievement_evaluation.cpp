#include "city/simulation/achievement_evaluation.hpp"

#include "base/constants.hpp"
#include "base/numbers.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

using Measures = EnumArray<AchievementId, double>;

/// The figure that each title's targets are held against. "masterful host" has none.
Measures measure(const GameStats& gameStats) {
    using enum AchievementId;
    const Counters& counters = gameStats.counters;
    const CityTotals& totals = gameStats.totals;
    const auto& byType = counters.byType;

    Measures measures;
    const auto use = [&](auto figure, auto... titles) { ((measures[titles] = static_cast<double>(figure)), ...); };

    use(byType[BuildingType::Residential].buildings, HouseBuilder, MasterDeveloper);
    use(byType[BuildingType::Commercial].buildings, Entrepreneur, BeTheBoss);
    use(byType[BuildingType::Industrial].buildings, IndustrialMagnate, IndustrialMogul);
    use(byType[BuildingType::Community].buildings, CommunitySpirit);
    use(byType[BuildingType::Utilities].buildings, CommunityProvider);
    use(byType[BuildingType::Transport].buildings, Logistician, Transportation);
    use(byType[BuildingType::Decorations].buildings, NatureLover, Conservationist);
    use(byType[BuildingType::Sports].buildings, TeamBuilder);

    use(byType[BuildingType::Residential].spent, Developer);
    use(byType[BuildingType::Commercial].spent, CommercialBaron);
    use(byType[BuildingType::Industrial].spent, CaptainOfIndustry);
    use(byType[BuildingType::Community].spent, CommunityFocused);
    use(byType[BuildingType::Transport].spent, TransitManager);
    use(byType[BuildingType::Decorations].spent, Ecologist);
    use(byType[BuildingType::Sports].spent, TeamManager);

    use(byType[BuildingType::Commercial].collections, TaxInspector);
    use(byType[BuildingType::Industrial].collections, TaxCollector);
    use(byType[BuildingType::Transport].collections, TaxMinister);
    use(byType[BuildingType::Sports].collections, TeamTreasurer);

    use(counters.totalRoadsPlaced, RoadWorker);
    use(counters.totalRailwayPlaced, TrackLayer);
    use(counters.totalSubwayPlaced, SubwayOperator);
    use(counters.totalWaterPlaced, RiverMaster);
    use(counters.totalTexturesChanged, Gardener);
    use(counters.totalBuildingsMoved, Relocator, Landscaper);
    use(counters.totalBuildingsDestroyed, Demolisher);
    use(counters.totalBuildingsUpgraded, Improver);
    use(counters.totalUpgradesToLevelTen, MasterUpgrader, MasterImprover);
    use(counters.totalMoneySpent, CityInvestor);
    use(counters.totalGoldSpent, BigSpender, CityTycoon);
    use(counters.totalGoldCollected, GoldMiner);
    use(counters.citiesVisited, SocialButterfly);
    use(counters.citiesLiked, Networker);
    use(counters.otherCityFires, Firefighter);

    use(totals.residential, CityBuilder, MasterCityBuilder);
    use(totals.totalJobs(), CityEmployer, MasterEmployer);
    use(totals.ecology, CleanAir);

    const auto useResource = [&](Resource resource, AchievementId maker, AchievementId seller, AchievementId buyer) {
        use(totals.resources[resource].produced, maker);
        use(gameStats.trade[resource].totalSold, seller);
        use(gameStats.trade[resource].totalPurchased, buyer);
    };
    useResource(Resource::Power, PowerMad, PowerSeller, PowerBuyer);
    useResource(Resource::Water, WaterProvider, WaterSeller, WaterBuyer);
    useResource(Resource::Food, Horticulturist, FoodSeller, FoodBuyer);
    useResource(Resource::Trash, TrashCollector, TrashSeller, TrashBuyer);

    use(gameStats.wallet.getMoney(), CityBanker);
    use(gameStats.wallet.getGold(), Prospector);
    use(gameStats.warehouse.capacity(), StorageDepot);
    use(static_cast<double>(gameStats.progress.timePlayed) / secondsPerHour, AttentiveHost);
    use(gameStats.progress.unlockedAreas.countBought(), LandOwner, LandProprietor);
    use(gameStats.progress.unlockedBuildingsCount, CutTheRibbon);
    return measures;
}

/// Stars count from 1. A number beyond either end gives the star at that end.
const AchievementStar& starOf(const Achievement& title, int star) {
    return title.stars[static_cast<std::size_t>(std::clamp(star, 1, starsPerAchievement) - 1)];
}

int percentOf(double reached, std::int64_t target) {
    return mclamp(floorToInt(divideOr(reached, static_cast<double>(target)) * 100), 0, 100);
}

AchievementState evaluate(const Achievement& title, double figure, int savedStar) {
    // Stars never fall, and they rise one at a time, so that each is paid for.
    AchievementState state;
    state.active =
        savedStar < starsPerAchievement && figure >= static_cast<double>(starOf(title, savedStar + 1).target);
    state.star = savedStar + (state.active ? 1 : 0);

    // With nothing at all to measure, the title reads as it did at the start.
    const int shownStar = figure == 0 ? 0 : state.star;
    state.next = starOf(title, shownStar + 1);
    state.percent = percentOf(figure, state.next.target);
    return state;
}

/// A star for every fifth of all the stars there are.
AchievementState evaluateHost(int allStars, int savedStar) {
    constexpr int titles = achievementCount;
    // The very last star is the host's own.
    if (allStars == titles * starsPerAchievement - 1) ++allStars;

    AchievementState state;
    state.star = std::max(allStars / titles, savedStar);
    state.active = state.star > savedStar;

    const Achievement& host = achievement(AchievementId::MasterfulHost);
    state.next = starOf(host, state.star + 1);
    state.percent = percentOf(allStars, titles * std::min(state.star + 1, starsPerAchievement));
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
        states[title.id] = evaluate(title, measures[title.id], savedStar);
        allStars += states[title.id].star;
    }
    AchievementState& host = states[AchievementId::MasterfulHost];
    host = evaluateHost(allStars, host.star);
    gameStats.achievements = states;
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

        const AchievementStar& star = starOf(title, state.star);
        const AchievementReward reward{.id = title.id, .star = state.star, .money = star.money, .gold = star.gold};
        gameStats.wallet.add(Currency::Money, reward.money);
        gameStats.wallet.add(Currency::Gold, reward.gold);
        state.active = false;
        return reward;
    }
    return std::nullopt;
}

std::string achievementAnnouncement(const City& city, const AchievementReward& reward) {
    const Language& language = city.language;
    const std::string title = language.translate("new achievement") + " (" +
                              language.translate(achievement(reward.id).title) + ", " +
                              language.translate("level <>", reward.star) + ")";
    const std::string amount =
        reward.money > 0 ? "$" + language.comma_value(static_cast<double>(reward.money))
                         : language.translate("<> gold", language.comma_value(static_cast<double>(reward.gold)));
    return language.joinSentences(title, language.getLanguage() == "en"
                                             ? "you have been awarded " + amount
                                             : language.labelled(language.translate("reward"), amount));
}

} // namespace bm
