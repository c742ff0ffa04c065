// The cards of the transport picker and of the choice of landscape: little slabs cut out of the world.
#include "families/nature/relief.hpp"
#include "families/nature/species.hpp"

#include <fmt/core.h>

namespace bm::baker {
namespace {

using namespace paints;
using namespace relief;

// Models small square pieces of scenery and registers each as a picture. The transport cards have
// a function each, which lays a slab and adds roads, vehicles and plants in the coordinates of one
// ten-metre tile. The landscape cards share landscapeCard, steered by a Landscape value. There
// inland decides what is water, and height, colour and the cut sides all ask it, so they agree
// along every shore. addPickerCards pairs each model with its file name.
constexpr double slabDepth = 1.3;

void slab(Model& model, const Rect& area, double depth = slabDepth) {
    // Rock fills all but the top 0.3, which is turf ending at the area's own height. The depth
    // must therefore be more than 0.3.
    box(model, area.raised(-depth).tall(depth - 0.3), {0x9c7048, Pattern::Rock});
    box(model, area.raised(-0.3).tall(0.3), grass);
}

/// A carriageway along y through the middle of the tile.
void carriageway(Model& model, double width, double z, const std::vector<double>& laneLines) {
    // Kerb and asphalt overshoot the tile by 0.02 and 0.04, so their ends do not share a plane
    // with the slab's side. Their tops are at z + 0.05 and z + 0.07; vehicles are placed at the
    // latter, and the lane marks end just above it.
    box(model, {5 - width / 2 - 0.45, -0.02, z - 0.35, width + 0.9, 10.04, 0.4}, stone);
    box(model, {5 - width / 2, -0.04, z - 0.1, width, 10.08, 0.17}, asphalt);
    for (const double x : laneLines)
        for (const Vec3& dash : spaced({x, 0}, {x, 10}, 4))
            box(model, {x - 0.1, dash.y - 0.7, z, 0.2, 1.4, 0.08}, white);
}

void roadCard(Model& model) {
    slab(model, lotArea(model));
    carriageway(model, 4.8, 0, {5});
    car(model, {3.8, 6.8, 0.07}, 90, CarShape::Saloon, 0xe03a2e);
    car(model, {6.2, 3.2, 0.07}, 270, CarShape::Taxi, yellow);
    for (const double y : {2, 7}) tree(model, {1.1, y}, 0.95);
    lampPost(model, {8.2, 2});
    bush(model, {9, 7.5}, 0.6, petals::pink);
}

void highwayCard(Model& model) {
    slab(model, lotArea(model));
    carriageway(model, 8.4, 0, {2.9, 7.1});
    box(model, {4.8, 0, 0, 0.4, 10, 0.55}, white);
    truck(model, {1.9, 6.5, 0.07}, 90, red);
    car(model, {3.9, 7.8, 0.07}, 90, CarShape::Sports, yellow);
    car(model, {6.2, 4, 0.07}, 270, CarShape::Estate, blue);
    car(model, {8.1, 7, 0.07}, 270, CarShape::Hatchback, white);
    // One pipe makes both posts and the beam. Its front is at y = 1.33, so the signs at 1.35 clear
    // it.
    pipe(model, {{0.5, 1.2}, {0.5, 1.2, 3.8}, {9.5, 1.2, 3.8}, {9.5, 1.2}}, 0.13, steel);
    for (const double x : {2.9, 7.1}) {
        const auto frame = model.at({0, 1.35});
        sign(model, {x, 3, 3, 1.7}, "arrow_upward", green);
    }
}

void overpassCard(Model& model) {
    slab(model, lotArea(model));
    {
        // Turned a quarter about (10, 0), the carriageway along y runs along x and still covers
        // the tile. The braces end this frame before the car is placed, which uses plain tile
        // coordinates.
        const auto crossing = model.at({10, 0}, 90);
        carriageway(model, 4.4, 0, {5});
    }
    car(model, {8.4, 6.1, 0.07}, 0, CarShape::Hatchback, yellow);
    const auto frame = model.at({-1, 0});
    // The piers end at 2.9 and the deck's kerb begins at 2.85, so they meet without a gap.
    for (const double y : {0.7, 8.5}) taper(model, {4, y, 0, 2, 0.8, 2.9}, -0.9, 0, white, white);
    carriageway(model, 4, 3.2, {5});
    for (const double x : {2.75, 7.25}) railing(model, {{x, 0, 3.2}, {x, 10, 3.2}}, 0.6, red, 0.9);
    car(model, {4, 6, 3.27}, 90, CarShape::Saloon, blue);
}

void pathCard(Model& model) {
    slab(model, lotArea(model));
    stripe(model, bezier({5, 0}, {5, 2.5}, {5, 10}), 2.8, paving);
    growTree(model, species::cherry, {1.8, 2.6}, 1.2);
    growTree(model, species::lime, {8.2, 1.8}, 0.95);
    bench(model, {2.9, 6.6}, -90);
    lampPost(model, {3, 8.8});
    flowerBed(model, {7, 5, 1.6, 4});
    for (const Vec3 spot : Points{{4.5, 7.6}, {5.6, 4.4}}) {
        // The frame puts the person at its own origin, so the scale enlarges the figure without
        // moving it.
        const auto enlarged = model.at(spot, 0, 1.6);
        person(model, {});
    }
}

/// A train along y, with its nose towards the viewer.
void train(Model& model, Vec3 tail, const Material& livery) {
    // `tail` becomes the origin, with the wheels' level at z = 0. The body runs from y = 1 to 6.6
    // and the nose reaches 8.9.
    const auto frame = model.at(tail);
    pipe(model, {{0, 1, 0.9}, {0, 6.6, 0.9}}, 0.9, {0xf4f0e6, Pattern::Plain, 0.5});
    ellipsoid(model, {0, 6.6, 0.85}, {0.9, 2.3, 0.88}, livery);
    ellipsoid(model, {0, 7.3, 1.25}, {0.6, 1.1, 0.48}, darkGlass);
    box(model, {-0.92, 1, 0.5, 1.84, 5.6, 0.25}, livery);
    // Each box passes right through the body, so one makes the windows of both sides.
    for (const Vec3& pane : spaced({0, 1}, {0, 6.2}, 5))
        box(model, {-0.9, pane.y - 0.35, 0.95, 1.8, 0.7, 0.45}, darkGlass);
}

void hyperloopCard(Model& model) {
    slab(model, lotArea(model));
    for (const double y : {1.2, 8.0}) taper(model, {4.5, y, 0, 1, 0.8, 2}, -0.5, 0, white, white);
    box(model, {3.6, 0, 2, 2.8, 10, 0.35}, teal, dark);
    train(model, {5, 0.6, 2.35}, red);
    tube(model, {5, 0, 3.2}, {5, 10, 3.2}, 1.45, 1.45, clearGlass, 32);
    for (const double y : {0.1, 3.4, 6.6, 9.9}) {
        // Stands the ring upright, so that it goes round the tube, whose radius of 1.45 is just
        // smaller.
        const auto upright = model.rolled({5, y, 3.2}, 90);
        ring(model, {}, 1.47, 0.1, white);
    }
    for (const double y : {2.5, 7.0}) bush(model, {8.6, y}, 0.7);
}

/// The ground is cut away over the platform.
void subwayCard(Model& model) {
    constexpr double street = 2.8;
    box(model, {0, 0, -slabDepth, 10, 10, slabDepth}, {0x9c7048, Pattern::Rock}, dark);
    // The street's slab is as deep as it is high, so it reaches down to the floor of the station
    // at zero.
    slab(model, {0, 0, 3.4, 10, street}, street);
    box(model, {3.4, 0, 0, 0.15, 10, street - 0.3}, {0xe8e4dc, Pattern::Panels});
    box(model, {3.4, 0, 1.6, 0.18, 10.02, 0.4}, purple);
    box(model, {3.4, 0, 0, 2.6, 10, 0.55}, stone, pavement);
    box(model, {5.6, 0, 0.55, 0.3, 10, 0.02}, yellow);
    for (const double x : {7.0, 8.2}) box(model, {x, 0, 0, 0.14, 10, 0.14}, steel);
    train(model, {7.65, 0.3, 0.1}, purple);
    crowd(model, {4.2, 5, 1, 4.5, 0.55}, 4);
    signPost(model, {1.7, 7.5, street}, 2, 2, "subway", purple);
    bush(model, {1.6, 2, street}, 0.9);
}

enum class Coast { None, LargeRiver, Shore, Island, Islands };

struct Landscape {
    Coast coast;
    bool hasRivers = false;
};

/// How far inland a point of the 40-metre map is; negative in the water.
double inland(Vec3 point, Landscape kind) {
    // Scaled back by the radius, so the result is a distance: positive within the island and zero
    // at its shore.
    const auto island = [&](Vec3 centre, double radius) { return (1 - reach(point, centre, radius, 0.35)) * radius; };
    // `width` is measured from the middle of the stream to the bank, so 5 makes a river 10 wide.
    // The result is negative in the water.
    const auto river = [](double along, double across, double width) {
        return std::abs(across + 3 * std::sin(along * 0.22)) - width;
    };
    double distance = 9;
    switch (kind.coast) {
    // Lakes are islands turned inside out. The smaller value wins, so a point in either lake is
    // water.
    case Coast::None: distance = std::min(-island({11, 27}, 3.6), -island({28, 13}, 2.6)); break;
    case Coast::LargeRiver: distance = river(point.x, point.y - 20, 5); break;
    case Coast::Shore: distance = 18 + 12 * lumps(point, 10) - point.y; break;
    case Coast::Island: distance = island({20, 20}, 16.5); break;
    case Coast::Islands:
        // Here the larger value wins, which joins the islands' land.
        distance = std::max({island({11, 12}, 9.5), island({30, 11}, 7), island({27, 29}, 9.5), island({9, 31}, 5.8)});
        break;
    }
    // The smaller value cuts the streams through any land. The second swaps x and y and so runs
    // the other way.
    return kind.hasRivers ? std::min({distance, river(point.x, point.y - 12.5, 1), river(point.y, point.x - 24, 1)})
                          : distance;
}

void landscapeCard(Model& model, Landscape kind) {
    constexpr Rect map{0, 0, 40, 40};
    const auto shoreDistance = [=](Vec3 point) { return inland(point, kind); };
    // Fades to 0.02 at the map's edge, so the land meets the top of the box below. Inland it rises
    // by 0.4 for the beach and up to 4 for hills, 4.42 at the most; water stays flat at 0.02.
    const Heights heights = [&](Vec3 point) {
        const double toEdge = std::min({point.x, point.y, map.width - point.x, map.depth - point.y}),
                     distance = shoreDistance(point);
        return 0.02 +
               smoothStep(0, 2, toEdge) * (0.4 * smoothStep(0, 0.8, distance) +
                                           4 * smoothStep(1, 8, distance) * smoothStep(0.4, 0.85, lumps(point, 8)));
    };
    const Cover hillside = alpine(3.4, 9);
    raiseLand(model, map, 0.14, heights, [&](Vec3 point, double slope) {
        const double distance = shoreDistance(point);
        if (distance < 0) return blend(0x48b8d0, 0x2478bc, smoothStep(0, -3, distance));
        return blend(sand, hillside(point, slope), smoothStep(0.4, 0.9, distance));
    });
    // Paints the cut sides by the same distance: blue down to -1.4 where the map above is water,
    // and soil elsewhere.
    box(model, map.raised(-2).tall(2), model.paint([=](Vec3 point) {
        return Paint{rgb(shoreDistance({point.x, point.y}) < 0 && point.z > -1.4 ? 0x2478bc : 0x9c7048)};
    }));
    scatter(model, map.inset(1), heights, 700, 0.41, 2.6, [&](Vec3 spot) {
        if (lumps(spot, 7, 21) > 0.52) distantFir(model, spot, model.random(1.6, 2.4));
    });
}

} // namespace

void addPickerCards(Family& family) {
    constexpr Canvas transport{.width = 260, .height = 220, .originX = 130, .originY = 72, .zoom = 1.25};
    const std::pair<const char*, Build> networks[] = {{"road", roadCard},           {"highway", highwayCard},
                                                      {"overpass", overpassCard},   {"path", pathCard},
                                                      {"hyperloop", hyperloopCard}, {"subway", subwayCard}};
    for (const auto& [name, build] : networks)
        family.picture(fmt::format("images/assets/addroad/{}.png", name), traced(name, transport, build), Colours::Full,
                       2);

    constexpr Canvas landscape{.width = 500, .height = 250, .originX = 250, .originY = 5, .zoom = 0.57};
    // The order gives the file names: the first entry becomes 1.png and the last 8.png, so moving
    // an entry changes which picture a number shows.
    constexpr Landscape landscapes[] = {{Coast::None},       {.coast = Coast::None, .hasRivers = true},
                                        {Coast::LargeRiver}, {Coast::Shore},
                                        {Coast::Island},     {.coast = Coast::Island, .hasRivers = true},
                                        {Coast::Islands},    {.coast = Coast::Islands, .hasRivers = true}};
    int number = 0;
    for (const Landscape& kind : landscapes)
        family.picture(fmt::format("images/assets/reset/{}.png", ++number),
                       traced("landscape", landscape, [kind](Model& model) { landscapeCard(model, kind); }),
                       Colours::Dithered, 2);
}

} // namespace bm::baker
