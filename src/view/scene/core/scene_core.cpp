#include "view/scene/core/scene_core.hpp"

#include "city/world/city.hpp"
#include "view/scene/core/backdrop.hpp"
#include "view/scene/core/play_gate.hpp"
#include "view/ui/ui.hpp"

namespace bm {

SceneCore::SceneCore(const SceneServices& services, const Group& view)
    : SceneServices(services), map(art, view), floatingTexts(ui, layers.message), weather(ui, city, layers.weather),
      playGate(std::make_unique<PlayGate>(*this)), backdrop(std::make_unique<Backdrop>(*this)) {}

SceneCore::~SceneCore() = default;

bool SceneCore::isIdle() const {
    return city.screen.uiMode.isIdle() && !ui.scenes.isCovered();
}

} // namespace bm
