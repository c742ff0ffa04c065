// Rows and clusters of houses.
#include "families/shared/grounds.hpp"
#include "families/vehicles/boats.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// walls needs at least one entry, as its size sets the number of houses and divides the width of
// the row.
struct Terrace {
    std::vector<Material> walls; ///< one for each house
    Material roof;
    int floors;
    Axis ridge;
};

void houseRow(Model& model, const Rect& plan, const Terrace& row) {
    const double width = plan.width / row.walls.size();
    for (std::size_t i = 0; i < row.walls.size(); ++i) {
        // With ridge Y the gables stand side by side, and every second house is raised by 0.45 to
        // break the line. With ridge X each house is 0.002 higher than the last, too little to see
        // but enough to keep neighbouring roofs off one plane.
        const double stagger = row.ridge == Axis::Y ? 0.45 * (i % 2) : 0.002 * i;
        const Box body{plan.x + i * width, plan.y, 0, width, plan.depth, row.floors * floorHeight + 0.2 + stagger};
        const WindowGrid windows{.bay = 1.6, .width = 0.75, .style = {.hasFlowers = true}, .bands = white};
        // The pitch is multiplied by the span across the ridge: the house width for Y, the depth
        // for X. A house 4 wide gets 4 * 0.55 = 2.2 and one 6.5 deep gets 6.5 * 0.36 = 2.34, so
        // both kinds come out about as tall.
        const Rect top = gabledBlock(model, body, {row.walls[i], windows, brightPaint(model)}, row.roof, row.ridge,
                                     row.ridge == Axis::Y ? 0.55 : 0.36);
        chimney(model, top.point(0.2, 0.4), 2.7);
    }
}

/// Houses between front gardens and back yards.
void terrace(Model& model, const Terrace& row) {
    lot(model, mown);
    const Rect plan{1.2, 6, 16, 6.5};
    houseRow(model, plan, row);
    patch(model, {0.2, 16, 19.6, 3.8}, pavement);
    const double width = plan.width / row.walls.size();
    // Repeated adding may land just short of the row's end, so the bound stops 1 early to avoid an
    // extra garden. With five houses x takes 1.2, 4.4, 7.6, 10.8 and 14, and the loop ends at
    // about 17.2.
    for (double x = plan.x; x < plan.x + plan.width - 1; x += width) {
        // The hedge ends at 0.58 of the width and the path begins at 0.62, so the way to the house
        // stays clear. The 12.5 is plan.y plus plan.depth and must follow them.
        patch(model, {x + width * 0.62, 12.5, 0.9, 3.5}, paving);
        flowerBed(model, {x + 0.3, 13.3, width * 0.42, 1.6});
        hedge(model, {x, 15.4, width * 0.58, 0.5}, 0.55);
        if (model.chance(0.7)) car(model, {x + width / 2, 18.4}, 0);
    }
    treeRow(model, {1, 2.5}, {19, 2.5}, 4, 1.05);
    treeRow(model, {18.5, 6}, {18.5, 16}, 2, 0.6);
    lampPost(model, {1, 16.8});
    crowd(model, {2, 16.4, 15, 0.8}, 3);
}

void duplex(Model& model) {
    parkLot(model);
    hippedBlock(model, {2.5, 4, 0, 13, 7, 4.4}, {paleBrick}, redTiles);
    // The wings stand 3.6 either side of the main block's middle at x 9. The value of x also picks
    // the wall colour.
    for (const double x : {2.8, 10.0}) {
        gabledBlock(model, {x, 8, 0, 5.2, 4.6, 4.4}, {x < 5 ? cream : sky, shuttered(navy), red}, redTiles, Axis::Y);
        car(model, {x + 2.4, 15}, 0);
        chimney(model, {x + 2.6, 6.5, 5}, 2.6);
    }
    patch(model, {2.5, 13.8, 13, 2.4}, paving);
}

void caravan(Model& model, Vec3 at) {
    const auto frame = model.at(at);
    // Picked once, so that skirt, roof, door and parasol match on one caravan.
    const Material trim = brightPaint(model);
    const Box body{0, 0, 0.3, 5, 2.2, 1.9};
    // The negative inset widens the skirt by 0.02, so it stands proud of the body.
    prism(model, roundedOutline(body.base().inset(-0.02), 0.3), 0.45, trim, trim);
    vaultedBlock(model, body,
                 {white, {.bay = 1.6, .width = 0.9, .height = 0.6, .sill = 0.8, .style = {.rows = 1}}, trim}, trim);
    patch(model, {0, 2.2, 5, 1.8}, decking);
    parasol(model, {0.8, 3.4}, trim);
    person(model, {3.6, 3.2});
}

void caravanPark(Model& model) {
    lot(model, grass);
    patch(model, {8.6, 0.3, 2.4, 19.5}, gravel);
    for (const double y : {1.5, 7.5, 13.5})
        for (const double x : {2, 12}) caravan(model, {x, y});
    treeRow(model, {18.4, 1}, {18.4, 19}, 3, 0.7);
    car(model, {9.8, 16}, 90);
    washingLine(model, {2, 18.8}, {6, 18.8});
}

void mewsCourt(Model& model) {
    townLot(model);
    houseRow(model, {1.2, 1.2, 15, 5}, {{white, paleBrick, sky, brick}, slate, 2, Axis::X});
    gabledBlock(model, {1.2, 6.2, 0, 4.6, 8.5, 4.3}, {brick, sash, green}, slate, Axis::Y);
    disc(model, {11, 11}, 2, mown);
    tree(model, {11, 11}, 0.85, Foliage::Blossom);
    car(model, {15, 10}, 90);
    bench(model, {8, 13.5});
}

void gardenVillage(Model& model) {
    lot(model, mown);
    stripe(model, {{0.2, 15}, {29.8, 15}}, 2.2, gravel);
    stripe(model, {{15, 15}, {15, 29.8}}, 2.2, gravel);
    for (const Vec3& plot : {Vec3{2, 5}, {11.5, 3}, {21, 5}, {3, 19}, {20, 19}}) {
        // The rest of the loop is measured from the corner of the plot. The frame lasts for one
        // pass, so the offsets of the plots do not add up.
        const auto frame = model.at(plot);
        const Facade facade{model.pick({cream, butter, peach, sky}), shuttered(green), red};
        gabledBlock(model, {0, 0, 0, 6, 4.6, model.pick({2.5, 4.3})}, facade,
                    model.pick({redTiles, orangeTiles, slate}), model.pick({Axis::X, Axis::Y}), 0.45);
        chimney(model, {1.6, 1.8, 3}, 3.6);
        patch(model, {2.5, 4.6, 1, 4.4}, paving);
        flowerBed(model, {0, 5.6, 2, 1.4});
        picketFence(model, {{2.3, 8}, {-0.8, 8}, {-0.8, 0}});
        anyTree(model, {7.4, 0}, 0.9);
        bush(model, {5, 6.5}, 0.6, petals::rose);
    }
    disc(model, {15, 15}, 3.2, gravel);
    fountain(model, {15, 15}, 1.5);
    crowd(model, {14, 18, 2, 10}, 4);
}

void stiltVillage(Model& model) {
    shadowLot(model);
    pileDeck(model, {8.8, 2, 2, 16.5, 0.9});
    for (const Vec3& plot : {Vec3{1.8, 2}, {10.8, 2.5}, {1.8, 11}, {10.8, 10.5}}) {
        // The extra 0.01 keeps this deck's top off the plane of the walkway's. The decks meet the
        // walkway edges, at x 8.8 on the left and 10.8 on the right.
        pileDeck(model, {plot.x, plot.y, 7, 6.2, 0.91});
        hippedBlock(model, {plot.x + 1, plot.y + 0.5, 0.9, 5, 3.8, 2.2},
                    {boarded(model.pick({sky, butter, rose, mint})), {.bay = 1.7, .width = 0.8}, white}, straw, 0.55);
        person(model, plot + Vec3{2, 5.3, 0.9});
        planter(model, plot + Vec3{6, 5.4, 0.9});
    }
    skiff(model, {14, 18}, 0, red);
    skiff(model, {4.5, 18.4}, 180, blue);
}

void retirementVillage(Model& model) {
    parkLot(model);
    houseRow(model, {2, 2, 23, 5.5}, {{cream, paleBrick, cream, paleBrick, cream}, orangeTiles, 2, Axis::Y});
    hippedBlock(model, {2, 9, 0, 5.5, 15, 2.6}, {paleBrick, shuttered(green), green}, orangeTiles);
    stripe(model, closed(regularOutline({14, 15}, 4.5, 24)), 1.3, paving);
    fountain(model, {14, 15}, 2);
    glasshouse(model, {19.5, 19, 0, 5.5, 3.5, 1.8});
    for (const double x : {11, 17}) bench(model, {x, 9.6});
    willow(model, {22, 12});
    crowd(model, {10, 19, 7, 3}, 5);
}

} // namespace

// terrace serves three of these, and the number of walls sets the houses: four for r43 and r44,
// five for r47. The numbers left out between r41 and r58 are used by addVillas.
void addTerraces(Family& family) {
    family.building("r40", caravanPark);
    family.building("r41", duplex);
    family.building("r43", terrace, Terrace{{brick, darkBrick, brick, darkBrick}, slate, 2, Axis::X});
    family.building("r44", terrace, Terrace{{rose, butter, mint, sky}, redTiles, 2, Axis::Y});
    family.building("r46", mewsCourt);
    family.building(
        "r47", terrace,
        Terrace{{boarded(red), boarded(ochre), boarded(white), boarded(blue), boarded(orange)}, slate, 3, Axis::Y});
    family.building("r48", gardenVillage);
    family.building("r58", stiltVillage);
    family.building("r74", retirementVillage);
}

} // namespace bm::baker
