#include "city/actions/gifts.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/cities/city_link.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/version_notices.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/backdrop.hpp"
#include "view/scene/core/play_gate.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/hud/tutorial_guide.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/vehicles/traffic.hpp"

namespace bm {
namespace {

std::unique_ptr<Traffic> makeTraffic(SceneContext& scene) {
    auto traffic = std::make_unique<Traffic>(scene.map, scene.floatingTexts, scene.settings.debug);
    traffic->balloon.scheduleLaunches();
    traffic->balloon.collected.connect(scene.layers.balloon, [&scene] {
        announceCredit(scene, Currency::Gold, goldPerBalloon);
        scene.cameraControl->resetTouch();
    });
    return traffic;
}

} // namespace

SceneContext::SceneContext(const SceneServices& services, const Group& view)
    : SceneServices(services), map(art, view), floatingTexts(ui, layers.message), weather(ui, city, layers.weather),
      holds(ui.loop), playGate(std::make_unique<PlayGate>(*this)), backdrop(std::make_unique<Backdrop>(*this)),
      cameraControl(std::make_unique<CameraControl>(*this)), mapControls(std::make_unique<MapControls>(*this)),
      messageBar(std::make_unique<MessageBar>(*this)), highlights(std::make_unique<Highlights>(*this)),
      eyeTool(std::make_unique<EyeTool>(*this)), placement(std::make_unique<Placement>(*this)),
      tools(std::make_unique<Tools>(*this)), heatMap(std::make_unique<HeatMap>(*this)),
      rewards(std::make_unique<Rewards>(*this)), citySwitch(std::make_unique<CitySwitch>(*this)),
      visit(std::make_unique<Visit>(*this)), cityLink(std::make_unique<CityLink>(*this)),
      versionNotices(std::make_unique<VersionNotices>(*this)), buildingPopup(std::make_unique<BuildingPopup>(*this)),
      hud(std::make_unique<Hud>(*this)), tutorial(std::make_unique<TutorialGuide>(*this)), traffic(makeTraffic(*this)) {
}

SceneContext::~SceneContext() = default;

} // namespace bm
