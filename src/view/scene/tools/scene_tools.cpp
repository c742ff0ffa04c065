#include "view/scene/tools/scene_tools.hpp"

#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/tools.hpp"

namespace bm {

SceneTools::SceneTools(const SceneServices& services, const Group& view)
    : SceneControls(services, view), highlights(std::make_unique<Highlights>(*this, *cameraControl)),
      eyeTool(std::make_unique<EyeTool>(*this)), placement(std::make_unique<Placement>(*this)),
      tools(std::make_unique<Tools>(*this)) {}

SceneTools::~SceneTools() = default;

} // namespace bm
