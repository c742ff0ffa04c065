/// Turns outlines into triangles with smooth edges: every edge fades out over one pixel.
#pragma once

#include "engine/display/painter.hpp"

#include <optional>
#include <span>
#include <vector>

namespace bm {

/// The colour and the image coordinates at any pixel of a shape.
struct Shading {
    Transform pixelToBox; ///< to 0..1 over the shape's box
    Transform boxToImage;
    Color color;
    std::optional<Gradient> gradient;

    Pixel colorAt(Vec2 inBox) const;
};

enum class Edge { Hard, Smooth };
enum class Ends { Open, Joined };

/// The outline of a box with round corners, fine enough for its size on the screen.
std::vector<Vec2> roundedOutline(const Rect& box, double radius, double pixelsPerUnit);

/// Fills a simple polygon, convex or not, given in pixels.
void fillOutline(Painter& painter, const Paint& paint, std::span<const Vec2> outline, const Shading& shading,
                 Edge edge);
void strokeOutline(Painter& painter, const Paint& paint, std::span<const Vec2> outline, Ends ends, double width,
                   const Color& color);

bool outlineContains(std::span<const Vec2> outline, Vec2 point);

} // namespace bm
