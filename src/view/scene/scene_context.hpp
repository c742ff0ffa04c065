/// The parts of the city scene. One that leads through many of its siblings is given this, and finds them here.
#pragma once

#include "view/scene/scene_core.hpp"

#include <memory>

namespace bm {

/// The parts are made in the order in which they stand here, and last as long as the game. Each owns its state and is
/// known here by name only, so that a change to one rebuilds few others.
/// A constructor may use only the parts above its own; a destructor, none.
struct SceneContext : SceneCore {
    template <typename Part>
    using Owned = const std::unique_ptr<Part>;

    /// Builds the scene in `view`.
    SceneContext(const SceneServices& services, const Group& view);
    ~SceneContext();

    // pause/
    Owned<class PlayGate> playGate;
    Owned<class Backdrop> backdrop;
    Owned<class CitySwitch> citySwitch; ///< It holds the bars before there are any.

    // controls/
    Owned<class CameraControl> cameraControl;
    Owned<class MapControls> mapControls;

    // tools/ and popup/
    Owned<class Highlights> highlights;
    Owned<class EyeTool> eyeTool;
    Owned<class Placement> placement;
    Owned<class Tools> tools;
    Owned<class BuildingPopup> buildingPopup;

    // hud/
    Owned<class Hud> hud;
    Owned<class MessageBar> messageBar;

    // One each of guidance/, heatmap/, rewards/ and ambience/. The others reach the traffic through `city.traffic`.
    Owned<class TutorialGuide> tutorial;
    Owned<class HeatMap> heatMap;
    Owned<class Rewards> rewards;
    Owned<class Traffic> traffic;

    // cities/
    Owned<class VersionNotices> versionNotices;
    Owned<class VisitingBar> visitingBar;
    Owned<class CityLink> cityLink;
};

/// For the overlays, which are only ever shown above the city scene.
SceneContext& cityScene(const Ui& ui);

} // namespace bm
