/// The card that introduces a city while its map is on the way.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct CityCard;
struct Ui;

/// In the middle of the screen, all of which it shields from touches.
Group addLoadingCard(const Ui& ui, const Group& parent, const CityCard& city);

} // namespace bm
