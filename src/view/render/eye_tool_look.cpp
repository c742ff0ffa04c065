#include "view/render/eye_tool_look.hpp"

namespace bm {

namespace {

/// An arcology is also a home, and a place of work of one of the two kinds.
bool belongsTo(const BuildingSpec& kind, BuildingType category) {
    if (kind.type == category) return true;
    if (kind.type != BuildingType::arcologies) return false;
    const BuildingType work =
        kind.employment == Employment::commercial ? BuildingType::commercial : BuildingType::industrial;
    return category == BuildingType::residential || category == work;
}

} // namespace

EyeLook eyeLookOf(const BuildingSpec& kind, std::optional<BuildingType> category) {
    if (kind.isTree()) return EyeLook::halfTree;
    if (!category) return kind.onRoad ? EyeLook::plain : EyeLook::coloured;
    return kind.isRunway || kind.isTaxiway || belongsTo(kind, *category) ? EyeLook::plain : EyeLook::faded;
}

} // namespace bm
