/*
 * Packs boxes onto shelves, with free space along a line kept as a sorted list of spans. The same
 * span list serves twice: once for the rows of the page, and once for the width of each shelf. A
 * box takes width from a shelf, and a shelf takes its height from the rows; giving back runs the
 * other way.
 */
#include "engine/display/gpu/shelf_packer.hpp"

#include <algorithm>

namespace bm {

std::optional<int> FreeSpans::take(int length) {
    const auto span = std::find_if(spans_.begin(), spans_.end(), [&](const Span& s) { return s.length >= length; });
    if (span == spans_.end()) return std::nullopt;
    const int start = span->start;
    *span = {start + length, span->length - length};
    // Empty spans are not kept, as isAllFree counts on a single span for a wholly free line.
    if (span->length == 0) spans_.erase(span);
    return start;
}

void FreeSpans::giveBack(int start, int length) {
    auto span = std::find_if(spans_.begin(), spans_.end(), [&](const Span& s) { return s.start > start; });
    span = spans_.insert(span, {start, length});

    const auto joinWithNext = [this](auto first) {
        const auto second = first + 1;
        if (second == spans_.end() || first->start + first->length != second->start) return;
        first->length += second->length;
        spans_.erase(second);
    };
    // The later neighbour is joined first, since joining from the earlier one erases this span.
    // With 0-10 and 30-40 free, giving back 10-30 makes 10-40 and then 0-40.
    joinWithNext(span);
    if (span != spans_.begin()) joinWithNext(span - 1);
}

std::optional<PixelRect> ShelfPacker::take(PixelSize size) {
    // Limits the wasted height: a box 30 high may use shelves from 30 to 40 high, and otherwise
    // opens its own.
    const int tallestShelf = size.height + size.height / 3;
    for (Shelf& shelf : shelves_) {
        if (shelf.height < size.height || shelf.height > tallestShelf) continue;
        if (const auto x = shelf.free.take(size.width)) return PixelRect{*x, shelf.y, size.width, size.height};
    }

    const auto y = freeRows_.take(size.height);
    if (!y) return std::nullopt;
    shelves_.push_back({*y, size.height, FreeSpans(side_)});
    // The new shelf is empty, so this succeeds for any box no wider than the page.
    return PixelRect{*shelves_.back().free.take(size.width), *y, size.width, size.height};
}

void ShelfPacker::giveBack(const PixelRect& box) {
    // Shelves do not overlap, so y alone identifies one. The box must be one that take returned
    // and that has not been given back.
    const auto shelf = std::find_if(shelves_.begin(), shelves_.end(), [&](const Shelf& s) { return s.y == box.y; });
    shelf->free.giveBack(box.x, box.width);
    if (!shelf->free.isAllFree()) return;
    freeRows_.giveBack(shelf->y, shelf->height);
    shelves_.erase(shelf);
}

} // namespace bm
