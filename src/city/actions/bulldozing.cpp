#include "city/actions/bulldozing.hpp"

#include "city/simulation/rebuilds.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/networks.hpp"

namespace bm {
namespace {

constexpr std::array surfaceNetworks{Network::Path, Network::Road, Network::Railway, Network::Overpass};

/// What is left of an overpass piece when the span that runs through it one way has gone.
Piece remainingOverpass(Piece piece, Clearance type) {
    constexpr PieceSet runsAlongX = "121, 123, 125, 127, 129, 131, 133-139";
    constexpr PieceSet runsAlongY = "122, 124, 126, 128, 130, 132-139";
    if (type == Clearance::OverpassX && runsAlongX.contains(piece)) return straights.along(Side::Left) + overpassOffset;
    if (type == Clearance::OverpassY && runsAlongY.contains(piece)) return straights.along(Side::Up) + overpassOffset;
    return 0;
}

} // namespace

bool isFreeTree(const Building& building) {
    return building.isTree() && building->gold == 0;
}

bool canBulldoze(const Tile& tile) {
    return tile.hasSurfaceTransport() || isFreeTree(tile.building);
}

bool Bulldozing::hasWork() const {
    return std::ranges::any_of(marks_, [this](const BulldozeMark& mark) { return canBulldoze(city_.map[mark.at]); });
}

EditSession::Anchor Bulldozing::apply(TilePos at) {
    if (const std::optional<TileRect> block = blockTo(at)) {
        if (isTooLarge(*block, at)) return anchor();
        select(block);
    } else if (selection_) {
        select(std::nullopt);
    } else {
        select(TileRect{at, at});
        return at;
    }
    return {};
}

void Bulldozing::select(std::optional<TileRect> selection) {
    selection_ = selection;
    marks_ = selection ? findBulldozeMarks(city_.map, *selection) : std::vector<BulldozeMark>();
}

bool Bulldozing::keep() {
    std::erase_if(marks_, [this](const BulldozeMark& mark) { return !canBulldoze(city_.map[mark.at]); });
    if (marks_.empty()) return false;

    EnumArray<Network, bool> isTouched{};
    int order = 0;
    for (const BulldozeMark& mark : marks_) {
        city_.listener->animate(mark.at, TileEffect::Destroy, ++order);
        for (const Network network : surfaceNetworks) isTouched[network] |= city_.map[mark.at].has(network);
        hasStoppedTraffic_ |= city_.map[mark.at].hasSurfaceTransport();
    }
    if (hasStoppedTraffic_) {
        city_.traffic->stopPeople();
        city_.traffic->stopCars();
        city_.traffic->stopTrains();
    }

    for (const BulldozeMark& mark : marks_) clear(mark);
    if (isTouched[Network::Path]) checkPaths(city_);
    if (isTouched[Network::Road]) checkRoads(city_);
    if (isTouched[Network::Railway]) checkNetwork(city_, Network::Railway);
    if (isTouched[Network::Overpass]) checkNetwork(city_, Network::Overpass);
    // Roads that were fitted to the gap are moves of this session, and so count it as a deed already.
    if (city_.uiMoves.empty()) ++city_.gameStats.counters.otherDeeds;
    if (hasStoppedTraffic_) rebuildTransportation(city_);
    city_.feedback->play(Sound::Remove);
    return true;
}

void Bulldozing::clear(const BulldozeMark& mark) {
    Tile& tile = city_.map.edit(mark.at);
    if (mark.type == Clearance::Selected || mark.type == Clearance::Bridge) {
        for (const Network network : surfaceNetworks) tile.setPiece(network, 0);
        tile.indexBridge = 0;
        city_.map.editTileStats(mark.at).isStation = false;
    } else {
        tile.setPiece(Network::Overpass, remainingOverpass(tile.indexOverpass(), mark.type));
    }
    city_.listener->groundChanged(mark.at);

    if (!isFreeTree(tile.building)) return;
    removeTree(city_, mark.at);
    ++city_.gameStats.counters.totalBuildingsDestroyed;
}

void Bulldozing::tidyUp(bool) {
    select(std::nullopt);
    if (!hasStoppedTraffic_) return;
    city_.traffic->startCars();
    city_.traffic->startTrains();
    city_.traffic->startPeople();
}

} // namespace bm
