/*
 * Puts roofs on a rectangle that marks the top of the walls, and supplies the dormers, chimneys
 * and machinery that stand on them. Gable, lean-to and barrel roofs are drawn in a frame turned
 * along the ridge, so their code knows only a length and a span; the sawtooth repeats a mirrored
 * lean-to, and a dormer carries a small gable roof. The clutter routine drops a table of fixtures,
 * each built round a local origin, into a grid of cells. A frame holds for as long as its variable
 * lives, so some blocks exist only to end one.
 */
#include "kit/roofs.hpp"

#include "kit/lots.hpp"
#include "kit/plants.hpp"
#include "kit/walls.hpp"

#include <iterator>

namespace bm::baker {

using namespace paints;

namespace {

constexpr double slabThickness = 0.17;

/// Calls `build(length, span)` in a frame whose x runs along the ridge.
void alongRidge(Model& model, const Rect& top, Axis ridge, const std::function<void(double, double)>& build) {
    const bool isAlongX = ridge == Axis::X;
    // For a ridge along y the frame starts at the far corner and turns -90 degrees: x then runs
    // towards -y, and y towards +x. On a top 4 wide and 6 deep, length is 6, span is 4, and the
    // local point (6, 4) lands on corner (1, 0).
    const auto frame = model.at(isAlongX ? top.point(0, 0) : top.point(0, 1), isAlongX ? 0 : -90);
    build(isAlongX ? top.width : top.depth, isAlongX ? top.depth : top.width);
}

/// One slope with white edges, from the line (lowY, lowZ) to the line (highY, highZ).
void slope(Model& model, double fromX, double toX, Vec3 low, Vec3 high, const Material& covering) {
    const auto face = [&](double lift) {
        return Corners{{{fromX, low.y, low.z + lift},
                        {toX, low.y, low.z + lift},
                        {toX, high.y, high.z + lift},
                        {fromX, high.y, high.z + lift}}};
    };
    hexahedron(model, face(0), face(slabThickness), white, covering);
}

Material ridgeTiles(const Material& covering) {
    return covering.shaded(1.25).with(Pattern::Plain);
}

void vents(Model& model) {
    for (const double x : {-0.4, 0.4}) {
        cylinder(model, {x, 0}, 0.14, 0.55, steel);
        ellipsoid(model, {x, 0, 0.55}, {0.26, 0.26, 0.18}, steel);
    }
}

void stairHut(Model& model) {
    const Box hut{-0.7, -0.65, 0, 1.4, 1.3, 1.3};
    box(model, hut, model.pick({stone, cream, brick}));
    box(model, hut.top().inset(-0.1).tall(0.12), 0x77808a);
    box(model, {-0.3, 0.65, 0, 0.6, 0.04, 1.05}, 0x3c6a8a);
}

void duct(Model& model) {
    box(model, {-0.95, -0.5, 0, 0.8, 1, 0.7}, {0xc8ced2, Pattern::Siding});
    box(model, {-0.2, -0.2, 0.15, 1.1, 0.36, 0.3}, steel);
    box(model, {0.6, 0.1, 0, 0.36, 0.6, 0.44}, steel);
}

void coolingFan(Model& model) {
    box(model, {-0.65, -0.65, 0.1, 1.3, 1.3, 0.65}, {0xb9c6c4, Pattern::Siding}, 0xd4dad8);
    cylinder(model, {0, 0, 0.75}, 0.5, 0.08, dark);
    for (const double degrees : {20, 80, 140})
        beam(model, polar(0.45, degrees, 0.84), polar(-0.45, degrees, 0.84), 0.1, 0.03, steel);
}

using Fixture = void (*)(Model&);
// Each entry draws round the origin of the current frame and needs nothing but the model. The
// clutter also picks entry 0 by number, so the air conditioner has to stay first to remain the
// commonest.
constexpr Fixture fixtures[] = {
    [](Model& model) { airConditioner(model, {}); },
    [](Model& model) {
        skylight(model, {-0.8, -0.6, 1.6, 1.2});
    },
    [](Model& model) {
        solarPanels(model, {-1.15, -0.7, 2.3, 1.5});
    },
    [](Model& model) { roofTank(model, {}); },
    [](Model& model) { satelliteDish(model, {}); },
    vents,
    stairHut,
    duct,
    coolingFan,
};

} // namespace

void gableRoof(Model& model, const Rect& top, const Roof& roof) {
    alongRidge(model, top, roof.ridge, [&](double length, double span) {
        const Vec3 peak{0, span / 2, roof.height};
        // `drop` carries the slope on past the wall to the eaves: span 4, height 1.7 and eaves
        // 0.35 give 0.35 * 1.7 / 2 = 0.30. Without it the slabs would no longer rest on the top
        // edge of the wall.
        const double drop = roof.eaves * roof.height / peak.y, from = -roof.eaves, to = length + roof.eaves;
        for (const double x : {0.0, length}) triangle(model, {x, 0}, {x, span}, peak + Vec3{x}, roof.gable);
        for (const double y : {-roof.eaves, span + roof.eaves})
            slope(model, from, to, {0, y, -drop}, peak, roof.covering);
        rod(model, peak + Vec3{from, 0, slabThickness}, peak + Vec3{to, 0, slabThickness}, 0.1,
            ridgeTiles(roof.covering));
    });
}

void hipRoof(Model& model, const Rect& top, const Roof& roof) {
    const Rect eaves = top.inset(-roof.eaves).raised(0.12);
    // The 0.01 keeps the ridge from shrinking to nothing: eaves of 6 by 4 give a run of 1.99 and a
    // ridge rectangle of 2.02 by 0.02.
    const double run = std::min(eaves.width, eaves.depth) / 2 - 0.01;
    const Rect ridge = eaves.inset(run).raised(roof.height);
    box(model, eaves.raised(-slabThickness).tall(slabThickness), white);
    taper(model, eaves.tall(roof.height), run, run, roof.covering, roof.covering);
    for (const double x : {0, 1})
        for (const double y : {0, 1}) rod(model, eaves.point(x, y), ridge.point(x, y), 0.08, ridgeTiles(roof.covering));
    // The rectangle is so narrow that its diagonal follows the ridge, whichever side of the roof
    // is longer.
    rod(model, ridge.point(0, 0), ridge.point(1, 1), 0.1, ridgeTiles(roof.covering));
}

Rect mansardRoof(Model& model, const Rect& top, const Roof& roof) {
    const double run = roof.height * 0.55;
    const Box attic = top.inset(-0.1).raised(0.28).tall(roof.height);
    box(model, top.inset(-roof.eaves).tall(0.28), white);
    taper(model, attic, run, run, roof.covering, roofFelt);
    // attic.top() is as wide as the attic's foot, so the flat part starts `run` further in. The
    // rim spans run - 0.1 to run + 0.2, and the returned area begins 0.1 inside it.
    rim(model, attic.top().inset(run - 0.1).raised(-0.03).tall(0.18), 0.3, white);
    onWalls(model, attic, [&](const Wall& wall) {
        // Bays are laid out on a wall 2 shorter and then moved by 1, which keeps dormers clear of
        // the corners, where the slopes lean in: a wall of 8 uses the stretch from 1 to 7.
        const Wall inner{wall.length - 2};
        for (const double x : inner.bays(inner.bayCount(2.2))) dormer(model, {x + 1, -0.15, 0.1}, roof.covering);
    });
    return attic.top().inset(run + 0.3);
}

void leanToRoof(Model& model, const Rect& top, const Roof& roof) {
    alongRidge(model, top, roof.ridge, [&](double length, double span) {
        extrude(model, {{0, 0, 0}, {0, span, 0}, {0, 0, roof.height}}, {length}, roof.gable, roof.gable);
        const double drop = roof.eaves * roof.height / span;
        slope(model, -roof.eaves, length + roof.eaves, {0, span + roof.eaves, -drop},
              {0, -roof.eaves, roof.height + drop}, roof.covering);
    });
}

void barrelRoof(Model& model, const Rect& top, const Roof& roof) {
    alongRidge(model, top, roof.ridge, [&](double length, double span) {
        Points bow = arc({}, 1, 0, 180, 20);
        // Turns the half circle into a half ellipse: x from -1 to 1 becomes 0 to `span` across,
        // and y becomes the rise, up to roof.height.
        for (Vec3& point : bow) point = {0, span / 2 * (1 + point.x), roof.height * point.y};
        openLoft(model, {moved(bow, {-roof.eaves}), moved(bow, {length + roof.eaves})}, roof.covering);
        for (const double x : {0.0, length}) polygon(model, moved(bow, {x}), roof.gable);
        // Rounds down but keeps at least one gap, since the loop divides by it. A length of 10
        // gives 5 gaps and 6 hoops, with one at each overhanging end.
        const int ribs = std::max(1.0, length / 1.8);
        for (int i = 0; i <= ribs; ++i)
            pipe(model, moved(bow, {mix(-roof.eaves, length + roof.eaves, double(i) / ribs)}), 0.08, white);
    });
}

void sawtoothRoof(Model& model, const Rect& top, int teeth, const Roof& roof) {
    const double pitch = top.width / teeth;
    for (int i = 0; i < teeth; ++i) {
        const Rect tooth{top.x + i * pitch, top.y, pitch, top.depth, top.z};
        {
            // A lean-to with its ridge along y rises towards -x. Mirroring it about the tooth's +x
            // edge turns the tall upright side to +x, where the glass goes; the block ends the
            // mirroring before the windows are drawn.
            const auto mirrored = model.stretched(tooth.point(1, 0), {-1, 1, 1});
            leanToRoof(model, {0, 0, pitch, top.depth}, {roof.covering, roof.gable, roof.height, Axis::Y, 0.1});
        }
        const auto frame = onSide(model, tooth.tall(roof.height));
        // A storey of 99 is taller than the roof, so only one row of windows fits. The roof must
        // be higher than 0.6 to leave them some height.
        windowGrid(model, Wall{top.depth, roof.height},
                   {.bay = 2.1,
                    .width = 1.7,
                    .height = roof.height - 0.6,
                    .sill = 0.35,
                    .storey = 99,
                    .style = {.columns = 3, .rows = 1}});
    }
}

void flatRoof(Model& model, const Rect& top, const Material& parapet, const Material& deck) {
    patch(model, top, deck);
    // Reaches from 0.14 outside the wall to 0.22 inside and starts 0.1 below its top, which covers
    // the joint between wall and deck.
    rim(model, top.inset(-0.14).raised(-0.1).tall(0.5), 0.36, parapet);
}

void cupola(Model& model, Vec3 base, double radius, const Material& covering) {
    const auto frame = model.at(base, 0, radius);
    lathe(model, {}, {{1.1, 0}, {1.1, 0.12}, {0.86, 0.12}}, white);
    lathe(model, {}, {{0.86, 0.1}, {0.86, 0.7}}, darkGlass);
    lathe(model, {}, {{0.86, 0.68}, {1.1, 0.7}, {1.1, 0.8}, {0, 0.8}}, white);
    dome(model, {0, 0, 0.8}, 1, 1, covering);
    for (int degrees = 0; degrees < 360; degrees += 24) {
        tube(model, polar(0.96, degrees, 0.1), polar(0.96, degrees, 0.7), 0.085, 0.075, white, 10);
        // Ribs stop at 84 degrees, where they are 0.10 from the axis and so end inside the
        // lantern, whose foot has a radius of 0.2.
        Points rib = arc({}, 1, 0, 84, 8);
        for (Vec3& point : rib) point = polar(point.x, degrees, 0.8 + point.y);
        pipe(model, rib, 0.022, covering.shaded(1.35));
    }
    lathe(model, {}, {{0.2, 1.75}, {0.17, 2.02}, {0.23, 2.03}}, white);
    lathe(model, {}, {{0.23, 2.03}, {0.07, 2.17}, {0, 2.4}}, gold);
}

void dormer(Model& model, Vec3 front, const Material& covering, const Material& wall) {
    const auto frame = model.at(front);
    const Box cheeks{-0.6, -1.4, 0, 1.2, 1.4, 1};
    box(model, cheeks, wall);
    gableRoof(model, cheeks.top(), {covering, wall, 0.5, Axis::Y, 0.16});
    window(model, {0, 0.28, 0.62, 0.62});
}

void chimney(Model& model, Vec3 base, double height, const Material& material) {
    const Box stack = squareAbout(base, 0.64).tall(height);
    box(model, stack, material);
    box(model, stack.top().inset(-0.08).tall(0.13), stone);
    cylinder(model, stack.top().centre(), 0.17, 0.38, 0xc8703f);
    // Narrower than the pot but 0.01 taller, so it shows as a dark opening.
    cylinder(model, stack.top().centre(), 0.11, 0.39, dark);
}

void airConditioner(Model& model, Vec3 centre) {
    const auto frame = model.at(centre);
    box(model, {-0.75, -0.42, 0.1, 1.5, 0.85, 0.6}, {0xdde2e4, Pattern::Corrugated}, 0xdde2e4);
    for (const double x : {-0.35, 0.35}) {
        cylinder(model, {x, 0, 0.7}, 0.29, 0.03, dark);
        cylinder(model, {x, 0, 0.7}, 0.09, 0.06, steel);
    }
}

void solarPanels(Model& model, const Rect& area) {
    constexpr double pitchX = 0.75, pitchY = 1.5;
    // A row needs 1.2 of depth because a panel 1.25 long covers 1.25 * cos 20° = 1.17 once tilted.
    // An area too small for one panel gets none.
    for (double y = area.y; y + 1.2 <= area.y + area.depth; y += pitchY) {
        for (double x = area.x; x + 0.68 <= area.x + area.width; x += pitchX) {
            const auto tilted = model.rolled({x, y, area.z + 0.55}, -20);
            box(model, {0, 0, 0, 0.68, 1.25, 0.06}, white);
            for (const double cell : {0.04, 0.64})
                box(model, {0.03, cell, 0.01, 0.62, 0.57, 0.06}, {0x27498f, Pattern::Plain, 0.4});
        }
    }
}

void skylight(Model& model, const Rect& area) {
    const double run = std::min(area.width, area.depth) * 0.36;
    box(model, area.tall(0.2), white);
    taper(model, area.inset(0.1).raised(0.2).tall(run * 0.7), run, run, glass, white);
}

void roofTank(Model& model, Vec3 base) {
    for (const Vec3& leg : regularOutline(base, 0.45, 4)) cylinder(model, leg, 0.05, 0.5, dark);
    cylinder(model, base + up * 0.5, 0.58, 1, {0xb07c4c, Pattern::Corrugated});
    cone(model, base + up * 1.5, 0.66, 0.4, 0x6c6660);
}

void satelliteDish(Model& model, Vec3 base, double radius) {
    const auto frame = model.at(base, 100, radius);
    tube(model, {}, up, 0.3, 0.14, steel, 10);
    // This frame stays open to the end, so the struts and the ball tilt with the dish.
    const auto aimed = model.pitched(up, -42);
    lathe(model, {}, {{0, 0}, {0.35, 0.04}, {0.7, 0.16}, {1, 0.34}}, white);
    for (const Vec3& foot : regularOutline({0, 0, 0.3}, 0.92, 3)) rod(model, foot, up, 0.025, grey);
    ball(model, up, 0.09, dark);
}

void antenna(Model& model, Vec3 base, double height) {
    tube(model, base, base + up * height, 0.06 + height * 0.02, 0.04, white);
    for (const double share : {0.35, 0.55})
        cylinder(model, base + up * (height * share), 0.08 + height * 0.018, height * 0.07, red);
    ball(model, base + up * height, 0.13, red.with(Pattern::Glow));
}

void helipad(Model& model, Vec3 centre, double radius) {
    // Drawn before the scaled frame opens, so the slab stays 0.3 thick at any radius.
    cylinder(model, centre, radius, 0.3, 0x56606c);
    const auto frame = model.at(centre + up * 0.3, 0, radius);
    stripe(model, arc({}, 0.82, 0, 360, 40), 0.07, yellow);
    for (const Rect& bar : {Rect{-0.28, -0.38, 0.12, 0.76}, {0.16, -0.38, 0.12, 0.76}, {-0.2, -0.06, 0.4, 0.12}})
        patch(model, bar, white);
}

void roofGarden(Model& model, const Rect& area) {
    lawn(model, area);
    parasol(model, area.point(0.3, 0.6), model.pick({red, orange, teal, blue}));
    tree(model, area.point(0.75, 0.35), 0.5, Foliage::Lime);
    bush(model, area.point(0.8, 0.8), 0.35, petals::rose);
}

void roofClutter(Model& model, const Rect& area) {
    constexpr int kinds = std::size(fixtures);
    // Rounds down, so cells are at least 2.5 by 2.3, except on a roof smaller than that, which
    // still gets one.
    const int columns = std::max(1.0, area.width / 2.5), rows = std::max(1.0, area.depth / 2.3);
    // Stepping by a number prime to the count shows every kind before any comes twice.
    const int step = model.pick({1, 2, 4, 5, 7});
    int kind = model.randomIndex(kinds);
    for (int i = 0; i < columns * rows; ++i) {
        // Leaves gaps only where there are more than 3 cells, so that a small roof is never bare.
        if (columns * rows > 3 && model.chance(0.28)) continue;
        const auto frame = model.at(area.point((i % columns + 0.5) / columns, (i / columns + 0.5) / rows));
        // `kind` keeps growing and the modulo wraps it: with 9 fixtures, kind 7 and step 4 give 2,
        // 6, 1. About one cell in five takes fixture 0 instead and leaves `kind` where it was. If
        // the table changes length, the steps on offer must again share no factor with it.
        fixtures[model.chance(0.2) ? 0 : (kind += step) % kinds](model);
    }
}

} // namespace bm::baker
