/// Draws the guides of a transport tool on the map: numbered ghost pieces, and the course of a tunnel.
#pragma once

#include "base/vec2.hpp"
#include "city/actions/transport_drawing.hpp"

#include <vector>

namespace bm {

class Group;
struct SceneContext;

/// A guide can cross the whole map, so each of its pieces is made only when it comes into view.
class GuideView {
public:
    explicit GuideView(SceneContext& scene) : scene_(scene) {}

    void show(const TransportDrawing& drawing);
    void clear();
    /// Once a frame.
    void drawWhatIsInView();

private:
    void draw(const GuidePiece& guide);
    void draw(const TunnelPiece& piece) const;
    void addStepNumber(const Group& parent, Vec2 tileCentre, int step, bool isSpan) const;

    SceneContext& scene_;
    Network network_ = Network::Road;
    std::vector<GuidePiece> waiting_;
    std::vector<TunnelPiece> waitingTunnel_;
    std::vector<TilePos> hiddenTrees_;
};

} // namespace bm
