/// The resource that a kind of building is known for, where there is room to name only one.
#pragma once

#include "city/catalogue/building_spec.hpp"

#include <optional>
#include <span>

namespace bm {

/// The first of these resources that the kind produces.
inline std::optional<Resource> firstProduct(const BuildingSpec& kind, std::span<const Resource> order = allResources) {
    for (const Resource resource : order) {
        if (kind.produces(resource)) return resource;
    }
    return std::nullopt;
}

} // namespace bm
