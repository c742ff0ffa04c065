#include "view/scene/cities/scene_cities.hpp"

#include "view/scene/cities/city_link.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/version_notices.hpp"
#include "view/scene/cities/visit.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/rewards/rewards.hpp"

namespace bm {

SceneCities::SceneCities(const SceneServices& services, const Group& view)
    : SceneTools(services, view), heatMap(std::make_unique<HeatMap>(*this)), rewards(std::make_unique<Rewards>(*this)),
      citySwitch(std::make_unique<CitySwitch>(*this, *heatMap)), visit(std::make_unique<Visit>(*this, *citySwitch)),
      cityLink(std::make_unique<CityLink>(*this, *citySwitch)),
      versionNotices(std::make_unique<VersionNotices>(*this)) {}

SceneCities::~SceneCities() = default;

} // namespace bm
