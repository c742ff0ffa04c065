#include "view/overlays/citystats/figures/categories.hpp"

namespace bm::stats {

LandUse landUseOf(BuildingType type) {
    switch (categoryOf(type)) {
    case BuildingType::Residential: return LandUse::Residential;
    case BuildingType::Commercial: return LandUse::Commercial;
    case BuildingType::Industrial: return LandUse::Industrial;
    case BuildingType::Community: return LandUse::Community;
    case BuildingType::Sports: return LandUse::Sports;
    case BuildingType::Utilities: return LandUse::Utilities;
    case BuildingType::Transport: return LandUse::Transport;
    default: return LandUse::Decorations;
    }
}

LandUse landUseOf(const BuildingSpec& kind) {
    if (kind.isTree()) return LandUse::Trees;
    if (kind.isLandscape()) return LandUse::Landscape;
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
