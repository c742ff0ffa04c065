/// The plain values with which tools and data views ask for tiles to be coloured.
#pragma once

#include "base/color.hpp"
#include "base/constants.hpp"
#include "base/grid.hpp"
#include "base/vec2.hpp"
#include "city/catalogue/building_kinds.hpp"

#include <cmath>
#include <cstdint>
#include <string_view>

namespace bm {

class DisplayObject;

enum class Tint : std::uint8_t { Clear, Red, Green, Orange, Yellow, Count };

/// One of the effects that grey a picture and lay a colour over it. Without a name it is no effect at all.
struct Wash {
    std::string_view effect;
    Color color = black;

    static Wash of(Tint tint);
    bool operator==(const Wash&) const = default;
};

/// Sets it on an image, or on every image within a group.
void setFill(const DisplayObject& graphic, const Wash& wash);

/// Colours an image, or every image within a group, flatly. `clear` takes any effect off.
void addTint(const DisplayObject& graphic, Tint tint);

/// The colour of a building's diamond in the eye tool.
Color eyeToolColor(BuildingType type);

/// A quarter of a tile's diamond, and the two neighbours that meet at its corner.
struct TileQuarter {
    Vec2 offset;
    TilePos first;
    TilePos second;
};

inline constexpr TileQuarter tileQuarters[] = {
    {{0, -tileH / 4}, {-1, 0}, {0, -1}},
    {{tileW / 4, 0}, {1, 0}, {0, -1}},
    {{0, tileH / 4}, {1, 0}, {0, 1}},
    {{-tileW / 4, 0}, {-1, 0}, {0, 1}},
};

inline constexpr Color heatGood{0, 0.5, 0};
inline constexpr Color heatBad{0.75, 0, 0};

struct HeatCell {
    double value = 0;    ///< -1 to 1
    bool isBad = false;  ///< red, not green
    bool addBar = false; ///< the building anchored here gets a level bar in advanced mode

    Color color() const { return isBad ? heatBad : heatGood; }
    double strength() const { return std::abs(value); }
    /// For whatever stands on the tile.
    Wash wash() const { return {"colourise", mix(black, color(), strength())}; }
};

/// One layer of the heat map.
struct HeatLayer {
    Grid<HeatCell> cells;
    bool colorLand = true;
};

} // namespace bm
