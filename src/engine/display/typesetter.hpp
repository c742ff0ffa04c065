/// Shapes, measures and rasterises text with Pango.
#pragma once

#include "engine/display/label.hpp"

#include <cstddef>
#include <memory>
#include <string>

namespace bm {

struct TextBlock {
    std::string text;
    Font font = Font::Body;
    double size = 20;
    double wrapWidth = 0;
    Align align = Align::Left;
};

struct TextMetrics {
    Vec2 size;            ///< as wide as the wrap width, if there is one
    double textWidth = 0; ///< of the longest line
    bool breaksWord = false;
};

/// White letters, and the pixel of the bitmap on which the text's top left corner lies.
struct TextRaster {
    Bitmap bitmap;
    Vec2 origin;
};

class Typesetter {
public:
    Typesetter();
    ~Typesetter();

    TextMetrics measure(const TextBlock& block);
    /// `scale` is the number of pixels to a unit along each axis.
    TextRaster rasterise(const TextBlock& block, Vec2 scale);
    double caretOffset(const TextBlock& block, std::size_t byte);
    std::size_t byteAt(const TextBlock& block, double offset);

private:
    struct Layout;
    std::unique_ptr<Layout> layout_;
};

} // namespace bm
