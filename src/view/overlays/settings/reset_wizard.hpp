/// Four pages on which the player chooses how to start over, and on what land.
#pragma once

#include "engine/display/group.hpp"
#include "view/ui/scenes/overlay_result.hpp"

#include <functional>

namespace bm {

struct MapArt;

/// It ends with `parent`, and its choices end with it. `onConfirm` is given exactly the terrain that was previewed.
void showResetWizard(MapArt& art, const Group& parent, std::function<void(const results::Reset&)> onConfirm);

} // namespace bm
