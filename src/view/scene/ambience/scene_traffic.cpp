#include "view/scene/ambience/scene_traffic.hpp"

#include "city/actions/gifts.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/controls/scene_controls.hpp"
#include "view/vehicles/traffic.hpp"

namespace bm {

std::unique_ptr<Traffic> makeTraffic(SceneControls& scene) {
    auto traffic = std::make_unique<Traffic>(scene.map, scene.floatingTexts, scene.settings.debug);
    traffic->balloon.scheduleLaunches();
    traffic->balloon.collected.connect(scene.layers.balloon, [&scene] {
        announceCredit(scene, Currency::Gold, goldPerBalloon);
        scene.cameraControl->resetTouch();
    });
    return traffic;
}

} // namespace bm
