/// The dust and debris of building, demolishing and buying land. Each effect removes itself.
#pragma once

#include "view/render/render_context.hpp"

#include <string_view>

namespace bm {

/// A cloud of the named particles on a tile, at the depth of `anchor`.
void raiseDust(const RenderContext& context, std::string_view name, TilePos at, TilePos anchor);

/// Copies of the tile's building and span crumble where they stood. `texture` names a car park's variant.
void burstApart(const RenderContext& context, TilePos at, std::string_view texture);

} // namespace bm
