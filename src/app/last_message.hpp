/// What a player who sees no terminal is told when the game ends with an error.
#pragma once

#include <exception>

namespace bm {

/// Returns when the player has read it.
void showLastMessage(const std::exception& error);

} // namespace bm
