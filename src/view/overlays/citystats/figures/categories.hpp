/// The rows that the statistics sort the city's buildings into, and the walk over the map that finds them.
#pragma once

#include "city/world/city.hpp"

#include <array>
#include <string>
#include <variant>

namespace bm::stats {

/// The rows of the analytics and finance tables.
inline constexpr std::array categories{BuildingType::Residential, BuildingType::Commercial, BuildingType::Industrial,
                                       BuildingType::Community,   BuildingType::Sports,     BuildingType::Utilities,
                                       BuildingType::Transport,   BuildingType::Decorations};

/// Arcologies count as homes.
constexpr BuildingType categoryOf(BuildingType type) {
    return type == BuildingType::Arcologies ? BuildingType::Residential : type;
}

/// What covers the land besides buildings. `Transportation` is road, rail and overpass tiles.
enum class Cover { Transportation, Trees, Landscape, Water, Count };

/// A row of the ecology and usage tables.
using LandUse = std::variant<BuildingType, Cover>;

template <typename Row>
struct PerLandUse {
    EnumArray<BuildingType, Row> byType{};
    EnumArray<Cover, Row> byCover{};

    Row& operator[](LandUse use) { return rowOf(*this, use); }
    const Row& operator[](LandUse use) const { return rowOf(*this, use); }

private:
    static auto& rowOf(auto& rows, LandUse use) {
        const Cover* cover = std::get_if<Cover>(&use);
        return cover ? rows.byCover[*cover] : rows.byType[std::get<BuildingType>(use)];
    }
};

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
