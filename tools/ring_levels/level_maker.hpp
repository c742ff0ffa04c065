/// Invents the ring puzzle's levels. The same number always gives the same level.
#pragma once

#include "view/minigame/rings/board/level_files.hpp"

namespace bm::rings {

struct MadeLevel : RingLevel {
    Cell start;            ///< begins a solution on every shape of screen
    int winningStarts = 0; ///< how many rings begin one
};

MadeLevel makeLevel(int number);

} // namespace bm::rings
