/// How the map looks while a network is drawn: what is in the way fades, and for the subway all the surface does.
#pragma once

#include "city/world/pieces.hpp"

namespace bm {

struct SceneContext;

void showNetworkView(SceneContext& scene, Network network);
void hideNetworkView(SceneContext& scene, Network network);

} // namespace bm
