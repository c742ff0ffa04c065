// Shops on a single tile. Each has its own shape, its own display and something to know it by.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// A kiosk has the ground floor only and carries a sign or mascot on its roof. The other kinds get
// an upper floor.
enum class Premises { Kiosk, FlatAbove, Gabled, Hipped, Mansard };

/// Placed at the origin, facing +y.
using Prop = void (*)(Model&);

// The entries at the end fill these fields by position, so their order matters. The display is
// called without a check and must be set; the mascot may be null, and is drawn for kiosks only.
struct Shop {
    Premises premises;
    Material wall, accent;
    std::string_view emblem;
    Prop display;          ///< stands on the pavement on both sides of the door
    Prop mascot = nullptr; ///< stands on a kiosk's roof in place of a sign
};

void tables(Model& model) {
    parasol(model, {}, model.pick({red, teal, orange}));
}

void produce(Model& model) {
    for (const double x : {-0.5, 0.5})
        for (const double y : {-0.5, 0.3}) produceCrate(model, {x, y});
}

void fishOnIce(Model& model) {
    box(model, {-1.1, -0.55, 0, 2.2, 1.1, 0.5}, boarded(blue), 0xe4f4fc);
    for (const Vec3& spot : spaced({-1, 0, 0.58}, {1, 0, 0.58}, 4)) {
        // The colour is drawn once per fish, so that body and tail match.
        const Material scales = model.pick({Material(0x5880a8), Material(0xf08060)});
        // The fish are centred at 0.58 with a half height of 0.1, so they sink 0.02 into the ice,
        // whose top is at 0.5.
        ellipsoid(model, spot, {0.16, 0.36, 0.1}, scales);
        triangle(model, spot - Vec3{0, 0.25}, spot - Vec3{0.17, 0.52}, spot - Vec3{-0.17, 0.52}, scales);
    }
}

void blooms(Model& model) {
    flowerBed(model, {-1.1, -0.7, 2.2, 0.7});
    flowerBed(model, {-1.1, 0.1, 2.2, 0.7});
}

void seat(Model& model) {
    bench(model, {-0.4, 0});
    planter(model, {0.9, 0});
}

void streetTree(Model& model) {
    rim(model, {-0.5, -0.2, 0, 1, 1, 0.2}, 0.12, white);
    poplar(model, {0, 0.3}, 0.42, Foliage::Lime);
}

void wares(Model& model) {
    // The range ends at 0.8 because each item is 0.2 wide and placed by its left side, so none
    // passes the table's edge at 1.
    box(model, {-1, -0.4, 0, 2, 0.8, 0.5}, wood);
    for (const Vec3& spot : spaced({-1, -0.3}, {0.8, -0.3}, 7))
        box(model, {spot.x, spot.y, 0.5, 0.2, 0.55, model.random(0.2, 0.45)}, brightPaint(model));
}

void bicycles(Model& model) {
    for (const double y : {-0.4, 0.4}) emblem(model, "pedal_bike", {y, y, 0.55}, 1.5, brightPaint(model), 0.08);
}

void balloons(Model& model) {
    for (int i = 0; i < 6; ++i) {
        // The end point is kept so that string and balloon meet. All strings start from the same
        // spot on the ground.
        const Vec3 top = up * 1.7 + model.randomDirection() * 0.45;
        rod(model, {}, top, 0.012, white);
        ball(model, top, 0.26, brightPaint(model));
    }
}

void barberPole(Model& model) {
    // Odd rings are white, and even ones alternate: 0, 4 and 8 are red, 2 and 6 blue. Nine rings
    // of 0.2 make 1.8, and the ball caps them.
    for (int i = 0; i < 9; ++i) cylinder(model, up * (0.2 * i), 0.17, 0.2, i % 2 ? white : i % 4 ? blue : red);
    ball(model, up * 1.9, 0.22, chrome);
}

void giantCup(Model& model) {
    // One profile makes saucer and cup: out to the saucer's rim at 1.9, back in to 0.8, up the
    // wall to 2, then over the lip and down inside to 1.7. The drink at 1.8 hides where the inner
    // wall stops.
    lathe(model, {}, {{0.8, 0}, {1.9, 0.3}, {0.8, 0.25}, {1.2, 0.9}, {1.35, 2}, {1.2, 2}, {1.2, 1.7}}, white);
    disc(model, up * 1.8, 1.2, timber);
    steam(model, up * 2, 0.5);
    // The frame tips what follows on its side, so that the flat ring becomes an upright handle. It
    // comes last because the cup has to be drawn without it.
    const auto upright = model.rolled({1.4, 0, 1.25}, 90);
    ring(model, {}, 0.5, 0.14, white);
}

void giantCone(Model& model) {
    tube(model, {}, up * 2.3, 0.25, 0.95, ochre.with(Pattern::Brick));
    ball(model, up * 2.6, 1, pink);
    ball(model, up * 3.6, 0.82, cream);
    ball(model, up * 4.5, 0.22, red);
}

void giantDoughnut(Model& model) {
    box(model, {-0.8, -0.5, 0, 1.6, 1, 0.5}, white);
    const auto upright = model.rolled(up * 2.2, -90);
    ring(model, {}, 1.25, 0.62, ochre);
    // In the tipped frame up points out of the front, so moving the icing by 0.16 brings it
    // forward over the dough.
    ring(model, up * 0.16, 1.25, 0.56, pink);
    // Steps of 9 degrees take the 40 sprinkles once round. The icing's surface lies at 0.72 on its
    // crest and about 0.66 at radii 1 and 1.5, so balls of 0.07 at 0.68 touch it throughout.
    for (int i = 0; i < 40; ++i)
        ball(model, polar(model.random(1, 1.5), i * 9, 0.68), 0.07, model.pick({white, yellow, teal}));
}

void giantFish(Model& model) {
    constexpr Material scales(0x4898d8, Pattern::Metal, 0.8);
    cylinder(model, {}, 0.15, 1.2, steel);
    const auto turned = model.at(up * 2, -25);
    // This tilt is applied within the turn made just before, so the order of the two matters. The
    // post is drawn earlier and stays upright.
    const auto leaping = model.pitched({}, -18);
    ellipsoid(model, {}, {2, 0.55, 1}, scales);
    // The belly is 0.56 wide against the body's 0.55 and sits 0.25 lower, so white shows on the
    // underside while the back stays blue.
    ellipsoid(model, {-0.1, 0, -0.25}, {1.75, 0.56, 0.78}, white);
    triangle(model, {1.6, 0}, {3, 0, 1}, {3, 0, -1}, orange);
    triangle(model, {-0.7, 0, 0.85}, {0.6, 0, 1.7}, {1.1, 0, 0.7}, orange);
    ball(model, {-1.3, 0.33, 0.3}, 0.17, black);
}

void giantGuitar(Model& model) {
    constexpr Material varnish(0xe08028, Pattern::Plain, 0.6);
    // The guitar is modelled lying flat, its thickness along z and its neck towards -y. These two
    // frames stand it up and lean it, and both must last until the strings are drawn.
    const auto leaning = model.pitched(up * 1.3, -18);
    const auto upright = model.rolled({}, -90);
    cylinder(model, {}, 1.3, 0.5, varnish);
    // The overlapping discs are 0.5, 0.51 and 0.53 thick, so each later one shows clearly above
    // the last and no two tops share a plane.
    cylinder(model, {0, -1.4}, 0.98, 0.51, varnish);
    cylinder(model, {0, -0.9}, 0.42, 0.53, black);
    box(model, {-0.19, -4.2, 0.3, 0.38, 2.9, 0.28}, timber);
    box(model, {-0.32, -4.9, 0.25, 0.64, 0.8, 0.3}, varnish);
    box(model, {-0.5, 0.3, 0.5, 1, 0.22, 0.08}, timber);
    for (const double x : {-0.1, 0.1}) rod(model, {x, 0.4, 0.6}, {x, -4.3, 0.6}, 0.025, white);
}

void giantBlocks(Model& model) {
    box(model, {-1.6, -0.7, 0, 1.4, 1.4, 1.4}, red);
    box(model, {0.1, -0.6, 0, 1.4, 1.4, 1.4}, green);
    // The top block spans x -0.7 to 0.7, across the gap between the lower two, and rests at 1.4,
    // their height. The star sits on its front face at y 0.8.
    box(model, {-0.7, -0.6, 1.4, 1.4, 1.4, 1.4}, yellow);
    emblem(model, "star", {0, 0.8, 2.1}, 1.2, red);
}

void giantGem(Model& model) {
    cylinder(model, {}, 0.7, 0.5, gold);
    // Eight sides instead of a smooth turn give the gem its facets. Its point starts at 0.3,
    // inside the pedestal that reaches 0.5, so it looks set into the gold.
    lathe(model, up * 0.3, {{0, 0}, {1.6, 1.9}, {1, 2.6}, {0, 2.6}}, {0x8cdcf4, Pattern::Metal, 1}, 8);
}

void giantBowl(Model& model) {
    lathe(model, {}, {{0.8, 0}, {0.8, 0.2}, {1.5, 0.8}, {1.75, 1.6}, {1.6, 1.6}}, red);
    for (const double radius : {0.3, 0.7, 1.1, 1.45}) ring(model, up * 1.45, radius, 0.19, butter);
    // The chopsticks start 0.6 apart in the bowl and end 1.2 apart, at y -1.6 and -0.4, so they
    // spread as they rise.
    for (const double y : {-0.3, 0.3}) rod(model, {0, y, 1.4}, {1.6, y * 2 - 1, 3.4}, 0.07, timber);
}

void upperFloor(Model& model, const Rect& top, const Shop& look) {
    const Facade facade{look.wall, {.width = 0.8, .height = 1, .sill = 0.8, .style = {.hasFlowers = true}}};
    const Box body = top.tall(2.3);
    switch (look.premises) {
    case Premises::FlatAbove: flatBlock(model, body, facade); break;
    case Premises::Gabled: gabledBlock(model, body, facade, model.pick({redTiles, slate}), Axis::Y); break;
    case Premises::Hipped: hippedBlock(model, body, facade, model.pick({orangeTiles, greenTiles})); break;
    case Premises::Mansard: mansardBlock(model, body, facade); break;
    // Both ways out of this case return, so a kiosk never reaches the wall sign after the switch,
    // which needs the upper floor's body.
    case Premises::Kiosk:
        flatRoof(model, top, look.accent);
        airConditioner(model, top.point(0.15, 0.25));
        if (!look.mascot) return roofSign(model, top.point(0.5, 0.7), 2.2, look.emblem, look.accent);
        const auto frame = model.at(top.centre());
        return look.mascot(model);
    }
    addSign(model, body, -0.55, 2.1, look.emblem, look.accent);
}

void shop(Model& model, const Shop& look) {
    streetPlot(model);
    // The ground floor is an argument here, so it is built first, and its returned top carries the
    // upper floor. With a mascot on the roof the emblem moves to the ground floor; otherwise the
    // name passed is empty.
    upperFloor(model, shopFloor(model, {1.1, 1.2, 6.6, 5.5}, look.wall, look.accent, look.mascot ? look.emblem : ""),
               look);
    // The same display is built twice, each time in its own frame in front of the shop. Props that
    // draw random colours or sizes can therefore differ between the two sides.
    for (const double x : {2.0, 7.3}) {
        const auto frame = model.at({x, 8.6});
        look.display(model);
    }
}

} // namespace

void addShops(Family& family) {
    using enum Premises;
    family.building("c1", shop, Shop{Gabled, butter, timber, "bakery_dining", tables});
    family.building("c2", shop, Shop{Kiosk, cream, green, "local_cafe", tables, giantCup});
    family.building("c3", shop, Shop{FlatAbove, brick, green, "eco", produce});
    family.building("c4", shop, Shop{Hipped, white, pink, "local_florist", blooms});
    family.building("c5", shop, Shop{Kiosk, white, red, "content_cut", barberPole});
    family.building("c6", shop, Shop{Mansard, darkBrick, navy, "menu_book", wares});
    family.building("c7", shop, Shop{Kiosk, mint, pink, "icecream", tables, giantCone});
    family.building("c8", shop, Shop{Hipped, ochre, red, "local_pizza", tables});
    family.building("c9", shop, Shop{FlatAbove, white, green, "local_pharmacy", seat});
    family.building("c10", shop, Shop{Kiosk, butter, blue, "smart_toy", balloons, giantBlocks});
    family.building("c11", shop, Shop{Kiosk, boarded(sky), blue, "set_meal", fishOnIce, giantFish});
    family.building("c12", shop, Shop{Kiosk, paleBrick, orange, "pedal_bike", bicycles});
    family.building("c13", shop, Shop{Kiosk, white, purple, "local_cafe", seat, giantDoughnut});
    family.building("c14", shop, Shop{Kiosk, lilac, dark, "music_note", wares, giantGuitar});
    family.building("c15", shop, Shop{Mansard, rose, dark, "checkroom", streetTree});
    family.building("c16", shop, Shop{Kiosk, boarded(wood), red, "ramen_dining", tables, giantBowl});
    family.building("c17", shop, Shop{Gabled, brick, dark, "sports_bar", tables});
    family.building("c18", shop, Shop{Kiosk, marble, navy, "diamond", streetTree, giantGem});
    family.building("c19", shop, Shop{Hipped, peach, teal, "pets", seat});
    family.building("c20", shop, Shop{Mansard, sky, teal, "visibility", streetTree});
}

} // namespace bm::baker
