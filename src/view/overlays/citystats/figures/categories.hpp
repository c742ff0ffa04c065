/// The rows that the statistics sort the city's buildings into, and the walk over the map that finds them.
#pragma once

#include "city/world/city.hpp"

namespace bm::stats {

/// The rows of the analytics and finance tables.
inline constexpr std::array categories{BuildingType::residential, BuildingType::commercial, BuildingType::industrial,
                                       BuildingType::community,   BuildingType::sports,     BuildingType::utilities,
                                       BuildingType::transport,   BuildingType::decorations};

/// Arcologies count as homes.
constexpr BuildingType categoryOf(BuildingType type) {
    return type == BuildingType::arcologies ? BuildingType::residential : type;
}

/// The finer rows of the ecology and usage tables.
enum class LandUse {
    transportation, ///< road, rail and overpass tiles
    residential,
    commercial,
    industrial,
    community,
    sports,
    utilities,
    transport,
    trees,
    landscape,
    decorations,
    water,
    count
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
