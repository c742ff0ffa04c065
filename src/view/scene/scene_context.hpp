/// All parts of the city scene, for its top and for the overlays.
#pragma once

#include "view/scene/cities/scene_cities.hpp"

namespace bm {

struct SceneContext : SceneCities {
    /// Builds the scene in `view`.
    SceneContext(const SceneServices& services, const Group& view);
    ~SceneContext();

    Owned<class BuildingPopup> buildingPopup;
    Owned<class Hud> hud;
    Owned<class TutorialGuide> tutorial;
    /// The others reach it through `city.traffic`.
    Owned<class Traffic> traffic;
};

/// For the overlays, which are only ever shown above the city scene.
SceneContext& cityScene(const Ui& ui);

} // namespace bm
