#include "view/scene/scene_core.hpp"

#include "city/world/city.hpp"
#include "view/ui/ui.hpp"

namespace bm {

SceneCore::SceneCore(const SceneServices& services, const Group& view)
    : SceneServices(services), map(art, view), floatingTexts(ui, layers.message), weather(ui, city, layers.weather) {}

bool SceneCore::isIdle() const {
    return city.screen.uiMode.isIdle() && !ui.scenes.isCovered();
}

} // namespace bm
