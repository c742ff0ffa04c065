// Homes on a single tile.
#include "families/shared/grounds.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void cottage(Model& model) {
    // The number is the middle of the house front, 1.3 + 5.8 / 2 = 4.2, and should move with the
    // house.
    gardenPlot(model, 4.2);
    gabledBlock(model, {1.3, 2, 0, 5.8, 4.2, 2.4}, {white, shuttered(green), red}, redTiles, Axis::X, 0.5);
    dormer(model, {4.2, 5.9, 2.8}, redTiles);
    chimney(model, {2, 3.6, 3}, 2.2);
}

void bungalow(Model& model) {
    gardenPlot(model, 4.2);
    const Box body{1.3, 1.5, 0, 5.8, 4.8, 2.6};
    hippedBlock(model, body, {boarded(butter), sash, blue}, greenTiles);
    addVeranda(model, body, greenTiles);
}

void logCabin(Model& model) {
    lot(model, grass);
    patch(model, {3.7, 6, 1, 3.8}, gravel);
    const Box body{1.8, 2, 0, 4.8, 4.6, 2.4};
    gabledBlock(model, body, {wood, {.bay = 1.6, .width = 0.7}, green}, greenTiles, Axis::Y, 0.45);
    for (const Vec3& corner : outlineOf(body.base()))
        for (double z = 0.15; z < 2.2; z += 0.28) {
            // z / 0.28 comes to about 0.54, 1.54, 2.54 and so on, well away from whole numbers, so
            // truncating it counts the logs reliably. The first log lies along y, the next along
            // x, reaching 0.4 to both sides of the corner.
            const Vec3 along = static_cast<int>(z / 0.28) % 2 ? Vec3{0.4} : Vec3{0, 0.4};
            rod(model, corner + up * z - along, corner + up * z + along, 0.16, timber.shaded(1.6));
        }
    chimney(model, {5.6, 3, 2}, 2.8, granite);
    logPile(model, {7.2, 5, 0}, 1.5, 2);
    for (const Vec3& spot : {Vec3{8.3, 1.6}, {1.3, 8.2}}) conifer(model, spot, 0.9);
    car(model, {7, 8.4}, 0, CarShape::Pickup, 0xc8402c);
}

void familyHome(Model& model, const Material& wall, const Material& roof, const Material& accent) {
    gardenPlot(model, 5.2);
    gabledBlock(model, {1.4, 2, 0, 5.7, 4, 4.2}, {boarded(wall), shuttered(accent)}, roof);
    // 1.39 instead of 1.4 sets this wing a hundredth outside the main block, so that their left
    // walls don't share a plane. The porch starts at x 4.2, just past the wing's end at 4.19.
    gabledBlock(model, {1.39, 4, 0, 2.8, 3.2, 4.2}, {boarded(wall), wide}, roof, Axis::Y, 0.5);
    const Box porch{4.2, 6, 0, 2, 0.25, 2};
    walls(model, porch, {wall, blind, accent});
    addVeranda(model, porch, roof, 1);
    chimney(model, {5.5, 3, 4.5}, 1.9);
}

void paintedLady(Model& model) {
    familyHome(model, lilac, slate, purple);
    // Stands close to the main block's front right corner at (7.1, 6), which familyHome fixes, and
    // rises 1 above its 4.2 high walls.
    turret(model, {6.9, 5.7}, 1, 5.2, lilac, slate);
}

void aFrameChalet(Model& model) {
    gardenPlot(model, 4.2);
    const Box body{1.6, 1.5, 0, 5.2, 4.8, 0.4};
    box(model, body, granite);
    // There are no walls: the roof stands on the plinth and narrows with height, so the openings
    // have to fit under it. At 4.1, the top of the upper window, the gable is still 5.2 - 3.7 =
    // 1.5 wide for a window of 1.2.
    gableRoof(model, body.top(), {slate, boarded(wood), 5.2, Axis::Y, 0.15});
    const auto front = onFront(model, body);
    box(model, {0, 0, 0, 5.2, 1.4, 0.3}, decking);
    window(model, {2.6, 0.5, 2.8, 1.7}, {.columns = 4, .rows = 1});
    window(model, {2.6, 2.8, 1.2, 1.3});
    balcony(model, {2.6, 2.7, 2.6, 0.7}, timber, Parapet::Bars);
}

void gabledHouse(Model& model) {
    gardenPlot(model, 4.1);
    const Box body{1.5, 1.6, 0, 5.2, 5, 4.2};
    gabledBlock(model, body, {cream, sash, timber}, brownTiles, Axis::Y, 0.58);
    pilasters(model, body, 1.7, timber, 0.14);
    for (const double z : {2.05, 4.0}) cornice(model, body, z, timber, 0.1, 0.16);
    chimney(model, {5.4, 3, 5}, 2.2);
}

void adobeHouse(Model& model) {
    lot(model, sand);
    constexpr Material adobe(0xd89c68);
    constexpr WindowGrid turquoise{.width = 0.7, .height = 0.8, .sill = 0.8, .style = {.frame = teal}};
    // The second box starts at the first one's height of 2.5 and ends at x 5.1, which leaves roof
    // free for the parasol at 6.3.
    for (const Box& part : {Box{1.3, 1.5, 0, 6.4, 5, 2.5}, {1.5, 1.7, 2.5, 3.6, 3.2, 2.2}}) {
        flatRoof(model, walls(model, part, {adobe, turquoise, teal}), adobe, sand);
        onWalls(model, part, [&](const Wall& wall) {
            for (const double x : wall.bays(5))
                rod(model, {x, 0, wall.height - 0.3}, {x, 0.5, wall.height - 0.3}, 0.08, timber);
        });
    }
    parasol(model, {6.3, 4.6, 2.5}, orange);
    lowWall(model, threeSides(model), 0.6, adobe);
    for (const Vec3& foot : {Vec3{1.8, 8.4}, {8.4, 3}, {7.6, 8.4}}) {
        pipe(model, {foot, foot + up * 1.7}, 0.2, green);
        // One pipe makes both arms: it comes down on one side, crosses the trunk at height 0.75
        // and goes up on the other.
        pipe(model, moved({{-0.4, 0.3, 1.3}, {-0.4, 0.3, 0.8}, {0.4, -0.3, 0.7}, {0.4, -0.3, 1.1}}, foot), 0.13, green);
    }
    planter(model, {5.8, 7.4});
}

void modernHouse(Model& model) {
    lot(model, mown);
    hedge(model, {0.3, 0.3, 0.5, 9.3}, 0.9);
    poolside(model, {3, 6, 5.6, 2});
    terraceBlock(model, {1.3, 1.2, 0, 6.8, 3.9, 2.2}, {white, fullHeight});
    // Stands on the lower roof at 2.2 and reaches y 5.7, 0.6 beyond the front below.
    solarPanels(model, terraceBlock(model, {1.4, 1.3, 2.2, 4, 4.4, 2.2}, {boarded(wood), wide}).inset(0.4));
    parasol(model, {6.8, 3.2, 2.2}, orange);
    poplar(model, {9, 1.6}, 0.7);
}

void thatchedCottage(Model& model) {
    gardenPlot(model, 4.2);
    const Rect top = walls(model, {1.4, 2, 0, 5.6, 4.2, 2.2}, {rose, shuttered(white), green});
    std::vector<Points> courses;
    // A course's radius is used as an inset of the walls' outline: -0.45 makes the eaves hang out,
    // and 2.05 leaves a ridge 0.1 deep, as the walls are 4.2 deep. The corner rounding shrinks
    // along with it, to 0.04 at the ridge, and so stays under half the depth.
    for (const LathePoint course :
         {LathePoint{0, -0.05}, {-0.45, -0.05}, {-0.45, 0.25}, {0.5, 1.6}, {1.5, 2.6}, {2.05, 2.8}})
        courses.push_back(
            roundedOutline(top.inset(course.radius).raised(course.z), std::min(0.8, (2.1 - course.radius) * 0.8)));
    loft(model, courses, straw);
    chimney(model, {5.4, 3.8, 3.5}, 2);
}

void containerHome(Model& model) {
    gardenPlot(model, 4.4);
    walls(model, {1.2, 4.4, 0, 6, 2.2, 2.1}, {ribbed(orange), fullHeight, dark});
    patch(model, {1.2, 4.4, 6, 2.2, 2.1}, decking);
    box(model, {1.2, 1.6, 0, 6, 2.2, 2.1}, ribbed(blue));
    // Laid across the two lower containers and the gap between them. Its side at x 4 is where the
    // railing of the roof terrace starts, so the two move together.
    solarPanels(model, walls(model, {1.6, 1.4, 2.1, 2.4, 5.8, 2.1}, {ribbed(teal), wide}).inset(0.2));
    railing(model, {{4, 6.5, 2.1}, {7.1, 6.5, 2.1}, {7.1, 4.5, 2.1}}, 0.6, white);
    parasol(model, {5.7, 5.3, 2.1}, yellow);
}

void domeHome(Model& model) {
    gardenPlot(model, 4.2);
    cylinder(model, {4.2, 4}, 3, 0.9, white);
    ribbedDome(model, {4.2, 4, 0.9}, 3, 3, glass);
    // Starts at y 6, inside the drum, whose front is at y 7, so that no gap shows between them.
    vaultedBlock(model, {3.3, 6, 0, 1.8, 1.6, 1.9}, {white, blind, orange}, white, Axis::Y);
}

void townhouse(Model& model) {
    streetPlot(model);
    const Box body{1.3, 1.6, 0, 6.4, 5.4, 4.4};
    mansardBlock(model, body, {butter, shuttered(navy), navy});
    quoins(model, body);
    flowerBed(model, {1.2, 7.8, 2.2, 1.2});
    tree(model, {7.6, 8.5}, 0.55, Foliage::Lime);
}

void brownstoneHouse(Model& model) {
    streetPlot(model);
    const Box body{1.3, 1.4, 0.7, 6.4, 5.4, 6.5};
    // The body starts at 0.7, so the plinth is its base lowered by 0.7 and made as tall. The
    // stairs climb the same 0.7 from the front wall at 1.4 + 5.4 = 6.8; these numbers change
    // together.
    box(model, body.base().raised(-0.7).tall(0.7), granite);
    flatBlock(model, body, {brownstone, {.width = 0.9, .style = {.hasFlowers = true}, .bands = stone}, green}, stone);
    cornice(model, body, 6.2, copper, 0.3);
    stairs(model, {3.8, 6.8, 0, 1.4, 1.6, 0.7}, 5, stone);
    railing(model, {{1.2, 7}, {1.2, 8.4}, {3.6, 8.4}});
    tree(model, {7.3, 8.5}, 0.65, Foliage::Autumn);
}

void canalHouse(Model& model) {
    streetPlot(model);
    for (const int i : {0, 1}) {
        const Material wall = i ? darkBrick : Material(0x486078, Pattern::Brick);
        const Box body{1.1 + 3.4 * i, 1.4, 0, 3.4, 5.6, 6.3 + 0.5 * i};
        gableRoof(model, walls(model, body, {wall, {.bay = 1.15, .width = 0.65}, red}).inset(0.15),
                  {orangeTiles, wall, 2, Axis::Y, 0.05});
        // A step is 0.84 narrower than the last and starts 0.42 further in, which keeps the gable
        // centred. The steps use lot coordinates and so come before onFront. They reach y 7.02,
        // slightly proud of the wall at 7.
        for (int step = 0; step < 4; ++step)
            box(model, {body.x + 0.42 * step, 6.7, body.height + 0.65 * step, 3.4 - 0.84 * step, 0.32, 0.65}, wall,
                white);
        const auto front = onFront(model, body);
        window(model, {1.7, body.height + 0.3, 0.6, 0.9});
    }
    lampPost(model, {1.2, 9});
}

void cornerFlat(Model& model) {
    streetPlot(model);
    const Rect top = shopFloor(model, {1.1, 1.1, 6.4, 6.2}, stone, teal);
    mansardBlock(model, top.tall(6.4), {peach, {.width = 0.9, .bands = white}}, greenTiles);
    turret(model, top.point(0.95, 0.95), 1.1, 7.4, cream, greenTiles);
}

void slimApartment(Model& model) {
    streetPlot(model);
    const Box body{1.2, 1.2, 0, 6.3, 6, 13};
    roofGarden(model, terraceBlock(model, body, {panelled(white), balconies(green, 2)}).inset(0.6));
    addEntrance(model, body, green, 2.2);
}

void pencilTower(Model& model) {
    streetPlot(model);
    Rect top{1.5, 1.5, 6, 6};
    addEntrance(model, top.tall(2), gold);
    for (const int floors : {9, 3, 2}) {
        top = officeBlock(model, top.tall(floors * floorHeight),
                          {.tint = 0x3a9ad0, .spandrel = 0.4, .finEvery = 1, .bay = 1.5});
        // Cutting the depth alone draws the front back by 1.3 and leaves the back in line. After
        // the last tier the cut shapes no further tier, but it shifts the antenna 0.65 towards the
        // back.
        top.depth -= 1.3;
    }
    antenna(model, top.centre(), 3);
}

} // namespace

// r24 gets the same house as r17 through paintedLady, so a change to familyHome shows in both.
void addCottages(Family& family) {
    family.building("r14", cottage);
    family.building("r15", bungalow);
    family.building("r16", logCabin);
    family.building("r17", familyHome, white, redTiles, red);
    family.building("r18", aFrameChalet);
    family.building("r19", gabledHouse);
    family.building("r20", adobeHouse);
    family.building("r21", modernHouse);
    family.building("r22", thatchedCottage);
    family.building("r23", containerHome);
    family.building("r24", paintedLady);
    family.building("r25", domeHome);
    family.building("r30", townhouse);
    family.building("r31", brownstoneHouse);
    family.building("r32", canalHouse);
    family.building("r33", cornerFlat);
    family.building("r34", slimApartment);
    family.building("r35", pencilTower);
}

} // namespace bm::baker
