/// The map with its controls and tools, and all that goes on in the cities that come to it.
#pragma once

#include "view/scene/tools/scene_tools.hpp"

namespace bm {

struct SceneCities : SceneTools {
    SceneCities(const SceneServices& services, const Group& view);
    ~SceneCities();

    Owned<class HeatMap> heatMap;
    Owned<class Rewards> rewards;
    Owned<class CitySwitch> citySwitch;
    Owned<class Visit> visit;
    Owned<class CityLink> cityLink;
    Owned<class VersionNotices> versionNotices;
};

} // namespace bm
