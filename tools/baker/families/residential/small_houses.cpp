// The first homes: a house in a large garden. Their pictures are no higher than the lot, so nothing tall stands at the
// back.
#include "families/shared/grounds.hpp"

#include <iterator>

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

enum class Plan { Bungalow, Winged, TwoStorey, Modern };
enum class Garden { Vegetables, Play, Pond, Pool };

struct SmallHouse {
    Plan plan;
    // On the Modern plan roof clads the walls of the upper floor, while the garage still uses it
    // as a roof covering.
    Material wall, roof, accent;
    Garden garden;
};

// The main block of each plan ends at x 13, where the garage begins, so a new plan has to keep
// that edge. Only one block in a plan is given a door, so a house has a single front door.
void house(Model& model, const SmallHouse& look) {
    const Facade plain{look.wall, shuttered(look.accent)}, withDoor{look.wall, shuttered(look.accent), look.accent};
    switch (look.plan) {
    case Plan::Bungalow:
        hippedBlock(model, {5, 5.5, 0, 8, 6.5, 2.6}, withDoor, look.roof);
        for (const double x : {7.7, 10.3}) dormer(model, {x, 11.5, 3.1}, look.roof, look.wall);
        break;
    case Plan::Winged:
        gabledBlock(model, {4.5, 6, 0, 8.5, 5.5, 2.6}, withDoor, look.roof);
        // Starting at 4.49 and not 4.5 keeps the wing's side wall out of the main block's plane.
        // Ridge Y turns its gable to the front.
        gabledBlock(model, {4.49, 9, 0, 3.9, 4.6, 2.6}, plain, look.roof, Axis::Y, 0.45);
        break;
    case Plan::TwoStorey:
        gabledBlock(model, {6, 6.5, 0, 7, 5.2, 4.1}, withDoor, look.roof, Axis::X, 0.25);
        // addVeranda reads only the footprint and the base, so no height is given.
        addVeranda(model, {6, 6.5, 0, 7, 5.2}, look.roof);
        break;
    case Plan::Modern:
        terraceBlock(model, {5, 6, 0, 8, 6, 2.2}, {look.wall, fullHeight, look.accent});
        solarPanels(model, terraceBlock(model, {6.2, 6.2, 2.2, 5, 4.6, 2.1}, {look.roof, wide}).inset(0.5));
        break;
    }
    // One spot serves the three pitched plans because it falls within the roof of each; Modern has
    // flat roofs.
    if (look.plan != Plan::Modern) chimney(model, {11.3, 8.2, 3}, 3);
    const Box garage{13, 7.6, 0, 3.4, 4, 2.2};
    gabledBlock(model, garage, {look.wall, blind}, look.roof, Axis::Y, 0.3);
    addGarageDoors(model, garage, 1, white, 1.6);
}

void frontGarden(Model& model, Garden garden) {
    switch (garden) {
    case Garden::Vegetables:
        cropRows(model, {2, 14.6, 5.5, 1.5}, 0x6cb43c);
        cropRows(model, {2, 16.5, 5.5, 2.2}, 0xe8802c);
        break;
    case Garden::Play:
        swingSet(model, {3, 16.5});
        playSlide(model, {5.6, 17.5});
        break;
    case Garden::Pond:
        disc(model, {5, 16.7}, 1.9, poolWater);
        // The stones stand at radius 2 around water of radius 1.9 and so hide its edge.
        for (const Vec3& spot : regularOutline({5, 16.7}, 2, 16)) boulder(model, spot, model.random(0.2, 0.38));
        break;
    case Garden::Pool: poolside(model, {2, 14.6, 5.5, 2.8}); break;
    }
}

void smallHouse(Model& model, const SmallHouse& look) {
    lot(model, mown);
    picketFence(model, threeSides(model, 0.75));
    // The front fence stops at 8.8 to leave the path at 9 and the drive at 13.3 open. Both of
    // those start at y 11, behind the front walls, so no strip of grass shows before the house.
    picketFence(model, {{0.75, 19.25}, {8.8, 19.25}});
    patch(model, {9, 11, 1.2, 8.8}, paving);
    patch(model, {13.3, 11, 2.8, 8.8}, model.pick({paving, pavement, gravel}));
    house(model, look);
    frontGarden(model, look.garden);
    car(model, {14.7, 15.5}, 90);
    flowerBed(model, {10.9, 14.2, 1.6, 4.5});
    anyTree(model, {2.4, 12}, 0.95);
    anyTree(model, {13, 2.6}, 1);
    conifer(model, {17.5, 2.6}, 1.1);
    anyTree(model, {18, 14}, 0.7);
    for (const Vec3& spot : {Vec3{2, 4}, {2, 7}, {5, 2}, {8, 2}, {18, 18}, {18.2, 7}})
        bush(model, spot, 0.6, model.pick({0, petals::rose, 0xffffff}));
    wheelieBin(model, {16.8, 12.2});
    person(model, {9.6, 16});
}

} // namespace

void addSmallHouses(Family& family) {
    using enum Plan;
    constexpr SmallHouse houses[] = {
        {Bungalow, butter, redTiles, green, Garden::Vegetables},
        {Winged, boarded(white), slate, blue, Garden::Play},
        {Bungalow, peach, greenTiles, navy, Garden::Pond},
        {Winged, brick, brownTiles, white, Garden::Vegetables},
        {TwoStorey, boarded(cream), redTiles, green, Garden::Play},
        {Bungalow, boarded(sky), slate, white, Garden::Play},
        {Winged, mint, orangeTiles, timber, Garden::Pond},
        {Modern, white, boarded(wood), orange, Garden::Pool},
        {TwoStorey, boarded(sky), slate, navy, Garden::Vegetables},
        {Winged, cream, orangeTiles, teal, Garden::Pool},
        {TwoStorey, brick, slate, white, Garden::Pond},
        {Modern, paleBrick, boarded(navy), red, Garden::Play},
        {TwoStorey, butter, greenTiles, green, Garden::Pool},
    };
    // The position in the table gives the name, from r1 to r13, so a row put in the middle renames
    // those after it. Position sets the height too: r1 to r8 get 100, the rest 101.
    for (int i = 0; i < std::ssize(houses); ++i)
        family.building("r" + std::to_string(i + 1), smallHouse, houses[i]).height(i < 8 ? 100 : 101);
}

} // namespace bm::baker
