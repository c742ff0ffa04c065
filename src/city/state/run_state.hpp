/// What several parts of the game must agree on while it runs. None of it is saved.
#pragma once

#include "city/catalogue/building_kinds.hpp"

#include <array>
#include <optional>
#include <string>

namespace bm {

/// The flags that keep loading, saving, visiting and playing out of each other's way.
struct Gates {
    bool gotData = false; ///< The configuration is in, and the server's copy has been checked.
    bool loaded = false;  ///< The map on show is built and playable.
    bool myMap = true;    ///< False while another city is visited; nothing is saved then.
    bool saving = false;  ///< A map save is running.
    /// False from the clearing of a map until the next is built, when a save would store bare land.
    bool mapIsWhole = false;
    /// Set when saving would overwrite a better copy of the city. Nothing is written or uploaded then.
    bool savesBlocked = false;
    bool gameOnline = false; ///< The result of the last connection test.

    bool canOnFrame = false;
    bool canCollectIncome = false;
    bool canRecalculate = false;
    bool canAnimate = false;
    bool hasDoneFullCollection = false;
    bool minigameRunning = false;

    /// The player's own city is on show and running.
    bool isLive() const { return loaded && myMap && canOnFrame; }
};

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
