/// A kind's name in a card's title band, with the switches that rename it and make it a favourite.
#pragma once

#include "engine/display/group.hpp"

#include <functional>

namespace bm {

struct BuildingSpec;
struct SceneContext;

void addKindHeader(SceneContext& scene, const Group& card, Vec2 cardSize, const BuildingSpec& kind,
                   std::function<void()> onRenamed = {});

} // namespace bm
