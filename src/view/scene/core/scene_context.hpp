/// The parts of the city scene, and the game that they work with.
#pragma once

#include "view/render/map_view.hpp"
#include "view/render/weather.hpp"
#include "view/scene/core/holds.hpp"
#include "view/scene/core/scene_services.hpp"
#include "view/ui/floating_texts.hpp"

#include <memory>

namespace bm {

/// Every part is handed all of it, but knows only those parts whose headers its floor may include. They are made in
/// this order, by the top of the scene, and last as long as the game.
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
    Holds holds;
    Owned<class PlayGate> playGate;
    Owned<class Backdrop> backdrop;

    Owned<class CameraControl> cameraControl;
    Owned<class MapControls> mapControls;
    Owned<class MessageBar> messageBar;

    Owned<class Highlights> highlights;
    Owned<class EyeTool> eyeTool;
    Owned<class Placement> placement;
    Owned<class Tools> tools;

    Owned<class HeatMap> heatMap;
    Owned<class Rewards> rewards;

    Owned<class CitySwitch> citySwitch;
    Owned<class Visit> visit;
    Owned<class CityLink> cityLink;
    Owned<class VersionNotices> versionNotices;

    Owned<class BuildingPopup> buildingPopup;

    // Where the HUD counts them.
    Group money;
    Group gold;
    Owned<class Hud> hud;
    Owned<class TutorialGuide> tutorial;

    /// The others reach it through `city.traffic`.
    Owned<class Traffic> traffic;
};

/// For the overlays, which are only ever shown above the city scene.
SceneContext& cityScene(const Ui& ui);

} // namespace bm
