/// What several parts of the game must agree on while it runs. None of it is saved.
#pragma once

#include "city/catalogue/building_kinds.hpp"

#include <array>
#include <optional>
#include <string>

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

/// Where the build catalogue was left.
struct BuildingMenu {
    std::optional<int> lastMenu; ///< The tab, 1 to 10.
    double lastMenuX = 0;
    std::string lastMenuCategory;
    std::string lastSearch;
    bool showNew = false;
    bool showFavourites = false;
    bool hideLocked = false;
    bool includeMoney = true;
    bool includeGold = true;
};

/// What the overlays and tools remember from one showing to the next.
struct ScreenMemory {
    BuildingMenu buildingMenu;
    std::array<bool, 4> buildingSizes{true, true, true, true}; ///< The catalogue's filter; entry 0 is 1 x 1.
    double lastWarehouseX = 0;
    bool achievementsAscending = true;
    int lastTextureSelected = 0;
};

} // namespace bm
