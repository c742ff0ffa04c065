// The landmarks that cannot be bought.
#include "families/shared/towers.hpp"
#include "families/vehicles/boats.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void fairytaleCastle(Model& model) {
    constexpr Material roof(0x3c6cc0, Pattern::RoofTiles), wall(0xf4dcd4, Pattern::Ashlar);
    lot(model, mown);
    pool(model, {1.5, 1.5, 35.5, 34});
    // The bailey is solid and 5 high, so whatever stands in its yard starts at z 5. The gate
    // reaches 1 beyond the bailey's front wall, from y 31 to 32.
    const Box bailey{5, 5, 0, 28, 26, 5}, gate{15.5, 29, 0, 7, 3, 8};
    box(model, bailey, marble, mown);
    battlements(model, bailey.top(), marble);
    // Lifts the flagpole by the turret's height plus 2.5 times its radius, to clear the roof:
    // radius 2.2 and height 9 put its foot at 14.5.
    const auto flaggedTurret = [&](Vec3 base, double radius, double height) {
        turret(model, base, radius, height, wall, roof);
        flagPole(model, base + up * (height + radius * 2.5), 1.8, pink);
    };
    for (const Vec3& corner : outlineOf(bailey.base())) flaggedTurret(corner, 2.2, 9);
    battlements(model, walls(model, gate, {wall, blind}), wall);
    for (const double x : {15.3, 22.7}) flaggedTurret({x, 32}, 1.3, 9.5);
    const Box keep{10, 9, 5, 17, 12, 9.3};
    hippedBlock(model, keep, {wall, arched}, roof, 0.55);
    gabledBlock(model, {15, 18, 5, 7, 5.5, 11}, {wall, arched, timber}, roof, Axis::Y, 0.8);
    for (const Vec3& corner : outlineOf(keep.base())) flaggedTurret(corner, 1.7, model.random(12, 16));
    // The keep ends at 5 + 9.3 = 14.3, so turrets that start at 14 are sunk 0.3 into it and leave
    // no gap.
    flaggedTurret({18.5, 13, 14}, 2.6, 16);
    flaggedTurret({22, 14, 14}, 1.3, 11);
    for (const Vec3& spot : {Vec3{10, 26, 5}, {27, 26, 5}, {30, 16, 5}}) tree(model, spot, 0.9, Foliage::Blossom);
    // The bridge starts at the gate's front, y 32, passes the water's edge at 35.5 and ends on the
    // bank. Its middle, x 19, is that of the gate.
    box(model, {17.3, 32, 0, 3.4, 7.7, 0.3}, decking);
    crowd(model, {17.8, 33, 2.4, 6, 0.3}, 5);
    for (const double x : {2, 24}) treeRow(model, {x, 37.8}, {x + 13, 37.8}, 4, 0.65);
    // From here on coordinates belong to the gate's front, whose middle is 3.5. Keep `front` alive
    // for the door and clock, and put anything in lot coordinates above it.
    const auto front = onFront(model, gate);
    archway(model, {3.5, 0.3, 3, 3}, timber);
    clockFace(model, 3.5, 6.4, 0.9);
}

void ironTower(Model& model) {
    constexpr Material iron(0x94683c, Pattern::Plain, 0.4);
    constexpr double height = 46;
    lot(model, gravel);
    for (const double x : {0.8, 17.2})
        for (const double y : {0.8, 17.2}) lawn(model, {x, y, 12, 12});
    for (const Vec3& corner : outlineOf(lotArea(model, 2.6))) anyTree(model, corner, 0.8);
    fountain(model, {15, 15}, 2.5);
    crowd(model, {13.3, 18, 3.4, 11}, 12);
    // Distance of a leg from the axis in x and in y: 7.85 at the ground, about 3.05 at height 12
    // and 0.41 at the top. Legs, bracing and platforms all use it, so they stay joined when it
    // changes.
    const auto spread = [](double z) { return 0.25 + 7.6 * std::exp(-z / 12); };
    for (int degrees = 0; degrees < 360; degrees += 90) {
        // One leg and one side are described in a frame that turns by 90 degrees each pass; the
        // four passes complete the tower.
        const auto side = model.at({15, 15}, degrees);
        const auto leg = [&](double z) { return Vec3{spread(z), spread(z), z}; };
        for (double z = 0; z < height; z += 2)
            lattice(model, leg(z), leg(z + 2), 0.5 + spread(z) * 0.3, 0.5 + spread(z + 2) * 0.3, iron);
        for (double z = 0; z < height; z += 2) {
            tube(model, leg(z), leg(z + 2), 0.2 + spread(z) * 0.06, 0.2 + spread(z + 2) * 0.06, iron);
            // Mirroring x turns this leg's point into one on the neighbouring leg. The pipe goes
            // up one diagonal, across and down the other, and is left out below 18, where the legs
            // stand further apart.
            if (z >= 18)
                pipe(model, {leg(z), leg(z + 2) * Vec3{-1, 1, 1}, leg(z + 2), leg(z) * Vec3{-1, 1, 1}}, 0.09, iron);
        }
        pipe(model, bezier({-6.5, 7, 1}, {0, 3.5, 13}, {6.5, 7, 1}), 0.28, iron);
    }
    for (const double z : {8.0, 18.0, height}) {
        // An empty rectangle on the axis is grown to 1.2 times the spread plus 1, so each platform
        // reaches past the legs: about 6 to either side at height 8 and 1.5 at the top.
        const Rect deck = Rect{15, 15, 0, 0, z}.inset(-spread(z) * 1.2 - 1);
        box(model, deck.tall(0.9), ribbed(iron), decking);
        railing(model, closed(outlineOf(deck.raised(0.9))), 0.6, gold);
    }
    cupola(model, {15, 15, height + 0.9}, 1.1, iron);
    antenna(model, {15, 15, height + 3}, 3);
}

void marblePalace(Model& model) {
    lot(model, mown);
    box(model, {3, 2, 0, 32, 23, 1.5}, marble, {0xe8dcc8, Pattern::Paving});
    const Box hall{10.5, 5, 1.5, 17, 16, 9};
    const Rect roof = terraceBlock(model, hall,
                                   {marble,
                                    {.bay = 3.3,
                                     .width = 1.7,
                                     .height = 1.8,
                                     .sill = 0.8,
                                     .storey = 4.3,
                                     .style = {.isArched = true, .glass = darkGlass}}});
    onWalls(model, hall, [&](const Wall& wall) {
        // The slab is 10.6 high against the hall's 9, so it stands above the roof. The two arches
        // sit at 0.62 and 0.64, each just in front of the layer behind, so that no faces coincide.
        box(model, Opening{wall.length / 2, 0, 7, 10.6}.slab(0.6), marble);
        archway(model, {wall.length / 2, 0, 5.2, 6}, gold, 0.62);
        archway(model, {wall.length / 2, 0, 4.5, 6}, navy, 0.64);
    });
    cylinder(model, roof.centre(), 4.5, 2, marble);
    // The dome starts 1 above the roof, inside the drum that is 2 high, so the joint is hidden.
    onionDome(model, roof.centre() + up, 5.4, white);
    for (const Vec3& corner : outlineOf(roof.inset(2.2))) cupola(model, corner, 1.7, white);
    for (const Vec3& foot : outlineOf({4.6, 3.6, 28.8, 19.8, 1.5})) {
        tube(model, foot, foot + up * 14, 1.1, 0.75, marble);
        // The rings are wider than the shaft at its thickest, 1.35 against 1.1, and so stand out
        // at each height.
        for (const double z : {4.6, 9.2, 13.8}) cylinder(model, foot + up * z, 1.35, 0.3, white);
        cupola(model, foot + up * 14, 1.1, gold);
    }
    patch(model, {14, 25, 10, 14.8}, {0xd09070, Pattern::Paving});
    pool(model, {16.8, 26.5, 4.4, 12.5});
    for (const double x : {13, 25})
        for (const Vec3& foot : spaced({x, 26}, {x, 39}, 5)) poplar(model, foot, 0.55, Foliage::Deep);
    for (const double x : {3, 28})
        for (const double y : {28, 32, 36}) flowerBed(model, {x, y, 8, 2.2});
    crowd(model, {14.3, 26, 2, 13}, 6);
}

void goldenResidence(Model& model) {
    // The podium is built here and not through `towerOnPodium`, which would neither pass on the
    // marble frame nor hand back the height that the pool and palms need.
    const double z = towerPodium(model, 0xd8a030, marble).z;
    setbackTower(model, {.plan = {4, 4, 15, 14, z},
                         .tiers = {9, 6, 4, 2},
                         .setback = 1.4,
                         .curtain = {.tint = 0xe0a020, .frame = cream},
                         .crown = Crown::Spire});
    poolside(model, {5, 19.3, 14, 2.8, z});
    for (const double y : {5, 10, 15, 20}) palm(model, {22, y, z}, 0.9);
}

void sailHotel(Model& model) {
    bareLot(model, seaWater);
    cylinder(model, {14.5, 14.5}, 13.5, 0.1, sand);
    cylinder(model, {14.5, 14.5}, 11.5, 0.5, paving);
    rim(model, lotArea(model, -0.3).tall(0.15), 0.7, stone);
    box(model, {13.3, 24, 0, 2.4, 6, 0.45}, pavement);
    for (const Vec3& foot : arc({14.5, 14.5, 0.5}, 10.3, 20, 130, 5)) palm(model, foot);
    poolside(model, {13, 18.3, 8, 3, 0.5});
    skiff(model, {26.5, 26.5}, -40, white);

    // Moves and turns the frame for the rest of the function, so the tower's parts are given
    // relative to its mast. Island, pier and boat must stay above this line.
    const auto turned = model.at({7, 17}, -28);
    // Depth of the hotel from the mast: about 15.4 at the foot, 16 at a share of 0.22 and 2 at the
    // top. The 1.001 keeps the root's argument above zero at a share of 1, where rounding could
    // otherwise push it below.
    const auto reach = [](double share) { return 1.5 + 14.5 * std::sqrt(1.001 - std::pow((share - 0.22) / 0.78, 2)); };
    const Vec3 mast{0, 0, 0.5};
    const auto plan = [&](double share) {
        // The outline follows the curved front, returns to the mast and goes out again to where it
        // began. The straight sides are divided too, giving them points between their ends.
        Points fan = arc({}, reach(share), -24, 24, 10);
        for (const Vec3& point : spaced(fan.back(), {}, 6)) fan.push_back(point);
        for (const Vec3& point : spaced({}, fan.front(), 6)) fan.push_back(point);
        return fan;
    };
    const double top = shapedTower(model, mast, 23, plan, {.tint = 0x2078c8, .band = 0.5, .rib = 0.04});
    // The sail uses the same reach and the same 24 degrees to either side as the plan, set 0.3
    // further out so that it covers the glass.
    surface(
        model, 10, 23,
        [&](double across, double share) {
            return mast + polar(reach(share) + 0.3, mix(-24, 24, across), share * (top - 0.5));
        },
        boarded(white.shaded(1.7)));
    for (const double degrees : {-26, 26}) {
        Points spar;
        // Twenty-four points, one for each floor line from 0 to 23, which must agree with the
        // tower's floor count. Dividing by 23.0 matters: with an integer the share would stay 0
        // until the last point.
        for (int i = 0; i <= 23; ++i) spar.push_back(mast + polar(reach(i / 23.0) + 0.6, degrees, i * floorHeight));
        pipe(model, spar, 0.5, white);
    }
    tube(model, mast, mast + up * (top + 9), 1, 0.25, white);
    helipad(model, mast + Vec3{13.5, 0, top - 8}, 3);
}

void greatWheel(Model& model) {
    townLot(model);
    constexpr double radius = 11.5;
    // The hub is 14.5 high, so the rim stays at least 3 above the ground. Cabins start 1.9 below
    // their point of the rim, at 1.1 or more, which clears the deck's top at 0.5.
    const Vec3 axis{13.5, 12, radius + 3};
    for (const double y : bothSides)
        for (const double x : {-6, 6})
            tube(model, {axis.x + x, axis.y + 4.5 * y}, axis + Vec3{0, 1.3 * y}, 0.45, 0.3, white);
    rod(model, axis - Vec3{0, 1.6}, axis + Vec3{0, 1.6}, 1, gold);
    // Places a circle upright: the second coordinate of `polar` becomes height, while y chooses
    // which of the two hoops is meant.
    const auto onRim = [&](double distance, double degrees, double y) {
        return axis + Vec3{polar(distance, degrees).x, y, polar(distance, degrees).y};
    };
    for (int degrees = 0; degrees < 360; degrees += 20) {
        for (const double y : {-0.9, 0.9}) {
            rod(model, axis + Vec3{0, y}, onRim(radius, degrees, y), 0.07, white);
            // Each pass draws 20 degrees of both hoops with a point halfway, so the 18 passes
            // close the circles.
            for (const double hoop : {radius, radius * 0.72})
                pipe(model, {onRim(hoop, degrees, y), onRim(hoop, degrees + 10, y), onRim(hoop, degrees + 20, y)}, 0.15,
                     hoop < radius ? red : white);
        }
        // The offset points straight down whatever the angle, which keeps the cabins level around
        // the wheel.
        const Vec3 cabin = onRim(radius, degrees, 0) - up * 1.9;
        // Eighteen cabins share six colours, three to each: at 140 degrees the index is 7 % 6 = 1,
        // orange.
        const Material paint = std::array{red, orange, yellow, green, blue, purple}[degrees / 20 % 6];
        cylinder(model, cabin, 0.85, 0.6, paint);
        cylinder(model, cabin + up * 0.6, 0.75, 0.7, glass);
        cone(model, cabin + up * 1.3, 1, 0.6, paint);
    }
    box(model, {9, 9.5, 0, 9, 7, 0.5}, decking);
    for (const double x : {4.0, 22.5}) marketStall(model, {x, 21.5}, x < 9 ? red : blue);
    crowd(model, {7, 18, 13, 6}, 18);
}

void skyNeedle(Model& model) {
    townLot(model);
    const Vec3 base{9, 8.5};
    glassPrism(model, regularOutline(base, 6, 18), 2.4, {});
    cylinder(model, base + up * 2.4, 6.3, 0.3, white);
    cylinder(model, base, 0.9, 36, stone);
    // Six legs lean in from 4.6 to a waist and out again to 3.6. The control point's radius is
    // negative, beyond the axis, which pulls the curve in more tightly.
    for (int degrees = 15; degrees < 360; degrees += 60)
        pipe(model, moved(bezier(polar(4.6, degrees), polar(-1.2, degrees, 24), polar(3.6, degrees, 35)), base), 0.32,
             white);
    cylinder(model, base + up * 12, 2.8, 0.6, white);
    // The head is stacked with small overlaps: the dish ends at 35.9 and the glass starts at 35.8,
    // then the roof runs from 37.6 to 40.6 and takes the antenna at 40.4. Moving one height means
    // moving those above it.
    lathe(model, base + up * 34, {{0, 0}, {4, 0.6}, {6.6, 1.8}, {5.4, 1.9}}, white);
    glassPrism(model, regularOutline(base + up * 35.8, 5.3, 24), 1.8, {.finEvery = 0});
    lathe(model, base + up * 37.6, {{5.9, 0}, {5.9, 0.25}, {2, 1.6}, {1.6, 2.8}, {0, 3}}, orange);
    antenna(model, base + up * 40.4, 6);
}

} // namespace

void addPremium(Family& family) {
    family.building("pr1", fairytaleCastle);
    family.building("pr2", ironTower);
    family.building("pr3", marblePalace);
    family.building("pr4", goldenResidence);
    family.building("pr5", sailHotel);
    family.building("pr6", greatWheel);
    family.building("pr8", skyNeedle);
}

} // namespace bm::baker
