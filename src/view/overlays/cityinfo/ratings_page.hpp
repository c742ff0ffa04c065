/// How other players have rated the city: the average, and a bar for each number of stars.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct RatingSummary;
struct Ui;

void buildRatingsPage(const Ui& ui, const Group& page, Vec2 size, const RatingSummary& ratings);

} // namespace bm
