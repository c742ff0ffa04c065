/// The resource that a kind of building is known for, where there is room to name only one.
#pragma once

#include "city/catalogue/building_spec.hpp"

#include <optional>

namespace bm {

/// No kind in the catalogue produces more than one.
inline std::optional<Resource> firstProduct(const BuildingSpec& kind) {
    for (const Resource resource : allResources) {
        if (kind.produces(resource)) return resource;
    }
    return std::nullopt;
}

} // namespace bm
