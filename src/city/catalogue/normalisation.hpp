/// Turns a sparse row of the catalogue into a finished one: most figures follow from the price and the type.
#pragma once

#include "city/catalogue/building_spec.hpp"

#include <cstdint>
#include <optional>

namespace bm {

/// A row as it is written in the file.
struct PackagedRow {
    BuildingSpec spec; ///< The keys that are taken as they stand; `price` and `gold` as written.

    // The keys that are derived when the row leaves them out.
    std::optional<std::int64_t> xp;
    std::optional<int> pollution;
    std::optional<int> happiness;
    EnumArray<Resource, std::optional<int>> resources;
};

BuildingSpec normalise(PackagedRow row);

} // namespace bm
