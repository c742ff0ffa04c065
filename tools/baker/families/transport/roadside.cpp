// What stands on or over a road. Each is built for a road along y, about the centre of its tile.
#include "kit/kit.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;

/// How far from the centre line the posts stand.
constexpr double roadVerge = 3.5, highwayVerge = 4.65;

// Only the shelter on the negative x side is built here, with its open side towards the road. All
// coordinates are about the tile's centre, because busStop makes the opposite one by turning this
// one.
void shelter(Model& model) {
    box(model, {-4.75, -1.6, 1.6, 1.35, 3.2, 0.12}, red);
    for (const double y : {-1.5, 0.0, 1.5}) cylinder(model, {-4.6, y}, 0.05, 1.6, dark);
    quad(model, {{{-4.6, -1.5, 0.2}, {-4.6, 1.5, 0.2}, {-4.6, 1.5, 1.6}, {-4.6, -1.5, 1.6}}},
         {0x8cd0ec, Pattern::Clear, 0.45});
    box(model, {-4.6, -1.55, 0.15, 0.9, 0.1, 1.4}, yellow);
    bench(model, {-4.25, 0.4}, -90);
    person(model, {-3.5, -0.6});
    signPost(model, {-3.3, 2.5}, 2, 0.75, "directions_bus", blue);
    stripe(model, {{-2.7, -2.6}, {-1.9, -1.9}, {-1.9, 1.9}, {-2.7, 2.6}}, 0.1, yellow);
}

void busStop(Model& model) {
    // A half turn maps (x, y) to (-x, -y), so the second shelter is not a mirror image: its sign,
    // at (-3.3, 2.5) on the first, comes to (3.3, -2.5).
    for (const double degrees : {0, 180}) {
        const auto frame = model.at({}, degrees);
        shelter(model);
    }
}

void tollBooth(Model& model) {
    for (const double side : bothSides) {
        // The side serves as a sign that mirrors the parts about the centre line. For side = 1 the
        // booth runs from x = 3.1 to 4.3, centred on the column at 3.7.
        const Box booth{side * 3.7 - 0.6, -0.9, 0, 1.2, 1.8, 1.7};
        box(model, booth, white);
        onWalls(model, booth, [&](const Wall& wall) {
            window(model, {wall.length / 2, 0.75, wall.length - 0.4, 0.7}, {.rows = 1});
        });
        cylinder(model, {side * 3.7, 0}, 0.14, 2.9, steel);
        for (int i = 0; i < 6; ++i) {
            // The barrier is drawn raised, as six short rods in alternating red and white. For
            // side = 1 it climbs from (2.9, 0.6) in x and z to (1.7, 2.28), which stays below the
            // canopy at 2.8. The y offset also changes sign, so the two barriers are at opposite
            // ends of their booths.
            const Vec3 pivot{side * 2.9, -side * 1.3, 0.6}, step{-side * 0.2, 0, 0.28};
            rod(model, pivot + step * i, pivot + step * (i + 1), 0.06, i % 2 ? white : red);
        }
    }
    const Box canopy{-4.5, -1.2, 2.8, 9, 2.4, 0.3};
    box(model, canopy, white);
    hipRoof(model, canopy.top().inset(0.1), {.covering = {0x3470b0, Pattern::RoofTiles}, .height = 0.7, .eaves = 0.1});
    // The canopy's front face is at y = 1.2, so this frame holds the sign 0.05 clear of it.
    const auto front = model.at({0, 1.25});
    sign(model, {0, 2.75, 1.3, 1.1}, "paid", yellow, navy);
    for (const double side : bothSides) ball(model, {side * 1.6, 0, 3}, 0.16, {0x38f070, Pattern::Glow});
}

void gantry(Model& model, double verge) {
    for (const double side : bothSides) cylinder(model, {side * verge, 0}, 0.14, 3.5, steel);
    lattice(model, {-verge, 0, 3.2}, {verge, 0, 3.2}, 0.5, 0.5, steel);
}

void signGantry(Model& model, double verge, Material board) {
    gantry(model, verge);
    const auto front = model.at({0, 0.3});
    // Centres at 0.45 and widths of 0.75 of the verge leave a gap of 0.15 between the boards and
    // keep their outer edges at 0.825, inside the posts, for a road and a highway alike.
    sign(model, {-verge * 0.45, 2.6, verge * 0.75, 1.35}, "location_city", board);
    sign(model, {verge * 0.45, 2.6, verge * 0.75, 1.35}, "flight", blue);
}

void signalGantry(Model& model) {
    gantry(model, highwayVerge);
    const auto front = model.at({0, 0.3});
    for (const double x : {-3.2, -1.35, 1.35, 3.2}) {
        box(model, Opening{x, 2.65, 1.2, 1.1}.slab(0.2), black);
        // The sign of x decides both symbol and colour: the two lanes at negative x show a red
        // cross, the other two a green arrow. The height 3.2 is the middle of the box, 2.65 + 1.1
        // / 2.
        emblem(model, x < 0 ? "close" : "arrow_downward", {x, 0.2, 3.2}, 1.2,
               {x < 0 ? 0xff4030 : 0x38f070, Pattern::Glow});
    }
}

void footbridge(Model& model, double verge, Material colour) {
    constexpr double deck = 2.5, width = 0.8;
    // The ends must stay within the tile, which reaches 5 from its centre. A road gives 3.5 + 0.7
    // = 4.2; a highway would give 5.35 and is cut to 4.95.
    const double reach = std::min(verge + 0.7, 4.95);
    box(model, {-reach, -2.6, deck - 0.25, 2 * reach, 1.3, 0.25}, colour, stone);
    railing(model, {{-reach, -2.6, deck}, {reach, -2.6, deck}}, 0.6, colour);
    // This railing is on the side where the stairs arrive, so it is shorter by one stair width at
    // each end. At full length it would bar the way onto the deck.
    railing(model, {{-reach + width, -1.3, deck}, {reach - width, -1.3, deck}}, 0.6, colour);
    for (const double left : {-reach, reach - width}) {
        // The flight covers y from -1.3 to 3.3 and is highest at -1.3, where it meets the edge of
        // the deck. The railings below follow the same slope.
        stairs(model, {left, -1.3, 0, width, 4.6, deck}, 14, stone);
        box(model, {left + 0.15, -2.3, 0, 0.5, 0.5, deck - 0.1}, concrete);
        for (const double x : {left, left + width}) railing(model, {{x, -1.3, deck}, {x, 3.3, 0.1}}, 0.6, colour, 0.4);
    }
    person(model, {-0.8, -2, deck});
    person(model, {1.6, -1.9, deck});
}

// Stretches a unit half circle into an arch across the road: its x becomes the distance from the
// centre line and its y the height. With 3.4, 2.6 and 1.1 the ends are at x = ±3.4, z = 2.6 and
// the crown is at 3.7. Each bow has the same number of points in the same order, so callers may
// pair two bows by index.
Points bowOver(double verge, double spring, double rise, double y = 0) {
    Points bow = arc({}, 1, 0, 180, 20);
    for (Vec3& point : bow) point = {point.x * verge, y, spring + point.y * rise};
    return bow;
}

void welcomeArch(Model& model) {
    for (const double side : bothSides) {
        const Box pillar{side * 3.7 - 0.45, -0.45, 0, 0.9, 0.9, 2.7};
        box(model, pillar, brick);
        box(model, pillar.top().inset(-0.1).tall(0.2), white);
        planter(model, {side * 3.7, 1.2}, petals::rose);
        flagPole(model, pillar.top().centre(), 1.8, side < 0 ? red : blue);
    }
    // The upper bow starts at x = 3.7 and z = 2.9, the top of the pillar's cap (2.7 + 0.2). The
    // lower one starts inside the pillar, so neither end shows a gap. openLoft then fills the band
    // between them.
    const Points lower = bowOver(3.4, 2.6, 1.1), upper = bowOver(3.7, 2.9, 1.6);
    for (const Points& bow : {lower, upper}) pipe(model, bow, 0.12, white);
    openLoft(model, {lower, upper}, teal);
    sign(model, {0, 3.6, 1.4, 1.4}, "favorite", red);
}

void speedCamera(Model& model) {
    pipe(model, {{-3.4, 0}, {-3.4, 0, 2.8}, {-1.4, 0, 2.8}}, 0.08, steel);
    box(model, {-2.1, -0.35, 2.5, 0.8, 0.8, 0.65}, yellow);
    // The box ends at y = 0.45, so the lenses stand out by 0.07, towards the white marks on the
    // road.
    for (const double x : {-1.9, -1.5}) rod(model, {x, 0.4, 2.8}, {x, 0.52, 2.8}, 0.13, black);
    signPost(model, {3.5, 2}, 1.8, 0.9, "photo_camera", blue);
    for (int i = 0; i < 5; ++i) patch(model, {-2.3, 1 + i * 0.6, 0.7, 0.1}, white);
}

void roadWorks(Model& model) {
    patch(model, {-4.6, -1.6, 1.7, 2.6}, soil.shaded(0.5));
    heap(model, {-3.9, -2.8}, 0.9, 0.8, gravel);
    for (const Vec3& spot : spaced({-2.55, -4.4}, {-2.55, 4.4}, 7)) {
        cone(model, spot, 0.2, 0.6, orange);
        // The white band follows the cone's slope 0.01 outside it. At 0.24 of its 0.6 height the
        // cone's radius is 0.12 and the band's 0.13; at 0.36 they are 0.08 and 0.09.
        tube(model, spot + up * 0.24, spot + up * 0.36, 0.13, 0.09, white);
    }
    for (int i = 0; i < 6; ++i) box(model, {-4.7 + i * 0.3, 1.5, 0.45, 0.3, 0.06, 0.3}, i % 2 ? white : red);
    for (const double x : {-4.6, -3.0}) cylinder(model, {x, 1.5}, 0.04, 0.5, dark);
    signPost(model, {-3.7, 3.6}, 1.3, 1, "engineering", orange);
    const auto frame = model.at({-3.7, -0.2}, 30);
    figure(model, {.top = 0xf08a2a, .hat = 0xffd834});
}

void festiveLights(Model& model) {
    for (const double y : {-3, 0, 3}) {
        for (const double side : bothSides) cylinder(model, {side * roadVerge, y}, 0.06, 3.3, dark);
        // The middle point only pulls on the curve: the wire sags to 0.25 * 3.3 + 0.5 * 2.2 + 0.25
        // * 3.3 = 2.75, not to 2.2. Every point of the wire carries a bulb, so the 14 also sets
        // how many there are.
        const Points wire = bezier({-roadVerge, y, 3.3}, {0, y, 2.2}, {roadVerge, y, 3.3}, 14);
        pipe(model, wire, 0.025, dark);
        for (const Vec3& bulb : wire)
            ball(model, bulb - up * 0.13, 0.13, {model.pick({0xff5040, 0xffd840, 0x50e070, 0x50a8ff}), Pattern::Glow});
        emblem(model, "star", {0, y, 3.1}, 1.2, yellow.with(Pattern::Glow));
    }
}

void flowerArch(Model& model) {
    for (const double y : {-1.8, 1.8}) {
        // The bow's half width of 3.6 matches the tubs below, and the lowest bushes start at 0.5 -
        // 0.25 = 0.25, inside the tubs' height of 0.4.
        for (const Vec3& spot : bowOver(roadVerge + 0.1, 0.5, 3.4, y))
            bush(model, spot - up * 0.25, 0.42, y < 0 ? 0xffffff : petals::rose);
        for (const double side : bothSides) cylinder(model, {side * 3.6, y}, 0.5, 0.4, stone);
    }
}

void billboard(Model& model) {
    cylinder(model, {-highwayVerge, 0}, 0.24, 3.6, steel);
    box(model, {-4.9, -0.15, 3, 5.4, 0.8, 0.1}, grey);
    sign(model, {-2.2, 3.3, 5.2, 2.3}, {}, orange);
    // Both symbols are at 4.45, the middle of the panel (3.3 + 2.3 / 2), and a little in front of
    // it.
    emblem(model, "lunch_dining", {-3.3, 0.17, 4.45}, 2.1, cream);
    emblem(model, "local_drink", {-1.1, 0.17, 4.45}, 1.8, red);
}

void noiseBarrier(Model& model) {
    for (const double side : bothSides) {
        const double x = side * highwayVerge;
        // The wall runs the full length of the tile, from -5 to 5, so barriers on neighbouring
        // tiles join up.
        box(model, {x - 0.1, -5, 0, 0.2, 10, 0.55}, {0x5a9a78, Pattern::Siding});
        quad(model, {{{x, -5, 0.5}, {x, 5, 0.5}, {x, 5, 1.7}, {x, -5, 1.7}}}, {0x8cdce4, Pattern::Clear, 0.35});
        for (const Vec3& post : spaced({x, -5}, {x, 5}, 5)) cylinder(model, post, 0.07, 1.75, white);
        rod(model, {x, -5, 1.7}, {x, 5, 1.7}, 0.05, white);
    }
}

void steelArch(Model& model) {
    const Points first = bowOver(highwayVerge, 0, 6, -1), second = bowOver(highwayVerge, 0, 6, 1);
    for (const Points& bow : {first, second}) pipe(model, bow, 0.24, {0xd8392c, Pattern::Plain, 0.5});
    // The braces form one unbroken zigzag: first[0] to second[1], second[1] to first[2], and so
    // on. Both bows must have the same number of points, since the index comes from the first
    // alone.
    for (std::size_t i = 1; i < first.size(); ++i)
        rod(model, (i % 2 ? first : second)[i - 1], (i % 2 ? second : first)[i], 0.08, white);
}

void cityGate(Model& model) {
    const Box hall{-4.9, -0.9, 2.9, 9.8, 1.8, 1.6};
    box(model, hall, sandstone);
    windowGrid(model, hall,
               {.bay = 1.4,
                .width = 0.45,
                .height = 0.5,
                .sill = 0.45,
                .style = {.columns = 1, .rows = 1, .isArched = true},
                .bands = white});
    gableRoof(model, hall.top().inset(0.1), {.gable = sandstone, .height = 1, .eaves = 0.15});
    for (const double side : bothSides) {
        // The piers reach 3, which is 0.1 into the hall that starts at 2.9. Their outer faces are
        // at 4.97, just within the tile.
        box(model, {side * highwayVerge - 0.32, -1, 0, 0.64, 2, 3}, sandstone);
        // A triangular bracket fills the corner between pier and hall, from 1.9 up to 3 and
        // inwards to x = 3, and is drawn out along y for 1.7.
        extrude(model, {{side * 4.4, -0.85, 1.9}, {side * 4.4, -0.85, 3}, {side * 3, -0.85, 3}}, {0, 1.7}, sandstone,
                sandstone);
        cylinder(model, {side * 4.1, 0, 4}, 0.85, 1.8, stone);
        cone(model, {side * 4.1, 0, 5.8}, 0.95, 1.7, redTiles);
    }
    const auto front = onFront(model, hall);
    clockFace(model, hall.width / 2, 0.85, 0.7);
}

template <class Function, class... Arguments>
void addPair(Family& family, const char* alongY, const char* alongX, Function function, Arguments... arguments) {
    // Everything is captured by copy, so the builder does not depend on addPair's own parameters
    // after it returns. The lot's shadow is laid before the frame and is not turned; only the
    // object itself is.
    const auto placed = [=](Model& model, double degrees) {
        shadowLot(model);
        const auto frame = model.at(middleOf(model), degrees);
        function(model, arguments...);
    };
    family.building(alongY, placed, 0);
    family.building(alongX, placed, -90);
}

} // namespace

void addRoadside(Family& family) {
    // The first code is for the road along y, the second for the road along x. Here the higher
    // number comes first, unlike in the rows below, so the order can't be told from the numbers.
    // Arguments after the function go to it unchanged.
    addPair(family, "m2", "m1", busStop);
    addPair(family, "m13", "m14", tollBooth);
    addPair(family, "m3", "m4", signGantry, roadVerge, orange);
    addPair(family, "m5", "m7", footbridge, roadVerge, blue);
    addPair(family, "m6", "m8", welcomeArch);
    addPair(family, "m123", "m127", speedCamera);
    addPair(family, "m124", "m128", roadWorks);
    addPair(family, "m131", "m137", festiveLights);
    addPair(family, "m132", "m138", flowerArch);
    addPair(family, "m9", "m10", signGantry, highwayVerge, green);
    addPair(family, "m11", "m12", signalGantry);
    addPair(family, "m125", "m129", billboard);
    addPair(family, "m126", "m130", noiseBarrier);
    addPair(family, "m133", "m139", footbridge, highwayVerge, orange);
    addPair(family, "m135", "m140", steelArch);
    addPair(family, "m136", "m141", cityGate);
}

} // namespace bm::baker
