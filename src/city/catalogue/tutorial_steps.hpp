/// What the guide says to a new player.
#pragma once

#include <span>
#include <string_view>

namespace bm {

/// The English texts; step n is entry n - 1. Steps 3, 6, 9 and 12 are tasks, whose text is not shown, and the last
/// step invites the player to name the city.
std::span<const std::string_view> tutorialSteps();

} // namespace bm
