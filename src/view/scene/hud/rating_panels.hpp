/// The two panels that rise from the visiting bar: one to give stars, and one to see what others gave.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <optional>

namespace bm {

struct RatingSummary;
struct Ui;

// `bar` has its origin in the middle of the visiting bar. A touch beside a panel, or Escape, removes it.

/// Goes by itself a second after a star is pressed.
Group addRatingPanel(Ui& ui, const Group& bar, std::function<void(int stars)> onRated);
/// Shows that it waits for as long as there are no ratings.
Group addRatingsPanel(Ui& ui, const Group& bar, const std::optional<RatingSummary>& ratings);

} // namespace bm
