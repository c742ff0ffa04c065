#include "families/vehicles/craft.hpp"

#include "kit/kit.hpp"

namespace bm::baker {

using namespace paints;

namespace {

constexpr Material gelcoat(0xf6f6f2, Pattern::Plain, 0.5), teak(0xc89c64);
constexpr double bothSides[] = {-1, 1};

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

/// A tapered slab from a root chord to a tip chord, each given by its leading point.
void wing(Model& model, Vec3 root, double rootChord, Vec3 tip, double tipChord, const Material& material) {
    const Vec3 thickness = unit(cross({1, 0, 0}, tip - root)) * 0.05;
    const auto face = [&](Vec3 shift) {
        return Corners{root + shift, tip + shift, tip + shift - Vec3{tipChord}, root + shift - Vec3{rootChord}};
    };
    hexahedron(model, face(-thickness), face(thickness), material, material);
}

struct Livery {
    Hex tail, body;
    double length, radius;
    int engines; ///< on each wing; 0 puts them on the tail
};

constexpr Livery liveries[airlinerKinds] = {
    {0x2678c4, 0xf6f6f2, 10, 0.58, 1},  {0xd8392c, 0xf6f6f2, 9.6, 0.55, 1}, {0x2f9a56, 0xf6f6f2, 10.2, 0.62, 1},
    {0xf5be2a, 0x234a78, 9.4, 0.55, 1}, {0xee7a28, 0xf6f6f2, 8.8, 0.52, 1}, {0x234a78, 0xf6f6f2, 10.6, 0.72, 2},
    {0x8a56c0, 0xf6f6f2, 8.4, 0.46, 0}, {0xf6f6f2, 0x58b4e8, 10.4, 0.7, 2}, {0xd8392c, 0xf5c62a, 10, 0.62, 1},
    {0x27a596, 0xf6f6f2, 9.2, 0.52, 0}, {0xe85898, 0xf6f6f2, 9.4, 0.55, 1}, {0xd8b050, 0x30343c, 8.2, 0.46, 0},
};

void jetEngine(Model& model, Vec3 front, const Material& cowling) {
    tube(model, front, front - Vec3{1}, 0.27, 0.19, cowling, 14);
    rod(model, front - Vec3{0.05}, front - Vec3{1.15}, 0.15, dark);
    rod(model, front - Vec3{0.04}, front - Vec3{0.08}, 0.25, dark, 14);
}

void fuselage(Model& model, const Livery& livery) {
    const double half = livery.length / 2, radius = livery.radius;
    surface(model, 20, 36,
            [&](double around, double along) {
                const double x = -half * std::cos(pi * along), nose = saturate((x - half + 1.5) / 1.5),
                             tail = saturate((-x - half + 3) / 3);
                const Vec3 turn = polar(radius * std::sqrt(1 - nose * nose) * (1 - 0.9 * tail * tail), 360 * around);
                return Vec3{x, turn.x, turn.y + radius * (0.6 * tail * tail - 0.25 * nose * nose)};
            },
            {livery.body, Pattern::Plain, 0.5});
    ellipsoid(model, {half - 0.85, 0, radius * 0.33}, {0.4, radius * 0.72, radius * 0.47}, 0x1c3048);
    for (const double side : bothSides) {
        rod(model, {-half + 2.4, side * radius * 0.9, -0.06}, {half - 1.3, side * radius * 0.9, -0.06}, 0.1,
            livery.tail);
        for (const Vec3& port : spaced({-half + 2.3, side * radius * 0.86, radius * 0.4},
                                       {half - 1.5, side * radius * 0.86, radius * 0.4}, livery.length * 1.7))
            ball(model, port, 0.085, 0x1c3048);
    }
}

void nozzles(Model& model, Vec3 centre, double spread, int count) {
    for (const Vec3& bell : regularOutline(centre, spread, count)) tube(model, bell, bell + up * 0.9, 0.42, 0.16, dark);
}

void fins(Model& model, double radius, double z, double height, double reach, const Material& material) {
    for (int degrees = 0; degrees < 360; degrees += 90) {
        const auto frame = model.at(up * z, degrees);
        extrude(model,
                {{radius, -0.06, 0.3},
                 {radius + reach, -0.06, 0},
                 {radius + reach, -0.06, height * 0.4},
                 {radius, -0.06, height}},
                {0, 0.12}, material, material);
    }
}

/// A cylinder with a rounded point, from `base` upwards.
void booster(Model& model, Vec3 base, double radius, double height, const Material& material) {
    std::vector<LathePoint> profile{{0, 0}, {radius, 0}};
    for (int i = 0; i <= 8; ++i)
        profile.push_back({radius * (1 - std::pow(i / 8.0, 2.2)), height - radius * 3 * (1 - i / 8.0)});
    lathe(model, base, profile, material);
}

} // namespace

void yacht(Model& model, int kind) {
    switch (kind) {
    case 1: // speedboat
        hull(model, 3.6, 1.35, 0.45, red, white, gelcoat);
        box(model, {-1.4, -0.45, 0.4, 1.5, 0.9, 0.06}, teak);
        beam(model, {0.35, -0.5, 0.58}, {0.35, 0.5, 0.58}, 0.1, 0.3, glass);
        box(model, {-2, -0.16, 0.2, 0.35, 0.32, 0.5}, dark);
        {
            const auto seat = model.at({-0.3, 0.2, 0.1}, 0, 0.85);
            figure(model, {0xffc934, 0x34466a, 0xeab48c, 0x54351f});
        }
        break;
    case 2: // sloop
        hull(model, 4.6, 1.45, 0.5, gelcoat, navy, teak);
        deckhouse(model, {-0.8, -0.42, 1.6, 0.84, 0.45}, 0.35);
        cylinder(model, {0.5, 0, 0.5}, 0.045, 4.6, steel);
        sail(model, {0.5, 0, 5}, {0.5, 0, 1.1}, {-1.9, 0.4, 1.1}, gelcoat);
        sail(model, {0.5, 0, 4.5}, {2.2, 0, 0.6}, {0.5, 0.5, 0.8}, orange);
        break;
    case 3: // cabin cruiser
        hull(model, 4.8, 1.7, 0.6, gelcoat, blue, teak);
        antenna(model, deckhouse(model, {-1.1, -0.6, 2.3, 1.2, 0.55}, 0.7, gelcoat).point(0.3, 0.5), 0.6);
        break;
    case 4: // fishing boat
        hull(model, 4.4, 1.7, 0.65, teal, red, teak);
        deckhouse(model, {0, -0.5, 1.1, 1, 0.6}, 1.05);
        pipe(model, {{-0.3, 0, 0.6}, {-0.3, 0, 2.5}, {-1.9, 0, 1.5}}, 0.05, orange);
        box(model, {-1.6, -0.4, 0.6, 0.7, 0.8, 0.3}, yellow);
        break;
    default: // motor yacht
        hull(model, 6.5, 2, 0.75, navy, white, teak);
        deckhouse(model, {-2, -0.75, 3.8, 1.5, 0.7}, 0.65);
        ball(model, deckhouse(model, {-1.5, -0.6, 2.3, 1.2, 1.35}, 0.6).point(0.3, 0.5) + up * 0.15, 0.2, white);
        break;
    }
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

void airliner(Model& model, int kind, bool hasWheelsDown) {
    const Livery& livery = liveries[kind - 1];
    const double half = livery.length / 2, radius = livery.radius, clearance = 0.45;
    const Material alloy(0xd4d8dc, Pattern::Plain, 0.3);
    const auto frame = model.at(up * (radius + clearance));
    fuselage(model, livery);
    wing(model, {-half + 2.1, 0, radius * 0.7}, 1.7, {-half + 0.55, 0, radius + 1.5}, 0.65, livery.tail);
    for (const double side : bothSides) {
        const Vec3 root{1.3, side * radius * 0.6, -radius * 0.5}, tip{-1.2, side * half * 0.92, 0.15};
        wing(model, root, 2.3, tip, 0.5, alloy);
        wing(model, tip, 0.5, tip + Vec3{-0.35, side * 0.1, 0.4}, 0.25, livery.tail);
        const double tailplane = livery.engines == 0 ? radius + 1.45 : radius * 0.5,
                     lead = livery.engines == 0 ? 0.7 : 1.4;
        wing(model, {-half + lead, 0, tailplane}, 0.9, {-half + lead - 0.9, side * 1.7, tailplane + 0.1}, 0.35, alloy);
        for (int i = 0; i < livery.engines; ++i)
            jetEngine(model, mix(root, tip, 0.27 + 0.27 * i) + Vec3{0.6, 0, -0.28}, livery.tail);
        if (livery.engines == 0) jetEngine(model, {-half + 2.7, side * (radius + 0.2), 0.25}, livery.tail);
    }
    if (!hasWheelsDown) return;
    for (const Vec3& leg : {Vec3{half - 1.5, 0}, {-0.3, -0.8}, {-0.3, 0.8}}) {
        const auto wheel = model.at(leg - up * (radius + clearance));
        axle(model, 0, 0.12, 0.15);
        cylinder(model, up * 0.15, 0.05, 0.6, steel);
    }
}

void drone(Model& model, int kind) {
    constexpr Hex colours[droneKinds] = {0xf6f6f2, 0xf5be2a, 0xd8392c, 0x2678c4, 0x27a596};
    const Material paint(colours[kind - 1], Pattern::Plain, 0.6);
    const int rotors = kind % 2 ? 4 : 6;
    ellipsoid(model, up * 0.62, {0.9, 0.48, 0.42}, paint);
    ellipsoid(model, {0.3, 0, 0.74}, {0.55, 0.4, 0.34}, darkGlass);
    for (const Vec3& hub : regularOutline(up * 1.05, 1.3, rotors, 180.0 / rotors)) {
        rod(model, up * 0.7, hub, 0.06, dark);
        ring(model, hub, 0.5, 0.06, paint);
        disc(model, hub, 0.48, {0x9098a0, Pattern::Clear, 0.35});
        ball(model, hub, 0.1, dark);
    }
    for (const double side : bothSides)
        pipe(model, {{-0.6, side * 0.42, 0.04}, {0.6, side * 0.42, 0.04}, {0.3, side * 0.25, 0.4}}, 0.04, dark);
}

void balloon(Model& model, Hex first, Hex second) {
    constexpr int gores = 12;
    constexpr double radius = 2.7, equator = 5.6, mouth = 1.7;
    for (int gore = 0; gore < gores; ++gore) {
        surface(model, 4, 24,
                [&](double across, double rise) {
                    const Vec3 crown = polar(radius, mix(-40, 89.5, (rise - 0.3) / 0.7)), shoulder = polar(radius, -40);
                    const Vec3 section = rise < 0.3 ? mix(Vec3{0.5, mouth - equator}, shoulder, rise / 0.3) : crown;
                    return polar(section.x * (1 + 0.05 * std::sin(pi * across)), 360 * (gore + across) / gores,
                                 equator + section.y);
                },
                {gore % 2 ? first : second, Pattern::Plain, 0.15});
    }
    const Box basket{-0.42, -0.42, 0, 0.84, 0.84, 0.6};
    box(model, basket, wood.with(Pattern::Siding), dark);
    for (const Vec3& corner : outlineOf(basket.top()))
        rod(model, corner, {corner.x * 0.8, corner.y * 0.8, mouth}, 0.025, dark);
    ellipsoid(model, up * 1.4, {0.13, 0.13, 0.3}, orange.with(Pattern::Glow));
}

void moonRocket(Model& model) {
    const auto frame = model.at(up * launchTableHeight);
    nozzles(model, {}, 0.75, 4);
    lathe(model, {},
          {{0, 0.8},
           {1.45, 0.8},
           {1.45, 12},
           {1, 13.6},
           {1, 18},
           {0.62, 19},
           {0.62, 20},
           {0.1, 21.2},
           {0.08, 23},
           {0, 23.2}},
          gelcoat);
    for (const double z : {3.2, 7.5, 11.0}) cylinder(model, up * z, 1.47, 0.9, z < 5 ? red : dark);
    cylinder(model, up * 16.8, 1.02, 0.9, red);
    fins(model, 1.4, 0.4, 3, 1.2, red);
}

void shuttle(Model& model) {
    const auto frame = model.at(up * launchTableHeight, 55);
    booster(model, {-0.6, 0, 2}, 1.5, 19.5, 0xd8742c);
    for (const double side : bothSides) {
        booster(model, {-0.6, side * 2.1, 0.8}, 0.62, 17, gelcoat);
        nozzles(model, {-0.6, side * 2.1}, 0, 1);
        for (const double z : {5, 9, 13}) cylinder(model, {-0.6, side * 2.1, z}, 0.64, 0.2, dark);
        extrude(model, {{1.3, 0, 2}, {1.3, side * 3.7, 2}, {1.3, side * 3.7, 3}, {1.3, side * 1.5, 5.8}, {1.3, 0, 12}},
                {0.2}, dark, gelcoat);
    }
    booster(model, {1.8, 0, 1.8}, 0.95, 12.5, gelcoat);
    dome(model, {1.8, 0, 13.65}, 0.42, 0.72, dark);
    ellipsoid(model, {2.3, 0, 12.3}, {0.35, 0.55, 0.3}, dark);
    extrude(model, {{2.6, -0.08, 2}, {4.6, -0.08, 1.2}, {4.6, -0.08, 2.2}, {2.6, -0.08, 5}}, {0, 0.16}, dark, gelcoat);
    nozzles(model, {1.8, 0, 1}, 0.45, 3);
}

void starship(Model& model) {
    const auto frame = model.at(up * launchTableHeight);
    nozzles(model, {}, 0.95, 6);
    booster(model, up * 0.7, 1.5, 22.5, chrome);
    cylinder(model, up * 11.5, 1.52, 0.7, dark);
    cylinder(model, up * 17.6, 1.52, 0.45, darkGlass);
    fins(model, 1.45, 0.3, 3.6, 1.3, dark);
    fins(model, 1.45, 12.4, 3, 1, dark);
    fins(model, 1.1, 19, 2, 0.9, dark);
}

} // namespace bm::baker
