/// The two pages of the city information that need no server. `size` is that of the page.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

void buildProgressPage(SceneContext& scene, const Group& page, Vec2 size);

void buildStatisticsPage(SceneContext& scene, const Group& page, Vec2 size);

} // namespace bm
