/// What the overlays' pages and long, scrolling lists have in common.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {

struct Ui;

/// A section's heading, starting at `at`.
Label addSectionHeading(const Ui& ui, const Group& parent, std::string text, Vec2 at, double width = 400);

inline constexpr double listHeaderHeight = 35;
/// Fills a table's row with the name of the group of rows below it, and returns that name.
Label addListHeader(const Ui& ui, const Group& row, double width, std::string name);

/// The thin line between two sections, starting at `at`.
void addSeparator(const Group& parent, Vec2 at, double width);

/// Lets a list fade into its panel, along the bottom edge of `list`.
void addBottomFade(const Group& parent, const Rect& list);

} // namespace bm
