/// Every screen that can be asked for, with its scene name and what it may be opened with:
/// `ui.scenes.showOverlay(screens::CityStats{.showWhat = screens::CityStats::Show::Trading})`.
#pragma once

#include "base/tile_pos.hpp"
#include "city/catalogue/building_kinds.hpp"
#include "city/state/currency.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace bm::screens {

/// The city: the one scene that is not an overlay.
struct Level {
    static constexpr std::string_view name = "level";
};

struct AddBuilding {
    static constexpr std::string_view name = "addbuilding";
    std::optional<std::string> building; ///< opens this kind's card
    std::optional<Resource> fixit;       ///< opens on the utilities that supply this
};

struct AddRoad {
    static constexpr std::string_view name = "addroad";
};

struct BuildingInfo {
    static constexpr std::string_view name = "buildinginfo";
    enum class Mode { Information, Upgrade };
    TilePos tile;
    Mode mode = Mode::Information;
};

struct CityWarehouse {
    static constexpr std::string_view name = "citywarehouse";
    std::optional<std::string> building;
};

struct CityExchange {
    static constexpr std::string_view name = "cityexchange";
    Currency buyWhat = Currency::Money;
};

struct CityStats {
    static constexpr std::string_view name = "citystats";
    enum class Show { Overview, Trading, Happiness };
    Show showWhat = Show::Overview;
};

struct CityAdvisor {
    static constexpr std::string_view name = "cityadvisor";
};

struct CityInfo {
    static constexpr std::string_view name = "cityinfo";
};

struct CityLeaderboard {
    static constexpr std::string_view name = "cityleaderboard";
};

struct CityMap {
    static constexpr std::string_view name = "citymap";
};

struct CityAchievements {
    static constexpr std::string_view name = "cityachievements";
};

struct Settings {
    static constexpr std::string_view name = "settings";
    bool restore = false; ///< for a returning player, on the first run
};

struct SystemNotifications {
    static constexpr std::string_view name = "systemnotifications";
};

struct Chess {
    static constexpr std::string_view name = "minigame.chess";
};

struct RingPuzzle {
    static constexpr std::string_view name = "minigame.play";
    std::optional<int> level; ///< otherwise the highest that is open
};

struct RingLevels {
    static constexpr std::string_view name = "minigame.level";
    std::function<void(int level)> onChoice; ///< called once the list has closed
};

} // namespace bm::screens
