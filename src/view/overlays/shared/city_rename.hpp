/// Lets the player give the city another name.
#pragma once

#include "engine/display/label.hpp"

namespace bm {

struct SceneContext;

/// A new name is logged, saved, uploaded, and written into `shownName`.
void askForCityName(SceneContext& scene, const Label& shownName);

} // namespace bm
