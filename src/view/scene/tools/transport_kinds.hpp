/// The pieces that each choice of the transport picker offers.
#pragma once

#include "city/world/pieces.hpp"
#include "view/ui/scenes/overlay_result.hpp"

#include <span>

namespace bm {

struct TransportKit {
    Network network;
    Piece firstChoice;
    std::span<const Piece> pieces; ///< In the palette's order, without the eraser.
};

TransportKit kitOf(results::AddRoad::Kind kind);

} // namespace bm
