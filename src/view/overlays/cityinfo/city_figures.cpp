#include "view/overlays/cityinfo/city_figures.hpp"

#include "base/language.hpp"
#include "base/numbers.hpp"
#include "city/catalogue/levels.hpp"
#include "city/simulation/achievement_evaluation.hpp"
#include "city/world/city.hpp"
#include "view/overlays/shared/earnings.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/theme.hpp"

#include <cmath>
#include <fmt/format.h>

namespace bm {
namespace {

constexpr double hoursPerYear = 24 * 365;

/// Writes figures in the player's language.
struct Writer {
    const Language& language;

    std::string count(auto number) const { return language.comma_value(static_cast<double>(number)); }
    std::string money(auto amount) const { return moneyText(language, amount); }
    std::string moneyIfAny(auto amount) const { return amount > 0 ? money(amount) : ""; }
    std::string goldIfAny(auto amount) const { return amount > 0 ? goldText(language, amount) : ""; }
    std::string completed(int done, auto all) const {
        return done == 0 ? language.translate("none")
                         : language.translate("<> of <> completed", count(done), count(all));
    }
};

std::string ratingWord(const Language& language, double happiness) {
    if (happiness >= 1.35) return language.translate("masterful");
    if (happiness >= 1.25) return language.translate("brilliant");
    if (happiness >= 1.15) return language.translate("very good");
    if (happiness >= 1.05) return language.translate("good");
    if (happiness > 1) return language.translate("above average");
    if (happiness >= 0.9) return language.translate("average");
    if (happiness >= 0.75) return language.translate("below average");
    return language.translate("needs improvement");
}

Color ratingColor(double happiness) {
    if (happiness >= 1) return uiColour1;
    return happiness >= 0.8 ? Color{1, 0.5, 0.2} : warningRed;
}

double moneyCollected(const Counters& counters) {
    using enum BuildingType;
    double sum = 0;
    for (const BuildingType type : {Arcologies, Residential, Commercial, Industrial, Transport, Sports}) {
        sum += counters.byType[type].valueCollected;
    }
    return sum;
}

std::vector<FigureRow> generalFigures(const City& city) {
    const GameStats& stats = city.gameStats;
    const Counters& counters = stats.counters;
    const Language& language = city.language;
    const Writer write{language};
    const double gdp = yearlyGdp(city);
    const auto people = static_cast<double>(stats.totals.residential + stats.totals.totalJobs());
    return {
        {language.translate("city net worth"), write.money(stats.totals.netWorth)},
        {language.translate("GDP"), write.money(gdp)},
        {language.translate("per capita"), write.money(std::floor(divideOr(gdp, people)))},
        {language.translate("buildings built"), write.count(counters.totalBuildingsBuilt)},
        {language.translate("buildings moved"), write.count(counters.totalBuildingsMoved)},
        {language.translate("total upgrades"), write.count(counters.totalBuildingsUpgraded)},
        {language.translate("buildings destroyed"), write.count(counters.totalBuildingsDestroyed)},
        {language.translate("cities visited"), write.count(counters.citiesVisited)},
        {language.translate("cities liked"), write.count(counters.citiesLiked)},
        {language.translate("achievements completed"),
         write.completed(starsEarned(stats), achievementCount * starsPerAchievement)},
        {language.translate("land unlocked"),
         write.completed(stats.progress.unlockedAreas.countBought(), UnlockedAreas::maxCitySize)},
        {language.translate("buildings unlocked"), write.count(stats.progress.unlockedBuildingsCount)},
        {language.translate("total fires"), write.count(counters.otherCityFires)},
        {language.translate("total fires today"), write.count(counters.otherCityFiresToday)},
        {language.translate("ads viewed"), write.count(counters.adsShown)},
        {language.translate("ads viewed today"), write.count(counters.adsShownToday)},
        {language.translate("roads placed"), write.count(counters.totalRoadsPlaced)},
        {language.translate("railway placed"), write.count(counters.totalRailwayPlaced)},
        {language.translate("subway placed"), write.count(counters.totalSubwayPlaced)},
        {language.translate("water placed"), write.count(counters.totalWaterPlaced)},
        {language.translate("reset count"), write.count(stats.identity.resetCount)},
        {language.translate("low memory warnings"), write.count(stats.identity.lowMemoryCount)},
    };
}

std::vector<FigureRow> financeFigures(const Counters& counters, const Language& language) {
    const Writer write{language};
    return {
        {language.translate("money spent"), write.moneyIfAny(counters.totalMoneySpent)},
        {language.translate("gold spent"), write.goldIfAny(counters.totalGoldSpent)},
        {language.translate("money collected"), write.moneyIfAny(moneyCollected(counters))},
        {language.translate("gold collected"), write.goldIfAny(counters.totalGoldCollected)},
        {language.translate("money exchanged for gold"), write.moneyIfAny(counters.moneyExchangedForGold)},
        {language.translate("gold exchanged for money"), write.goldIfAny(counters.goldExchangedForMoney)},
    };
}

std::vector<FigureRow> tradingFigures(const EnumArray<Resource, Trade>& trade, const Language& language) {
    const Writer write{language};
    return {
        {language.translate("power sold"), write.count(trade[Resource::Power].totalSold)},
        {language.translate("water sold"), write.count(trade[Resource::Water].totalSold)},
        {language.translate("trash sold"), write.count(trade[Resource::Trash].totalSold)},
        {language.translate("food sold"), write.count(trade[Resource::Food].totalSold)},
        {language.translate("power purchased"), write.count(trade[Resource::Power].totalPurchased)},
        {language.translate("water purchased"), write.count(trade[Resource::Water].totalPurchased)},
        {language.translate("trash purchased"), write.count(trade[Resource::Trash].totalPurchased)},
        {language.translate("food purchased"), write.count(trade[Resource::Food].totalPurchased)},
    };
}

} // namespace

std::vector<FigureRow> progressFigures(const City& city, bool isOnline) {
    const GameStats& stats = city.gameStats;
    const Progress& progress = stats.progress;
    const Language& language = city.language;
    const Writer write{language};
    const double happiness = stats.totals.happinessRatio;

    std::vector<FigureRow> rows{
        {language.translate("level"), std::to_string(progress.level)},
        {language.translate("city name"), stats.identity.cityName, uiColour1, FigureRow::Action::Rename},
    };
    if (progress.level < maxLevel) {
        const double toGo = xpToLeaveLevel(progress.level) - progress.xp;
        rows.push_back({language.translate("current XP"), write.count(progress.xp)});
        rows.push_back({language.translate("XP to next level"), write.count(toGo)});
    }
    rows.push_back({language.translate("your game rating"), ratingWord(language, happiness), ratingColor(happiness)});
    rows.push_back({language.translate("network status"),
                    isOnline ? language.translate("online") : language.translate("offline"),
                    isOnline ? uiColour1 : warningRed, FigureRow::Action::ContactSupport});
    rows.push_back({language.translate("version"), fmt::format("{}  ({})", buildNumber, buildCode)});
    rows.push_back({language.translate("game id"), stats.identity.deviceID});
    rows.push_back(
        {language.translate("time in game"), language.getTimePlayed(static_cast<double>(progress.timePlayed))});
    rows.push_back({language.translate("days played"),
                    progress.daysPlayed <= 1 ? language.translate("1 day")
                                             : language.translate("<> days", write.count(progress.daysPlayed))});
    return rows;
}

std::vector<FigureSection> lifetimeFigures(const City& city) {
    const Language& language = city.language;
    return {
        {language.translate("general"), generalFigures(city)},
        {language.translate("finance"), financeFigures(city.gameStats.counters, language)},
        {language.translate("trading"), tradingFigures(city.gameStats.trade, language)},
    };
}

double yearlyGdp(const City& city) {
    const GameStats& stats = city.gameStats;
    double hourly = 0;
    for (const TilePos at : mapTiles) hourly += hourlyIncome(city.map[at].building, stats.totals.incomeMultiplier);
    for (const Resource resource : allResources) {
        hourly += stats.trade[resource].selling * sellPrice(resource) * settlementsPerHour;
    }
    return hourly * hoursPerYear;
}

} // namespace bm
