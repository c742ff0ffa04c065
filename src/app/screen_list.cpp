#include "app/screen_list.hpp"

#include "app/game.hpp"
#include "view/minigame/chess/chess_scene.hpp"
#include "view/minigame/rings/level_list.hpp"
#include "view/minigame/rings/ring_puzzle.hpp"
#include "view/overlays/addbuilding/catalogue_overlay.hpp"
#include "view/overlays/addroad/transport_picker.hpp"
#include "view/overlays/buildinginfo/building_info_overlay.hpp"
#include "view/overlays/cityachievements/achievements_overlay.hpp"
#include "view/overlays/cityadvisor/advisor_overlay.hpp"
#include "view/overlays/cityexchange/exchange_overlay.hpp"
#include "view/overlays/cityinfo/city_info_overlay.hpp"
#include "view/overlays/cityleaderboard/leaderboard_overlay.hpp"
#include "view/overlays/citymap/city_map_overlay.hpp"
#include "view/overlays/citystats/city_stats_overlay.hpp"
#include "view/overlays/citywarehouse/warehouse_overlay.hpp"
#include "view/overlays/settings/settings_overlay.hpp"
#include "view/overlays/systemnotifications/notifications_overlay.hpp"
#include "view/scene/city_scene.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {

/// A screen is given here only what it cannot find in the city scene.
void addScreens(Game& game) {
    SceneManager& scenes = game.ui.scenes;
    scenes.add<screens::Level, CityScene>(game.sceneServices);
    scenes.add<screens::Settings, SettingsOverlay>();
    scenes.add<screens::CityAdvisor, AdvisorOverlay>();
    scenes.add<screens::CityMap, CityMapOverlay>();
    scenes.add<screens::CityAchievements, AchievementsOverlay>();
    scenes.add<screens::CityInfo, CityInfoOverlay>();
    scenes.add<screens::CityLeaderboard, LeaderboardOverlay>();
    scenes.add<screens::SystemNotifications, NotificationsOverlay>();
    scenes.add<screens::AddBuilding, CatalogueOverlay>();
    scenes.add<screens::AddRoad, TransportPicker>();
    scenes.add<screens::BuildingInfo, BuildingInfoOverlay>();
    scenes.add<screens::CityWarehouse, WarehouseOverlay>();
    scenes.add<screens::CityExchange, ExchangeOverlay>();
    scenes.add<screens::CityStats, CityStatsOverlay>();

    scenes.add<screens::Chess, chess::ChessScene>();
    scenes.add<screens::RingPuzzle, rings::RingPuzzle>(game.storage, game.platform.files);
    scenes.add<screens::RingLevels, rings::LevelList>();
}

} // namespace bm
