#include "view/scene/controls/scene_controls.hpp"

#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/controls/message_bar.hpp"

namespace bm {

SceneControls::SceneControls(const SceneServices& services, const Group& view)
    : SceneCore(services, view), cameraControl(std::make_unique<CameraControl>(*this)),
      mapControls(std::make_unique<MapControls>(*this, *cameraControl)),
      messageBar(std::make_unique<MessageBar>(*this, *cameraControl)) {}

SceneControls::~SceneControls() = default;

} // namespace bm
