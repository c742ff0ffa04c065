/// Hangs the traffic into the city scene.
#pragma once

#include <memory>

namespace bm {

class Traffic;
struct SceneControls;

/// With the first balloon on its way, and the HUD ready to announce its gold.
std::unique_ptr<Traffic> makeTraffic(SceneControls& scene);

} // namespace bm
