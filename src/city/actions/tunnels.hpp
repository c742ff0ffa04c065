/// Where the tunnels run, as pieces to draw. The map holds only their exits.
#pragma once

#include "city/world/pieces.hpp"

#include <optional>
#include <string>
#include <vector>

namespace bm {

class CityMap;

struct TunnelPiece {
    TilePos at;
    /// "s" for a single tube or "d" for a highway's double one, then 1 to 4 for an exit whose tunnel runs up, right,
    /// down or left, 5 and 6 for a stretch along y and x, and 7 for a crossing. Unlike tubes cross as "d6s5", "d5s6".
    std::string shape;
    bool isExit = false;
    int step = 0; ///< In a guide, the stretch's distance from the exit that was laid.
};

/// The exit for the other end of the tunnel, if the piece is a tunnel exit of that network.
std::optional<Piece> matchingExit(Network network, Piece piece);

/// From a new exit to its match, or else to the edge of the map. Nothing for any other piece.
std::vector<TunnelPiece> findTunnelGuide(const CityMap& map, Network network, Piece exit, TilePos from);

enum class TunnelView {
    Highlight, ///< Each exit is drawn like its partner.
    Subway,    ///< A tunnel is drawn like its far exit throughout, and not at all if it starts on locked land.
};

/// Every tunnel that has both its exits.
std::vector<TunnelPiece> findTunnels(const CityMap& map, TunnelView view);

} // namespace bm
