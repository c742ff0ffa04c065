/// What the heat map adds to a tile: a tint on its land and a bar on its building.
#pragma once

#include "view/render/render_context.hpp"

namespace bm {

/// In the graph layer, blended towards the tile's neighbours. Dead where the layer on show has nothing to say.
Group addLandTint(const RenderContext& context, TilePos at);

/// On the middle of the footprint. Dead unless the layer asks for one and the player is in advanced mode.
Image addLevelBar(const RenderContext& context, TilePos anchor, const Group& building);

/// 0 to 10, for a strength from 0 to 1.
int barLevel(double strength);

} // namespace bm
