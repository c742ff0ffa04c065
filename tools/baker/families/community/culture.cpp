// Museums, stages and collections of living things.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void theatre(Model& model) {
    townLot(model);
    // The tall stage tower reaches to y = 6.5 and the house starts at 5, so the two overlap and
    // leave no gap. Both are centred on x = 9, as is the red carpet.
    gabledBlock(model, {4, 2, 0, 10, 4.5, 9.5}, {rose, blind}, ribbed(copper), Axis::Y, 0.2);
    const Box house{2.5, 5, 0, 13, 8, 6.3};
    hippedBlock(model, house, {rose, arched}, ribbed(copper), 0.2);
    pilasters(model, house, 2.1, white);
    addEntrance(model, house, red, 7);
    addSign(model, house, 4.6, 2.8, "theater_comedy", red);
    patch(model, {8.2, 14, 1.6, 5.8}, red);
}

void dinosaur(Model& model, Vec3 at) {
    const auto frame = model.at(at);
    ellipsoid(model, up * 2.2, {1.9, 1, 1.05}, copper);
    for (const Vec3& foot : outlineOf({-1, -0.5, 2, 1})) cylinder(model, foot, 0.32, 2, copper);
    // The neck and the tail are rows of overlapping balls that shrink from 0.7 to 0.7 - 24 * 0.021
    // = 0.196. The loop reads 25 points, both ends of 24 steps, so its limit and the number given
    // to bezier must change together.
    for (const Points& limb :
         {bezier({1.2, 0, 2.4}, {3, 0, 2.8}, {3, 0, 5.6}, 24), bezier({-1.3, 0, 2.3}, {-3, 0, 1}, {-4.2, 0, 1.8}, 24)})
        for (int i = 0; i <= 24; ++i) ball(model, limb[i], 0.7 - i * 0.021, copper);
    ellipsoid(model, {3.3, 0, 5.7}, {0.6, 0.3, 0.3}, copper);
}

void museum(Model& model) {
    townLot(model);
    const Facade facade{sandstone, arched};
    const Box centre{8.5, 3, 0, 10, 13, 8.5};
    barrelRoof(model, terraceBlock(model, {2, 4, 0, 23.5, 10, 6.3}, facade).inset(1.5), {glass, glass, 2});
    cupola(model, terraceBlock(model, centre, facade).centre(), 3.8);
    addPortico(model, centre, 9, 6, slate);
    // This box repeats the one given to the long block above and has to match it, or the banners
    // would hang away from the walls. One hangs 2 from each end of every wall.
    onWalls(model, {2, 4, 0, 23.5, 10, 6.3}, [&](const Wall& wall) {
        for (const double x : {2.0, wall.length - 2}) box(model, Opening{x, 1.8, 1.3, 4}.slab(0.25), red);
    });
    lawn(model, {16.5, 20.5, 9.5, 4});
    dinosaur(model, {21.5, 22.5});
    crowd(model, {4, 19, 11, 5}, 10);
}

void observatory(Model& model) {
    parkLot(model);
    flatBlock(model, {2, 8, 0, 8, 6, 2.7}, {cream, sash, navy});
    const Vec3 base{11, 7};
    cylinder(model, base, 4.4, 5, marble);
    cylinder(model, base + up * 4.7, 5, 0.3, white);
    // The railing stands at radius 4.9, between the dome's 4.2 and the edge of the gallery at 5.
    // The gallery slab spans 4.7 to 5.0, which makes its top level with that of the drum.
    railing(model, closed(regularOutline(base + up * 5, 4.9, 24)), 0.6, white);
    dome(model, base + up * 5, 4.2, 4.2, chrome);
    // Turns the frame so that its x axis is the direction in which the telescope points; the slit
    // and both rods are drawn in it.
    const auto aimed = model.at(base + up * 5, 95);
    for (int degrees = 10; degrees < 95; degrees += 5) {
        // The points are worked out in plan and then stood upright by using y as the height. The
        // slit thus follows the dome's own radius of 4.2, from 10 degrees above the horizon to 95,
        // just past the top.
        const Vec3 from = polar(4.2, degrees), to = polar(4.2, degrees + 5);
        beam(model, {from.x, 0, from.y}, {to.x, 0, to.y}, 1.7, 0.2, black);
    }
    // The tube starts at the dome's centre and is about 6.8 long, so some 2.6 of it sticks out. It
    // rises at about 43 degrees, within the slit. The thicker end piece keeps to the same slope,
    // 4.32 / 4.7 being nearly 4.6 / 5.
    rod(model, {}, {5, 0, 4.6}, 0.6, white);
    rod(model, {4.7, 0, 4.32}, {5.1, 0, 4.7}, 0.7, navy);
}

void artGallery(Model& model) {
    townLot(model);
    const Box wing{2, 2.5, 0, 7, 10, 5};
    skylight(model, terraceBlock(model, wing, {white, blind}).inset(1.5));
    // Each tier is 2 high: 0.6 of dark glass, then a white bowl of 1.4 whose last profile point,
    // at radius 0, closes its top. Radii grow with the tier, so the tower widens upwards, the
    // bowl's rim from 3.75 to 5.1. Four tiers end at 8, where the dome sits.
    for (int tier = 0; tier < 4; ++tier) {
        cylinder(model, {11.5, 8, 2.0 * tier}, 2.8 + 0.4 * tier, 0.6, darkGlass);
        lathe(model, {11.5, 8, 2.0 * tier + 0.6}, {{3.4 + 0.45 * tier, 0}, {3.75 + 0.45 * tier, 1.4}, {0, 1.4}}, white);
    }
    ribbedDome(model, {11.5, 8, 8}, 3, 1.2, glass);
    addEntrance(model, wing, red, 2.4, 0.25);
    const auto front = onFront(model, wing);
    // Two rows of four panes, with 0.15 between them. Pane 6 is in column 2 of the upper row, at 1
    // + 2 * 1.65 = 4.3 along the wall and 2.4 + 1.2 = 3.6 up.
    for (int i = 0; i < 8; ++i)
        pane(model, {1 + i % 4 * 1.65, 2.4 + i / 4 * 1.2, 1.5, 1.05}, model.pick({red, yellow, blue, dark}));
}

void botanicalGarden(Model& model) {
    parkLot(model);
    glasshouse(model, {2, 6, 0, 7, 6, 3});
    glasshouse(model, {19, 6, 0, 7, 6, 3});
    cylinder(model, {14, 9}, 6, 0.6, white);
    const Vec3 palmHouse{14, 9, 0.6};
    disc(model, palmHouse, 5.7, grass);
    palm(model, palmHouse, 1.7);
    // The planting is kept in rings so that the glass can enclose it: palms at 2.4, bushes at 4.4,
    // and the dome at 5.8 on a base of radius 6.
    for (const Vec3& foot : regularOutline(palmHouse, 2.4, 5)) palm(model, foot, model.random(0.9, 1.3));
    for (const Vec3& foot : regularOutline(palmHouse, 4.4, 14))
        bush(model, foot, 1, model.pick({petals::rose, petals::yellow}));
    ribbedDome(model, palmHouse, 5.8, 8.5, {0x90dcd0, Pattern::Clear, 0.05});
    patch(model, {2, 15.2, 24, 1.5}, paving);
    for (const double y : {17.6, 20.2, 22.8})
        for (const double x : {2.5, 7.5}) flowerBed(model, {x, y, 4.3, 1.8});
    pool(model, {17, 18, 8, 6});
    // The rectangle lies 1 inside the pool on every side, so pads of radius 0.45 can't reach over
    // the edge. Pads 0, 4 and 8 are pink and the other nine green.
    for (int i = 0; i < 12; ++i) disc(model, model.randomPoint({18, 19, 6, 4, 0.07}), 0.45, i % 4 ? green : pink);
    crowd(model, {3, 15.4, 22, 1}, 6);
}

void leapingOrca(Model& model, Vec3 centre) {
    const auto leap = model.pitched(centre, 35);
    ellipsoid(model, {}, {3, 1, 1}, black);
    // The white belly is a second body set 0.25 lower. It shows underneath, where it reaches 1.1
    // against the black body's 1, and stays hidden inside it at the back, where it ends at 0.6.
    ellipsoid(model, {0.4, 0, -0.25}, {2.3, 1.02, 0.85}, white);
    triangle(model, {0.5, 0, 0.9}, {-0.7, 0, 0.9}, {-0.7, 0, 2.1}, black);
    triangle(model, {-2.6, 0}, {-3.8, 1.3}, {-3.8, -1.3}, black);
}

void waveRoof(Model& model, const Rect& eaves) {
    // The height above the eaves stays between 1.3 - 1.2 = 0.1 and 1.3 + 1.2 = 2.5, so the roof
    // doesn't dip below them. The share across shifts the phase, which makes the waves run at a
    // slant.
    const auto swell = [&](double along, double across) {
        return eaves.point(along, across) + up * (1.3 + 1.2 * std::sin(along * 15 + across * 2));
    };
    surface(model, 48, 8, swell, {0x58b8e0, Pattern::Panels, 0.5});
    // This surface and the next close the gap between the wavy edge and the level eaves, on the
    // front and on the right. They use the same number of steps along the edge as the roof, 48 and
    // 8, so that the seams match.
    surface(
        model, 48, 1, [&](double along, double down) { return mix(swell(along, 1), eaves.point(along, 1), down); },
        white);
    surface(
        model, 8, 1, [&](double across, double down) { return mix(swell(1, across), eaves.point(1, across), down); },
        white);
}

void aquarium(Model& model) {
    townLot(model);
    const Box hall{2, 2, 0, 23, 11, 6.3};
    glassBlock(model, hall, {.tint = 0x1888c8});
    waveRoof(model, hall.top().inset(-0.6));
    addEntrance(model, hall, orange, 4, 0.25);
    addSign(model, hall, 2.8, 2.8, "set_meal", orange, 0.25);
    lathe(model, {18, 19.3}, {{5.5, 0}, {5.5, 0.6}, {5.1, 0.6}}, white);
    // The water reaches 5.2, slightly under the rim, whose inner radius is 5.1, so no gap shows.
    // It lies 0.1 below the rim's top.
    disc(model, {18, 19.3, 0.5}, 5.2, poolWater);
    crowd(model, {3, 15, 8, 9}, 12);
    // Tilted by 35 degrees, the tail tips lie about 3.8 * 0.57 = 2.2 below the centre, at a height
    // of 0.1. That is under the water at 0.5, so the animal seems to rise out of it.
    leapingOrca(model, {18, 19.3, 2.3});
}

void planetarium(Model& model) {
    townLot(model);
    const Vec3 base{8.8, 8};
    glassPrism(model, regularOutline(base, 6.6, 20), 2.4, {.finEvery = 0});
    cylinder(model, base + up * 2.4, 7, 0.3, white);
    // The globe's lowest point is 6 - 4.8 = 1.2, well below the slab's top at 2.7, so it sits sunk
    // in the building. The stars are small balls centred on its surface, half of each showing.
    ball(model, base + up * 6, 4.8, {0x3858a8, Pattern::Metal, 1});
    for (int star = 0; star < 90; ++star) ball(model, base + up * 6 + model.randomDirection() * 4.8, 0.1, lamplight);
    const auto tilted = model.pitched(base + up * 6.5, -14);
    // The ring's inner radius of 5.6 clears the globe's 4.8 even though the ring is tilted and
    // centred 0.5 higher.
    lathe(model, {}, {{7, 0}, {7, 0.1}, {5.6, 0.1}}, gold);
}

void elephant(Model& model, Vec3 at, double degrees) {
    // The animal is modelled facing along x, with head and trunk on that side, and the frame turns
    // it by the given angle.
    const auto frame = model.at(at, degrees);
    ellipsoid(model, up * 1.5, {1.3, 0.85, 0.9}, grey);
    ball(model, {1.3, 0, 1.85}, 0.62, grey);
    for (const Vec3& foot : outlineOf({-0.7, -0.45, 1.4, 0.9})) cylinder(model, foot, 0.28, 1.2, grey);
    pipe(model, bezier({1.7, 0, 1.8}, {2.4, 0, 1.4}, {2.2, 0, 0.4}, 6), 0.16, grey);
    for (const double y : {-0.75, 0.75}) ellipsoid(model, {1.1, y, 1.85}, {0.12, 0.45, 0.6}, grey.shaded(0.8));
}

void penguin(Model& model, Vec3 spot) {
    // The spot is the middle of the body, not the feet: with a half height of 0.48, a bird on
    // ground at 0 needs a spot at about that height. The white front is shifted towards +x and +y,
    // so that is the way it faces.
    ellipsoid(model, spot, {0.25, 0.25, 0.48}, black);
    ellipsoid(model, spot + Vec3{0.07, 0.07, -0.05}, {0.21, 0.21, 0.36}, white);
}

void zoo(Model& model) {
    lot(model, paving);
    // The four pens leave a cross of paths 4 wide, x from 18 to 22 and y from 17.5 to 21.5. The
    // two crowds at the end are placed inside these strips, so they have to move with the pens.
    const Rect savannah{1.5, 1.5, 16.5, 16}, plain{22, 1.5, 16.5, 16}, lake{1.5, 21.5, 16.5, 13},
        aviary{22, 21.5, 16.5, 13};
    for (const auto& [pen, ground] : {std::pair{savannah, sand}, {plain, grass}, {lake, white}, {aviary, grass}}) {
        patch(model, pen, ground);
        railFence(model, closed(outlineOf(pen)), timber);
    }
    oak(model, {5, 5}, 1.3, Foliage::Olive);
    for (const Vec3& spot : {Vec3{11, 6}, {7, 12}, {14, 13}}) beast(model, spot, ochre.with(Pattern::Brick), 1.9, 1.7);
    hippedBlock(model, {30, 2.5, 0, 7, 4.5, 2.8}, {boarded(wood), blind, dark}, straw, 0.5);
    elephant(model, {27, 9}, 110);
    elephant(model, {33, 13}, -20);
    palm(model, {24.5, 4}, 1.3);
    disc(model, {11.5, 28.5}, 5, poolWater);
    for (const Vec3& spot : {Vec3{4, 24}, {6.5, 23.8}, {3.8, 27}}) boulder(model, spot, 1.6, white);
    // The penguins stand on an arc of radius 5.6, just outside the pool's 5, and cover only the
    // stretch from 90 to 190 degrees.
    for (const Vec3& spot : arc({11.5, 28.5, 0.45}, 5.6, 90, 190, 7)) penguin(model, spot);
    ribbedDome(model, {31.5, 28}, 5.8, 6, clearGlass, green);
    for (const Vec3& foot : regularOutline({31.5, 28}, 2.4, 3)) tree(model, foot, 0.9, Foliage::Lime);
    for (const double x : {17.0, 23.0}) turret(model, {x, 37.5}, 0.9, 3.6, boarded(wood), straw);
    roofSign(model, {20, 37.5, 2.4}, 2.4, "pets", green);
    // The rows end at x = 14 and start again at 26, leaving the front open for the gate, whose
    // turrets stand at 17 and 23 with the sign midway.
    for (const double x : {2, 26}) treeRow(model, {x, 37.5}, {x + 12, 37.5}, 3);
    crowd(model, {18.6, 2, 2.8, 32}, 14);
    crowd(model, {2, 18.2, 36, 2.6}, 14);
}

void operaHouse(Model& model) {
    townLot(model);
    box(model, {1.5, 1.5, 0, 24.5, 19.5, 1.8}, sandstone, paving);
    stairs(model, {3, 21, 0, 21.5, 3.5, 1.8}, 9, stone);
    const auto shell = [&](Vec3 back, double halfWidth, double height) {
        const auto place = [=](double across, double along) {
            // Side runs from -1 to 1, and rise is 1 at the crown and 0 at both edges. The absolute
            // value is needed because a negative number raised to 1.6 is not a number. Swell is 0
            // at the back, so the whole shell shrinks to one point there. At the front, the crown
            // reaches 10.5 forward and the edges 7.5.
            const double side = 2 * across - 1, rise = 1 - std::pow(std::abs(side), 1.6),
                         swell = std::sin(along * pi / 2);
            return back + Vec3{side * halfWidth * swell, along * (7.5 + 3 * rise), height * rise * swell};
        };
        surface(model, 20, 12, place, white.shaded(1.25));
        // The glass hangs from the shell just behind its lip, at 0.95, and drops to a straight
        // line at 7.1. It therefore leans out most under the crown, whose point at 0.95 is 9.98
        // forward.
        surface(
            model, 20, 1,
            [&](double across, double down) {
                const Vec3 top = place(across, 0.95);
                return mix(top, {top.x, back.y + 7.1, back.z}, down);
            },
            ribbed(glass));
    };
    // The crowd is placed in plot coordinates, so it has to be drawn before the frame below is
    // turned.
    crowd(model, {3, 19.5, 21, 1.2, 1.8}, 10);
    // The shells open to the right, so that their white backs catch the sun.
    const auto turned = model.at({0, 21}, -90);
    for (int i = 0; i < 3; ++i) {
        // In the turned frame, y runs to the right across the plot and x towards the back. The
        // first number sets the row, so shells at 14 lie behind those at 6, and 1.8 is the top of
        // the podium. The last large shell begins at 14.6 and reaches 25.1, within the podium's
        // edge at 26.
        shell({14, 2 + 6.3 * i, 1.8}, 5.2 - 0.4 * i, std::array{10, 14, 9}[i]);
        shell({6, 3 + 5.8 * i, 1.8}, 4 - 0.3 * i, std::array{7, 9, 6}[i]);
    }
}

} // namespace

// Gives each building its id. Helpers such as the animals and the wave roof are not listed, since
// they are parts drawn by the builders.
void addCulture(Family& family) {
    family.building("cm9", theatre);
    family.building("cm10", museum);
    family.building("cm12", observatory);
    family.building("cm13", artGallery);
    family.building("cm14", botanicalGarden);
    family.building("cm15", aquarium);
    family.building("cm17", planetarium);
    family.building("cm19", operaHouse);
    family.building("cm20", zoo);
}

} // namespace bm::baker
