/// What several parts of the game must agree on while it runs. None of it is saved.
#pragma once

#include "city/catalogue/building_kinds.hpp"

#include <optional>

namespace bm {

/// How the map is being looked at.
struct ViewState {
    bool eyeToolView = false;
    std::optional<BuildingType> eyeToolCategory; ///< The one type that the eye tool marks; absent for all.
    bool gridView = false;                       ///< The heat map is open.
    bool raining = false;
    int avgFPS = 0;
    double textureMemoryBytes = 0;
};

} // namespace bm
