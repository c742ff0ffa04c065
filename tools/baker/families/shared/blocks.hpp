/// Whole volumes, with walls, windows and roof, from which most buildings are put together.
#pragma once

#include "kit/kit.hpp"

#include <functional>
#include <optional>
#include <string_view>

namespace bm::baker {

namespace paints {
constexpr Material butter(0xf7dc8c), sky(0xa4cde4), peach(0xf6c9a4), mint(0xb4dcb4), rose(0xeeb0b4), lilac(0xc4b4dc),
    ochre(0xe0a858), timber(0x6a452a), brownstone(0x9a6248, Pattern::Ashlar), darkBrick(0x94452f, Pattern::Brick),
    paleBrick(0xdcb47c, Pattern::Brick), marble(0xeee8dc, Pattern::Ashlar), granite(0xb0aea8, Pattern::Ashlar),
    tinRoof(0x7c94a8, Pattern::Corrugated), brownTiles(0x80563c, Pattern::RoofTiles), straw(0xcca858, Pattern::Gravel);
constexpr Material warmPaving(0xd0b48e, Pattern::Paving), poolDeck(0xe9dcc0, Pattern::Paving), runningTrack(0xc45c40),
    dirt(0xa08c70, Pattern::Gravel), coal(0x383a40, Pattern::Gravel), embers(0xff8020, Pattern::Glow),
    sawnWood(0xe4c088);
} // namespace paints

constexpr Material boarded(const Material& paint) {
    return paint.with(Pattern::Siding);
}
constexpr Material ribbed(const Material& paint) {
    return paint.with(Pattern::Corrugated);
}
constexpr Material panelled(const Material& paint) {
    return paint.with(Pattern::Panels);
}

namespace glazing {
/// A storey so high that a wall has only one row of windows.
constexpr double oneRow = 99;
constexpr WindowGrid sash{.bay = 1.8, .width = 0.8};
constexpr WindowGrid wide{.bay = 2.4, .width = 1.8, .style = {.columns = 3, .rows = 1}};
constexpr WindowGrid fullHeight{.bay = 2.6, .width = 2.1, .height = 1.5, .sill = 0.25, .style = {paints::dark, 3, 1}};
constexpr WindowGrid arched{.width = 0.95, .height = 1.4, .sill = 0.8, .storey = 3, .style = {.isArched = true}};
constexpr WindowGrid works{
    .bay = 2.4, .width = 1.5, .height = 1.3, .sill = 1, .storey = 2.6, .style = {.columns = 4, .rows = 3}};
constexpr WindowGrid blind{.sill = 1000};
constexpr WindowGrid shuttered(const Material& paint) {
    return {.width = 0.75, .height = 1, .sill = 0.65, .style = {.shutters = paint, .hasFlowers = true}};
}
constexpr WindowGrid balconies(const Material& paint, int every = 3, Parapet parapet = Parapet::Solid) {
    return {.bay = 2.1,
            .width = 1.2,
            .style = {.rows = 1},
            .bands = paints::white,
            .balconyEvery = every,
            .balconyColour = paint,
            .parapet = parapet};
}
} // namespace glazing

/// The walls of a volume. With a `door`, it takes the middle bay of the front.
struct Facade {
    Material wall = paints::cream;
    WindowGrid windows = glazing::sash;
    std::optional<Material> door;
};

// Each of these returns the top of its walls.

Rect walls(Model& model, const Box& shape, const Facade& facade);
/// A flat roof, left bare for something to stand on.
Rect terraceBlock(Model& model, const Box& shape, const Facade& facade, const Material& parapet = paints::white);
/// A flat roof with machinery on it.
Rect flatBlock(Model& model, const Box& shape, const Facade& facade, const Material& parapet = paints::white);
/// `pitch` is the roof's height as a share of its span.
Rect gabledBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering, Axis ridge = Axis::X,
                 double pitch = 0.38);
Rect hippedBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering, double pitch = 0.36);
Rect vaultedBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering, Axis ridge = Axis::X);
Rect sawtoothBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering = paints::tinRoof);
Rect mansardBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering = paints::slate);
/// A glass block with a parapet.
Rect officeBlock(Model& model, const Box& shape, const Curtain& curtain);
/// A ground floor of shops, 3 metres high.
Rect shopFloor(Model& model, const Rect& plan, const Material& wall, const Material& accent,
               std::string_view emblemName = {});

// What is added to the front of a volume; `share` is the place along it, from 0 to 1.

void addEntrance(Model& model, const Box& shape, const Material& canopy, double width = 3, double share = 0.5);
void addPortico(Model& model, const Box& shape, double width, double height, const Material& roof,
                const Material& material = paints::white);
void addSign(Model& model, const Box& shape, double z, double size, std::string_view emblemName, const Material& board,
             double share = 0.5);
/// A row of vehicle doors in a frame that stands proud of the wall.
void addGarageDoors(Model& model, const Box& shape, int count, const Material& slats, double height = 2.2);
void addVeranda(Model& model, const Box& shape, const Material& roof, double reach = 1.4);
/// A board on legs, facing +y, for a roof.
void roofSign(Model& model, Vec3 base, double size, std::string_view emblemName, const Material& board);

enum class Belfry { Bells, Clock };
/// A square tower under a pointed roof.
void steeple(Model& model, const Box& shape, const Material& wall, const Material& covering, double spire,
             Belfry belfry = Belfry::Bells);
/// A round tower under a cone.
void turret(Model& model, Vec3 base, double radius, double height, const Material& wall, const Material& covering);
void onionDome(Model& model, Vec3 base, double radius, const Material& covering);
void battlements(Model& model, const Rect& top, const Material& material);
/// A dome of struts; what stands inside shows through `skin` if that is clear.
void ribbedDome(Model& model, Vec3 base, double radius, double height, const Material& skin,
                const Material& struts = paints::white);
/// A glass house with a pitched roof along x, and rows of plants in it.
void glasshouse(Model& model, const Box& shape);

/// The outline of a shaped tower at a share of its height, from 0 to 1, lying at z = 0.
using TowerPlan = std::function<Points(double share)>;
struct TowerSkin {
    Hex tint = 0x2a86cc;
    Material frame = paints::white;
    double band = 0.14;     ///< height of the band at each floor
    double overhang = 0.08; ///< how far that band stands out
    int ribEvery = 1;       ///< every nth corner of the plan carries a rib
    double rib = 0.07;
};
/// Glazes the floors of a tower that tapers, bulges or twists. Returns the height of its roof.
double shapedTower(Model& model, Vec3 base, int floors, const TowerPlan& plan, const TowerSkin& skin);
/// A regular polygon round the origin whose every side is cut into `bays`.
Points facetedPlan(double radius, int sides, double degrees, int bays);

} // namespace bm::baker
