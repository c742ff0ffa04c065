/// How the map is being looked at. None of it is saved.
#pragma once

#include "city/catalogue/building_kinds.hpp"

#include <optional>

namespace bm {

struct ViewState {
    bool eyeToolView = false;
    std::optional<BuildingType> eyeToolCategory; ///< The one type that the eye tool marks; absent for all.
    bool gridView = false;                       ///< The heat map is open.
    bool raining = false;
    int avgFPS = 0;
    double textureMemoryBytes = 0;
};

} // namespace bm
