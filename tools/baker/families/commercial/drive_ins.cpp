// Places to eat, fill up and stay the night.
#include "families/shared/grounds.hpp"
#include "families/vehicles/boats.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// The layers are stacked by number: the steel base ends at 0.9, the glass at 2.3, and three bands
// of 0.3 reach 3.2, where the sign stands. Changing one height means moving everything above it.
void diner(Model& model) {
    retailLot(model);
    const Rect plan{2, 6, 13.5, 6.5};
    prism(model, roundedOutline(plan, 2), 0.9, ribbed(steel), steel);
    glassPrism(model, roundedOutline(plan.inset(0.1).raised(0.9), 2), 1.4, {.finEvery = 0});
    // The bands step inwards as they rise, with insets of -0.3, -0.15 and 0, so the lowest juts
    // out furthest over the glass.
    for (const int band : {0, 1, 2})
        prism(model, roundedOutline(plan.inset(-0.3 + 0.15 * band).raised(2.3 + 0.3 * band), 2), 0.3,
              band == 1 ? white : red, white);
    addEntrance(model, plan.tall(2), teal);
    flatBlock(model, {4, 2, 0, 9.5, 4, 3}, {mint});
    roofSign(model, {8.7, 10, 3.2}, 2.6, "restaurant", teal);
}

void farmersMarket(Model& model) {
    lot(model, paving);
    for (const double y : {3.5, 9.5, 15.5})
        for (const double x : {3.5, 8.5, 13.5}) marketStall(model, {x, y}, brightPaint(model));
    // These strips lie between and in front of the rows of stalls: the first runs from y 6.3 to
    // 7.1, between the rows at 3.5 and 9.5.
    for (const double y : {6.8, 12.8, 18.8}) crowd(model, {2, y - 0.5, 14, 0.8}, 4);
    treeRow(model, {18, 1}, {18, 12}, 3);
    car(model, {17.6, 16}, 90, CarShape::Pickup, green);
}

void fillingStation(Model& model) {
    lot(model, asphalt);
    patch(model, {0.2, 0.2, 19.6, 7.4}, pavement);
    const Rect top = shopFloor(model, {2, 1.2, 11, 5}, white, red);
    flatRoof(model, top, red);
    roofClutter(model, top.inset(0.5));
    box(model, {3, 10.5, 3.2, 11.5, 5, 0.6}, red, white);
    cornice(model, {3, 10.5, 3.2, 11.5, 5}, 0.2, yellow, 0.04, 0.15);
    // The canopy starts at 3.2 and is 0.6 thick, so its top is at 3.8. The emblem lies 0.01 above
    // that, because faces in the same plane would compete for the ray.
    groundEmblem(model, "local_gas_station", {8.7, 13, 3.81}, 4, red);
    // Each x is the middle of one pump island. The column on it is 3.2 high, just enough to meet
    // the underside of the canopy, and the car stands 1.5 to the side.
    for (const double x : {4.5, 8.7, 13.0}) {
        box(model, {x - 0.4, 13.4, 0, 0.8, 2.8, 0.15}, yellow);
        box(model, {x - 0.3, 15.2, 0, 0.6, 0.7, 1.3}, white, red);
        cylinder(model, {x, 14.3}, 0.16, 3.2, white);
        car(model, {x + 1.5, 16}, 90);
    }
    lawn(model, {16.6, 1, 2.6, 18});
    treeRow(model, {18, 1}, {18, 11}, 2);
    signPost(model, {18, 17.5}, 4.5, 2, "local_gas_station", red);
}

void giantBurger(Model& model, Vec3 base) {
    lathe(model, base, {{2, 0}, {2.5, 0.3}, {2.5, 0.7}, {0, 0.7}}, ochre);
    ring(model, base + up * 1, 2.25, 0.38, timber);
    // Four corners at a radius of 3.1 reach past the bun's 2.55, while the middles of the sides
    // are only about 2.19 out, so the cheese shows as four hanging tips.
    prism(model, regularOutline(base + up * 1.35, 3.1, 4), 0.1, yellow, yellow);
    cylinder(model, base + up * 1.45, 2.45, 0.25, red);
    // The leaves are centred 2.3 out and 0.55 wide to each side, so they reach 2.85 and show as a
    // frill beyond the upper bun.
    for (const Vec3& leaf : regularOutline(base + up * 1.8, 2.3, 14))
        ellipsoid(model, leaf, {0.55, 0.55, 0.15}, 0x6cb43c);
    dome(model, base + up * 1.9, 2.55, 1.6, ochre);
}

void burgerDriveIn(Model& model) {
    retailLot(model);
    const Rect top = shopFloor(model, {2, 3.5, 10, 8.5}, cream, red, "lunch_dining");
    flatRoof(model, top, yellow);
    // The rectangle returned by shopFloor carries the height of the roof, so its centre is already
    // the right base for the burger.
    giantBurger(model, top.centre());
    patch(model, {13, 0.3, 3, 15}, asphalt);
    for (const double y : {4, 8, 12}) car(model, {14.5, y}, 270);
}

// The two wings form an L, the long one at the back and the lower one down the left side, and the
// pool fills the corner they leave open.
void motel(Model& model) {
    retailLot(model);
    hippedBlock(model, {1.5, 1.5, 0, 15, 5, 4.4}, {peach, balconies(teal, 1, Parapet::Bars)}, greenTiles, 0.25);
    hippedBlock(model, {1.5, 7.3, 0, 4.5, 6.5, 2.4}, {peach, wide, teal}, greenTiles, 0.25);
    poolside(model, {8.5, 9.3, 6.5, 3});
    signPost(model, {18.4, 18}, 4.8, 2.2, "hotel", pink);
}

void carDealer(Model& model) {
    retailLot(model);
    const Box showroom{2, 2, 0, 13.5, 7, 4};
    solarPanels(model, officeBlock(model, showroom, {.tint = 0x48a8d8, .storey = 4}).inset(1));
    addEntrance(model, showroom, blue);
    addSign(model, showroom, 2.8, 2, "directions_car", blue);
    for (const double x : {3.5, 8.7, 14.0}) {
        cylinder(model, {x, 12.6}, 1.8, 0.3, white);
        // The cars turn a little further along the row, 77.5, 103.5 and 130 degrees, and stand at
        // 0.3, the height of their platforms.
        car(model, {x, 12.6, 0.3}, 60 + x * 5, CarShape::Sports, model.pick({red, yellow, teal}));
    }
    for (const double x : {1.0, 16.5}) flagPole(model, {x, 15.5}, 4, blue);
    pennants(model, {1, 15.5, 3}, {16.5, 15.5, 3});
}

void seafoodRestaurant(Model& model) {
    lot(model, decking);
    const Box body{2, 2, 0, 11, 7, 3.2};
    gabledBlock(model, body, {boarded(white), wide, blue}, {0x3470b0, Pattern::RoofTiles});
    addSign(model, body, 2.5, 1.8, "set_meal", blue);
    // Each band starts with the radius at which the last one ended: 1.8 to 1.67, then 1.67 to
    // 1.54. Five bands of 1.4 end at 7, where the cupola sits.
    for (int band = 0; band < 5; ++band)
        tube(model, {15.5, 5, band * 1.4}, {15.5, 5, band * 1.4 + 1.4}, 1.8 - band * 0.13, 1.67 - band * 0.13,
             band % 2 ? red : white);
    cupola(model, {15.5, 5, 7}, 1.2, red);
    for (const double y : {12.5, 16.5})
        for (const double x : {3.5, 7.5, 11.5}) parasol(model, {x, y}, blue);
    pool(model, {14, 9.5, 5.2, 9.5});
    skiff(model, {16.5, 14, 0.05}, 80, red);
    railing(model, threeSides(model), 0.7, white);
    crowd(model, {2, 14, 12, 1}, 5);
}

void carWash(Model& model) {
    retailLot(model);
    const Box tunnel{3, 2, 0, 11, 8.5, 3.2};
    vaultedBlock(model, tunnel, {white, wide}, ribbed(blue), Axis::Y);
    addGarageDoors(model, tunnel, 2, navy, 2.3);
    addSign(model, tunnel, 3.2, 2, "local_car_wash", teal);
    // These are close to 5.75 and 11.25, the middles of the tunnel's two halves, so a car with its
    // pair of brushes waits before each half.
    for (const double x : {5.7, 11.2}) {
        car(model, {x, 12.5}, 90);
        for (const double side : {-1.3, 1.3})
            cylinder(model, {x + side, 11.6}, 0.5, 2, ribbed(side < 0 ? pink : yellow));
        for (int i = 0; i < 16; ++i)
            ball(model, model.randomPoint({x - 1, 11, 2, 1.6, model.random(0.7, 1.5)}), 0.22, white.shaded(1.2));
    }
}

void driveInCinema(Model& model) {
    lot(model, asphalt);
    const Box screen{5, 2, 2, 17, 0.6, 8};
    box(model, screen, white);
    for (const double x : {7, 20}) box(model, {x, 1.6, 0, 0.6, 0.6, 8}, dark);
    lawn(model, {0.8, 0.8, 25, 4.6});
    for (const double y : {7.5, 12.5, 17.5}) {
        parking(model, {2, y}, 13, 0);
        hedge(model, {2, y - 0.7, 22.1, 0.5}, 0.4);
        // The 13 bays match the 13 given to the parking, so the two numbers must change together.
        // Each bay is filled with a chance of 0.75, which leaves gaps in the rows.
        for (const Vec3& bay : spaced({2, y + 1.5}, {24.1, y + 1.5}, 13))
            if (model.chance(0.75)) car(model, bay, 270);
    }
    for (const double x : {13, 16, 19, 22}) parasol(model, {x, 26}, red);
    const Rect kiosk = shopFloor(model, {3, 23.5, 7, 3.8}, cream, red, "movie");
    flatRoof(model, kiosk, red);
    lawn(model, {26.5, 1, 2.8, 28});
    treeRow(model, {28, 1}, {28, 29}, 6);
    crowd(model, {11, 24, 8, 4}, 6);
    // The name is never read, but the object must live to the end of the function: while it does,
    // coordinates are relative to the front of the screen, whose middle is at 8.5.
    const auto front = onFront(model, screen);
    pane(model, {8.5, 0.4, 16.2, 7.2}, {0xf0a860, Pattern::Glow});
    // The strip is set 0.04 out, before the larger pane, and the emblems follow at 0.05, so
    // nothing shares a plane.
    pane(model, {8.5, 0.4, 16.2, 2}, {0x3890c8, Pattern::Glow}, 0.04);
    emblem(model, "sailing", {6, 0.05, 4.2}, 5.5, white);
    emblem(model, "wb_sunny", {13, 0.05, 5.4}, 3, yellow);
}

} // namespace

void addDriveIns(Family& family) {
    family.building("c30", diner);
    family.building("c31", farmersMarket);
    family.building("c32", fillingStation);
    family.building("c33", burgerDriveIn);
    family.building("c34", motel);
    family.building("c37", carDealer);
    family.building("c41", seafoodRestaurant);
    family.building("c42", carWash);
    family.building("c52", driveInCinema);
}

} // namespace bm::baker
