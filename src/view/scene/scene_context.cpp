#include "view/scene/scene_context.hpp"

#include "view/scene/ambience/scene_traffic.hpp"
#include "view/scene/guidance/tutorial_guide.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/vehicles/traffic.hpp"

namespace bm {

SceneContext::SceneContext(const SceneServices& services, const Group& view)
    : SceneCities(services, view), buildingPopup(std::make_unique<BuildingPopup>(*this)),
      hud(std::make_unique<Hud>(*this)), tutorial(std::make_unique<TutorialGuide>(*this, *hud)),
      traffic(makeTraffic(*this)) {}

SceneContext::~SceneContext() = default;

} // namespace bm
