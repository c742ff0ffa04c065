#include "view/render/eye_tool_look.hpp"

namespace bm {

namespace {

/// An arcology is also a home, and a place of work of one of the two kinds.
bool belongsTo(const BuildingSpec& kind, BuildingType category) {
    if (kind.type == category) return true;
    if (kind.type != BuildingType::Arcologies) return false;
    const BuildingType work =
        kind.employment == Employment::Commercial ? BuildingType::Commercial : BuildingType::Industrial;
    return category == BuildingType::Residential || category == work;
}

} // namespace

EyeLook eyeLookOf(const BuildingSpec& kind, std::optional<BuildingType> category) {
    if (kind.isTree()) return EyeLook::HalfTree;
    if (!category) return kind.onRoad ? EyeLook::Plain : EyeLook::Colored;
    return kind.isRunway || kind.isTaxiway || belongsTo(kind, *category) ? EyeLook::Plain : EyeLook::Faded;
}

} // namespace bm
