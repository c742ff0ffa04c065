/// What the overlays and tools remember from one showing to the next. None of it is saved.
#pragma once

#include <array>
#include <optional>
#include <string>

namespace bm {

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

struct ScreenMemory {
    BuildingMenu buildingMenu;
    std::array<bool, 4> buildingSizes{true, true, true, true}; ///< The catalogue's filter; entry 0 is 1 x 1.
    double lastWarehouseX = 0;
    bool achievementsAscending = true;
    int lastTextureSelected = 0;
};

} // namespace bm
