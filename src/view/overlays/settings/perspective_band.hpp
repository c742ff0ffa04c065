/// The slider for the map's perspective. While it is dragged, the settings make way for the live city.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

/// `screen` is what fades out meanwhile; the band is lifted into the group that holds it.
void addPerspectiveBand(SceneContext& scene, const Group& parent, const Group& screen, Vec2 at, double width);

} // namespace bm
