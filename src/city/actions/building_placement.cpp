#include "city/actions/building_placement.hpp"

#include "base/coordinates.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/simulation/building_search.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/income.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/networks.hpp"
#include "city/world/placement.hpp"
#include "city/world/surroundings.hpp"

#include <fmt/format.h>

namespace bm {
namespace {

/// A copy faces the same way as its model, unless the road decides that.
bool startsMirrored(const City& city, const PlacementOrder& order) {
    return order.from && city.map[*order.from].building.mirrorBuilding && !order.spec->onRoad;
}

int upgradeOf(const PlacementOrder& order) {
    return order.warehouse ? order.warehouse->upgrade : 0;
}

bool fitsWhereHeld(const City& city, const MoveObject& held) {
    // Landscapes may overlap, so one can hide the anchor of another from `canPlace`.
    const Building& inTheWay = city.map[held.dragged].building;
    if (inTheWay && !inTheWay.isTree() && held.dragged != held.start) return false;
    return isOnMap(held.dragged) &&
           canPlace(city.map, held.dragged, {.spec = *held.spec, .start = held.start, .mirrored = held.mirrored});
}

void takeInHand(City& city, TilePos anchor) {
    Building& building = city.map.edit(anchor).building;
    building.activeBuilding = true;
    city.screen.uiMoveObject = MoveObject{.spec = building.spec,
                                          .start = anchor,
                                          .dragged = anchor,
                                          .target = anchor,
                                          .mirrored = building.mirrorBuilding,
                                          .startMirrorBuilding = building.mirrorBuilding,
                                          .isValid = isOnMap(anchor)};
}

/// Ends the session, if it is that tool's and the building fits, and leaves the map as it was before.
std::optional<MoveObject> letGo(City& city, Tool tool) {
    if (city.screen.uiMode.tool != tool || !city.screen.uiMoveObject || !city.screen.uiMoveObject->isValid) return {};
    dropBuilding(city);
    const MoveObject held = *city.screen.uiMoveObject;
    abandonPlacement(city);
    return held;
}

StaleLayers staleLayersOf(const BuildingSpec& spec) {
    return {.coverage = spec.isCityService(),
            .transport = spec.type == BuildingType::Transport || isBuildingADronePort(spec.name)};
}

/// Fits the building, which is anchored on its target now, into its surroundings.
void settleIn(City& city, const MoveObject& held) {
    const BuildingSpec& spec = *held.spec;
    if (!spec.isTree()) {
        for (const TilePos at : footprint(held.target, spec.size).clippedTo(mapTiles)) removeTree(city, at);
    }

    // It counts as supplied until the recalculation has come round.
    Building& building = city.map.edit(held.target).building;
    building.mirrorBuilding = held.mirrored;
    building.has.fill(true);
    building.hasRoad = building.hasRailway = true;
    city.listener->buildingChanged(held.target);
    city.listener->groundChanged(held.target);

    rebuildBuildings(city);
    countBuildings(city.map);
    followSurroundings(city.map, held.target);
    reCalculateStatisticsForBuilding(city, held.target);
    if (isBuildingARailStation(spec.name)) checkTrainStations(city);
    if (spec.hasSubway) {
        if (isOnMap(held.start)) {
            redrawPiece(city, Network::Subway, held.start);
            redrawSurrounding(city, Network::Subway, held.start);
        }
        redrawSurrounding(city, Network::Subway, held.target);
    }
}

/// Sets the trains or boats of a new station, marina or port going.
void startTrafficOf(City& city, TilePos at) {
    if (city.gameStats.settings.detail == Detail::Off) return;

    const std::string_view name = city.map[at].building.name();
    if (isBuildingARailStation(name)) {
        city.traffic->startTrains();
    } else if (isBuildingAMarina(name)) {
        city.traffic->enableSpeedboats();
    } else if (isBuildingAPort(name)) {
        city.traffic->enableBoatsAt(at);
    }
}

void countNewBuilding(Counters& counters, const BuildingSpec& spec, const PlacementCharge& charge) {
    TypeTotals& totals = counters.byType[spec.type];
    totals.spent += static_cast<double>(charge.money != 0 ? charge.money : charge.gold * moneyPerGold);
    ++totals.buildings;
    ++counters.totalBuildingsBuilt;
}

/// Any new building of a kind that waits to be built as a bonus will do, even a paid one.
bool completeBonus(GameStats& gameStats, const BuildingSpec& spec) {
    Bonuses& bonuses = gameStats.bonuses;
    for (BonusBuilding& award : bonuses.bonusBuildingsCollected) {
        if (award.built || award.building != spec.name) continue;
        award.built = true;
        bonuses.timeLastBonusBuilding = gameStats.gameTime;
        return true;
    }
    return false;
}

/// The city sells less of whatever the newcomer would otherwise go short of.
void holdBackSales(GameStats& gameStats, const Building& building) {
    for (const Resource resource : allResources) {
        if (!building->needs(resource)) continue;
        const double need = std::abs(building->resources[resource] + building.upgrade);
        double& selling = gameStats.trade[resource].selling;
        if (gameStats.totals.resources[resource].remaining < need && selling >= 0) {
            selling = std::max(0.0, selling - need);
        }
    }
}

/// "-$40k  +10xp"
std::string chargeText(const Language& language, const PlacementCharge& charge) {
    const auto amount = [&](std::int64_t number) { return language.comma_value(static_cast<double>(number)); };
    std::string text;
    if (charge.money > 0) text = "-$" + amount(charge.money);
    if (charge.gold > 0) text = "-" + language.translate("<> gold", amount(charge.gold));
    if (charge.xp != 0) text += fmt::format("  {:+}{}", charge.xp, language.translate("xp"));
    return text;
}

bool canPay(const City& city, const PlacementCharge& charge) {
    const Wallet& wallet = city.gameStats.wallet;
    return charge.money <= wallet.getMoney() && charge.gold <= wallet.getGold();
}

void pay(City& city, TilePos at, const PlacementCharge& charge) {
    GameStats& gameStats = city.gameStats;
    gameStats.wallet.add(Currency::Money, -charge.money);
    gameStats.wallet.add(Currency::Gold, -charge.gold);
    gameStats.progress.xp += static_cast<double>(charge.xp);
    gameStats.counters.totalMoneySpent += charge.money;
    gameStats.counters.totalGoldSpent += charge.gold;

    const std::string text = chargeText(city.language, charge);
    if (!text.empty()) city.feedback->animateText(at, text);
}

} // namespace

void rebuildStaleLayers(City& city, StaleLayers stale) {
    if (stale.coverage) rebuildTileStats(city);
    if (stale.transport) rebuildTransportation(city);
    rebuildWater(city); // A platform may have filled some in.
    if (!stale.transport) return;
    city.traffic->checkAeroplanes();
    city.traffic->checkDrones();
    city.traffic->checkBoats();
}

PlacementCharge quotePlacement(const City& city, const PlacementOrder& order) {
    PlacementCharge charge{.xp = order.warehouse ? 0 : order.spec->xp};
    const BuildPrice price = getBuildPrice(city, *order.spec);
    if (order.showPrice && !price.isPremium) (price.isGold ? charge.gold : charge.money) = price.price;
    return charge;
}

bool canAffordAnother(const City& city, const BuildingSpec& spec) {
    return canPay(city, quotePlacement(city, {.spec = &spec, .showPrice = true}));
}

std::optional<TilePos> findFirstTile(const City& city, const PlacementOrder& order, TilePos near) {
    const Placeable object{.spec = *order.spec, .mirrored = startsMirrored(city, order)};
    const TilePos tile = clampToMap(near);

    return canPlace(city.map, tile, object) ? tile : getFreeTile(city, tile, object);
}

// translatable
std::string_view placementNote(const BuildingSpec& spec) {
    if (spec.nextToWater) return "must be placed near water";
    if (spec.onWater) return "must be placed on water";
    if (spec.onRoad) return isHighway(spec.roadPiece) ? "must be placed on highway" : "must be placed on road";
    return spec.needsRailway ? "must be placed next to hyperloop" : "";
}

void beginPlacement(City& city, const PlacementOrder& order, TilePos first) {
    const bool mirrored = startsMirrored(city, order);
    city.screen.uiMode = {Tool::Building};
    city.gameStats.settings.manualMode = false;
    city.uiMoves.clear();

    // The cache keeps the tree, or the subway under a station, that makes way for it.
    recordMove(city, first, {.added = true});
    putBuilding(city, first, *order.spec, upgradeOf(order));
    city.map.edit(first).building.mirrorBuilding = mirrored;
    takeInHand(city, first);
}

void beginMove(City& city, TilePos anchor) {
    city.screen.uiMode = {Tool::Move};
    city.gameStats.settings.manualMode = false;
    city.uiMoves.clear();
    takeInHand(city, anchor);
}

void dragBuildingTo(City& city, TilePos tile) {
    if (!city.screen.uiMoveObject) return;
    MoveObject& held = *city.screen.uiMoveObject;
    held.dragged = {std::clamp(tile.x, held.spec->size, maxTilesX), std::clamp(tile.y, held.spec->size, maxTilesY)};
    held.isValid = fitsWhereHeld(city, held);
}

void dropBuilding(City& city) {
    std::optional<MoveObject>& held = city.screen.uiMoveObject;
    if (held && held->isValid) held->target = held->dragged;
}

void mirrorHeldBuilding(City& city) {
    if (!city.screen.uiMoveObject) return;
    MoveObject& held = *city.screen.uiMoveObject;
    held.mirrored = !held.mirrored;
    held.isValid = fitsWhereHeld(city, held);
    held.target = held.isValid ? held.dragged : held.start;
    city.feedback->play(Sound::Place);
}

std::optional<PlacementOutcome> commitPlacement(City& city, const PlacementOrder& order,
                                                const PlacementCharge& charge) {
    if (city.screen.uiMoveObject && !canPay(city, charge)) {
        city.feedback->animateText(city.screen.uiMoveObject->dragged, city.language.translate("low funds"));
        return {};
    }
    const std::optional<MoveObject> held = order.isPreview ? std::nullopt : letGo(city, Tool::Building);
    if (!held) return {};

    GameStats& gameStats = city.gameStats;
    const BuildingSpec& spec = *held->spec;
    PlacementOutcome outcome{.at = held->target};
    putBuilding(city, outcome.at, spec, upgradeOf(order));
    holdBackSales(gameStats, city.map[outcome.at].building);
    settleIn(city, *held);

    if (order.warehouse) {
        gameStats.warehouse.removeBuildingFromWarehouse(spec.name, order.warehouse->slot, order.warehouse->index);
        ++gameStats.counters.otherDeeds;
    } else {
        countNewBuilding(gameStats.counters, spec, charge);
        outcome.completesBonus = completeBonus(gameStats, spec);
    }
    if (order.notificationID) gameStats.account.notificationsCollected.add(std::to_string(*order.notificationID));
    pay(city, outcome.at, charge);

    outcome.startsChain = gameStats.settings.rapidBuild && !order.warehouse && !gameStats.tutorial.firstLoad &&
                          canAffordAnother(city, spec);
    rebuildStaleLayers(city, outcome.startsChain ? StaleLayers{} : staleLayersOf(spec));
    startTrafficOf(city, outcome.at);
    city.listener->animate(outcome.at, TileEffect::Build, 0);
    city.feedback->play(Sound::Build);
    return outcome;
}

std::optional<PlacementOutcome> commitMove(City& city) {
    const std::optional<MoveObject> held = letGo(city, Tool::Move);
    if (!held) return {};

    moveBuildingFrom(city, held->target, held->start);
    city.listener->groundChanged(held->start);
    settleIn(city, *held);
    ++city.gameStats.counters.totalBuildingsMoved;
    rebuildStaleLayers(city, staleLayersOf(*held->spec));
    city.feedback->play(Sound::Place);
    return PlacementOutcome{.at = held->target};
}

bool abandonPlacement(City& city) {
    const std::optional<MoveObject> held = std::exchange(city.screen.uiMoveObject, std::nullopt);
    if (!held) return false;

    city.map.edit(held->start).building.activeBuilding = false;
    city.listener->buildingChanged(held->start);
    redrawFromCache(city);
    city.screen.uiMode = {};
    return true;
}

} // namespace bm
