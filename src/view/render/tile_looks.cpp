#include "view/render/tile_looks.hpp"

#include "base/enum_array.hpp"
#include "engine/display/group.hpp"

namespace bm {

Wash Wash::of(Tint tint) {
    constexpr EnumArray<Tint, Color> colors{{black, {0.6, 0.1, 0.1}, {0, 0.6, 0}, {0.8, 0.4, 0}, {0.7, 0.7, 0}}};
    return tint == Tint::Clear ? Wash{} : Wash{"colouriseflat", colors[tint]};
}

void setFill(const DisplayObject& graphic, const Wash& wash) {
    if (const Group group = Group::from(graphic)) {
        for (const DisplayObject& child : group.children()) setFill(child, wash);
    } else {
        graphic.setEffect(wash.effect, {{"r", wash.color.r}, {"g", wash.color.g}, {"b", wash.color.b}});
    }
}

void addTint(const DisplayObject& graphic, Tint tint) {
    setFill(graphic, Wash::of(tint));
}

Color eyeToolColor(BuildingType type) {
    switch (type) {
    case BuildingType::Residential: return {0, 0.8, 0};
    case BuildingType::Commercial: return {0.3, 0.5, 1};
    case BuildingType::Industrial: return {0.8, 0.8, 0};
    case BuildingType::Community: return {1, 0.5, 0};
    case BuildingType::Sports: return {0.7, 0.4, 0.8};
    case BuildingType::Decorations: return {0, 0.3, 0};
    case BuildingType::Utilities: return {0.5, 0, 0.5};
    case BuildingType::Transport: return {0.8, 0, 0};
    case BuildingType::Arcologies: return Color::grey(0.25);
    default: return Color::grey(0.5);
    }
}

} // namespace bm
