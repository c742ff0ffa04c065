/// The graphics of a tile's ground and of the networks that cross it.
#pragma once

#include "view/render/render_context.hpp"

#include <cstdint>
#include <optional>

namespace bm {

/// What the tools and the traffic have asked for a tile's background.
struct GroundMarks {
    bool isBulldozed = false;
    bool isHighlighted = false;
    std::uint8_t trafficLightFrame = 0; ///< 0 until the lights first change
};

/// The towers, cables or arches over a tile of a bridge.
struct SpanArt {
    Picture picture;
    bool mirrored = false;
    double drop = 0; ///< of its foot, below the tile's bottom corner
    Color shade;
};

std::optional<SpanArt> spanArtOf(const MapArt& art, const Tile& tile);

/// It shows the tile as it was when this was made. After an edit, make another.
class TileBackground {
public:
    /// The graphics start in the pool.
    TileBackground(const RenderContext& context, TilePos at);
    ~TileBackground();
    TileBackground(const TileBackground&) = delete;
    TileBackground& operator=(const TileBackground&) = delete;

    void setPresence(Presence presence);
    /// Brings a tile that is in view up to date with the view mode and its marks.
    void applyLook(const GroundMarks& marks);

    enum class Part { Subway, Foam, Land, Path, Railway, RailwayTop, Road, Mouth, Span, Overpass, Light, Count };

private:
    const Tile& tile() const { return context_.city.map[at_]; }

    /// Lying flat on the tile, or standing on its bottom corner.
    Image lay(Part part, const Picture& picture, double drop = 0, Vec2 size = tileSize);
    Image stand(Part part, const Picture& picture, double drop = 0);
    Image add(Part part, const Picture& picture, const ImageOptions& options);

    void drawGround();
    void drawPath();
    void drawRoad();
    void drawSpan();
    void drawRailway();
    void drawOverpass();
    void drawSubway();
    void drawLamps(Piece piece, double drop, double alpha);

    /// Cuts the ground off along the edge of the map.
    void trimEdge(bool trimmed) const;
    void applyEffect(Part part, const GroundMarks& marks) const;
    void dimForTool() const;
    void updateHeatTint();

    const RenderContext& context_;
    TilePos at_;
    EnumArray<Part, Image> parts_;
    double lightAlpha_ = 1;
    bool hasTrafficLights_ = false;
    Group heatTint_;
    int heatLayerShown_ = 0;
};

} // namespace bm
