/// What lies under and around a building's footprint. Nothing beyond the map is ever looked at.
#pragma once

#include "base/enum_array.hpp"
#include "base/tile_pos.hpp"
#include "city/catalogue/building_kinds.hpp"

namespace bm {

class CityMap;

/// Water on the footprint or on the ring of tiles around it.
bool isNextToWater(const CityMap& map, TilePos anchor, int size);

/// Water under the whole footprint.
bool isOnWater(const CityMap& map, TilePos anchor, int size);

/// A road, an overpass, a subway, a tunnel or a car park on the footprint or its ring.
bool isNextToRoad(const CityMap& map, TilePos anchor, int size);

/// As `isNextToRoad`, but a path or a railway will do too.
bool isNextToTransport(const CityMap& map, TilePos anchor, int size);

enum class RailTrack { Any, Platform };

/// Railway along a side of the footprint; the corners do not count. `RailTrack::Platform` asks for track at which a
/// train could stop.
bool isNextToRailway(const CityMap& map, TilePos anchor, int size, RailTrack track = RailTrack::Any);

/// Whether a city service is anchored on the tile, and has the transport that it needs.
bool isWorkingService(const CityMap& map, TilePos anchor);

/// For each of `basicServices`, how many working service buildings reach the footprint.
EnumArray<CityService, int> getCountOfCityServicesForBuilding(const CityMap& map, TilePos anchor, int size);

/// The number of tiles that the player is told a service of this radius covers.
int getAreaOfEffectByRadius(int radius);

} // namespace bm
