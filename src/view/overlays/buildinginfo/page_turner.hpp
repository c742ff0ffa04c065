/// Pages side by side behind a window, which a swipe or a chevron turns one at a time.
#pragma once

#include "engine/display/group.hpp"

#include <vector>

namespace bm {

struct Ui;

struct PageTurnerOptions {
    Vec2 size; ///< of a page
    int pageCount = 1;
    bool hasChevrons = true;
};

/// Around the origin of `parent`. Returns the pages to fill, each with its origin in its middle.
std::vector<Group> addPageTurner(const Ui& ui, const Group& parent, const PageTurnerOptions& options);

} // namespace bm
