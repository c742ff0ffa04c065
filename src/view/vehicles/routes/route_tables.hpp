/// The routes of every kind of traffic, by piece. Traffic keeps to the right. Each table is made on first use.
#pragma once

#include "view/vehicles/routes/route.hpp"

namespace bm {

/// By road or overpass piece. A plain straight lists the through route and then the stop at the kerb. A highway piece
/// lists the slow lane, the fast lane, and then the turns that each may take instead.
const RouteTable& carRoutes();

/// By `TransportMarks::pathTile`. The right-hand pavement's routes come first.
const RouteTable& peopleRoutes();

/// A straight lists the through route and then the one that stops. A junction's main line adds the turn as a third.
const RouteTable& railRoutes();
const RouteTable& subwayRoutes();

/// By `TileStats::waterTile`, the likeliest route first.
const RouteTable& boatRoutes();

/// A footpath's place in `peopleRoutes` is its piece plus this.
inline constexpr Piece footpathOffset = 74;

} // namespace bm
