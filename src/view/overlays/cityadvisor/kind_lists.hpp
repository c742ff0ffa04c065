/// The kinds of building that stand in the city, and those that do not.
#pragma once

#include "city/catalogue/building_kinds.hpp"

#include <optional>
#include <vector>

namespace bm {

struct BuildingSpec;
struct City;

/// The kinds of one type, by unlock level and then by name code. Never empty.
struct KindGroup {
    BuildingType type{};
    std::vector<const BuildingSpec*> kinds;
};

enum class KindList { InCity, NotInCity };

/// Of every type, unless one is given. Trees are not listed.
std::vector<KindGroup> listKinds(const City& city, KindList list, std::optional<BuildingType> only);

} // namespace bm
