#include "view/overlays/citystats/figures/categories.hpp"

namespace bm::stats {

LandUse landUseOf(BuildingType type) {
    switch (categoryOf(type)) {
    case BuildingType::residential: return LandUse::residential;
    case BuildingType::commercial: return LandUse::commercial;
    case BuildingType::industrial: return LandUse::industrial;
    case BuildingType::community: return LandUse::community;
    case BuildingType::sports: return LandUse::sports;
    case BuildingType::utilities: return LandUse::utilities;
    case BuildingType::transport: return LandUse::transport;
    default: return LandUse::decorations;
    }
}

LandUse landUseOf(const BuildingSpec& kind) {
    if (kind.isTree()) return LandUse::trees;
    if (kind.isLandscape()) return LandUse::landscape;
    return landUseOf(kind.type);
}

std::string nameOf(const Language& language, LandUse use) {
    // translatable
    constexpr EnumArray<LandUse, std::string_view> names{"transportation", "residential", "commercial",  "industrial",
                                                         "community",      "sports",      "utilities",   "transport",
                                                         "trees",          "landscape",   "decorations", "water"};
    return language.translate(names[use]);
}

} // namespace bm::stats
