// Large shops and places of entertainment.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// The footprint follows the model's size. With an extent of e, the block starts at 1.5 on both
// axes and ends at x = e - 4 and y = e - 7, which leaves the deeper strip of open ground in front
// of the porch. The height grows with the tile count instead, 1.9 for each tile.
void supermarket(Model& model) {
    constexpr Material wall = panelled(cream), accent = green;
    retailLot(model);
    const double extent = model.extent();
    const Box body{1.5, 1.5, 0, extent - 5.5, extent - 8.5, 1.9 * model.tiles()};
    const Rect roof = terraceBlock(
        model, body,
        {wall, {.bay = 2.6, .width = 2.2, .height = 1.5, .sill = 0.3, .storey = oneRow, .style = {.rows = 1}}}, accent);
    cornice(model, body, 2.4, accent, 0.1, 0.6);
    // The panels cover a third of the roof's depth from 1 behind the rear edge, and the clutter
    // covers another third from the centre line on. The two strips stay apart as long as the roof
    // is deeper than 6, since 1 + depth / 3 is then less than depth / 2.
    solarPanels(model, {roof.x + 1, roof.y + 1, roof.width - 2, roof.depth / 3, roof.z});
    roofClutter(model, {roof.x + 1, roof.centre().y, roof.width - 2, roof.depth / 3, roof.z});
    // The porch begins 0.5 inside the roof's front edge and is 1.1 deep, so it stands 0.6 proud of
    // the block and shares no face with it.
    const Box porch{roof.centre().x - 3, roof.y + roof.depth - 0.5, 0, 6, 1.1, body.height + 1.6};
    box(model, porch, accent);
    addEntrance(model, porch, white, 4.5);
    addSign(model, porch, 2.6, body.height - 1.4, "shopping_cart", accent);
}

/// Faces +y; 9 metres wide.
void giantSofa(Model& model, Vec3 centre, const Material& cloth) {
    // Everything below is drawn relative to this frame, with the sofa's middle at the origin, so
    // the variable has to live to the end of the function even though nothing reads it.
    const auto frame = model.at(centre);
    const auto cushion = [&](const Rect& plan, double height, const Material& material) {
        // One horizontal section of the cushion. The corner radius shrinks by as much as the
        // outline is drawn in, so the corners stay concentric. The largest inset used is 0.4,
        // which leaves a radius of 0.15; an inset of 0.55 would leave none.
        const auto level = [&](double inset, double z) {
            return roundedOutline(plan.inset(inset).raised(z), 0.55 - inset);
        };
        // The sides run straight up to 0.4 below the top and then curve inwards. A seat of height
        // 1.5 has its rings at 0, 1.1, 1.38 and 1.5, so a cushion must be taller than 0.4 for the
        // rings to stay in order.
        loft(model, {level(0, 0), level(0, height - 0.4), level(0.1, height - 0.12), level(0.4, height)}, material);
        // The cap reuses the outline of the last ring, so that its edge meets the sides without a
        // gap.
        polygon(model, level(0.4, height), material);
    };
    // The legs reach 0.6 while the cushions start at 0.5, so their ends are hidden inside the
    // upholstery.
    for (const Vec3& leg : outlineOf({-4, -1.4, 8, 2.8})) cylinder(model, leg, 0.25, 0.6, timber);
    cushion({-4.2, -2, 8.4, 1.2, 0.5}, 4, cloth);
    for (const double x : {-4.6, 3.4}) cushion({x, -1.9, 1.2, 3.9, 0.5}, 2.6, cloth);
    // The two seats fill the space between the arms exactly: the arms end at -3.4 and begin again
    // at 3.4, and each seat is 3.4 wide. They start 0.2 inside the back, which ends at y = -0.8.
    for (const double x : {-3.4, 0.0}) cushion({x, -1, 3.4, 3.1, 0.5}, 1.5, cloth.shaded(1.25));
    // The loose cushions sink slightly into the seat and the back, so they appear to rest there:
    // their lowest point is 2.8 - 0.9 = 1.9, against a seat top of 2.0.
    for (const double x : {-2.4, 2.4}) ellipsoid(model, {x, -0.4, 2.8}, {0.95, 0.45, 0.9}, yellow);
}

void furnitureStore(Model& model) {
    retailLot(model);
    // The showroom begins at y = 11.5, just where the warehouse ends (1.5 + 10), so the depth of
    // one and the start of the other must change together.
    const Box warehouse{1.5, 1.5, 0, 24.5, 10, 6.5}, showroom{1.5, 11.5, 0, 24.5, 11, 4.2};
    sawtoothBlock(model, warehouse, {boarded(wood), blind}, ribbed(white));
    const Rect roof = officeBlock(model, showroom, {.tint = 0x48a8d8, .frame = red, .bay = 2, .storey = 4.2});
    // The decking is raised by 0.02 so that it doesn't lie in the same plane as the roof beneath
    // it.
    patch(model, roof.inset(0.3).raised(0.02), decking);
    giantSofa(model, roof.point(0.62, 0.55), teal);
    roofSign(model, roof.point(0.18, 0.9), 3.4, "chair", red);
    addEntrance(model, showroom, red, 6);
}

void gardenCentre(Model& model) {
    retailLot(model);
    glasshouse(model, {8.5, 1.5, 0, 8, 4, 2.2});
    glasshouse(model, {8.5, 5.8, 0, 8, 4, 2.2});
    // The inner call builds the ground floor and returns the rectangle on top of it, on which the
    // gable roof then rests. The shop is 8.3 deep so that its front, at y = 9.8, lines up with
    // that of the second glasshouse.
    gableRoof(model, shopFloor(model, {1.5, 1.5, 6.5, 8.3}, boarded(wood), green, "local_florist"),
              {greenTiles, boarded(wood), 2.4, Axis::Y});
    // The uneven first step keeps a path clear to the shop: the beds are 3 wide, so the first ends
    // at 4.5 and the second begins at 6.5. The other gaps, between columns as well as rows, are
    // 0.4.
    for (const double x : {1.5, 6.5, 9.9, 13.3})
        for (const double y : {11.4, 12.9}) flowerBed(model, {x, y, 3, 1.1});
}

void cinema(Model& model) {
    townLot(model);
    const Box body{2, 2, 0, 13.5, 11, 7};
    flatBlock(model, body, {{0xa83038, Pattern::Panels}, blind}, gold);
    pilasters(model, body, 2.7, cream);
    // Inside the callback, positions are measured along the wall and upwards from its foot. The
    // spacing of 2.7 is the one given to the pilasters above, so that the posters keep to the same
    // rhythm; change both together.
    onWalls(model, body, [&](const Wall& wall) {
        for (const double x : wall.bays(wall.bayCount(2.7)))
            sign(model, {x, 3.7, 1.6, 2.4}, model.pick({"star", "rocket_launch", "favorite", "pets"}),
                 brightPaint(model));
    });
    addEntrance(model, body, gold, 8);
    box(model, {3.5, 13, 2.2, 10.5, 2, 1}, cream, red);
    // The bulbs run along the canopy's front edge, y = 13 + 2, at half its height: 2.2 + 1 / 2 =
    // 2.7.
    for (const Vec3& bulb : spaced({3.5, 15, 2.7}, {14, 15, 2.7}, 22)) ball(model, bulb, 0.13, gold);
    // The height of 7 repeats the height of the body, so a taller cinema needs a new value here
    // too.
    roofSign(model, {8.7, 12.4, 7}, 2.6, "movie", navy);
}

void highStreet(Model& model) {
    townLot(model);
    const std::array<std::string_view, 3> trades{"checkroom", "local_cafe", "watch"};
    // The shops are 5 wide and 5 apart, so neighbours share a wall line and the row runs from 1.3
    // to 16.3.
    for (int i = 0; i < 3; ++i) {
        // The wall is taken as a copy because the array is a temporary that is gone at the end of
        // the statement; a reference into it would dangle.
        const Material wall = std::array{brick, butter, sky}[i];
        const Rect top = shopFloor(model, {1.3 + 5 * i, 5, 5, 9}, wall, std::array{green, red, navy}[i], trades[i]);
        if (i == 1)
            mansardBlock(model, top.tall(4.6), {wall, sash});
        else
            gabledBlock(model, top.tall(i ? 2.5 : 4.4), {wall, shuttered(white)}, redTiles, Axis::Y, 0.5);
    }
}

void bank(Model& model) {
    townLot(model);
    const Box body{2.2, 2, 0, 13, 10.5, 6.4};
    const Rect top = flatBlock(model, body, {granite, arched});
    cornice(model, body, 5.9, white, 0.35);
    quoins(model, body);
    addPortico(model, body, 8.5, 4.8, copper);
    // From here on, coordinates belong to a frame tipped on its side, centred 3 above the roof. A
    // cylinder drawn upright in it becomes a coin standing on edge, so anything meant for the
    // building itself has to be drawn before this line.
    const auto coin = model.rolled(top.point(0.5, 0.8) + up * 3, -90);
    cylinder(model, {}, 1.5, 0.3, gold);
    groundEmblem(model, "account_balance", up * 0.3, 2, white);
    // The coin's post. In the tipped frame y points down to the roof: the post starts at 1.3,
    // inside the rim of radius 1.5, and ends at 3.1, just below the roof surface at 3.
    box(model, {-0.3, 1.3, 0, 0.6, 1.8, 0.3}, gold);
}

void nightClub(Model& model) {
    townLot(model);
    constexpr Material magenta(0xff58c8, Pattern::Glow), cyan(0x58e8ff, Pattern::Glow);
    const Box body{2, 2.5, 0, 13.5, 11, 5};
    const Rect top = terraceBlock(model, body, {panelled(0x403860), blind}, dark);
    // The exact comparison of doubles holds because z is copied from the same literal, 3.4. If the
    // list changes, the comparison has to follow, or all three bands turn magenta.
    for (const double z : {2.6, 3.4, 4.2}) cornice(model, body, z, z == 3.4 ? cyan : magenta, 0.08, 0.16);
    addEntrance(model, body, purple, 4);
    addSign(model, body, 2.6, 2.4, "nightlife", purple);
    // A dance floor of six columns and five rows, with 0.1 between tiles. The integer remainder
    // and quotient are taken before the multiplication by 1.3: tile 17 is in column 5, row 2, so
    // it lies at x = 10.5, y = 7.1. The crowd's area below is the same grid, 6 * 1.3 by 5 * 1.3.
    for (int i = 0; i < 30; ++i)
        patch(model, {4 + i % 6 * 1.3, 4.5 + i / 6 * 1.3, 1.2, 1.2, top.z + 0.1},
              brightPaint(model).with(Pattern::Glow));
    crowd(model, {4, 4.5, 7.8, 6.5, top.z + 0.1}, 14);
    cylinder(model, {13.5, 5, top.z}, 0.1, 2, steel);
    // The ball's lowest point is 3 - 1.2 = 1.8 above the roof, so it swallows the last 0.2 of the
    // pole.
    ball(model, {13.5, 5, top.z + 3}, 1.2, chrome);
}

void departmentStore(Model& model) {
    townLot(model);
    // The body is the part above the shop floor, not the whole building, so the facade, pilasters
    // and sign that use it start from the top of that floor.
    const Box body = shopFloor(model, {2, 2.5, 13.5, 11}, sandstone, green).tall(8.6);
    const Rect top = terraceBlock(
        model, body,
        {sandstone,
         {.bay = 2.3, .width = 1.4, .height = 1.1, .storey = 2.8, .style = {.isArched = true}, .bands = white}});
    pilasters(model, body, 2.3, white);
    ribbedDome(model, top.centre(), 3.8, 3, glass);
    for (const Vec3& corner : outlineOf(top.inset(0.6))) flagPole(model, corner, 2.6, green);
    addSign(model, body, 0.3, 2, "shopping_bag", green);
}

void shoppingMall(Model& model) {
    retailLot(model);
    const Rect west = shopFloor(model, {1.5, 2, 9, 20}, cream, orange, "checkroom"),
               east = shopFloor(model, {17, 2, 9, 20}, cream, teal, "shopping_cart");
    flatBlock(model, west.tall(3), {panelled(peach), wide}, orange);
    flatBlock(model, east.tall(3), {panelled(cream), wide}, teal);
    // The arcade fills the gap between the wings exactly, from 1.5 + 9 = 10.5 to 17. Its front, at
    // 22.8, stands 0.8 ahead of theirs, and the dome below is centred on its middle, 10.5 + 6.5 /
    // 2 = 13.75.
    const Box arcade{10.5, 2.5, 0, 6.5, 20.3, 6.5};
    glassBlock(model, arcade, {.tint = 0x48a8d8});
    barrelRoof(model, arcade.top(), {glass, glass, 2.8, Axis::Y});
    ribbedDome(model, {13.75, 11, 7}, 5, 4.5, glass);
    addEntrance(model, arcade, red, 5);
    addSign(model, arcade, 3.5, 2.6, "shopping_bag", red);
}

void coveredMarket(Model& model) {
    townLot(model);
    const Facade facade{brick,
                        {.bay = 2.4, .width = 1.5, .height = 1.6, .storey = oneRow, .style = {.isArched = true}}};
    // The aisles are 6.5 wide and leave 8.5 to 18.5 free for the nave, which is 10 wide and comes
    // 0.6 further forward.
    for (const double x : {2.0, 18.5}) gabledBlock(model, {x, 2, 0, 6.5, 17, 3.6}, facade, ribbed(copper), Axis::Y);
    const Box nave{8.5, 2, 0, 10, 17.6, 6};
    barrelRoof(model, walls(model, nave, facade), {glass, brick, 3.6, Axis::Y});
    for (const double x : {4.0, 8.5, 18.5, 23.0}) marketStall(model, {x, 22.5}, brightPaint(model));
    addEntrance(model, nave, green, 4);
    // This frame measures from the nave's front wall, so it comes last. The clock's 5 is half the
    // nave's width, and its 6.3 lies above the wall top of 6, in the end of the vault.
    const auto front = onFront(model, nave);
    clockFace(model, 5, 6.3, 1.4);
}

void rouletteWheel(Model& model, Vec3 hub) {
    cylinder(model, hub, 4.4, 0.7, timber);
    // Each pocket spans 15 degrees, and 24 of them close the circle. The number must stay even, or
    // two pockets of one colour would meet at the seam. A stripe 1.6 wide around radius 3.2 covers
    // 2.4 to 4.0, inside the timber disc of 4.4.
    for (int pocket = 0; pocket < 24; ++pocket)
        stripe(model, arc(hub + up * 0.7, 3.2, pocket * 15, pocket * 15 + 15, 2), 1.6, pocket % 2 ? red : black);
    lathe(model, hub + up * 0.7, {{2.3, 0}, {0.4, 0.6}, {0, 2}}, gold);
}

void giantDie(Model& model, const Box& die) {
    box(model, die, red);
    onWalls(model, die, [&](const Wall&) {
        // Despite the name, these are distances along and up the wall, not fractions. They place
        // three pips on a diagonal about the middle of a face 3.6 wide, so a die of another size
        // needs other values.
        for (const double share : {0.8, 1.8, 2.8}) ellipsoid(model, {share, 0, share}, {0.38, 0.06, 0.38}, white);
    });
}

void casino(Model& model) {
    townLot(model);
    const Rect top = shopFloor(model, {2, 2, 23, 20}, marble, red);
    flatRoof(model, top, gold);
    // The tower, wheel and die all stand at a written-out height of 3 rather than one read from
    // top, so they have to be moved if the ground floor changes. The tower ends at y = 11.5 and
    // the wheel reaches back to 17 - 4.4 = 12.6, so they don't touch.
    const Rect roof =
        officeBlock(model, {3.5, 3.5, 3, 19, 8, 16.8}, {.tint = 0xd8a030, .frame = cream, .spandrel = 0.5});
    roofSign(model, roof.point(0.5, 0.8), 4, "casino", red);
    rouletteWheel(model, {10, 17, 3});
    giantDie(model, {18, 15.5, 3, 3.6, 3.6, 3.6});
    for (const double x : {1.5, 10.0, 17.5, 25.5}) palm(model, {x, 24.5}, 1.2);
}

void beachResort(Model& model) {
    lot(model, sand);
    const Facade facade{white, balconies(sky, 1, Parapet::Glass)};
    hippedBlock(model, {2, 2, 0, 24, 6.5, 10.7}, facade, orangeTiles, 0.28);
    hippedBlock(model, {2, 9.3, 0, 6, 13, 6.5}, facade, orangeTiles, 0.28);
    poolside(model, {11.5, 12, 13, 7});
    cylinder(model, {24.5, 24.5}, 1.3, 1.8, boarded(wood));
    cone(model, {24.5, 24.5, 1.8}, 2.5, 1.9, straw);
    for (const Vec3& spot : spaced({2, 26}, {21, 26}, 5)) {
        parasol(model, spot, brightPaint(model));
        sunLounger(model, spot + Vec3{1.5, 1}, 90, white);
    }
    // Naming Vec3 on the first entry gives the list its element type; bare braces throughout would
    // not compile.
    for (const Vec3& spot : {Vec3{28, 4}, {27.5, 11}, {27.5, 18}, {10, 22.5}, {28, 28}}) palm(model, spot, 1.25);
    crowd(model, {11, 22, 11, 2}, 7);
}

void grandHotel(Model& model) {
    townLot(model);
    const Facade facade{cream,
                        {.width = 0.9,
                         .style = {.hasFlowers = true},
                         .bands = white,
                         .balconyEvery = 3,
                         .balconyColour = gold,
                         .parapet = Parapet::Bars}};
    mansardBlock(model, shopFloor(model, {2, 4, 23, 10}, sandstone, red).tall(12.8), facade, greenTiles);
    // The wings continue the main block forwards from y = 14 and leave a court between x = 8.4 and
    // 18.6. Its middle, 13.5, is also the middle of the main block, and the fountain, sign and
    // taxi are all placed on it.
    for (const double x : {1.9, 18.6}) {
        const Box wing = shopFloor(model, {x, 14, 6.5, 8}, sandstone, red).tall(10.7);
        cupola(model, terraceBlock(model, wing, facade).centre(), 2.4);
        quoins(model, wing);
    }
    fountain(model, {13.5, 21}, 2.2);
    roofSign(model, {13.5, 13, 17.5}, 2.4, "hotel", red);
    car(model, {13.5, 17}, 0, CarShape::Taxi, yellow);
}

/// A glass hall under a vault that swells and sinks along y, with a strip of skylights down its ridge.
void exhibitionHall(Model& model, const Box& body, const Material& accent) {
    glassBlock(model, body, {.tint = 0x3898c8});
    // Maps two shares from 0 to 1 to a point on the roof. At either side sin(pi * across) is 0, so
    // the eaves stay straight at 0.1 above the walls. Along the ridge the height varies between
    // about 0.1 + 2.6 * 0.65 = 1.8 and 0.1 + 2.6 * 1.35 = 3.6. The negative inset makes the roof
    // overhang by 0.3.
    const auto vault = [&](double across, double along) {
        return body.top().inset(-0.3).point(across, along) +
               up * (0.1 + 2.6 * std::sin(pi * across) * (1 + 0.35 * std::sin(along * 8)));
    };
    const auto rib = [&](double along) {
        Points bow;
        // Twelve steps give thirteen points, the same division across as the roof surface has, so
        // the ribs follow its facets instead of cutting through them.
        for (int i = 0; i <= 12; ++i) bow.push_back(vault(i / 12.0, along));
        return bow;
    };
    surface(model, 12, 24, vault, panelled(steel));
    // The skylights take the middle 30 percent of the same vault and are lifted by 0.05, so that
    // they show above the steel panels.
    surface(model, 4, 24,
            [&](double across, double along) { return vault(mix(0.35, 0.65, across), along) + up * 0.05; },
            {0x3898c8, Pattern::Curtain});
    for (int i = 0; i < 8; ++i) pipe(model, rib(i / 8.0), 0.14, white);
    pipe(model, rib(1), 0.35, accent);
    // Fills the front end under the vault with glass. It uses the bow at 0.99 rather than 1, so
    // the glass sits slightly behind the thick rib that frames it.
    polygon(model, rib(0.99), {0x3898c8, Pattern::Curtain});
    addEntrance(model, body, accent, 6);
    addSign(model, body, 4.6, 2.8, "groups", accent);
}

void conventionCentre(Model& model) {
    townLot(model);
    // The halls are 11 wide and 11.2 apart, and each is 3 shorter than the last, so their fronts
    // step back from y = 31 to 28 and 25. The crowd stands in the space this opens on the right.
    for (int hall = 0; hall < 3; ++hall)
        exhibitionHall(model, {2 + hall * 11.2, 2, 0, 11, 29 - hall * 3, 6.3}, std::array{orange, red, purple}[hall]);
    for (const Vec3& spot : spaced({15, 34}, {35, 34}, 8)) flagPole(model, spot, 4.5, brightPaint(model));
    crowd(model, {16, 30.5, 18, 3}, 24);
}

} // namespace

// The builders above are local to this source, so this table is what makes them reachable. The ids
// run in ascending order with gaps and don't follow the order of the functions.
void addStores(Family& family) {
    family.building("c35", supermarket);
    family.building("c36", gardenCentre);
    family.building("c38", cinema);
    family.building("c39", highStreet);
    family.building("c40", bank);
    family.building("c43", nightClub);
    family.building("c44", departmentStore);
    family.building("c45", furnitureStore);
    family.building("c46", shoppingMall);
    family.building("c47", coveredMarket);
    family.building("c48", casino);
    family.building("c49", beachResort);
    family.building("c50", grandHotel);
    family.building("c51", conventionCentre);
}

} // namespace bm::baker
