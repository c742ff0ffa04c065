// Car parks. The game parks cars of its own in the bays that these leave empty.
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

/// A row of empty bays across x, by the centres of its first and last.
void emptyBays(Model& model, Vec3 first, Vec3 last, int count) {
    const double pitch = (last.y - first.y) / (count - 1);
    for (int i = 0; i <= count; ++i) patch(model, {first.x - 1.3, first.y + (i - 0.5) * pitch - 0.05, 2.6, 0.1}, white);
}

/// One tile with a row of six bays on each side of an aisle.
void bayTile(Model& model, Vec3 corner) {
    const auto frame = model.at(corner);
    for (const double x : {1.9, 8.4}) emptyBays(model, {x, 0.95}, {x, 9.2}, 6);
    groundEmblem(model, "directions_car", {5.1, 5}, 2.4, white);
}

void openCarPark(Model& model) {
    lot(model, asphalt);
    for (int i = 0; i < model.tiles() * model.tiles(); ++i) bayTile(model, Vec3{i % 2, i / 2} * tileMetres);
    if (model.tiles() > 1)
        for (const double y : {5, 15}) lampPost(model, {10.1, y});
}

void multiStorey(Model& model) {
    constexpr double storey = 1.85;
    lot(model, asphalt);
    const Rect plan{1.4, 1.4, 13.6, 15.8};
    for (int level = 0; level < 3; ++level) {
        const Rect deck = plan.raised(level * storey);
        if (level > 0) {
            box(model, deck.raised(-0.25).tall(0.25), white, asphalt);
            rim(model, deck.inset(-0.1).raised(-0.2).tall(0.6), 0.2, level == 1 ? orange : blue);
        }
        for (const double x : {2.2, 11.2}) parkingAlongY(model, {x, 3.2, deck.z}, 8);
    }
    onWalls(model, plan.tall(2 * storey), [&](const Wall& wall) {
        for (const double x : wall.bays(5)) box(model, {x - 0.18, -0.3, 0, 0.36, 0.45, wall.height + 0.45}, white);
    });
    const Box stairwell{6.4, 15.6, 0, 3.4, 3, 6};
    box(model, stairwell, cream);
    flatRoof(model, stairwell.top(), blue);
    onWalls(model, stairwell, [&](const Wall& wall) {
        sign(model, {wall.length / 2, 3.7, 1.8, 1.8}, "directions_car", blue);
        if (wall.isFront()) door(model, wall.length / 2, blue);
    });
    emptyBays(model, {18.5, 5}, {18.5, 16.45}, 8);
    for (const double x : {2.0, 4.2}) planter(model, {x, 18.6}, petals::yellow);
}

void plantedCarPark(Model& model) {
    lot(model, asphalt);
    for (const double y : {3, 10}) parking(model, {1, y}, 7);
    lawn(model, {0.8, 16.6, 9, 2.6});
    treeRow(model, {1, 17.9}, {9.6, 17.9}, 3, 0.7);
    hedge(model, {1, 0.6, 18, 0.5}, 0.5);
    hedge(model, {1, 9.2, 11.9, 0.6}, 0.5);
    emptyBays(model, {18.5, 9.45}, {18.5, 16}, 5);
    for (const double x : {16.7, 18.3}) patch(model, {x - 0.05, 2.9, 0.1, 2.7}, white);
    signPost(model, {11.2, 18.4}, 2, 1.2, "directions_car", blue);
}

void shadedCarPark(Model& model) {
    lot(model, asphalt);
    for (const double y : {4, 12}) {
        parking(model, {1.6, y}, 7, 0.9);
        for (const double x : {1.6, 7.5, 13.5}) cylinder(model, {x, y + 0.3}, 0.1, 2, white);
        box(model, {1.3, y - 1, 1.9, 12.4, 3, 0.1}, white);
        solarPanels(model, {1.5, y - 0.9, 12.1, 2.8, 1.9});
    }
    hedge(model, {1, 0.6, 18, 0.5}, 0.5);
    flowerBed(model, {1, 17.8, 9, 1.3});
    emptyBays(model, {18.6, 3.8}, {18.6, 13.9}, 7);
    signPost(model, {11.2, 18.4}, 2, 1.2, "ev_station", green);
}

} // namespace

void addCarParks(Family& family) {
    family.building("m69", multiStorey).height(130);
    family.building("m70", plantedCarPark).height(105);
    family.building("m71", shadedCarPark).height(105);
    family.building("m72", openCarPark).height(50);
    family.building("m73", openCarPark).height(100);
}

} // namespace bm::baker
