/*
 * Plays the game by simple rules, so that tests can watch a city grow. The constructor loads the
 * data and the map, starts play and lays the first streets. playMinutes then alternates between
 * letting time run and taking a turn, in which the player finds the most pressing need, picks the
 * building that serves it best for its cost, and builds it or, for want of a site, buys land.
 * Building and street laying end by recalculating the totals, which the next turn's choice rests
 * on.
 */
#include "support/scripted_player.hpp"

#include "base/constants.hpp"
#include "base/coordinates.hpp"
#include "base/numbers.hpp"
#include "city/actions/building_placement.hpp"
#include "city/actions/land_expansion.hpp"
#include "city/actions/transport_drawing.hpp"
#include "city/world/income.hpp"
#include "city/world/networks.hpp"
#include "city/world/placement.hpp"
#include "city/world/prices.hpp"
#include "city/world/surroundings.hpp"
#include "support/test_gates.hpp"

namespace bm {
namespace {

constexpr int areaSide = UnlockedAreas::tilesPerArea;
/// An area keeps a row and a column for its streets.
constexpr int lotsPerArea = (areaSide - 1) * (areaSide - 1);
constexpr TilePos middleOfMap{maxTilesX / 2, maxTilesY / 2};

// Supply counts as short until it exceeds need by this factor: a need of 100 calls for 115.
constexpr double supplyMargin = 1.15;
constexpr int minutesOfSavingUp = 10;

bool isStreet(TilePos at) {
    return at.x % areaSide == 0 || at.y % areaSide == 0;
}

// Leaves out kinds with special demands on their site, since findSite looks only for dry land
// beside transport.
bool isPlainPurchase(const BuildingSpec& kind) {
    const bool isParticular = kind.onRoad || kind.onWater || kind.nextToWater || kind.needsRailway;
    return kind.display && kind.price > 0 && !kind.isPremium && !isParticular && !kind.isLandscape();
}

} // namespace

// Each load has to finish before the next step starts, so the loop runs until the game shows the
// result. Streets come last, as they need the map in play.
ScriptedPlayer::ScriptedPlayer(std::uint64_t seed) : random_(seed) {
    Gates& gates = gameStats_.gates;
    storage_.getData();
    system_.runUntil([&] { return gates.gotData; });
    storage_.getMyMap();
    system_.runUntil([&] { return gameStats_.totals.ranking && !simulation_.isRecalculating(); });

    gameStats_.tutorial.firstLoad = false;
    gameStats_.settings.rapidBuild = false;
    storage_.putMapInPlay();
    TestGates::startPlay(gates);
    simulation_.startClock();
    layStreets();
}

void ScriptedPlayer::playMinutes(int minutes) {
    for (int turn = 0; turn < minutes * secondsPerMinute / secondsPerTurn; ++turn) {
        system_.runFor(secondsPerTurn * 1000);
        takeTurn();
    }
}

double ScriptedPlayer::incomePerMinute() const {
    double income = 0;
    for (const TilePos at : mapTiles) {
        const Building& building = city_.map[at].building;
        if (!building.canYield || building->yield == 0) continue;

        const Yield yield = getCurrentYield(gameStats_, building);
        // Brings yields of different periods to one measure: 50 every 120 seconds counts as 25 a
        // minute.
        income += static_cast<double>(yield.perPeriod) * secondsPerMinute / yield.period;
    }
    return income;
}

void ScriptedPlayer::takeTurn() {
    const BuildingSpec* kind = bestBuy(mostWanted());
    // bestBuy may pick something that the city can't pay for yet. The turn then passes, and the
    // money is saved up.
    if (!kind || !canAffordAnother(city_, *kind)) return;

    if (const auto site = findSite(*kind)) {
        build(*kind, *site);
    } else {
        expand();
    }
}

// Goes through the needs in order of urgency: resources in short supply, happiness, homes, and
// last shops or industry, whichever is more in demand. The result is a function that scores a kind
// by how much it helps with that need.
ScriptedPlayer::Benefit ScriptedPlayer::mostWanted() const {
    const CityTotals& totals = gameStats_.totals;
    for (const Resource resource : allResources) {
        if (totals.resources[resource].produced >= totals.resources[resource].required * supplyMargin) continue;
        // Captured by value, because the function outlives this loop.
        return [resource](const BuildingSpec& kind) { return kind.resources[resource]; };
    }
    // The city's own figure has the gap between residents and jobs taken off, which no park would mend.
    const double happiness = gameStats_.history.at(Series::Happiness, 0);
    if (happiness < totals.startHappiness) return [](const BuildingSpec& kind) { return kind.happiness; };
    if (totals.balance() < 0) return [](const BuildingSpec& kind) { return kind.residential; };

    const bool wantsShops = totals.demand.commercial >= totals.demand.industrial;
    return [type = wantsShops ? BuildingType::Commercial : BuildingType::Industrial](const BuildingSpec& kind) {
        return kind.type == type ? divideOr(static_cast<double>(kind.yield), kind.timeToYield) : 0;
    };
}

const BuildingSpec* ScriptedPlayer::bestBuy(const Benefit& benefit) const {
    // Counts income to come: with 2000 in hand and 150 a minute, the budget is 3500.
    const double budget = static_cast<double>(gameStats_.wallet.getMoney()) + minutesOfSavingUp * incomePerMinute();
    const BuildingSpec* best = nullptr;
    double bestValue = 0;
    for (const BuildingSpec& kind : catalogue_.buildings()) {
        if (!isPlainPurchase(kind) || kind.unlock > gameStats_.progress.level) continue;

        const auto price = static_cast<double>(getBuildPrice(city_, kind).price);
        // Benefit per unit of money, with a share of the price of land for the lots covered. A
        // building of size 3 bears the cost of nine lots, so large kinds don't look cheaper than
        // they are.
        const double value = benefit(kind) / (price + landPrice() * kind.size * kind.size / lotsPerArea);
        // As bestValue starts at 0, a kind without benefit is never chosen, and null comes back if
        // nothing affordable helps. Of equals, the first in the catalogue stays.
        if (price <= budget && value > bestValue) {
            best = &kind;
            bestValue = value;
        }
    }
    return best;
}

std::optional<TilePos> ScriptedPlayer::findSite(const BuildingSpec& kind) const {
    // Takes the first site in map order, not the best one. Finding none is what makes takeTurn buy
    // land.
    for (const TilePos at : mapTiles) {
        if (city_.map.isTileLocked(at) || !canPlace(city_.map, at, {.spec = kind})) continue;
        if (!city_.map[at].isWater && isNextToTransport(city_.map, at, kind.size)) return at;
    }
    return std::nullopt;
}

void ScriptedPlayer::build(const BuildingSpec& kind, TilePos anchor) {
    const PlacementOrder order{.spec = &kind, .showPrice = true};
    const PlacementCharge charge = quotePlacement(city_, order);
    beginPlacement(city_, order, anchor);
    commitPlacement(city_, order, charge);
    simulation_.reCalculateStats();
}

double ScriptedPlayer::landPrice() const {
    // Quoted for no particular area, as bestBuy needs only a general price.
    return static_cast<double>(quoteLand(gameStats_, {}).price);
}

/// The driest area near the middle.
void ScriptedPlayer::expand() {
    const auto drawbacks = [&](TilePos area) {
        double total = getRadius(middleOfMap, area * areaSide);
        // A tile of water weighs as much as five tiles of distance: an area 30 away with 4 wet
        // tiles scores 50 and loses to a dry one 45 away.
        for (const TilePos at : LandArea{area.x, area.y}.tiles()) total += city_.map[at].isWater ? 5 : 0;
        return total;
    };
    const UnlockedAreas& owned = gameStats_.progress.unlockedAreas;
    std::optional<TilePos> best;
    for (const TilePos area : TileRect{{1, 1}, {UnlockedAreas::areasPerSide, UnlockedAreas::areasPerSide}}) {
        // Only areas that share a side with land already owned are considered.
        const bool adjoins = std::any_of(allSides.begin(), allSides.end(), [&](Side side) {
            return owned.isUnlocked(neighbour(area, side).x, neighbour(area, side).y);
        });
        if (adjoins && !owned.isUnlocked(area.x, area.y) && (!best || drawbacks(area) < drawbacks(*best))) best = area;
    }
    // New land gets its streets at once, but only if the purchase goes through. Without them
    // findSite would find nothing there.
    if (best && buyLand(city_, quoteLand(gameStats_, {best->x, best->y}))) layStreets();
}

void ScriptedPlayer::layStreets() {
    TransportDrawing roads(city_, Network::Road, straights.along(Side::Up));
    for (const TilePos at : mapTiles) {
        const Tile& tile = city_.map[at];
        // Skips whatever is locked, built on, wet or already has transport, so this can run again
        // after each purchase and fills in only what is new.
        if (!isStreet(at) || city_.map.isTileLocked(at) || city_.map.isTileBuiltOn(at)) continue;
        if (tile.isWater || tile.hasSurfaceTransport()) continue;

        // Where a column and a row cross, the column decides the piece.
        roads.choose(straights.along(at.x % areaSide == 0 ? Side::Up : Side::Left));
        roads.tap(at);
    }
    // The taps are gathered in one drawing and committed together, so the totals need
    // recalculating just once.
    roads.commit();
    simulation_.reCalculateStats();
}

} // namespace bm
