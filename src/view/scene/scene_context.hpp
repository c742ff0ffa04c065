/// The parts of the city scene, and the game that they work on. Every part is given this, and finds its siblings here.
#pragma once

#include "view/render/map_view.hpp"
#include "view/render/weather.hpp"
#include "view/scene/scene_services.hpp"
#include "view/ui/floating_texts.hpp"

#include <memory>

namespace bm {

/// The parts are made in the order in which they stand here, and last as long as the game. Each owns its state and is
/// known here by name only, so that they can call each other freely and a change to one rebuilds few others.
/// A constructor may use only the parts above its own; a destructor, none.
struct SceneContext : SceneServices {
    template <typename Part>
    using Owned = const std::unique_ptr<Part>;

    /// Builds the scene in `view`.
    SceneContext(const SceneServices& services, const Group& view);
    ~SceneContext();

    /// The player is looking at the city: no tool is in hand and nothing is on top.
    bool isIdle() const;

    MapView map;
    const LayerStack& layers = map.layers;
    const Camera& camera = map.camera;
    FloatingTexts floatingTexts;
    Weather weather;

    // What the other parts stand on.
    Owned<class PlayGate> playGate;
    Owned<class Backdrop> backdrop;
    Owned<class CameraControl> cameraControl;
    Owned<class MapControls> mapControls;

    // The tools.
    Owned<class Highlights> highlights;
    Owned<class EyeTool> eyeTool;
    Owned<class Placement> placement;
    Owned<class Tools> tools;

    // The HUD and the rewards.
    Owned<class Hud> hud;
    Owned<class MessageBar> messageBar;
    Owned<class VersionNotices> versionNotices;
    Owned<class VisitingBar> visitingBar;
    Owned<class HeatMap> heatMap;
    Owned<class Rewards> rewards;

    // The traffic, which the others reach through `city.traffic`.
    Owned<class Traffic> traffic;

    // The flows that lead through several of the above.
    Owned<class BuildingPopup> buildingPopup;
    Owned<class TutorialGuide> tutorial;
    Owned<class CitySwitch> citySwitch;
    Owned<class CityLink> cityLink;
};

/// For the overlays, which are only ever shown above the city scene.
SceneContext& cityScene(const Ui& ui);

} // namespace bm
