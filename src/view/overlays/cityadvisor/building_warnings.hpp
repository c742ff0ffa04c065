/// The buildings whose needs are not met, and what each of them lacks.
#pragma once

#include "base/tile_pos.hpp"
#include "view/overlays/cityadvisor/advice.hpp"

#include <string>
#include <string_view>
#include <vector>

namespace bm {

class CityMap;
struct BuildingSpec;

/// The most urgent first. Those before `power` concern where the building stands.
enum class WarningCode { ValidRoad, Road, Railway, NearWater, OnWater, Power, Water, Trash, Food, Count };

struct WarningEntry {
    const BuildingSpec* kind = nullptr;
    TilePos anchor;
    std::vector<WarningCode> warnings; ///< in order; never empty

    AdviceTone tone() const;
    std::string text(const Language& language) const;
};

/// A frame name.
std::string_view warningIcon(WarningCode code);

/// Utilities first, since others depend on them; then those that lack the most.
std::vector<WarningEntry> listWarnings(const CityMap& map);

} // namespace bm
