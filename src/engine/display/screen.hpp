/// The screen in content units.
#pragma once

#include "base/vec2.hpp"
#include "engine/display/bitmap.hpp"

#include <algorithm>

namespace bm {

/// The reference area, 960 x 540 with its corner at (0, 0), is always whole and centred. A wider or taller window shows
/// more around it, so `left` and `top` are 0 or negative: lay out from the edges or the centre, never from 0.
struct Screen {
    static constexpr Vec2 reference{960, 540};

    PixelSize pixels;
    double pixelsPerUnit = 1;
    double left = 0;
    double top = 0;
    double width = reference.x;
    double height = reference.y;

    /// The closest view that shows all of `least`, an area around the centre.
    static Screen of(PixelSize pixels, Vec2 least = reference) {
        const double scale = std::min(pixels.width / least.x, pixels.height / least.y);
        const Vec2 size{pixels.width / scale, pixels.height / scale};
        return {pixels, scale, (reference.x - size.x) / 2, (reference.y - size.y) / 2, size.x, size.y};
    }

    double right() const { return left + width; }
    double bottom() const { return top + height; }
    Vec2 topLeft() const { return {left, top}; }
    Vec2 size() const { return {width, height}; }
    Vec2 centre() const { return reference / 2; }
    Rect bounds() const { return {left, top, right(), bottom()}; }
};

} // namespace bm
