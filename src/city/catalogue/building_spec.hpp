/// One kind of building: a row of the catalogue with every default filled in and every figure derived.
#pragma once

#include "base/enum_array.hpp"
#include "base/text_key.hpp"
#include "city/catalogue/building_kinds.hpp"
#include "city/catalogue/building_names.hpp"

#include <cstdint>
#include <optional>
#include <string>

namespace bm {

struct BuildingSpec {
    std::string name;         ///< The unique code: "r1", "m26". Whatever begins with "l" is landscape, with "t" a tree.
    std::string displayName;  ///< Lower-case English, translated when shown; or the player's own name for the kind.
    std::string originalName; ///< The catalogue's `displayName`, so that a rename can be undone.
    BuildingType type = BuildingType::Admin;
    int index = 0; ///< Position in `Catalogue::buildings()`, from 0.

    // The picture, in map units, and the side of the square footprint, 1 to 4 tiles.
    int width = 100;
    int height = 50;
    int size = 1;

    // Getting one.
    std::int64_t price = 0; ///< 0 for a gold or premium row.
    int gold = 0;           ///< 0 for a money row.
    std::int64_t xp = 0;
    int unlock = 0; ///< The level from which it is on offer.
    bool display = true;
    bool isNew = false;
    bool isPremium = false;
    bool isSpecial = false;
    std::optional<SearchTag> search;

    // What it does for the city.
    int residential = 0;
    int jobs = 0;
    Employment employment = Employment::Industrial; ///< Arcologies only.
    EnumArray<Resource, int> resources{};           ///< Positive produces, negative consumes.
    int pollution = 0;                              ///< Negative cleans.
    int happiness = 0;
    std::optional<CityService> cityService;
    int radius = 0;
    std::optional<TransportKind> transport;
    double transportModifier = 0;

    // What it earns.
    int timeToYield = 0; ///< Seconds; above 0 whenever there is a yield.
    std::int64_t yield = 0;
    int yieldGold = 0;

    // Where it may stand.
    bool needsRoad = false;
    bool needsRailway = false;
    bool nextToWater = false;
    bool onRoad = false;
    bool onWater = false;
    bool isRunway = false;
    bool isTaxiway = false;
    bool hasSubway = false;

    // How it is drawn.
    std::string emitter; ///< A particle effect ("geyser"), or empty.
    float emitterX = 0;  ///< Units from the centre of the anchor tile.
    float emitterY = 0;
    int roadPiece = 0; ///< The road frame under it on cards, or 0.
    bool needsBase = false;
    std::string shader; ///< A fill effect for cards, or empty.

    /// For `translate`. Some kinds are called as something else in the game is, such as the storage "warehouse".
    TextKey nameKey() const { return {displayName, "building"}; }

    bool needs(Resource resource) const { return resources[resource] < 0; }
    bool produces(Resource resource) const { return resources[resource] > 0; }

    bool isPadlock() const { return type == BuildingType::Admin; }
    bool isCityService() const { return cityService.has_value(); }
    bool isTree() const { return isBuildingATree(name); }
    bool isLandscape() const { return isBuildingALandscape(name); }
    bool isDecoration() const { return isBuildingADecoration(name); }
    bool isFlag() const { return isBuildingAFlag(name); }
    bool isCarpark() const { return isBuildingACarpark(name); }

    /// The estimated bytes of texture memory that the picture takes.
    std::int64_t vram() const { return std::int64_t{width} * height * 16; }
};

} // namespace bm
