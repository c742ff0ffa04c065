/// What is known about a tile from its surroundings. None of it is saved: each group of fields is worked out anew by
/// one pass over the map.
#pragma once

#include "base/enum_array.hpp"
#include "city/catalogue/building_spec.hpp"
#include "city/world/pieces.hpp"

#include <string_view>

namespace bm {

/// The building whose footprint covers a tile. `rebuildBuildings` writes it; padlocks cover nothing.
struct Occupancy {
    const BuildingSpec* building = nullptr;
    TilePos anchor;
    bool isBaseTile = false; ///< This tile is the anchor.
    bool isTree = false;
    bool isLandscape = false;
    double buildingZ = 0;      ///< The building's depth key.
    double buildingHeight = 0; ///< How far its picture rises above its footprint.

    /// Trees and landscapes count.
    bool isBuilding() const { return building != nullptr; }
    bool isRunway() const { return building && building->isRunway; }
    std::string_view name() const { return building ? std::string_view(building->name) : std::string_view(); }
};

/// The networks as the traffic sees them. `rebuildTransportation` writes it.
struct TransportMarks {
    Piece roadTile = 0;
    Piece pathTile = 0; ///< The walking piece: the road's piece on a road, else the path's plus 74.
    Piece indexPath = 0;
    Piece railwayTile = 0;
    Piece overpassTile = 0;
    Piece subwayTile = 0; ///< Under a subway station, the piece that its neighbours call for.
    bool isSubwayStation = false;
    bool isHighway = false;
    bool isTrafficLights = false;
    bool isValidForPerson = false;
    bool isToll = false;
    bool isBusStop = false;
    bool isTunnel = false; ///< In a road or railway tunnel, its exits included.
};

/// The pollution that reaches a tile, and how many sources it comes from. The recalculation writes it.
struct PollutionMarks {
    double pollution = 0; ///< Negative where the air is being cleaned.
    int pollutionFromBuildingsCount = 0;
    int pollutionFromNonBuildingsCount = 0;
    int ecologyFromBuildingsCount = 0;
    int ecologyFromNonBuildingsCount = 0;
};

struct TileStats {
    bool isLocked = true;   ///< The player does not own the land. The border ring stays locked for ever.
    bool isStation = false; ///< Track with a platform, as `checkTrainStations` finds it.

    // From `rebuildWater`.
    bool canShipBeHere = false;
    int waterTile = 0; ///< The shape of the water, 0 to 15; 0 on land.

    Occupancy occupancy;
    TransportMarks transport;
    PollutionMarks air;

    /// From `rebuildTileStats`, for each of `basicServices`; 1 is full coverage.
    EnumArray<CityService, double> coverage{};
};

} // namespace bm
