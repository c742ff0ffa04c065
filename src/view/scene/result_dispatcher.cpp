#include "view/scene/result_dispatcher.hpp"

#include "city/actions/gifts.hpp"
#include "city/simulation/building_search.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/city_link.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/mini_games.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

using namespace results;

/// The city comes back by itself.
void actOn(SceneContext&, const Closed&) {}

// Building.

void startPlacing(SceneContext& scene, std::string_view building, PlacementOrder order,
                  std::optional<Vec2> draggedTo = {}) {
    order.spec = scene.city.catalogue.getBuilding(building);
    if (!order.spec) return;
    scene.placement->startBuildingPlacement(order, draggedTo);
}

void actOn(SceneContext& scene, const PlaceBuilding& command) {
    startPlacing(scene, command.building, {.showPrice = true}, command.draggedTo);
}

void actOn(SceneContext& scene, const Preview& command) {
    startPlacing(scene, command.building, {.isPreview = true});
}

void actOn(SceneContext& scene, const AddFromWarehouse& command) {
    const WarehouseSource source{.slot = command.slot, .index = command.index.value_or(0), .upgrade = command.upgrade};
    startPlacing(scene, command.building, {.warehouse = source}, command.draggedTo);
}

void actOn(SceneContext& scene, const BuildingFromNotification& command) {
    startPlacing(scene, command.building, {.notificationID = command.notificationID});
}

void actOn(SceneContext& scene, const AddRoad& command) {
    scene.tools->openTransport(command.kind);
}

void actOn(SceneContext& scene, const Delete& command) {
    scene.tools->deleteBuilding(command.tile);
}

void actOn(SceneContext& scene, const GotoBuilding& command) {
    const CityMap& map = scene.city.map;
    const auto tile =
        command.tile ? command.tile : findNearestBuilding(map, scene.camera.centreTile(), command.building);
    if (tile) scene.buildingPopup->findBuildingInMyCity(*tile);
}

// Other ways of looking, and other cities.

void actOn(SceneContext& scene, const EndMiniGame&) {
    exitMiniGame(scene);
}

void actOn(SceneContext& scene, const results::Visit& command) {
    scene.eyeTool->turnOff();
    if (command.city) return scene.visit->begin(*command.city);
    if (!scene.visit->isOn()) return scene.storage.getMyMap();
    scene.citySwitch->resumeVisit();
}

void actOn(SceneContext& scene, const Reset& command) {
    scene.placement->cancelPlacement();
    scene.eyeTool->turnOff();
    scene.storage.resetMyMap(command.mode, command.landscape);
}

void actOn(SceneContext& scene, const Connect& command) {
    if (command.cityId.empty()) return;
    scene.citySwitch->startAccountSync(command.channel, command.cityId);
}

// Money and gold.

void actOn(SceneContext& scene, const ShowVideoAd& command) {
    scene.rewards->playAdToUnlock(command.building);
}

void actOn(SceneContext& scene, const Exchange& command) {
    const std::int64_t icons = command.currency == Currency::Money ? command.amount / 1000 : command.amount;
    animateResourcesIcon(scene, command.currency, static_cast<double>(icons));
}

void actOn(SceneContext& scene, const Credit& command) {
    if (!payCredit(scene.gameStats, command.whichOne, command.amount)) return;
    scene.storage.saveData();
    announceCredit(scene, command.whichOne, command.amount);
}

} // namespace

void actOnResult(SceneContext& scene, const OverlayResult& result) {
    const Any& command = result;
    scene.cityLink->announceReward();
    std::visit([&](const auto& each) { actOn(scene, each); }, command);
}

} // namespace bm
