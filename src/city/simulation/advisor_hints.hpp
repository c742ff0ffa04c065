/// What the city advisor says when its turn comes.
#pragma once

#include "city/simulation/game_message.hpp"

#include <optional>

namespace bm {

struct City;

/// The city's most pressing problem; on turn 0 and every tenth its happiness, and halfway between those its income,
/// if that suffers. Nothing when all is well.
std::optional<GameMessage> advisorHint(const City& city, int turn);

} // namespace bm
