/// The passes that work out the tile statistics from the map. Each goes over all of it and is done when it returns.
/// They rely on the footprints and the locks: see "city/world/map_rebuild.hpp".
#pragma once

namespace bm {

struct City;

/// Mends the network that the tool in hand draws (with no tool, the platforms), marks the networks and tunnels for
/// the traffic, and finds the runways and ports of `map.sites`.
void rebuildTransportation(City& city);

/// The city's passenger and freight capacities, and its number of subway trains.
void rebuildTransportationStats(City& city);

/// As of the last recalculation.
int countSubwayStations(const City& city);

/// The shape of the water and where ships may sail.
void rebuildWater(City& city);

/// The coverage by police, fire, health and education, and what it makes of the people.
void rebuildTileStats(City& city);

/// Every pass in turn, the locks and footprints too: for a map that has just been filled.
void rebuildWholeMap(City& city);

} // namespace bm
