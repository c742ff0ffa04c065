/*
 * Builds one large city in a fixed order and can write it out as a saved game. The player's
 * progress comes first, then land, networks and buildings, each of which needs the one before.
 * Only when the map has been rebuilt and recalculated are the counters, the history and the
 * achievements derived from it, so that they agree with what stands there. saveMetropolis() does
 * this on a game state of its own and stores the result.
 */
#include "support/metropolis.hpp"

#include "base/perlin_noise.hpp"
#include "city/catalogue/levels.hpp"
#include "city/simulation/simulation.hpp"
#include "city/state/config_record.hpp"
#include "city/state/fresh_start.hpp"
#include "city/storage/map_record.hpp"
#include "city/storage/save_pair.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/networks.hpp"
#include "engine/system/clock.hpp"
#include "engine/system/settings.hpp"
#include "support/all_land.hpp"
#include "support/metropolis/developer.hpp"
#include "support/metropolis/networks.hpp"
#include "support/test_gates.hpp"

#include <cmath>

namespace bm {
namespace {

constexpr int level = 130;

// The noise has a fixed seed, so the shading is the same every time. On land a noise of 0.4 gives
// 0.5 + 0.15 * 0.4 = 0.56.
void shapeLand(CityMap& map) {
    const PerlinNoise shade(11);
    for (const TilePos at : mapTiles) {
        Tile& tile = map.edit(at);
        tile.isWater = metropolis::isWater(at);
        tile.noise = (tile.isWater ? CityMap::openWater.noise : 0.5) + 0.15 * shade.at(at.x, at.y);
    }
}

// Takes a copy of the blocks because it sorts them. The sort is stable so that blocks of one zone
// keep their planned order, and with it the same draws of chance.
void raiseBuildings(City& city, std::vector<metropolis::Block> blocks) {
    // From the outside in, so that the centre can make up for whatever homes or jobs are missing.
    std::stable_sort(blocks.begin(), blocks.end(),
                     [](const auto& one, const auto& other) { return one.zone > other.zone; });

    // One developer does it all, since it remembers which tiles are taken. Whatever is built
    // earlier gets the first choice of ground: the fixed sites before the blocks, and the trees
    // after everything else.
    metropolis::Developer developer(city);
    developer.buildStations();
    developer.buildHarbour();
    developer.buildAirport();
    developer.buildLandmarks();
    for (const metropolis::Block& block : blocks) developer.develop(block);
    developer.buildUtilities(blocks);
    developer.furnishStreets();
    developer.plantTheRest();
    checkSubway(city);
}

void makeVeteran(GameStats& gameStats) {
    gameStats.identity.cityName = "Brindlemark";
    gameStats.tutorial.firstLoad = false;
    gameStats.account.appRated = true;
    gameStats.wallet.setMoney(250'000'000);
    gameStats.wallet.setGold(2'500);
    gameStats.totals.startHappiness = 10'000;

    Progress& progress = gameStats.progress;
    progress.level = level;
    // The experience at which the level before is left, so the player has only just reached this
    // one.
    progress.xp = xpToLeaveLevel(level - 1);
    progress.daysPlayed = History::daysKept;
    progress.timePlayed = 300 * 3600;

    Bonuses& bonuses = gameStats.bonuses;
    // Stamped with the present game time, so gameTime must be set before this is called.
    bonuses.timeLastDailyBonus = bonuses.timeLastBonusBuilding = bonuses.timeLastPresentBonus = gameStats.gameTime;
}

/// The counters of a player who built all this, and what the city earns in a day.
void countWhatWasBuilt(City& city) {
    Counters& counters = city.gameStats.counters = {};
    double& income = city.gameStats.history.today(Series::Income) = 0;
    for (const TilePos at : mapTiles) {
        const Tile& tile = city.map[at];
        counters.totalRoadsPlaced += tile.isRoad();
        counters.totalPathsPlaced += tile.isPath();
        counters.totalRailwayPlaced += tile.isRailway();
        counters.totalSubwayPlaced += tile.isSubway();

        const Building& building = tile.building;
        if (!building || building.isTree()) continue;
        ++counters.totalBuildingsBuilt;
        ++counters.byType[building->type].buildings;
        counters.byType[building->type].spent += buildingValue(building);
        counters.totalMoneySpent += static_cast<std::int64_t>(buildingValue(building));
        counters.totalBuildingsUpgraded += building.upgrade;
        income += static_cast<double>(building->yield * 8);
    }
}

/// Steady growth up to today's figures, with good days and bad.
void makeUpHistory(History& history) {
    const PerlinNoise luck(5, {.wavelength = 9, .octaves = 2});
    for (const Series series : enumValues<Series>()) {
        std::vector<double> days{history.at(series, 0)};
        // The list runs back from today at index 0. Growth is exponential: 28 days ago most series
        // stood at 37% of today's figure, the happiness ratio at 83%. A luck of 0.5 adds another
        // 6%. Each series reads its own row of the noise, 20 apart, so that their good days
        // differ.
        for (int daysAgo = 1; daysAgo < History::daysKept; ++daysAgo) {
            const double growth = std::exp(-daysAgo / (series == Series::HappinessRatio ? 150.0 : 28.0));
            const double figure =
                days.front() * growth * (1 + 0.12 * luck.at(daysAgo, 20.0 * static_cast<int>(series)));
            // The ratio would lose its fraction if it were rounded down like the others.
            days.push_back(series == Series::HappinessRatio ? figure : std::floor(figure));
        }
        history.setDays(series, std::move(days));
    }
}

void collectAchievements(City& city) {
    // One round more than there are stars, which is enough even if a round grants only one. Each
    // round ends by clearing `active`, so nothing is left waiting.
    for (int star = 0; star <= starsPerAchievement; ++star) {
        recalculateAchievements(city);
        for (AchievementState& state : city.gameStats.achievements) state.active = false;
    }
}

} // namespace

void buildMetropolis(City& city) {
    makeVeteran(city.gameStats);
    city.gameStats.progress.unlockedAreas = allLand();
    clearMap(city);

    const std::vector<metropolis::Block> blocks = metropolis::planBlocks();
    shapeLand(city.map);
    metropolis::layNetworks(city, blocks);
    raiseBuildings(city, blocks);
    rebuildWholeMap(city);
    recalculateAtOnce(city);

    // Sets today's income, from which makeUpHistory() then works backwards; the order matters.
    countWhatWasBuilt(city);
    makeUpHistory(city.gameStats.history);
    collectAchievements(city);
    TestGates::set(city.gameStats.gates.mapIsWhole, true);
    city.listener->mapBuilt();
}

void saveMetropolis(Files& files, const Clock& clock, std::string_view languageCode) {
    Catalogue catalogue = loadCatalogue(files);
    GameStats gameStats;
    const Language language;
    Random random;
    City city(catalogue, gameStats, language, random);
    // Has to be known before buildMetropolis(), which stamps the bonuses with it.
    gameStats.gameTime = clock.unixSeconds();
    setUpNewGame(gameStats, clock);
    gameStats.settings.language = languageCode;
    buildMetropolis(city);

    MapEncoder encoder;
    encoder.encodeColumns(city, maxTilesX);
    const SavePair pair(files, loadSettings(files).passPhrase);
    const SaveFailure failure = pair.replace({writeConfigRecord(gameStats, {}, clock), encoder.takeText()});
    // An empty failure means success; otherwise it holds the reason.
    if (failure) throw std::runtime_error("the metropolis could not be saved: " + *failure);
}

} // namespace bm
