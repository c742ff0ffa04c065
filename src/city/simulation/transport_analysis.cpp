/// The networks, runways and ports as the traffic sees them, and what they can carry.
#include "city/simulation/rebuilds.hpp"
#include "city/simulation/runways.hpp"
#include "city/world/city.hpp"
#include "city/world/networks.hpp"
#include "city/world/piece_choice.hpp"

#include <utility>

namespace bm {
namespace {

/// A path's walking piece comes after those of the plain roads.
constexpr Piece pathPieceOffset = 74;

/// People or kilograms for each unit of `transportModifier`.
constexpr EnumArray<TransportKind, double> capacityPerUnit = [] {
    using enum TransportKind;
    EnumArray<TransportKind, double> units;
    units[Buses] = 500;
    units[Train] = 2'500;
    units[Subway] = 1'500;
    units[Balloon] = 50;
    units[Airports] = 500;
    units[Drone] = 750;
    units[Space] = 50'000;
    units[Speedboat] = 150;
    units[Passengerport] = 10'000;
    units[Seaports] = 1'000'000;
    return units;
}();
constexpr double runwayCapacityPerUnit = 1'000;
constexpr int trainsPerSubwayStation = 2;

void mendEditedNetwork(City& city) {
    const UiMode mode = city.screen.uiMode;
    if (mode.isIdle()) {
        checkTrainStations(city);
    } else if (const auto network = mode.network()) {
        checkNetwork(city, *network);
    }
}

bool isOnSubwayLine(const Tile& tile) {
    return tile.isSubway() || tile.building.hasSubway();
}

Piece trackUnderStation(const CityMap& map, TilePos at) {
    NeighbourMask line;
    for (const Side side : allSides) {
        const TilePos next = neighbour(at, side);
        if (isOnMap(next) && isOnSubwayLine(map[next])) line.add(side);
    }
    return plainTrackPiece(line);
}

bool runsBesideStation(const CityMap& map, TilePos at, Piece track) {
    return std::any_of(allSides.begin(), allSides.end(), [&](Side side) {
        const PieceSet& passing = isAlongY(side) ? platformTrackAlongX : platformTrackAlongY;
        if (!passing.contains(track)) return false;

        const std::string_view name = map.getTileStats(neighbour(at, side)).occupancy.name();
        return isBuildingARailStation(name) || isBuildingASubwayStation(name);
    });
}

void markNetworks(const CityMap& map, TilePos at, TransportMarks& marks) {
    const Tile& tile = map[at];
    const Piece road = tile.indexRoad();
    const bool isStation = tile.building.hasSubway();

    marks.roadTile = road;
    marks.indexPath = tile.indexPath();
    marks.pathTile = tile.isRoad() ? road : tile.indexPath() + pathPieceOffset;
    marks.railwayTile = tile.indexRailway();
    marks.overpassTile = tile.indexOverpass();
    marks.subwayTile = isStation ? trackUnderStation(map, at) : tile.indexSubway();
    marks.isSubwayStation = isStation || runsBesideStation(map, at, tile.indexSubway());

    marks.isHighway = isHighway(road);
    marks.isTrafficLights = trafficLightPieces.contains(road) && tile.indexOverpass() == 0;
    marks.isValidForPerson = (tile.isRoad() && plainRoadPieces.contains(road)) || (tile.isPath() && !marks.isHighway);
    marks.isBusStop = isBuildingABusStop(tile.building.name());
    marks.isToll = isBuildingATollBooth(tile.building.name());
}

std::optional<TilePos> findOtherExit(const CityMap& map, TilePos exit) {
    const Network network = exitsLike(Network::Road, map[exit].indexRoad()) ? Network::Road : Network::Railway;
    const auto directionAt = [&](TilePos at) { return tunnelDirection(network, map[at].piece(network)); };
    const Side inwards = directionAt(exit).value();
    for (TilePos at = neighbour(exit, inwards); isOnMap(at); at = neighbour(at, inwards)) {
        if (directionAt(at) == opposite(inwards)) return at;
        if (directionAt(at) == inwards && network == Network::Railway) break;
    }
    return std::nullopt;
}

void markTunnel(CityMap& map, TilePos exit) {
    const auto otherExit = findOtherExit(map, exit);
    if (!otherExit) return;

    for (const TilePos at : TileRect{std::min(exit, *otherExit), std::max(exit, *otherExit)}) {
        map.editTileStats(at).transport.isTunnel = true;
    }
}

void markTransport(CityMap& map) {
    for (const TilePos at : mapTiles) {
        TransportMarks& marks = map.editTileStats(at).transport;
        marks = {};

        const Tile& tile = map[at];
        if (!tile.hasSurfaceTransport() && !isOnSubwayLine(tile)) continue;
        markNetworks(map, at, marks);
        if (tile.isTunnelExit()) markTunnel(map, at);
    }
}

/// A visited city works on all its land: the locks are the visitor's own.
bool isOpen(const City& city, TilePos at) {
    return !city.gameStats.gates.myMap || !city.map.isTileLocked(at);
}

void findSites(City& city) {
    CityMap& map = city.map;
    TransportSites sites;
    std::vector<TilePos> runwayPieces;
    for (const TilePos at : mapTiles) {
        const Building& building = map[at].building;
        if (!building || !isOpen(city, at)) continue;

        const Port port{at, building.spec, building.mirrorBuilding};
        if (isBuildingAPort(building.name())) sites.validShipPorts.push_back(port);
        if (isBuildingADronePort(building.name())) sites.validDronePorts.push_back(port);
        if (building->isRunway) runwayPieces.push_back(at);
    }

    sites.validRunways = findRunways(map, runwayPieces);
    map.sites = std::move(sites);
}

} // namespace

int countSubwayStations(const City& city) {
    int stations = 0;
    for (const BuildingSpec& kind : city.catalogue.buildings()) {
        if (isBuildingASubwayStation(kind.name)) stations += city.map.buildingsPlaced[kind];
    }
    return stations;
}

void rebuildTransportation(City& city) {
    mendEditedNetwork(city);
    markTransport(city.map);
    city.traffic->updateMap();
    findSites(city);
}

void rebuildTransportationStats(City& city) {
    EnumArray<TransportKind, double> units{};
    double runwayUnits = 0;
    for (const TilePos at : mapTiles) {
        const Building& building = city.map[at].building;
        if (!building || building->type != BuildingType::Transport) continue;
        if (!building->transport || !isOpen(city, at)) continue;

        if (building->transport == TransportKind::Airports && building->isRunway) {
            runwayUnits += building->transportModifier;
        } else {
            units[*building->transport] += (1 + building.upgrade / 10.0) * building->transportModifier;
        }
    }

    auto& capacity = city.gameStats.totals.transportCapacity;
    for (const TransportKind kind : enumValues<TransportKind>()) capacity[kind] = units[kind] * capacityPerUnit[kind];
    capacity[TransportKind::Airports] += runwayUnits * runwayCapacityPerUnit;
    const bool hasTrains = city.gameStats.settings.detail != Detail::Off;
    city.gameStats.traffic.totalSubwayTrains = hasTrains ? countSubwayStations(city) * trainsPerSubwayStation : 0;
}

} // namespace bm
