#include "families/vehicles/boats.hpp"

#include "kit/kit.hpp"

namespace bm::baker {

using namespace paints;

namespace {

constexpr Material teak(0xc89c64);

/// A boat seen from above: square at the stern, pointed at the bow.
Points hullOutline(double length, double beam, double z) {
    Points outline;
    const Points bow = bezier({length * 0.12, -beam / 2, z}, {length * 0.4, -beam / 2, z}, {length / 2, 0, z}, 6);
    outline.push_back({-length / 2, -beam * 0.42, z});
    outline.push_back({-length * 0.42, -beam / 2, z});
    outline.insert(outline.end(), bow.begin(), bow.end());
    for (int i = outline.size() - 2; i >= 0; --i) outline.push_back(outline[i] * Vec3{1, -1, 1});
    return outline;
}

void hull(Model& model, double length, double beam, double height, const Material& topsides, const Material& boot,
          const Material& deck) {
    const auto level = [&](double share) {
        return hullOutline(length * mix(0.92, 1, share), beam * mix(0.85, 1, share), height * share);
    };
    loft(model, {level(0), level(0.28)}, boot);
    loft(model, {level(0.28), level(1)}, topsides);
    polygon(model, moved(level(1), up * -0.04), deck);
    pipe(model, closed(level(1)), 0.03 + beam * 0.012, white);
}

/// A deck of cabins with a band of dark glass and a raked front; returns its roof.
Rect deckhouse(Model& model, const Rect& plan, double height, const Material& walls = gelcoat) {
    const double radius = plan.depth * 0.28;
    prism(model, roundedOutline(plan, radius), height * 0.36, walls, walls);
    prism(model, roundedOutline(plan.inset(0.05), radius), height * 0.85, darkGlass, walls);
    prism(model, roundedOutline(plan.inset(-0.04).raised(height * 0.8), radius), height * 0.2, walls, walls);
    return plan.raised(height);
}

void funnel(Model& model, Vec3 base, const Material& colour) {
    taper(model, {base.x - 0.7, -0.5, base.z, 1.4, 1, 1.1}, 0.2, 0.1, colour, colour);
    box(model, {base.x - 0.5, -0.4, base.z + 1.1, 1, 0.8, 0.2}, black);
}

/// The bridge and the funnel at a freighter's stern.
void sternCastle(Model& model, const Material& colour) {
    Rect roof{-6.6, -1.6, 2.2, 3.2, 1.3};
    for (int deck = 0; deck < 2; ++deck) roof = deckhouse(model, roof, 0.85);
    roof = deckhouse(model, {-6.1, -2, 1.7, 4, roof.z}, 0.8);
    antenna(model, roof.centre(), 1.1);
    funnel(model, {-6.9, 0, 2.6}, colour);
    box(model, {-7.5, -0.7, 1.3, 1.2, 1.4, 1.3}, gelcoat);
}

void sail(Model& model, Vec3 head, Vec3 tack, Vec3 clew, const Material& cloth) {
    surface(
        model, 6, 6,
        [&](double aft, double rise) {
            return mix(mix(tack, clew, aft), head, rise * 0.99) + Vec3{0, 0.4 * std::sin(pi * aft) * (1 - rise)};
        },
        cloth);
}

void speedboat(Model& model) {
    hull(model, 3.6, 1.35, 0.45, red, white, gelcoat);
    box(model, {-1.4, -0.45, 0.4, 1.5, 0.9, 0.06}, teak);
    beam(model, {0.35, -0.5, 0.58}, {0.35, 0.5, 0.58}, 0.1, 0.3, glass);
    box(model, {-2, -0.16, 0.2, 0.35, 0.32, 0.5}, dark);
    const auto seat = model.at({-0.3, 0.2, 0.1}, 0, 0.85);
    figure(model, {.top = 0xffc934});
}

void sloop(Model& model) {
    hull(model, 4.6, 1.45, 0.5, gelcoat, navy, teak);
    deckhouse(model, {-0.8, -0.42, 1.6, 0.84, 0.45}, 0.35);
    cylinder(model, {0.5, 0, 0.5}, 0.045, 4.6, steel);
    sail(model, {0.5, 0, 5}, {0.5, 0, 1.1}, {-1.9, 0.4, 1.1}, gelcoat);
    sail(model, {0.5, 0, 4.5}, {2.2, 0, 0.6}, {0.5, 0.5, 0.8}, orange);
}

void cabinCruiser(Model& model) {
    hull(model, 4.8, 1.7, 0.6, gelcoat, blue, teak);
    antenna(model, deckhouse(model, {-1.1, -0.6, 2.3, 1.2, 0.55}, 0.7, gelcoat).point(0.3, 0.5), 0.6);
}

void fishingBoat(Model& model) {
    hull(model, 4.4, 1.7, 0.65, teal, red, teak);
    deckhouse(model, {0, -0.5, 1.1, 1, 0.6}, 1.05);
    pipe(model, {{-0.3, 0, 0.6}, {-0.3, 0, 2.5}, {-1.9, 0, 1.5}}, 0.05, orange);
    box(model, {-1.6, -0.4, 0.6, 0.7, 0.8, 0.3}, yellow);
}

void motorYacht(Model& model) {
    hull(model, 6.5, 2, 0.75, navy, white, teak);
    deckhouse(model, {-2, -0.75, 3.8, 1.5, 0.7}, 0.65);
    ball(model, deckhouse(model, {-1.5, -0.6, 2.3, 1.2, 1.35}, 0.6).point(0.3, 0.5) + up * 0.15, 0.2, white);
}

} // namespace

void skiff(Model& model, Vec3 at, double degrees, const Material& paint) {
    const auto frame = model.at(at, degrees);
    const Points gunwale{{-1.2, -0.45}, {0.4, -0.52}, {1.4, 0}, {0.4, 0.52}, {-1.2, 0.45}};
    prism(model, gunwale, 0.3, paint, decking);
    pipe(model, closed(moved(gunwale, up * 0.33)), 0.07, white);
    for (const double x : {-0.7, 0.2}) box(model, {x, -0.45, 0.3, 0.25, 0.9, 0.08}, paint);
}

void rowingBoat(Model& model, Vec3 at, double degrees, const Material& paint) {
    skiff(model, at, degrees, paint);
    const auto frame = model.at(at, degrees);
    for (const double side : bothSides) rod(model, {0, side * 0.2, 0.5}, {-0.4, side * 1.2, 0}, 0.035, wood);
    person(model, up * -0.2);
}

void yacht(Model& model, Yacht kind) {
    constexpr void (*builders[])(Model&) = {speedboat, sloop, cabinCruiser, fishingBoat, motorYacht};
    builders[static_cast<int>(kind)](model);
}

void ferry(Model& model) {
    hull(model, 16, 4.2, 1.4, gelcoat, navy, teak);
    Rect roof{-7, -1.85, 11.8, 3.7, 1.35};
    for (int deck = 0; deck < 3; ++deck)
        roof = deckhouse(model, {roof.x + 0.6, roof.y + 0.1, roof.width - 1.4, roof.depth - 0.2, roof.z}, 0.8);
    pool(model, {-1.7, -0.9, 2.4, 1.8, roof.z});
    funnel(model, {-3.6, 0, roof.z}, red);
    antenna(model, {1.6, 0, roof.z}, 1.2);
    for (const double side : bothSides)
        for (const Vec3& boat : spaced({-5, side * 1.85, 2.35}, {2.5, side * 1.85, 2.35}, 4))
            ellipsoid(model, boat, {0.6, 0.24, 0.22}, orange);
}

void containerShip(Model& model) {
    hull(model, 16, 4.2, 1.35, navy, red, 0x7c8a80);
    sternCastle(model, yellow);
    for (int bay = 0; bay < 4; ++bay) {
        for (int row = -1; row <= 1; ++row) {
            for (int tier = model.randomIndex(2) + (bay < 3); tier >= 0; --tier) {
                const auto frame = model.at({-2.9 + bay * 2.3, row * 1.02, 1.3 + tier * 0.9}, 0, 0.53);
                container(model, {});
            }
        }
    }
}

void tanker(Model& model) {
    hull(model, 16, 4.2, 1.35, 0xb8402c, dark, 0x4c8a62);
    sternCastle(model, blue);
    for (const double x : {-2.6, 0.5, 3.6}) {
        dome(model, {x, 0, 1.3}, 1.45, 1.6, gelcoat);
        cylinder(model, {x, 0, 2.7}, 0.3, 0.35, steel);
    }
    pipe(model, {{-4.4, 0, 3.05}, {3.6, 0, 3.05}, {6, 0, 1.4}}, 0.09, yellow);
}

} // namespace bm::baker
