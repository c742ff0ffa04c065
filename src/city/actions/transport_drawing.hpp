/// Drawing one of the five networks: a tap lays or lifts a piece, and a tap on a guide lays the line up to it.
#pragma once

#include "city/actions/edit_session.hpp"
#include "city/actions/transport_guides.hpp"
#include "city/actions/tunnels.hpp"

#include <vector>

namespace bm {

class TransportDrawing : public EditSession {
public:
    /// Stops the traffic that uses the network.
    TransportDrawing(City& city, Network network, Piece piece);

    Network network() const { return network_; }
    /// The piece in hand; 0 erases. A tap may change it: a tunnel exit gives way to its match, a ramp to a straight.
    Piece piece() const;
    void choose(Piece piece);

    const std::vector<GuidePiece>& guides() const { return guides_; }
    const std::vector<TunnelPiece>& tunnelGuide() const { return tunnelGuide_; }

private:
    Anchor apply(TilePos at) override;
    bool keep() override;
    void tidyUp(bool wasKept) override;

    void clearGuides();
    void layRun(GuidePiece end);
    void layStraight(TilePos at, Piece piece);
    void layPiece(TilePos at, Piece piece);
    void joinUp(TilePos at);
    /// A tile that was tapped by itself may run across its neighbours. Left so, it would be cleared, or cut their line.
    void joinTappedTiles();
    /// Where a piece that leads nowhere has been cleared, the tree that gave way to it stands again.
    void bringTreesBack();

    Network network_;
    std::vector<GuidePiece> guides_;
    std::vector<TunnelPiece> tunnelGuide_;
};

} // namespace bm
