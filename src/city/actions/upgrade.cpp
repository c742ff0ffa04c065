#include "city/actions/upgrade.hpp"

#include "city/catalogue/products.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/income.hpp"
#include "city/world/prices.hpp"

#include <cmath>

namespace bm {
namespace {

// What a level adds, as a share of the catalogue's figure.
constexpr double levelsToDoubleFigure = 1 / gainPerUpgrade;
constexpr double levelsToDoubleOutput = 1 / outputPerUpgrade;
constexpr double freeUpgradeXpDivisor = 10;

int levelsBought(const Building& building, UpgradeTo to) {
    const int left = maxUpgrade - building.upgrade;
    return to == UpgradeTo::Maximum ? left : std::min(left, 1);
}

/// Of the people or the happiness. The surroundings change what is added as much as what is there already.
double growthOf(double present, const Building& building, int levels) {
    return present * levels / (levelsToDoubleFigure + building.upgrade);
}

/// All but the people, which one building and a whole kind count differently.
void addTo(UpgradeQuote& quote, const City& city, TilePos anchor) {
    const Building& building = city.map[anchor].building;
    const int levels = levelsBought(building, quote.to);
    if (levels == 0) return;
    quote.tiles.push_back(anchor);
    quote.cost += quote.to == UpgradeTo::Maximum ? getUpgradeMaxCost(building) : getUpgradeCost(building);
    quote.xp +=
        static_cast<double>(building->xp * levels) / (hasFreeUpgrades(*building.spec) ? freeUpgradeXpDivisor : 1);

    UpgradeGains& gains = quote.gains;
    const double income = static_cast<double>(building->yield) * city.gameStats.totals.incomeMultiplier;
    gains.income += income * levels / levelsToDoubleFigure;
    gains.happiness += growthOf(building.rt.happiness, building, levels);
    Building improved = building;
    improved.upgrade += levels;
    // Each building counts in whole units: a tree's ecology grows with the first level, and then with the sixth.
    gains.ecology += std::floor(emittedPollution(building)) - std::floor(emittedPollution(improved));
    gains.reach += improved.reach() - building.reach();
    if (const auto product = firstProduct(*building.spec)) {
        gains.output += building->resources[*product] * levels / levelsToDoubleOutput;
    }
}

/// A runway's pieces carry the same at every level, and only what stands for transport carries at all.
bool carriesMoreAtHigherLevels(const BuildingSpec& kind) {
    return kind.type == BuildingType::Transport && kind.transport && !kind.isRunway;
}

/// The lines of `describeGains`.
class GainLines {
public:
    GainLines(const Language& language, const UpgradeQuote& quote)
        : language_(language), quote_(quote), kind_(*quote.kind), gains_(quote.gains) {}

    // translatable
    std::vector<std::string> write() {
        addForType();
        add(quote_.xp, "+ <> xp");
        if (kind_.isCityService() && gains_.reach > 0)
            lines_.push_back(language_.translate("increased area of effect"));
        if (carriesMoreAtHigherLevels(kind_)) lines_.push_back(language_.translate("increased capacity"));
        return lines_;
    }

private:
    // translatable
    static constexpr EnumArray<Resource, std::string_view> outputGains{"+ <> power", "+ <> water", "+ <> food",
                                                                       "+ <> trash"};

    // translatable
    void addForType() {
        switch (kind_.type) {
        case BuildingType::Decorations:
            add(gains_.happiness, "+ <> happiness");
            add(gains_.ecology, "+ <> ecology");
            break;
        case BuildingType::Utilities:
            if (const auto product = firstProduct(kind_)) add(gains_.output, outputGains[*product]);
            addJobs();
            break;
        case BuildingType::Community:
            addJobs();
            add(gains_.happiness, "+ <> happiness");
            break;
        case BuildingType::Arcologies:
            if (quote_.isWholeKind) break;
            add(gains_.people, "+ <> residents");
            addJobs();
            addIncome();
            break;
        case BuildingType::Residential:
            addResidents();
            if (kind_.yield > 0) addIncome();
            break;
        default: addForWorkplace();
        }
    }

    // translatable
    void addForWorkplace() {
        if (kind_.yieldGold > 0) return addJobs();
        if (gains_.people > 0) kind_.jobs > 0 || kind_.yield > 0 ? addJobs() : add(gains_.people, "+ <> residents");
        if (kind_.yield > 0) addIncome();
    }

    // translatable
    void addResidents() {
        const bool isOneStep = !quote_.isWholeKind && quote_.to == UpgradeTo::NextLevel;
        if (isOneStep && gains_.people == 1) return lines_.push_back(language_.translate("+1 resident"));
        add(gains_.people, "+ <> residents");
    }

    // translatable
    void addJobs() {
        if (gains_.people == 1) return lines_.push_back(language_.translate("+ 1 employment"));
        add(gains_.people, "+ <> employment");
    }

    // translatable
    void addIncome() { add(gains_.income, "+ $<> extra income"); }

    void add(double gain, std::string_view text) {
        lines_.push_back(language_.translate(text, gain == 0 ? "0" : language_.comma_value(gain)));
    }

    const Language& language_;
    const UpgradeQuote& quote_;
    const BuildingSpec& kind_;
    const UpgradeGains& gains_;
    std::vector<std::string> lines_;
};

void roundDown(UpgradeGains& gains) {
    for (double* gain : {&gains.people, &gains.income, &gains.happiness, &gains.ecology, &gains.output}) {
        *gain = std::floor(*gain);
    }
}

} // namespace

bool hasFreeUpgrades(const BuildingSpec& kind) {
    return kind.isPremium || kind.gold > 0;
}

UpgradeQuote quoteUpgrade(const City& city, TilePos anchor, UpgradeTo to) {
    const Building& building = city.map[anchor].building;
    UpgradeQuote quote{.kind = building.spec, .to = to};
    addTo(quote, city, anchor);

    UpgradeGains& gains = quote.gains;
    const double present = building->jobs > 0 ? building.rt.jobs : building.rt.residential;
    gains.people = growthOf(present, building, levelsBought(building, to));
    roundDown(gains);
    if (to == UpgradeTo::NextLevel) {
        if (building->jobs > 0 || building->residential > 0) gains.people = std::max(gains.people, 1.0);
        if (firstProduct(*building.spec)) gains.output = std::max(gains.output, 1.0);
    }
    return quote;
}

UpgradeQuote quoteUpgradeAll(const City& city, const BuildingSpec& kind, UpgradeTo to) {
    UpgradeQuote quote{.kind = &kind, .to = to, .isWholeKind = true};
    for (const TilePos at : mapTiles) {
        const Building& building = city.map[at].building;
        if (building.spec != &kind) continue;
        addTo(quote, city, at);
        quote.gains.people +=
            growthOf(building.rt.residential + building.rt.jobs, building, levelsBought(building, to));
    }
    roundDown(quote.gains);
    return quote;
}

std::vector<std::string> describeGains(const City& city, const UpgradeQuote& quote) {
    return GainLines(city.language, quote).write();
}

bool applyUpgrade(City& city, const UpgradeQuote& quote) {
    GameStats& gameStats = city.gameStats;
    if (quote.cost > gameStats.wallet.getMoney()) return false;

    Counters& counters = gameStats.counters;
    for (const TilePos at : quote.tiles) {
        Building& building = city.map.edit(at).building;
        const int levels = levelsBought(building, quote.to);
        building.upgrade += levels;
        counters.totalBuildingsUpgraded += levels;
        if (building.upgrade == maxUpgrade) ++counters.totalUpgradesToLevelTen;
        reCalculateStatisticsForBuilding(city, at);
        if (gameStats.view.eyeToolView) city.listener->buildingChanged(at);
    }
    if (quote.kind->isCityService()) rebuildTileStats(city);

    gameStats.progress.xp += quote.xp;
    gameStats.wallet.add(Currency::Money, -quote.cost);
    counters.totalMoneySpent += quote.cost;
    const bool isSpecial = quote.kind->isSpecial && !quote.isWholeKind;
    (isSpecial ? counters.special : counters.byType[quote.kind->type]).spent += static_cast<double>(quote.cost);
    return true;
}

} // namespace bm
