#include "view/scene/scene_context.hpp"

#include "view/scene/ambience/scene_traffic.hpp"
#include "view/scene/cities/city_link.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/version_notices.hpp"
#include "view/scene/cities/visiting_bar.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/guidance/tutorial_guide.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/hud/message_bar.hpp"
#include "view/scene/pause/backdrop.hpp"
#include "view/scene/pause/play_gate.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/vehicles/traffic.hpp"

namespace bm {

SceneContext::SceneContext(const SceneServices& services, const Group& view)
    : SceneCore(services, view),
      // pause/
      playGate(std::make_unique<PlayGate>(*this)), backdrop(std::make_unique<Backdrop>(*this)),
      citySwitch(std::make_unique<CitySwitch>(*this)),
      // controls/
      cameraControl(std::make_unique<CameraControl>(*this)),
      mapControls(std::make_unique<MapControls>(*this, *cameraControl)),
      // tools/ and popup/
      highlights(std::make_unique<Highlights>(*this, *cameraControl)), eyeTool(std::make_unique<EyeTool>(*this)),
      placement(std::make_unique<Placement>(*this)), tools(std::make_unique<Tools>(*this)),
      buildingPopup(std::make_unique<BuildingPopup>(*this)),
      // hud/
      hud(std::make_unique<Hud>(*this)), messageBar(std::make_unique<MessageBar>(*this, *cameraControl, hud->bottom)),
      // guidance/, heatmap/, rewards/ and ambience/
      tutorial(std::make_unique<TutorialGuide>(*this, *hud)), heatMap(std::make_unique<HeatMap>(*this)),
      rewards(std::make_unique<Rewards>(*this)), traffic(makeTraffic(*this)),
      // cities/
      versionNotices(std::make_unique<VersionNotices>(*this)), visitingBar(std::make_unique<VisitingBar>(*this)),
      cityLink(std::make_unique<CityLink>(*this)) {}

SceneContext::~SceneContext() = default;

} // namespace bm
