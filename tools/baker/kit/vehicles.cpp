/*
 * Assembles road vehicles from the plain shapes of the kit, in local coordinates with x towards
 * the front, y across and z up from the road. Each public vehicle first opens a placement on the
 * model, then adds a body, glass, lamps and wheels, and last what sets it apart. Cars take their
 * side view from a table indexed by `CarShape`, and trucks and the fire engine share `lorry`.
 * Parts overlap on purpose: trim stands a centimetre or so proud of the body under it, since faces
 * in the same plane would compete.
 */
#include "kit/vehicles.hpp"

#include "kit/emblems.hpp"

namespace bm::baker {

using namespace paints;

namespace {

constexpr Material headlamp(0xfff6c8, Pattern::Glow), blueLight(0x2a8cff, Pattern::Glow),
    redLight(0xf03028, Pattern::Glow);

// The material comes in by value, so the caller's own paint keeps its gloss.
Material lacquer(Material paint, double gloss = 0.6) {
    paint.gloss = gloss;
    return paint;
}

/// A car in side view: where its cabin meets the body, and where its roof begins and ends.
struct Profile {
    // `halfLength` is measured along x from the middle, whereas `waist` and `roof` are heights
    // above the road.
    double halfLength, waist, roof;
    // Positions along x. The cabin leans wherever its lower and upper values differ.
    double cabinRear, roofRear, roofFront, cabinFront;
    // The radius of the wheels, which also sets how high the body hangs.
    double wheel = 0.24;
};

constexpr Profile saloon{1.25, 0.58, 0.98, -0.88, -0.58, 0.26, 0.62};
constexpr Profile profiles[] = {
    saloon,
    {1.08, 0.58, 1.02, -1.0, -0.8, 0.16, 0.54},
    {1.28, 0.58, 1.0, -1.2, -1.06, 0.28, 0.64},
    {1.22, 0.72, 1.18, -1.15, -1.06, 0.3, 0.56, 0.3},
    {1.3, 0.68, 1.12, -0.25, -0.18, 0.42, 0.7, 0.28},
    {1.28, 0.72, 1.28, -1.24, -1.2, 0.62, 0.98},
    {1.25, 0.48, 0.8, -0.98, -0.46, 0.08, 0.58, 0.23},
    {1.2, 0.54, 0.84, 0.36, 0.26, 0.3, 0.5},
    saloon,
    saloon,
};

/// A block with rounded corners and shoulders, centred on the x axis.
void shell(Model& model, double rear, double front, double halfWidth, double bottom, double top,
           const Material& material) {
    // `Rect` takes its low corner first, so the block reaches `halfWidth` to either side of y = 0.
    const Rect plan{rear, -halfWidth, front - rear, 2 * halfWidth};
    const auto section = [&](double inset, double z) {
        // The corner radius shrinks by as much as the plan does, so the corners of all sections
        // turn about the same centres. An inset has to stay below 0.22.
        return roundedOutline(plan.inset(inset).raised(z), 0.22 - inset);
    };
    // The heights must rise from section to section, which needs more than 0.17 between `bottom`
    // and `top`.
    loft(model,
         {section(0.02, bottom), section(0, bottom + 0.05), section(0, top - 0.12), section(0.03, top - 0.04),
          section(0.12, top)},
         material);
    // Only the top is closed; the underside stays open and faces the road.
    polygon(model, section(0.12, top), material);
}

void lamps(Model& model, double rear, double front, double halfWidth, double z) {
    for (const double side : bothSides) {
        // The lamp is 0.22 wide, so half of that is taken off its centre: with a half width of
        // 0.55 one pair covers y from 0.22 to 0.44 and the other mirrors it.
        const double y = side * (halfWidth - 0.22) - 0.11;
        // Most of the lamp is sunk into the body; 0.015 stands out, here and at the rear.
        box(model, {front - 0.06, y, z, 0.075, 0.22, 0.12}, headlamp);
        box(model, {rear - 0.015, y, z, 0.075, 0.22, 0.11}, red);
    }
    box(model, {front - 0.02, -0.18, z - 0.04, 0.035, 0.36, 0.12}, dark);
}

void cabin(Model& model, const Profile& profile, double halfWidth, const Material& paint) {
    const double inner = halfWidth - 0.08;
    // The sills start 0.02 below the waist so that no gap opens between glass and body. They run
    // in the same order as the eaves, because glass and pillars join them by index.
    const Corners sills{{{profile.cabinRear, -halfWidth, profile.waist - 0.02},
                         {profile.cabinFront, -halfWidth, profile.waist - 0.02},
                         {profile.cabinFront, halfWidth, profile.waist - 0.02},
                         {profile.cabinRear, halfWidth, profile.waist - 0.02}}};
    const Corners eaves{{{profile.roofRear, -inner, profile.roof},
                         {profile.roofFront, -inner, profile.roof},
                         {profile.roofFront, inner, profile.roof},
                         {profile.roofRear, inner, profile.roof}}};
    hexahedron(model, sills, eaves, darkGlass, paint);
    const Rect lid{profile.roofRear, -inner, profile.roofFront - profile.roofRear, 2 * inner, profile.roof};
    // The roof slab overhangs the glass by 0.02 and is 0.05 thick, which is why fittings on a roof
    // start at `profile.roof + 0.05`.
    taper(model, lid.inset(-0.02).tall(0.05), 0.04, 0.06, paint, paint);
    for (int i = 0; i < 4; ++i) rod(model, sills[i], eaves[i], 0.035, paint);
    // Short roofs get no middle pillar: the saloon has 0.84 and gets one, the pickup has 0.6 and
    // does not.
    if (lid.width < 0.8) return;
    // Edges 0 and 2 are the two long sides, so `i + 1` stays within the four corners.
    for (const int i : {0, 2})
        rod(model, mix(sills[i], sills[i + 1], 0.5), mix(eaves[i], eaves[i + 1], 0.5), 0.035, paint);
}

void lightBar(Model& model, double x, double z) {
    box(model, {x - 0.1, -0.36, z, 0.2, 0.34, 0.12}, redLight);
    box(model, {x - 0.1, 0.02, z, 0.2, 0.34, 0.12}, blueLight);
}

void carFittings(Model& model, CarShape shape, const Profile& profile, const Material& paint) {
    const double roof = profile.roof + 0.05;
    switch (shape) {
    case CarShape::Estate:
        for (const double y : {-0.3, 0.3}) rod(model, {-0.95, y, roof + 0.04}, {0.15, y, roof + 0.04}, 0.025, dark);
        break;
    case CarShape::OffRoader: rod(model, {-1.2, 0, 0.62}, {-1.36, 0, 0.62}, 0.24, black); break;
    case CarShape::Pickup:
        // The walls start 0.03 below the waist and the dark patch forms the floor between them.
        rim(model, {-1.24, -0.5, profile.waist - 0.03, 1, 1, 0.16}, 0.07, paint);
        patch(model, {-1.2, -0.45, 0.92, 0.9, profile.waist}, dark);
        break;
    // A second, wider shell swallows the cabin behind x = 0.2, so glass is left at the front only.
    case CarShape::Van: shell(model, -1.28, 0.2, 0.55, 0.5, roof + 0.02, paint); break;
    case CarShape::Sports: box(model, {-1.24, -0.48, 0.62, 0.2, 0.96, 0.04}, black); break;
    case CarShape::Convertible:
        patch(model, {-0.7, -0.4, 1.05, 0.8, profile.waist}, 0x5a3a28);
        for (const double y : {-0.36, 0.04}) box(model, {-0.4, y, profile.waist, 0.14, 0.32, 0.18}, cream);
        ball(model, {-0.16, -0.2, 0.76}, 0.115, 0xeab48c);
        break;
    case CarShape::Taxi:
        box(model, {-0.25, -0.2, roof, 0.18, 0.4, 0.13}, white);
        // At 1.12 wide this passes right through the 1.1 body and shows as a stripe on both
        // flanks, as does the band of the Police car.
        box(model, {-0.55, -0.56, 0.38, 1.05, 1.12, 0.08}, black);
        break;
    case CarShape::Police:
        lightBar(model, -0.12, roof);
        box(model, {-1.0, -0.56, 0.3, 2.0, 1.12, 0.17}, navy);
        break;
    default: break;
    }
}

/// The chassis and the cab of a lorry; the load goes between x = -2 and 0.85, from z = 0.5.
void lorry(Model& model, const Material& paint) {
    box(model, {-2, -0.55, 0.28, 4, 1.1, 0.22}, dark);
    shell(model, 0.92, 2.05, 0.63, 0.3, 0.95, paint);
    // `cabin` reads neither the half length nor the wheel, so the 0 in front has no effect.
    cabin(model, {0, 0.93, 1.42, 0.98, 0.98, 1.82, 1.98}, 0.58, paint);
    lamps(model, -2.02, 2.05, 0.63, 0.48);
    for (const double x : {-1.3, 1.35}) axle(model, x, 0.68, 0.3);
}

void addLoad(Model& model, Load load, const Material& body, const Material& trim) {
    switch (load) {
    case Load::Box:
        box(model, {-2, -0.66, 0.5, 2.85, 1.32, 1.35}, body);
        box(model, {-2.01, -0.675, 0.75, 2.87, 1.35, 0.2}, trim);
        break;
    case Load::Tank:
        // `pipe` ends in balls, which gives the tank its round ends. The hoops are 0.02 larger in
        // radius, so they show.
        pipe(model, {{-1.45, 0, 1.08}, {0.3, 0, 1.08}}, 0.6, body);
        for (const double x : {-1.2, 0.0}) rod(model, {x, 0, 1.08}, {x + 0.15, 0, 1.08}, 0.62, trim);
        break;
    case Load::Tipper:
        rim(model, {-2, -0.66, 0.5, 2.8, 1.32, 0.75}, 0.08, body);
        ellipsoid(model, {-0.6, 0, 1.05}, {1.3, 0.58, 0.45}, gravel);
        break;
    case Load::Logs:
        // Logs of radius 0.2 lie 0.4 apart and touch; the upper two rest in the hollows, 0.34
        // higher. The lowest reach z = 0.5, the top of the chassis.
        for (const Vec3 end : {Vec3{0, -0.4, 0.7}, {0, 0, 0.7}, {0, 0.4, 0.7}, {0, -0.2, 1.04}, {0, 0.2, 1.04}})
            rod(model, end + Vec3{-2.1}, end + Vec3{0.8}, 0.2, wood.shaded(model.random(0.7, 1.1)));
        break;
    case Load::Refuse:
        shell(model, -1.6, 0.85, 0.66, 0.5, 1.7, body);
        taper(model, {-2.15, -0.6, 0.45, 1.2, 1.2, 1.15}, 0.4, 0, dark, dark);
        break;
    case Load::Mixer:
        // The three tubes share their radius of 0.62 at the joints, so the drum has no gaps along
        // its length.
        tube(model, {-1.9, 0, 1.4}, {-0.7, 0, 1.15}, 0.25, 0.62, body);
        tube(model, {-0.7, 0, 1.15}, {-0.1, 0, 1.05}, 0.62, 0.62, trim);
        tube(model, {-0.1, 0, 1.05}, {0.7, 0, 0.92}, 0.62, 0.25, body);
        break;
    }
}

/// The body of a bus between `rear` and `front`, with a band of windows.
void coachwork(Model& model, double rear, double front, const Material& paint, const Material& roof) {
    shell(model, rear, front, 0.66, 0.22, 1.0, paint);
    // The glass reaches 0.1 down into the lower shell and 0.03 up into the roof, and sits 0.04
    // further in than both.
    box(model, {rear + 0.06, -0.62, 0.9, front - rear - 0.12, 1.24, 0.55}, darkGlass);
    shell(model, rear, front, 0.66, 1.42, 1.64, roof);
    // Seven posts, each a box across the whole bus, so it shows on both sides. The far limit is
    // 0.18 because a post is 0.1 wide, which leaves 0.08 at either end.
    for (int i = 0; i <= 6; ++i)
        box(model, {mix(rear + 0.08, front - 0.18, i / 6.0), -0.64, 0.9, 0.1, 1.28, 0.55}, paint);
}

} // namespace

void axle(Model& model, double x, double halfTrack, double radius) {
    // The axis lies one radius up, so the wheels touch z = 0. One rod makes both wheels, and the
    // hub is 0.01 longer at each end to show.
    rod(model, {x, -halfTrack, radius}, {x, halfTrack, radius}, radius, black, 14);
    rod(model, {x, -halfTrack - 0.01, radius}, {x, halfTrack + 0.01, radius}, radius * 0.55, steel, 10);
}

void car(Model& model, Vec3 at, double degrees, CarShape shape, const Material& colour) {
    // The placement has to stay alive in a named variable while the parts are added.
    const auto frame = model.at(at, degrees);
    const Profile& profile = profiles[static_cast<int>(shape)];
    const Material paint = lacquer(colour);
    shell(model, -profile.halfLength, profile.halfLength, 0.55, profile.wheel - 0.09, profile.waist, paint);
    cabin(model, profile, 0.48, paint);
    lamps(model, -profile.halfLength, profile.halfLength, 0.55, profile.waist - 0.23);
    // Wheels reach 0.575 to the side and the body 0.55, so they show without any cut-outs.
    for (const double end : bothSides) axle(model, end * (profile.halfLength - 0.48), 0.575, profile.wheel);
    carFittings(model, shape, profile, paint);
}

void car(Model& model, Vec3 at, double degrees) {
    using enum CarShape;
    // Saloon and Hatchback stand in the list twice to tip the choice towards them. Vans,
    // convertibles, taxis and police cars have to be asked for.
    const CarShape shape = model.pick({Saloon, Saloon, Hatchback, Hatchback, Estate, OffRoader, Pickup, Sports});
    car(model, at, degrees, shape, model.pick({0xe03a2e, 0x2a74d0, 0xf2f2ee, 0xf7bd25, 0x27a596, 0xee7a28, 0xa8b2bc}));
}

void truck(Model& model, Vec3 at, double degrees, const Material& cab, const Material& body, Load load) {
    const auto frame = model.at(at, degrees);
    lorry(model, lacquer(cab));
    addLoad(model, load, lacquer(body, 0.2), cab);
}

void fireEngine(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees, 0.92);
    lorry(model, lacquer(0xdc2c24));
    box(model, {-2, -0.65, 0.45, 2.9, 1.3, 0.95}, lacquer(0xdc2c24));
    for (const double x : {-1.85, -0.95, -0.05})
        box(model, {x, -0.665, 0.72, 0.75, 1.33, 0.55}, steel.with(Pattern::Siding));
    // The ladder clears the cab, whose roof ends at 1.42 + 0.05 = 1.47, the same height at which
    // the light bar stands.
    const Vec3 foot{-2, 0, 1.52}, tip{1.3, 0, 1.74}, side{0, 0.28};
    for (const Vec3& rail : {side, -side}) rod(model, foot + rail, tip + rail, 0.055, white);
    for (const Vec3& rung : spaced(foot, tip, 9)) rod(model, rung - side, rung + side, 0.04, white);
    lightBar(model, 1.62, 1.47);
}

void ambulance(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    const Material paint = lacquer(0xf6f6f2);
    shell(model, -1.45, 1.45, 0.58, 0.18, 0.74, paint);
    cabin(model, {0, 0.74, 1.2, 0.2, 0.2, 0.7, 1.02}, 0.52, paint);
    box(model, {-1.45, -0.62, 0.4, 1.75, 1.24, 1.05}, paint);
    box(model, {-1.46, -0.63, 0.52, 2.6, 1.26, 0.14}, red);
    // This bar and the next cross at x = -0.61, z = 1.06 to form a red cross, and run through the
    // body to show on both sides.
    box(model, {-0.7, -0.635, 0.78, 0.18, 1.27, 0.56}, red);
    box(model, {-0.89, -0.635, 0.97, 0.56, 1.27, 0.18}, red);
    groundEmblem(model, "local_hospital", {-0.6, 0, 1.45}, 1.1, red);
    lamps(model, -1.45, 1.45, 0.58, 0.4);
    lightBar(model, 0.5, 1.25);
    for (const double x : {-0.85, 0.9}) axle(model, x, 0.63, 0.26);
}

void bus(Model& model, Vec3 at, double degrees, const Material& colour) {
    const auto frame = model.at(at, degrees);
    coachwork(model, -2.3, 2.3, lacquer(colour), white);
    for (const double x : {-1.6, 0.5}) box(model, {x, -0.35, 1.64, 0.9, 0.7, 0.12}, steel);
    lamps(model, -2.3, 2.3, 0.66, 0.45);
    for (const double x : {-1.4, 1.4}) axle(model, x, 0.68, 0.3);
}

void schoolBus(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    const Material paint = lacquer(0xf7b51c);
    coachwork(model, -2.2, 1.45, paint, paint);
    // The bonnet starts 0.25 inside the coachwork, so no gap shows between them.
    shell(model, 1.2, 2.2, 0.56, 0.25, 0.9, paint);
    for (const double z : {0.52, 0.74}) box(model, {-2.05, -0.67, z, 3.35, 1.34, 0.06}, black);
    lamps(model, -2.2, 2.2, 0.56, 0.5);
    for (const double x : {-1.3, 1.55}) axle(model, x, 0.68, 0.3);
}

} // namespace bm::baker
