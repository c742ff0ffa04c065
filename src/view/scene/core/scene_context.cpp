#include "view/scene/core/scene_context.hpp"

#include "city/world/city.hpp"
#include "view/ui/ui.hpp"

namespace bm {

bool SceneContext::isIdle() const {
    return city.screen.uiMode.isIdle() && !ui.scenes.isCovered();
}

} // namespace bm
