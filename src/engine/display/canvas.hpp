/// A picture that can be drawn into, and keeps what was drawn.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

class Canvas {
public:
    /// Its coordinates have their origin at its centre.
    Canvas(Display& display, Vec2 size, double pixelsPerUnit = 1);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    /// The objects that `redraw` draws.
    Group group() const { return group_; }
    /// Clears the canvas and draws its group.
    void redraw(const Color& background = transparent);
    /// Draws any object, placed by its own position and scale, over what is there.
    void draw(const DisplayObject& object);

    /// Shows the canvas wherever it is used, and outlives it.
    const Picture& picture() const { return picture_; }

private:
    Rect area_;
    Group group_;
    Picture picture_;
};

} // namespace bm
