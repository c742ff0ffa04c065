#include "view/overlays/citystats/figures/categories.hpp"

namespace bm::stats {

LandUse landUseOf(const BuildingSpec& kind) {
    if (kind.isTree()) return Cover::Trees;
    if (kind.isLandscape()) return Cover::Landscape;
    return categoryOf(kind.type);
}

std::string nameOf(const Language& language, LandUse use) {
    // translatable
    constexpr EnumArray<Cover, std::string_view> coverNames{"transportation", "trees", "landscape", "water"};
    const Cover* cover = std::get_if<Cover>(&use);
    return language.translate(cover ? coverNames[*cover] : toText(std::get<BuildingType>(use)));
}

} // namespace bm::stats
