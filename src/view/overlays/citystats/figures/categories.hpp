/// The rows that the statistics sort the city's buildings into, and the walk over the map that finds them.
#pragma once

#include "city/world/city.hpp"

namespace bm::stats {

/// The rows of the analytics and finance tables.
inline constexpr std::array categories{BuildingType::Residential, BuildingType::Commercial, BuildingType::Industrial,
                                       BuildingType::Community,   BuildingType::Sports,     BuildingType::Utilities,
                                       BuildingType::Transport,   BuildingType::Decorations};

/// Arcologies count as homes.
constexpr BuildingType categoryOf(BuildingType type) {
    return type == BuildingType::Arcologies ? BuildingType::Residential : type;
}

/// The finer rows of the ecology and usage tables.
enum class LandUse {
    Transportation, ///< road, rail and overpass tiles
    Residential,
    Commercial,
    Industrial,
    Community,
    Sports,
    Utilities,
    Transport,
    Trees,
    Landscape,
    Decorations,
    Water,
    Count
};

/// Takes trees and landscape for decorations.
LandUse landUseOf(BuildingType type);
LandUse landUseOf(const BuildingSpec& kind);
std::string nameOf(const Language& language, LandUse use);

/// Calls `visit(anchor, building)` for everything on the map but the padlocks.
template <typename Visitor>
void forEachBuilding(const City& city, Visitor visit) {
    for (const TilePos at : mapTiles) {
        const Building& building = city.map[at].building;
        if (building.isBuilt()) visit(at, building);
    }
}

} // namespace bm::stats
