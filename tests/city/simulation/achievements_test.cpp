#include "city/simulation/achievement_evaluation.hpp"
#include "city/simulation/running_city.hpp"

#include <string>
#include <utility>

namespace bm {
namespace {

/// Enough of anything for a first star.
constexpr int plenty = 10'000'000;

struct Measures : RunningCity {
    Measures() {
        wallet.setMoney(0);
        wallet.setGold(0);
        gameStats.progress.unlockedAreas = {};
    }

    /// The titles that have earned a star by now, in the order of the list.
    std::string starredTitles() {
        gameStats.achievements = {};
        recalculateAchievements(city);
        std::string titles;
        for (const Achievement& title : achievements()) {
            if (gameStats.achievements[title.id].star == 0) continue;
            titles.append(titles.empty() ? "" : ", ").append(title.title);
        }
        return titles;
    }

    /// Those that earn one from this figure alone.
    std::string titlesOf(auto& figure) {
        const auto before = std::exchange(figure, plenty);
        std::string titles = starredTitles();
        figure = before;
        return titles;
    }

    Counters& counters = gameStats.counters;
};

TEST_F(Measures, EachTypeOfBuildingHasTitlesForBuildingSpendingAndCollecting) {
    using enum BuildingType;
    const struct {
        BuildingType type;
        std::string building, spending, collecting;
    } cases[] = {
        {Residential, "house builder, master developer", "developer", ""},
        {Commercial, "entrepreneur, be the boss", "commercial baron", "tax inspector"},
        {Industrial, "industrial magnate, industrial mogul", "captain of industry", "tax collector"},
        {Community, "community spirit", "community focused", ""},
        {Utilities, "community provider", "", ""},
        {Transport, "logistician, transportation", "transit manager", "tax minister"},
        {Decorations, "nature lover, conservationist", "ecologist", ""},
        {Sports, "team builder", "team manager", "team treasurer"},
    };
    for (const auto& [type, building, spending, collecting] : cases) {
        EXPECT_EQ(titlesOf(counters.byType[type].buildings), building);
        EXPECT_EQ(titlesOf(counters.byType[type].spent), spending);
        EXPECT_EQ(titlesOf(counters.byType[type].collections), collecting);
    }
}

TEST_F(Measures, EachResourceHasTitlesForMakingSellingAndBuying) {
    const struct {
        Resource resource;
        std::string name, maker;
    } cases[] = {{Resource::Power, "power", "power mad"},
                 {Resource::Water, "water", "water provider"},
                 {Resource::Food, "food", "horticulturist"},
                 {Resource::Trash, "trash", "trash collector"}};
    for (const auto& [resource, name, maker] : cases) {
        EXPECT_EQ(titlesOf(totals.resources[resource].produced), maker);
        EXPECT_EQ(titlesOf(gameStats.trade[resource].totalSold), name + " seller");
        EXPECT_EQ(titlesOf(gameStats.trade[resource].totalPurchased), name + " buyer");
    }
}

TEST_F(Measures, EveryOtherTitleFollowsItsOwnFigure) {
    EXPECT_EQ(titlesOf(counters.totalRoadsPlaced), "road worker");
    EXPECT_EQ(titlesOf(counters.totalRailwayPlaced), "track layer");
    EXPECT_EQ(titlesOf(counters.totalSubwayPlaced), "subway operator");
    EXPECT_EQ(titlesOf(counters.totalWaterPlaced), "river master");
    EXPECT_EQ(titlesOf(counters.totalTexturesChanged), "gardener");
    EXPECT_EQ(titlesOf(counters.totalBuildingsMoved), "relocator, landscaper");
    EXPECT_EQ(titlesOf(counters.totalBuildingsDestroyed), "demolisher");
    EXPECT_EQ(titlesOf(counters.totalBuildingsUpgraded), "improver");
    EXPECT_EQ(titlesOf(counters.totalUpgradesToLevelTen), "master upgrader, master improver");
    EXPECT_EQ(titlesOf(counters.totalMoneySpent), "city investor");
    EXPECT_EQ(titlesOf(counters.totalGoldSpent), "big spender, city tycoon");
    EXPECT_EQ(titlesOf(counters.totalGoldCollected), "gold miner");
    EXPECT_EQ(titlesOf(counters.citiesVisited), "social butterfly");
    EXPECT_EQ(titlesOf(counters.citiesLiked), "networker");
    EXPECT_EQ(titlesOf(counters.otherCityFires), "firefighter");
    EXPECT_EQ(titlesOf(totals.residential), "city builder, master city builder");
    EXPECT_EQ(titlesOf(totals.commercial), "city employer, master employer");
    EXPECT_EQ(titlesOf(totals.industrial), "city employer, master employer");
    EXPECT_EQ(titlesOf(totals.ecology), "clean air");
    EXPECT_EQ(titlesOf(gameStats.progress.timePlayed), "attentive host");
    EXPECT_EQ(titlesOf(gameStats.progress.unlockedBuildingsCount), "cut the ribbon");

    gameStats.progress.unlockedAreas = allLand();
    EXPECT_EQ(starredTitles(), "land owner, land proprietor");
    gameStats.progress.unlockedAreas = {};
    gameStats.warehouse.setCapacity(maxWarehouseSpace);
    EXPECT_EQ(starredTitles(), "storage depot");
    wallet.setMoney(plenty);
    EXPECT_EQ(starredTitles(), "storage depot, city banker");
    wallet.setGold(plenty);
    EXPECT_EQ(starredTitles(), "storage depot, city banker, prospector");
}

} // namespace
} // namespace bm
