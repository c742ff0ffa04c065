/// Rectangles, circles, polygons, lines, images and sprites.
#pragma once

#include "engine/display/display_object.hpp"

#include <array>
#include <optional>
#include <vector>

namespace bm {

/// From one colour to another across the shape, the way the direction points.
struct Gradient {
    enum class Direction { Down, Up, Right, Left };

    Color from;
    Color to;
    Direction direction = Direction::Down;
};

/// A line centred on the outline.
struct Stroke {
    double width = 0;
    Color color;
};

struct RectOptions {
    Vec2 at;
    Vec2 size;
    double cornerRadius = 0;
    Color color;
    std::optional<Gradient> gradient;
    Stroke stroke;
    Vec2 anchor = anchors::centre;
    double alpha = 1;
};

struct CircleOptions {
    Vec2 at;
    double radius = 0;
    Color color;
    std::optional<Gradient> gradient;
    Stroke stroke;
    double alpha = 1;
};

struct PolygonOptions {
    Vec2 at;
    std::vector<Vec2> points; ///< from `at`, as given: the polygon is not centred
    Color color;
    std::optional<Gradient> gradient;
    Stroke stroke;
    double alpha = 1;
};

struct ImageOptions {
    Vec2 at;
    std::optional<Vec2> size; ///< the picture's natural size if absent
    double scale = 1;
    Color color; ///< the tint
    Vec2 anchor = anchors::centre;
    double alpha = 1;
};

class Shape : public DisplayObject {
public:
    using DisplayObject::DisplayObject;

    /// Stretches a picture over the shape, which keeps its size. It is multiplied by the shape's colour.
    void setPicture(const Picture& picture) const;
    Picture picture() const;
    /// Repeats a `TextureCache::repeatingPicture` every `period` units.
    void setRepeatingPicture(const Picture& picture, Vec2 period, Vec2 offset = {}) const;
    void setStroke(const Stroke& stroke) const;
    /// Moves the corners of a rectangle or image: top left, top right, bottom right, bottom left.
    void setCornerOffsets(const std::array<Vec2, 4>& offsets) const;
};

/// An image is a rectangle filled with a picture.
using Image = Shape;

struct SpriteSequence {
    std::vector<int> frames; ///< frame numbers of the sheet
    double time = 1000;      ///< ms for all of them
    int iterations = forever;

    /// `count` frames in a row.
    static SpriteSequence run(int first, int count, double time, int iterations = forever);
};

/// An image that shows one frame of a sheet after another. It costs nothing while it is not drawn.
class Sprite : public Shape {
public:
    using Shape::Shape;

    /// Stops, and shows the new sequence's first frame.
    void setSequence(SpriteSequence sequence) const;
    /// Goes on from the frame on show, after `delayMs`.
    void play(double delayMs = 0) const;
    void pause() const;
    bool isPlaying() const;
    /// The place in the sequence, from 1.
    int frame() const;
    void setFrame(int place) const;
};

} // namespace bm
