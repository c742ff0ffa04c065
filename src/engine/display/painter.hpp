/// Walks the display list and turns it into triangles.
#pragma once

#include "engine/display/gpu/batcher.hpp"

#include <cstdint>
#include <optional>
#include <span>

namespace bm {

struct DisplayCore;
struct Node;

struct AppliedEffect {
    const Effect* effect = nullptr;
    EffectValues values{};
};

/// What a mesh is filled with.
struct Paint {
    const Region* region = nullptr; ///< null for plain colour
    Rect stored{0, 0, 1, 1};        ///< the part of the image that the region holds
    BlendMode blend = BlendMode::Normal;
    const AppliedEffect* effect = nullptr;
};

/// Where a node is drawn.
struct Pose {
    Transform toPixels;
    double alpha = 1;
};

class Painter {
public:
    Painter(DisplayCore& core, Batcher& batcher, const RenderTarget& target, double pixelsPerUnit)
        : core_(core), batcher_(batcher), isForWindow_(!target.texture), pixelsPerUnit_(pixelsPerUnit) {}

    /// Draws a node where its parent's pose and its own properties put it, unless it is hidden.
    void drawChild(Node& node, const Pose& parent);
    /// Draws a node exactly there.
    void draw(Node& node, const Pose& pose);

    /// Whether anything of a box of pixels could be seen.
    bool reaches(const Rect& pixels) const { return pixels.overlaps(batcher_.stencil(stencil_).clip); }
    double pixelsPerUnit() const { return pixelsPerUnit_; }

    /// Nothing if the picture has no pixels, or none in time for the window.
    std::optional<Paint> paintOf(const Picture& picture) const;
    /// Opens a mesh; its vertices and triangles follow.
    void beginMesh(const Paint& paint);
    /// `uv` runs from 0 to 1 over the image.
    void vertex(Vec2 pixel, Vec2 uv, Pixel color) {
        if (addsLight_) color.a = 0;
        batcher_.addVertex({static_cast<float>(pixel.x), static_cast<float>(pixel.y),
                            static_cast<float>(uvOrigin_.x + uv.x * uvExtent_.x),
                            static_cast<float>(uvOrigin_.y + uv.y * uvExtent_.y), static_cast<float>(image_), color});
    }
    void triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) { batcher_.addTriangle(a, b, c); }
    void quad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) { batcher_.addQuad(a, b, c, d); }

    /// Draws a whole image, given the map from its 0..1 square to pixels.
    void image(const Paint& paint, const Transform& toPixels, Pixel color);

private:
    /// False if nothing within the node can be seen.
    bool narrowStencil(Node& node, const Transform& toPixels);

    DisplayCore& core_;
    Batcher& batcher_;
    bool isForWindow_;
    double pixelsPerUnit_;
    int stencil_ = 0;
    EffectInputs effectInputs_{};
    Vec2 uvOrigin_;
    Vec2 uvExtent_;
    int image_ = 0;
    bool addsLight_ = false;
};

} // namespace bm
