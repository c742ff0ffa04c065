// Ports and marinas. They stand on the map's own water, and the game adds the ships.
#include "families/vehicles/boats.hpp"
#include "kit/kit.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;

constexpr double quayHeight = 0.7;

void quay(Model& model, const Rect& area, const Material& top = concrete) {
    box(model, area.tall(quayHeight), {0xa8a296, Pattern::Ashlar}, top);
    rim(model, area.inset(-0.03).raised(quayHeight - 0.1).tall(0.16), 0.3, stone);
    const Points edge = closed(outlineOf(area));
    for (std::size_t i = 1; i < edge.size(); ++i)
        for (const Vec3& spot : spaced(edge[i - 1], edge[i], length(edge[i] - edge[i - 1]) / 3.5))
            cylinder(model, spot + up * 0.1, 0.17, quayHeight + 0.2, dark);
}

/// A crane on four legs, its boom raised towards +y so that ships pass clear of it.
void quayCrane(Model& model, Vec3 base, double degrees, const Material& paint) {
    const auto frame = model.at(base, degrees);
    const Rect legs{-1.5, -1.7, 3, 3.4};
    for (const Vec3& foot : outlineOf(legs)) beam(model, foot, foot + up * 6, 0.36, 0.36, paint);
    for (const double z : {2.6, 5.8}) rim(model, legs.inset(-0.2).raised(z).tall(0.35), 0.38, paint);
    const Vec3 hinge{0, 1.7, 6.3}, tip{0, 6.4, 10.6}, peak{0, 0.6, 9.8};
    lattice(model, {0, -3.2, 6.3}, hinge, 0.8, 0.8, paint);
    lattice(model, hinge, tip, 0.8, 0.5, white);
    pipe(model, {{-1.5, 1.7, 6}, peak, {1.5, 1.7, 6}}, 0.13, paint);
    pipe(model, {{0, -3.2, 6.6}, peak, tip}, 0.04, dark);
    box(model, {-0.9, -2.8, 6.6, 1.8, 2.2, 1.1}, white);
    box(model, {0.3, 0.8, 4.9, 0.9, 0.9, 0.9}, darkGlass);
}

void containerStacks(Model& model, const Rect& area, int highest) {
    for (double x = area.x + 2.1; x + 2.1 <= area.x + area.width; x += 4.5)
        for (double y = area.y + 0.85; y + 0.85 <= area.y + area.depth; y += 1.9)
            for (int tier = model.randomIndex(highest); tier >= 0; --tier)
                container(model, {x, y, area.z + tier * 1.7});
}

void shed(Model& model, const Box& shape, const Material& cladding) {
    box(model, shape, cladding.with(Pattern::Corrugated));
    gableRoof(model, shape.top(), {.covering = {0xc4ccd0, Pattern::Corrugated}, .gable = cladding, .height = 1.2});
    onWalls(model, shape, [&](const Wall& wall) {
        for (const double x : wall.bays(wall.bayCount(4))) rollerDoor(model, {x, 0, 2, 2}, white, yellow);
    });
}

/// The end by which ships leave a berth: that of the smaller coordinate, or that of the larger.
enum class Mouth { Back, Front };

/// Built with its berth along x, and mirrored about the diagonal for a berth along y.
void cargoPort(Model& model, Mouth mouth, Axis berth, Material paint) {
    const bool opensToBack = mouth == Mouth::Back, isAlongY = berth == Axis::Y;
    const auto turned = model.at({}, isAlongY ? 90 : 0);
    const auto mirrored = model.stretched({}, {1, isAlongY ? -1 : 1, 1});
    // Ships are drawn under buildings, so the water behind the berth is as wide as a ship looks high.
    const double head = opensToBack ? 22.5 : 0.3;
    quay(model, {0.3, 0.3, 29.4, 8});
    quay(model, {0.3, 20, 29.4, 9.7});
    quay(model, {head, 8.36, 7.2, 11.58}, asphalt);
    const auto onQuay = model.at(up * quayHeight);
    for (const double x : {6.5, 14.5}) quayCrane(model, {opensToBack ? x : 30 - x, 6.2}, 0, paint);
    containerStacks(model, {1.2, 0.8, 27.5, 2}, 3);
    containerStacks(model, {opensToBack ? 19.5 : 1.2, 3.4, 9.2, 4}, 2);
    truck(model, {head + 3.6, 12}, 0);
    truck(model, {head + 3.4, 16}, 180, red, 0xf0b52c);
    // The near quay stays low, so as not to hide the ship.
    shed(model, {opensToBack ? 19 : 1.5, 23, 0, 9.5, 5, 2.8}, paint);
    containerStacks(model, {opensToBack ? 1.5 : 14.5, 25, 14, 4}, 1);
    crates(model, {opensToBack ? 15.8 : 12, 22});
    barrels(model, {opensToBack ? 4 : 24, 22});
    crowd(model, {8, 21, 12, 2}, 4);
}

/// A pier between two berths, from a landing at the end that the ships do not leave by.
void ferryTerminal(Model& model, Mouth mouth, Material accent) {
    const bool opensToBack = mouth == Mouth::Back;
    const double landing = opensToBack ? 20.5 : 0.3, pier = opensToBack ? 0.3 : 9.56;
    quay(model, {landing, 0.3, 9.2, 29.4}, paving);
    quay(model, {pier, 9.5, 20.14, 9.6}, paving);
    const auto onQuay = model.at(up * quayHeight);
    const Box hall{pier + 2, 11.5, 0, 17, 5.4, 2.8};
    glassBlock(model, hall, {.storey = 2.8});
    surface(
        model, 48, 2,
        [&](double along, double across) {
            return hall.top().inset(-0.7).point(along, across) + up * (0.15 + 1.1 * std::abs(std::sin(4 * pi * along)));
        },
        white);
    for (const Vec3& bay : spaced(hall.top().point(0, 0), hall.top().point(1, 0), 4))
        ellipsoid(model, bay + Vec3{0, 2.7}, {1.9, 2.7, 1}, glass);
    for (const double y : {8.0, 16.6})
        for (const double x : {6, 14}) box(model, {pier + x, y, 0.9, 1.1, 4.3, 0.9}, darkGlass, accent);
    const Box office{landing + 1.6, 11, 0, 6, 8, 6.3};
    glassBlock(model, office, {.tint = 0x2c9cb8, .spandrel = 0.7, .finEvery = 0});
    flatRoof(model, office.top(), accent);
    roofClutter(model, {office.x + 0.4, 11.4, 5.2, 5, 6.3});
    signPost(model, office.top().point(0.5, 0.9), 1.6, 2.2, "directions_boat", accent);
    parkingAlongY(model, {landing + 4.5, 1.4}, 5);
    bus(model, {landing + 6.5, 25}, 90, blue);
    for (const double y : {3, 7, 23, 27}) palm(model, {landing + 2, y}, 0.8);
    crowd(model, {pier + 1, 17.6, 18, 1}, 10);
    crowd(model, {landing + 3, 20, 2, 8}, 5);
}

void pontoon(Model& model, double x, const std::vector<Yacht>& kinds) {
    constexpr double from = 11, to = 29;
    box(model, {x - 0.6, from, 0.1, 1.2, to - from, 0.25}, wood, decking);
    lampPost(model, {x, to - 0.4, 0.35});
    person(model, {x, model.random(from, to - 2), 0.35});
    for (double y = from + 2.2; y < to - 1; y += 3.6) {
        box(model, {x - 3.6, y + 1.5, 0.1, 7.2, 0.45, 0.2}, wood, decking);
        for (const double side : bothSides) {
            cylinder(model, {x + side * 3.6, y + 1.7}, 0.12, 0.9, white);
            if (model.chance(0.2)) continue;
            const auto berth = model.at({x + side * 3.9, y}, side > 0 ? 180 : 0);
            yacht(model, kinds[model.randomIndex(kinds.size())]);
        }
    }
}

void lighthouse(Model& model, Vec3 base) {
    smokestack(model, base, 1.1, 6);
    cylinder(model, base + up * 6, 1.15, 0.15, dark);
    cylinder(model, base + up * 6.15, 0.55, 0.8, lamplight);
    cone(model, base + up * 6.95, 0.8, 0.8, red);
}

void boathouse(Model& model) {
    const Box house{3, 2, 0, 9, 5, 3};
    box(model, house, {0x6ca4cc, Pattern::Siding});
    onWalls(model, house, [&](const Wall& wall) { shopFront(model, wall, red, "anchor"); });
    gableRoof(model, house.top(), {.covering = slate, .gable = white});
    parking(model, {14, 1.5}, 5);
    lighthouse(model, {26, 4});
}

void clubhouse(Model& model) {
    const Box house{2, 1.5, 0, 14, 5.5, 4.4};
    box(model, house, white.with(Pattern::Siding));
    windowGrid(model, house, {.style = {.shutters = navy}, .balconyEvery = 2, .parapet = Parapet::Bars});
    hipRoof(model, house.top(), {.covering = {0x3c6ca8, Pattern::RoofTiles}, .height = 2});
    cupola(model, house.top().centre() + up * 1.6, 1.1, gold);
    lawn(model, {18, 1.2, 10.5, 5.5});
    treeRow(model, {18.5, 3}, {28, 3}, 3);
    for (const double x : {20, 23, 26}) flagPole(model, {x, 7.4}, 4, model.pick({red, yellow, blue}));
}

void resort(Model& model) {
    for (int floor = 0; floor < 4; ++floor) {
        const Rect plan{1.5, 1.5, 16 - 2.6 * floor, 6 - 0.3 * floor, floor * 2.3};
        glassPrism(model, roundedOutline(plan, 2), 2.05, {.tint = 0x2ca8c0, .finEvery = 0});
        prism(model, roundedOutline(plan.inset(-0.5).raised(2.05), 2.4), 0.25, white, floor < 3 ? decking : white);
        if (floor < 3) parasol(model, plan.raised(2.3).point(0.93, 0.5), orange);
    }
    pool(model, {20, 2.5, 8, 4});
    for (const double x : {19.0, 24.0, 28.5}) palm(model, {x, 1.4});
}

struct Marina {
    void (*shoreside)(Model&);
    Material parasols;
    std::vector<Yacht> moored; ///< a kind that is listed twice is twice as common
};

void marina(Model& model, const Marina& look) {
    quay(model, {0.3, 0.3, 29.4, 10.7}, paving);
    for (const double x : {7.6, 22.4}) pontoon(model, x, look.moored);
    const auto onQuay = model.at(up * quayHeight);
    look.shoreside(model);
    for (const double x : {12, 15, 18}) parasol(model, {x, 9.4}, look.parasols);
    crowd(model, {1.5, 8.4, 27, 2}, 9);
}

} // namespace

void addHarbours(Family& family) {
    family.building("m92", cargoPort, Mouth::Back, Axis::Y, red);
    family.building("m93", cargoPort, Mouth::Back, Axis::X, blue);
    family.building("m94", cargoPort, Mouth::Front, Axis::Y, orange);
    family.building("m95", cargoPort, Mouth::Front, Axis::X, green);
    family.building("m104", ferryTerminal, Mouth::Back, blue);
    family.building("m105", ferryTerminal, Mouth::Front, red);
    using enum Yacht;
    family.building("m68", marina,
                    Marina{boathouse, red, {Speedboat, Speedboat, CabinCruiser, FishingBoat, FishingBoat, Sloop}});
    family.building("m74", marina, Marina{clubhouse, blue, {Sloop, Sloop, Sloop, CabinCruiser, Speedboat}});
    family.building("m75", marina, Marina{resort, red, {MotorYacht, MotorYacht, MotorYacht, CabinCruiser, Sloop}});
}

} // namespace bm::baker
