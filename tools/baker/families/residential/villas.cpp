// Large houses in grounds of their own.
#include "families/shared/grounds.hpp"
#include "families/vehicles/boats.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

void farmhouse(Model& model) {
    lot(model, grass);
    patch(model, {9.5, 8, 2.4, 11.8}, gravel);
    const Box body{1.8, 2.5, 0, 8, 5.5, 4.4};
    gabledBlock(model, body, {boarded(white), shuttered(green), green}, greenTiles);
    // The deck starts at the front edge of the box, so this has to be the same box as the house.
    addVeranda(model, body, greenTiles);
    chimney(model, {3, 4.8, 5}, 2.2);
    const Box barn{12, 2, 0, 5, 6.5, 3};
    gabledBlock(model, barn, {boarded(red), blind}, slate, Axis::Y, 0.5);
    addGarageDoors(model, barn, 1, red);
    cropRows(model, {1.2, 12.5, 7.5, 6}, 0x6cb43c);
    // closed repeats the first corner, without which the paddock would lack its fourth side.
    railFence(model, closed(outlineOf({12.6, 11.5, 6.6, 7.6})));
    for (const Vec3& spot : {Vec3{14.5, 14}, {17, 16.8}}) beast(model, spot, white);
    oak(model, {18, 3}, 0.7);
    car(model, {10.7, 14}, 90, CarShape::Pickup, 0x2f80c0);
}

void ranchHouse(Model& model) {
    parkLot(model);
    const Box body{2, 3, 0, 14, 5.5, 2.7};
    hippedBlock(model, body, {paleBrick, wide, timber}, brownTiles, 0.3);
    // The box covers only the front that the wing leaves free: x 7 to 16, with the wing at 2 to 7.
    addVeranda(model, {7, 3, 0, 9, 5.5}, brownTiles);
    // The wing overlaps the body, and its 2.69 against 2.7 keeps the two tops off one plane.
    hippedBlock(model, {2, 7, 0, 5, 7, 2.69}, {paleBrick, wide}, brownTiles, 0.3);
    chimney(model, {12, 5, 3}, 2.2, granite);
    railFence(model, closed(outlineOf({11, 11.5, 5.5, 4.8})), wood);
    beast(model, {13.7, 14}, wood, 1.1, 0.6);
}

void alpineLodge(Model& model) {
    lot(model, grass);
    patch(model, {2, 12, 14, 4}, gravel);
    patch(model, {8, 16, 2.5, 3.8}, gravel);
    const Rect top = walls(model, {3, 3, 0, 11.5, 9, 2.3}, {white, shuttered(red), timber});
    // The inner walls call raises the upper floor and hands its top to the roof. The negative
    // inset makes that floor jut out by 0.2 on each side, and it runs from 2.3 to 6.5.
    gableRoof(
        model,
        walls(model, top.inset(-0.2).tall(4.2),
              {boarded(wood),
               {.style = {.hasFlowers = true}, .balconyEvery = 1, .balconyColour = timber, .parapet = Parapet::Bars}}),
        {brownTiles, boarded(wood), 3, Axis::Y, 1});
    chimney(model, {11, 6, 7}, 2.6, granite);
    for (const Vec3& spot : {Vec3{17.5, 2.5}, {17.8, 7.5}, {17.5, 17}, {2.2, 17.6}})
        conifer(model, spot, model.random(0.9, 1.4));
    boulder(model, {13.5, 18}, 0.9);
    flowerBed(model, {4, 17, 3, 1.4});
    car(model, {12.5, 14.6}, 0, CarShape::OffRoader, 0x2f6a46);
}

void poolVilla(Model& model) {
    parkLot(model);
    poolside(model, {8, 10.5, 8, 3.8});
    terraceBlock(model, {2, 2, 0, 14, 6, 2.4}, {white, fullHeight, wood});
    // At 2.39 the wing's top stays just below the upper block, which starts at 2.4 and reaches
    // over it.
    roofGarden(model, terraceBlock(model, {2, 8, 0, 4.6, 6.5, 2.39}, {granite, fullHeight}).inset(0.4));
    solarPanels(model, terraceBlock(model, {2.5, 2.2, 2.4, 9, 6.6, 2.3}, {boarded(wood), fullHeight}).inset(0.7));
    parasol(model, {13.8, 5.5, 2.4}, white);
    palm(model, {16.8, 9.5});
}

void tuscanVilla(Model& model) {
    parkLot(model);
    hippedBlock(model, {2, 3, 0, 10.5, 7, 4.5}, {ochre, shuttered(green), timber}, orangeTiles, 0.22);
    hippedBlock(model, {11.5, 5.5, 0, 4, 5.5, 7.6}, {ochre, shuttered(green)}, orangeTiles, 0.25);
    // This is narrower than the house, so the veranda ends at x 11.4, just short of the tower at
    // 11.5.
    addVeranda(model, {2, 3, 0, 9.4, 7}, orangeTiles);
    patch(model, {2, 11.4, 14, 5}, gravel);
    fountain(model, {9, 14}, 1.4);
    for (const Vec3& spot : {Vec3{2.5, 13}, {5, 15.5}, {13, 15.5}, {16, 13}}) poplar(model, spot, 0.7, Foliage::Deep);
}

void colonialMansion(Model& model) {
    parkLot(model);
    const Box body{2.5, 3, 0, 13, 7.5, 5.2};
    // No door is named here because addPortico puts a timber panel in the middle of the front.
    hippedBlock(model, body, {brick, {.width = 0.8, .height = 1.3, .storey = 2.4, .style = {.shutters = dark}}}, slate);
    quoins(model, body);
    addPortico(model, body, 6, 4.2, slate);
    for (const double x : {4.5, 13.5}) chimney(model, {x, 6.2, 6}, 2.4);
    patch(model, {2.5, 13.4, 13, 2.6}, gravel);
    car(model, {13, 14.7}, 0, CarShape::Convertible, red);
    flagPole(model, {3, 14.5}, 4.5, blue);
}

void courtyardHouse(Model& model) {
    parkLot(model);
    const Facade facade{white, {.bay = 1.7, .width = 1.1, .style = {darkBrick, 4, 3}}, red};
    patch(model, {2, 6, 14, 9.5}, pavement);
    hippedBlock(model, {2, 2, 0, 14, 4.5, 4.3}, facade, slate);
    for (const double x : {2.0, 12.6}) gabledBlock(model, {x, 6.5, 0, 3.4, 8.5, 2.3}, facade, slate, Axis::Y);
    // The wall joins the inner faces of the wings, from 5.4 to 12.6. The small gatehouse after it
    // straddles the wall, centred on x 9.
    lowWall(model, {{5.4, 15}, {12.6, 15}}, 1, white);
    hippedBlock(model, {8, 14.6, 0, 2, 0.9, 2}, {red, blind, timber}, slate, 0.8);
    pool(model, {6.5, 8, 3, 3.5});
    tree(model, {10.6, 9.5}, 0.8, Foliage::Crimson);
}

void cliffVilla(Model& model) {
    lot(model, grass);
    for (const Vec3& spot : {Vec3{5, 5}, {10, 5}, {5, 10}, {9.5, 9.5}, {14, 5}}) boulder(model, spot, 3.6);
    box(model, {3.5, 3.5, 0, 8, 8, 3.6}, rock);
    // Heights add up from here: rock 3.6 and slab 0.5 put the house and pool at 4.1, and the next
    // floor at 4.1 + 2.3 = 6.4. A new rock height has to go through all of them and the posts.
    box(model, {2.5, 3, 3.6, 13.5, 11.5, 0.5}, white, decking);
    // The rock ends at 11.5 while the slab goes on to x 16 and y 14.5, so the posts stand under
    // the overhang.
    for (const Vec3& foot : {Vec3{15.3, 13.8}, {8, 13.8}}) cylinder(model, foot, 0.2, 3.6, white);
    terraceBlock(model, {3, 3.3, 4.1, 12, 5.5, 2.3}, {white, fullHeight});
    roofGarden(model, terraceBlock(model, {3.2, 3.5, 6.4, 6, 8, 2.3}, {boarded(dark), fullHeight}).inset(0.6));
    poolside(model, {9.8, 9.8, 5.5, 2.8, 4.1});
    for (const Vec3& spot : {Vec3{18, 3}, {2.4, 17.5}, {17.8, 9}}) conifer(model, spot);
    patch(model, {9, 15.5, 8, 4.3}, paving);
    car(model, {13, 17.6}, 0, CarShape::Sports, yellow);
    bush(model, {6, 17.5}, 0.8, petals::rose);
}

// The front garden shared by countryManor and chateau, laid out evenly about x 14, the line on
// which both houses are centred. It lays no lawn, so each of them calls parkLot itself.
void parterre(Model& model) {
    patch(model, {2, 12, 24, 4.5}, gravel);
    disc(model, {14, 20}, 3.6, gravel);
    fountain(model, {14, 20}, 2.2);
    for (const double x : {2.5, 18.5}) {
        hedge(model, {x, 17.5, 7, 0.5}, 0.5);
        for (const double y : {18.6, 21.6}) flowerBed(model, {x, y, 7, 2});
        hedge(model, {x, 24.2, 7, 0.5}, 0.5);
    }
    car(model, {20, 15.3}, 0, CarShape::Saloon, 0x22262c);
}

void countryManor(Model& model) {
    parkLot(model);
    parterre(model);
    const Facade facade{darkBrick, {.width = 1.2, .style = {.columns = 3}, .bands = stone}};
    const Box hall{4, 3, 0, 20, 7, 6.5};
    gabledBlock(model, hall, facade, slate);
    for (const double x : {2.5, 11.5, 20.5}) {
        // The middle wing ends at y 11 and the outer two at 13, which gives the front an E shape.
        const Box wing{x, 4, 0, 5, x == 11.5 ? 7 : 9, 6.5};
        gabledBlock(model, wing, {facade.wall, {.bay = 1.7}, timber}, slate, Axis::Y, 0.55);
        quoins(model, wing, stone);
        chimney(model, {x + 1.3, 6, 7}, 3.4);
    }
}

void chateau(Model& model) {
    parkLot(model);
    parterre(model);
    mansardBlock(model, {4, 3, 0, 20, 8, 6.5}, {marble, {.width = 0.9, .height = 1.3, .bands = white}});
    // The pavilion is 9 high against 6.5 and comes 1.2 further forward, so its roof starts above
    // the mansard, which rises 2 to 8.5.
    hippedBlock(model, {11, 6, 0, 6, 6.2, 9}, {marble, arched, navy}, slate, 0.85);
    for (const Vec3& corner : outlineOf({4, 3.4, 20, 7.6})) turret(model, corner, 1.7, 8, marble, slate);
}

void beachHouse(Model& model) {
    lot(model, sand);
    pileDeck(model, {2.5, 2.5, 12.5, 10.5, 1.3});
    const Box body{3, 3, 1.3, 8, 6.5, 4.3};
    gabledBlock(model, body, {boarded(sky), balconies(white, 2, Parapet::Bars), white}, ribbed(white), Axis::Y);
    // The rail starts at x 9 so that the steps, at x 6 to 8, reach an open edge of the deck.
    railing(model, {{9, 12.9, 1.3}, {14.9, 12.9, 1.3}, {14.9, 2.6, 1.3}}, 0.6, white);
    stairs(model, {6, 13, 0, 2, 2.2, 1.3}, 6, wood);
    parasol(model, {13, 10.5, 1.3}, red);
    for (const Vec3& spot : {Vec3{17.3, 3}, {17.6, 9}, {2.2, 16.5}}) palm(model, spot, model.random(1, 1.3));
    skiff(model, {16, 17}, 30, red);
    for (const double x : {9.5, 11.3}) sunLounger(model, {x, 17}, 90, yellow);
    crowd(model, {5, 16, 3, 3}, 2);
}

} // namespace

void addVillas(Family& family) {
    family.building("r42", farmhouse);
    family.building("r45", ranchHouse);
    family.building("r49", alpineLodge);
    family.building("r50", poolVilla);
    family.building("r51", tuscanVilla);
    family.building("r52", colonialMansion);
    family.building("r53", courtyardHouse);
    family.building("r54", cliffVilla);
    family.building("r55", countryManor);
    family.building("r56", chateau);
    family.building("r57", beachHouse);
}

} // namespace bm::baker
