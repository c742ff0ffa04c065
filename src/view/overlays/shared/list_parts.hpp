/// What the long, scrolling pages of the settings and the city's statistics have in common.
#pragma once

#include "engine/display/group.hpp"

#include <string>

namespace bm {

struct Ui;

/// A section's heading, starting at `at`.
Label addSectionHeading(const Ui& ui, const Group& parent, std::string text, Vec2 at, double width = 400);

/// The thin line between two sections, starting at `at`.
void addSeparator(const Group& parent, Vec2 at, double width);

/// Lets a list fade into its panel, along the bottom edge of `list`.
void addBottomFade(const Group& parent, const Rect& list);

} // namespace bm
