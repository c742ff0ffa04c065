/// How the eye tool shows a building.
#pragma once

#include "city/catalogue/building_spec.hpp"

#include <cstdint>
#include <optional>

namespace bm {

enum class EyeLook : std::uint8_t {
    Plain,
    HalfTree, ///< a tree at half its alpha
    Colored,  ///< only a diamond in the colour of its type, with its level
    Faded,    ///< a grey ghost on a grey diamond
};

/// With the eye tool on; without a category it is looking at all of them.
EyeLook eyeLookOf(const BuildingSpec& kind, std::optional<BuildingType> category);

} // namespace bm
