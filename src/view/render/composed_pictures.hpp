/// The buildings whose pictures are put together while the game runs: flag poles, car parks and aeroplane stands.
#pragma once

#include "engine/display/picture.hpp"

#include <optional>
#include <string_view>

namespace bm {

struct MapArt;

/// Nothing for a building that has a file of its own. A car park is filled anew each time.
std::optional<Picture> composePicture(MapArt& art, std::string_view name);

} // namespace bm
