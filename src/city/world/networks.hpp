/// Laying the five networks, and choosing their pieces so that they join up.
/// In manual mode pieces are still chosen but not written. Whatever changes is recorded in the move cache first.
#pragma once

#include "city/world/pieces.hpp"

#include <optional>

namespace bm {

struct City;
class CityMap;

/// Toggles one layer of one tile: lays the piece if the network is not there (0 lays nothing), else takes it off.
/// A straight road or path on water grows into a bridge, and taking off a tile of a bridge takes the whole span.
/// Returns false when a subway station is in the subway's way. The neighbours are left to `redrawSurrounding`.
bool addPiece(City& city, Network network, TilePos at, Piece piece);

/// While a line is being drawn, its loose ends and lone tiles keep their pieces. A full pass turns loose ends into
/// dead ends or ramps, and removes lone tiles.
enum class Pass { Drawing, Full };

/// Chooses the tile's piece from its neighbours. Returns nothing when the tile keeps the piece that it has.
std::optional<Piece> redrawPiece(City& city, Network network, TilePos at, Pass pass = Pass::Drawing);

/// Re-tiles the four neighbours. For roads it then joins the tile itself to a highway or road that it meets.
void redrawSurrounding(City& city, Network network, TilePos at, Pass pass = Pass::Drawing);

/// Makes the tile a dead end, to which every line beside it opens, however that runs. The tile has been recorded.
void joinFromAnySide(City& city, Network network, TilePos at);

// The full passes. They edit the map: each re-tiles its network, and lays or removes pieces where it leaves the ground.

/// Lays a stub beyond each tunnel exit and bridge end, and removes the exits that lead nowhere.
void checkRoads(City& city);
/// Lays a stub beyond each end of a footbridge.
void checkPaths(City& city);
/// Lays a stub beyond each tunnel exit, and removes the exits that lead nowhere.
void checkRailway(City& city);
/// Ends every overpass in ramps, with a road at the foot of each.
void checkOverpass(City& city);
void checkSubway(City& city);

/// What an edit of the network calls for. Roads and overpasses lead into each other, so either runs both passes, and
/// the platforms follow the track.
void checkNetwork(City& city, Network network);

/// Gives a platform to the track beside each station, filling in water under it, and takes away those without one.
void checkTrainStations(City& city);

/// Whether a diagonal railway piece on this tile would meet a piece of the other diagonal.
bool doesRailwayFormAnInvalidConnection(const CityMap& map, TilePos at, Piece piece);

} // namespace bm
