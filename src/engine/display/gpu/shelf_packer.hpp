/// Finds room for boxes on a square page, and takes it back.
#pragma once

#include "engine/display/bitmap.hpp"

#include <optional>
#include <vector>

namespace bm {

/// The free stretches of a line.
class FreeSpans {
public:
    explicit FreeSpans(int length) : length_(length), spans_{{0, length}} {}

    std::optional<int> take(int length);
    void giveBack(int start, int length);
    bool isAllFree() const { return spans_.size() == 1 && spans_.front().length == length_; }

private:
    struct Span {
        int start;
        int length;
    };

    int length_;
    std::vector<Span> spans_;
};

/// Boxes of like height stand side by side on shelves; a shelf that empties makes room for another.
class ShelfPacker {
public:
    explicit ShelfPacker(int side) : side_(side), freeRows_(side) {}

    std::optional<PixelRect> take(PixelSize size);
    void giveBack(const PixelRect& box);

private:
    struct Shelf {
        int y;
        int height;
        FreeSpans free;
    };

    int side_;
    FreeSpans freeRows_;
    std::vector<Shelf> shelves_;
};

} // namespace bm
