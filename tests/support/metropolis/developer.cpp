/*
 * Puts buildings on the planned land until the city is full. Most steps filter the catalogue into
 * a list of kinds and hand it to fill() or buildOneOf(), which pick by chance and end in build().
 * That one checks the site, marks its tiles in isTaken_ and keeps the balance of homes and jobs in
 * jobSeekers_, which in turn steers what the next block becomes. A step finds only the ground that
 * earlier ones left, so the order of calls shapes the city. So does the order of the draws from
 * random_: one draw more changes all that follow.
 */
#include "support/metropolis/developer.hpp"

#include "base/coordinates.hpp"
#include "base/perlin_noise.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/placement.hpp"
#include "city/world/surroundings.hpp"
#include "support/metropolis.hpp"

#include <fmt/core.h>

namespace bm::metropolis {
namespace {

// Kinds are drawn blindly and may be too large for the gap. After this many misfits the corner
// stays empty.
constexpr int triesPerLot = 6;
/// About the jobs in the plants, which are built last.
constexpr double utilityJobs = 50'000;
// Consumption counts this many times over: 100 used calls for 120 produced.
constexpr double spareSupply = 1.2;

/// The levels at which a zone's buildings are unlocked: the later, the grander.
struct Grandeur {
    int from;
    int to;
};

// The ranges overlap, so neighbouring zones share some buildings: one unlocked at level 12 suits
// both Midtown and Suburb.
Grandeur grandeurOf(Zone zone) {
    switch (zone) {
    case Zone::Downtown: return {30, 200};
    case Zone::Midtown: return {10, 38};
    case Zone::Suburb: return {0, 14};
    default: return {0, 200};
    }
}

bool isSeasonal(const BuildingSpec& kind) {
    return isOneOf(kind.name, {"d29", "d30"});
}

// The two games are left out because buildLandmarks() gives each its own place.
bool isOrnament(const BuildingSpec& kind) {
    return kind.name.starts_with('d') && !kind.isFlag() && !isSeasonal(kind) &&
           !isOneOf(kind.name, {chessName, ringPuzzleName});
}

/// Production less consumption, with the margin that the city likes to keep.
double surplusOf(const CityMap& map, Resource resource) {
    double surplus = 0;
    for (const TilePos at : mapTiles) {
        const double flow = map[at].building ? resourceFlow(map[at].building, resource) : 0;
        // Output of 100 against a use of 90 gives 100 - 108 = -8, which counts as short.
        surplus += flow < 0 ? flow * spareSupply : flow;
    }
    return surplus;
}

} // namespace

void Developer::buildStations() {
    for (int x = railLoop.first.x + 14; x < railLoop.last.x; x += 4 * blockPitchX) {
        // The two kinds need different anchors to meet the line, one 3 rows past it and the other
        // 2. A station that does not fit is left out without a word, as build() only returns
        // false.
        build(x % 3 == 0 ? "m17" : "m16", {x + 2, railLoop.first.y + (x % 3 == 0 ? 3 : 2)});
        build(x % 3 == 0 ? "m15" : "m16", {x + 1, railLoop.last.y + 2});
    }
    for (int y = subwayLine.first.y; y <= subwayLine.last.y; y += 3 * blockPitchY)
        build("m63", {subwayLine.first.x, y});
    for (int y = subwayLoop.first.y + blockPitchY; y < subwayLoop.last.y; y += 2 * blockPitchY) {
        build("m62", {subwayLoop.first.x, y});
        build("m62", {subwayLoop.last.x, y});
    }
}

void Developer::buildHarbour() {
    const int berths = quay.first.x + 3;
    for (const int y : {40, 47, 54, 61, 68}) build("m95", {berths, y});
    for (const int y : {80, 87}) build("m105", {berths, y});
    build("m75", {berths, 97});
    build("m74", {berths, 103});
    build("m68", {berths, 109});
    // Staggers the row: an even y stands at x = 195, an odd one at 197.
    for (int y = 150; y < 190; y += 5) build("up13", {195 + y % 2 * 2, y});
}

void Developer::buildRunway(TilePos start, int length) {
    build("rw6", start);
    // The two ends are pieces of their own, so a length of 32 has 30 of these between them.
    for (int i = 1; i < length - 1; ++i) build("rw2", start + TilePos{i, 0});
    build("rw8", start + TilePos{length - 1, 0});
}

void Developer::buildAirport() {
    const TilePos corner = airfield.first;
    build("rw33", corner + TilePos{14, 3});
    build("rw32", corner + TilePos{18, 2});
    build("rw32", corner + TilePos{9, 2});
    build("rw30", corner + TilePos{21, 2});
    build("m66", corner + TilePos{38, 2});
    build("rw34", corner + TilePos{3, 1});
    for (const int x : {25, 28, 31}) build("rw31", corner + TilePos{x, 3});
    for (const int x : {34, 35}) build("rw35", corner + TilePos{x, 3});
    for (int i = 0; i < 12; ++i) {
        build(fmt::format("rw{}", 69 + i), corner + TilePos{7 + i, 4});
        build(fmt::format("rw{}", 56 + i), corner + TilePos{7 + 2 * i, 7});
    }
    // Paves what is left between the buildings, since tiles already taken are refused. It must
    // therefore come after them.
    for (const TilePos at : TileRect{corner + TilePos{5, 4}, corner + TilePos{33, 7}}) build("rw29", at);
    buildRunway(corner + TilePos{3, 11}, 32);
    buildRunway(corner + TilePos{8, 16}, 22);
    // Reserves the gaps as well, so that no tree grows on the airfield. Done any earlier, this
    // would keep out the airport itself.
    for (const TilePos at : airfield) isTaken_[at] = true;
}

void Developer::buildLandmarks() {
    build(balloonPortName, parks[1].last);
    build(chessName, parks[0].first + TilePos{3, 4});
    build(ringPuzzleName, parks[0].last - TilePos{3, 2});

    for (const BuildingSpec& kind : city_.catalogue.buildings()) {
        if (!kind.isPremium || kind.type != BuildingType::Decorations) continue;
        // Each park has one such corner, and it goes to the first kind that fits; later kinds find
        // it taken.
        for (const TileRect park : parks) buildOneOf({&kind}, park.first);
    }

    // One of each premium building, along the street that faces the central park.
    TilePos corner = parks[0].first - TilePos{5 * blockPitchX, blockPitchY};
    for (const BuildingSpec& kind : city_.catalogue.buildings()) {
        // The corner moves on only after a success, so a kind that does not fit leaves the place
        // to the next.
        if (kind.isPremium && buildOneOf({&kind}, corner)) corner.x += blockPitchX;
    }
}

void Developer::develop(const Block& block) {
    // Utility blocks are kept for buildUtilities(), open ground for plantTheRest().
    if (block.zone == Zone::Utilities || isOpenGround(block.lots.first)) return;

    const auto sometimes = [&](int oneIn, const Filter& isWanted) {
        // These go on the block's first corner before the block is filled, while there is still
        // room.
        if (random_.oneIn(oneIn)) buildOneOf(kindsWhere(isWanted), block.lots.first);
    };
    // Lets services be somewhat grander than their surroundings: up to level 29 in a suburb, where
    // homes stop at 14.
    const int newest = grandeurOf(block.zone).to + 15;
    sometimes(4, [&](const BuildingSpec& kind) { return kind.cityService && kind.unlock <= newest; });
    sometimes(40, [](const BuildingSpec& kind) { return isBuildingADronePort(kind.name); });
    sometimes(30, [](const BuildingSpec& kind) { return kind.isCarpark(); });

    // The use is chosen once, so the whole block shares it. Suburbs skip a fifth of the corners,
    // which leaves room for gardens.
    fill(block.lots, kindsFor(block.zone, chooseUse(block.zone)), block.zone == Zone::Suburb ? 0.8 : 1);
    if (block.zone == Zone::Industry) return;
    fill(block.lots, kindsWhere([](const BuildingSpec& kind) { return isOrnament(kind) && kind.size == 1; }), 0.4);
}

void Developer::buildUtilities(const std::vector<Block>& blocks) {
    std::vector<TileRect> yards;
    for (const Block& block : blocks) {
        if (block.zone == Zone::Utilities) yards.push_back(block.lots);
    }
    random_.shuffle(yards);

    // The plants use each other's output, so the resources are gone through until none is short.
    for (bool wasShort = true; wasShort;) {
        wasShort = false;
        for (const Resource resource : allResources) {
            // Each shortage uses up one yard, so the loop ends when every resource is covered or
            // the yards run out.
            if (yards.empty() || surplusOf(city_.map, resource) >= 0) continue;
            wasShort = true;
            // The large plants go first; the second pass fills the gaps with whatever yields any
            // of the resource.
            for (const int output : {20'000, 0}) {
                fill(yards.back(),
                     kindsWhere([&](const BuildingSpec& kind) { return kind.resources[resource] > output; }));
            }
            yards.pop_back();
        }
    }
    const Kinds smallPlants =
        kindsWhere([](const BuildingSpec& kind) { return kind.type == BuildingType::Utilities && kind.unlock < 30; });
    // Yards that no shortage called for are filled too, so that none lies bare.
    for (const TileRect yard : yards) fill(yard, smallPlants);
}

void Developer::furnishStreets() {
    for (const TilePos at : mapTiles) {
        const Tile& tile = city_.map[at];
        const bool isOpenHighway = tile.indexRoad() == highwayStraights.along(Side::Up) ||
                                   tile.indexRoad() == highwayStraights.along(Side::Left);
        if (!tile.isRoad() || !random_.oneIn(isOpenHighway ? 14 : 90)) continue;

        for (const std::string_view name : {"m1", "m2", "m9", "m10"}) {
            const BuildingSpec& kind = city_.catalogue.at(name);
            // Placed directly, because build() refuses a tile with a road on it. canPlace()
            // decides which of the four may stand here.
            if (canPlace(city_.map, at, {.spec = kind})) putBuilding(city_, at, kind);
        }
    }
}

void Developer::plantTheRest() {
    Kinds attractions = kindsWhere([](const BuildingSpec& kind) { return isOrnament(kind) && kind.size > 1; });
    for (const TileRect park : parks) {
        // No park has two of a kind.
        random_.shuffle(attractions);
        auto next = attractions.begin();
        for (const TilePos corner : park) {
            if (next == attractions.end() || !random_.oneIn(3)) continue;
            // A size-2 kind that does not fit waits for the next corner, while a larger one is
            // given up after one try so that it cannot hold up the rest.
            if (buildOneOf({*next}, corner) || (*next)->size > 2) ++next;
        }
    }

    const auto trees = [&](int first, int last) {
        return kindsWhere([=](const BuildingSpec& kind) {
            const int number = numberInName(kind.name);
            // The whole name has to match, so a kind that merely has a number in range is not
            // taken for a tree.
            return kind.name == fmt::format("t{}", number) && number >= first && number <= last;
        });
    };
    const Kinds conifers = trees(1, 5);
    const Kinds broadleaves = trees(6, 10);
    const Kinds gardenTrees = trees(20, 30);
    const Kinds farms{&city_.catalogue.at("uf2"), &city_.catalogue.at("uf3")};
    const Kinds hills = kindsWhere([](const BuildingSpec& kind) {
        return isOneOf(kind.name, {"l8", "l9", "l10", "l17", "l18", "l19"});
    });
    const PerlinNoise woods(3, {.wavelength = 14, .octaves = 2});
    for (const TilePos at : mapTiles) {
        const double thickness = woods.at(at.x, at.y);
        const bool isOutOfTown = getRadius(downtown, at) > 90 && !isOpenGround(at);
        if (isOutOfTown && thickness < -0.1 && isNextToRoad(city_.map, at, 1)) buildOneOf(farms, at);
        // The distance is measured from 4 tiles further in, because a building grows from `at`
        // towards higher x and y. Farms and hills come before the trees below, which would take
        // their corner.
        if (isOutOfTown && !isNextToRoad(city_.map, at + TilePos{4, 4}, 7) && random_.oneIn(50)) buildOneOf(hills, at);

        if (isNextToRoad(city_.map, at, 2) || isOpenGround(at)) {
            // Beside roads and in parks the trees are evenly dense, whatever the noise says.
            if (random_.chance(0.7)) buildOneOf(random_.oneIn(3) ? broadleaves : gardenTrees, at);
        } else if (random_.chance(0.35 + 1.5 * thickness)) {
            // Elsewhere the noise makes woods and clearings: a thickness of 0.2 gives a chance of
            // 0.65, and at about -0.23 it falls to nothing.
            buildOneOf(thickness > 0.2 ? conifers : broadleaves, at);
        }
    }
}

Developer::Kinds Developer::kindsWhere(const Filter& isWanted) const {
    Kinds kinds;
    for (const BuildingSpec& kind : city_.catalogue.buildings()) {
        // These kinds need a special site, which a random corner seldom is, so they are left to
        // the steps that place them by name.
        const bool isParticular = kind.onRoad || kind.onWater || kind.nextToWater || kind.needsRailway;
        if (kind.display && !isParticular && !kind.isPremium && isWanted(kind)) kinds.push_back(&kind);
    }
    return kinds;
}

Developer::Kinds Developer::kindsFor(Zone zone, BuildingType type) const {
    const Grandeur grandeur = grandeurOf(zone);
    return kindsWhere([&](const BuildingSpec& kind) {
        // Both ends of the range count. Services are left out because develop() adds them on its
        // own terms.
        return kind.type == type && !kind.cityService && kind.unlock >= grandeur.from && kind.unlock <= grandeur.to;
    });
}

BuildingType Developer::chooseUse(Zone zone) {
    if (zone == Zone::Industry) return BuildingType::Industrial;
    if (random_.oneIn(12)) return random_.oneIn(3) ? BuildingType::Sports : BuildingType::Community;
    if (zone == Zone::Suburb) return random_.oneIn(6) ? BuildingType::Commercial : BuildingType::Residential;
    if (zone == Zone::Downtown && random_.oneIn(14)) return BuildingType::Arcologies;
    // Homes are built until more than 50,000 people lack work, then shops until the figure is back
    // at that mark. What remains is meant for the plants.
    return jobSeekers_ > utilityJobs ? BuildingType::Commercial : BuildingType::Residential;
}

// Every tile of the footprint must pass: one taken tile, one road or one tile of the wrong ground
// rules out the site.
bool Developer::fits(const BuildingSpec& kind, TilePos anchor) const {
    for (const TilePos at : footprint(anchor, kind.size)) {
        const Tile& tile = city_.map[at];
        if (!isOnMap(at) || isTaken_[at] || tile.hasSurfaceTransport() || tile.isWater != kind.onWater) return false;
    }
    return !kind.needsRoad || isNextToTransport(city_.map, anchor, kind.size);
}

bool Developer::build(const BuildingSpec& kind, TilePos anchor) {
    if (!fits(kind, anchor)) return false;

    // Only these get a random upgrade, one in five, or are mirrored. Stations, trees and the like
    // stay as the catalogue has them.
    const bool isOrdinary = kind.needsRoad && kind.type != BuildingType::Transport;
    putBuilding(city_, anchor, kind, isOrdinary && random_.oneIn(5) ? random_.between(1, maxUpgrade) : 0);
    Building& building = city_.map.edit(anchor).building;
    building.mirrorBuilding = isOrdinary && random_.oneIn(2);
    // Homes raise the figure and workplaces lower it: 200 residents and 50 jobs add 150, adjusted
    // for the upgrade.
    jobSeekers_ += upgraded(building, kind.residential - kind.jobs);
    for (const TilePos at : footprint(anchor, kind.size)) isTaken_[at] = true;
    return true;
}

bool Developer::buildOneOf(const Kinds& kinds, TilePos corner) {
    for (int i = 0; i < triesPerLot && !kinds.empty() && !isTaken_[corner]; ++i) {
        const BuildingSpec& kind = *random_.pick(kinds);
        // The anchor is the corner with the highest x and y, so a kind of size 3 at {10, 10} is
        // anchored at {12, 12}.
        if (build(kind, corner + TilePos{kind.size - 1, kind.size - 1})) return true;
    }
    return false;
}

// The area limits only the corners, so a building that starts at its edge may reach beyond it. The
// density is the chance that a corner is tried, not the share of land that ends up built on.
void Developer::fill(TileRect area, const Kinds& kinds, double density) {
    for (const TilePos corner : area) {
        if (random_.chance(density)) buildOneOf(kinds, corner);
    }
}

} // namespace bm::metropolis
