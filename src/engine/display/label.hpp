/// Text on the screen, in any script, rasterised at the scale at which it is seen.
#pragma once

#include "engine/display/display_object.hpp"

#include <cstddef>
#include <cstdint>
#include <string>

namespace bm {

enum class Font : std::uint8_t { Heading, Body, Light, Black, Bold };
enum class Align : std::uint8_t { Left, Centre, Right };

/// How much of the spare width lies to the left of a text.
constexpr double spareOnLeft(Align align, double spare) {
    if (align == Align::Left) return 0;
    return align == Align::Right ? spare : spare / 2;
}

struct LabelOptions {
    std::string text;
    Vec2 at;
    double size = 20;
    Font font = Font::Body;
    Color color;
    double wrapWidth = 0; ///< above 0 the label is this wide, and its lines are broken to fit
    Align align = Align::Left;
    Vec2 anchor = anchors::centre;
    double alpha = 1;
};

class Label : public DisplayObject {
public:
    using DisplayObject::DisplayObject;

    const std::string& text() const;
    void setText(std::string text) const;
    void setFontSize(double size) const;
    /// From now on the letters shrink whenever the text would not fit this box, which is measured before the label's
    /// own scale. A side of 0 sets no limit.
    void shrinkToFit(Vec2 box) const;
    /// The width of the longest line, which may be less than the wrap width.
    double textWidth() const;
    /// How far from the left edge the caret stands before that byte of a one-line text, and the reverse.
    double caretOffset(std::size_t byte) const;
    std::size_t byteAt(double offset) const;
};

} // namespace bm
