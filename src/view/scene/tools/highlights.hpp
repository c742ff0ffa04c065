/// Drawings on the map that explain it: the reach of city services, the working runways and the tunnels.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

#include <string_view>
#include <vector>

namespace bm {

struct SceneContext;
struct TunnelPiece;
struct Ui;

/// All of them last until `clear`, which is part of `Tools::hideOverlays`. The circles follow the zoom by themselves.
class Highlights {
public:
    enum class Entrance { AtOnce, Growing };

    explicit Highlights(SceneContext& scene);

    /// Around the city service anchored there and every other of its service. Nothing for any other building.
    void showServiceCircles(TilePos anchor);
    /// The same for the building in hand, whose own circle goes with the group that carries it.
    void showServiceCircles(TilePos anchor, const Group& carrier, Entrance entrance);
    void showRunwayHighlight() const;
    void showTunnelHighlight() const;

    /// Empties every highlight layer.
    void clear();

private:
    /// False, and nothing is drawn, if no city service is anchored there.
    bool circleOthers(TilePos anchor, Entrance entrance);
    void drawAreaOfEffectCircle(TilePos anchor, const Group& parent, Vec2 at, Entrance entrance);
    double circleAlpha() const;

    SceneContext& scene_;
    std::vector<Shape> circles_;
    Scope scope_;
};

/// An interface picture stretched over one tile.
Image addTileImage(const Ui& ui, const Group& layer, std::string_view frame, TilePos at, const Color& tint = white);
Image addTunnelHighlight(const SceneContext& scene, const TunnelPiece& piece);

} // namespace bm
