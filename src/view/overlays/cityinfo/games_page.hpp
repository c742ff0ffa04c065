/// The maker's other games, as a strip of cards that lead to their store pages.
#pragma once

#include "city/online/replies.hpp"
#include "engine/display/group.hpp"

#include <vector>

namespace bm {

struct SceneContext;

void buildGamesPage(SceneContext& scene, const Group& page, Vec2 size, const std::vector<OtherGame>& games);

} // namespace bm
