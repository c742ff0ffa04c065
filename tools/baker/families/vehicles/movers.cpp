// The sheets of everything that moves: cars, trains, boats, aircraft and people.
#include "families/vehicles/aircraft.hpp"
#include "families/vehicles/boats.hpp"
#include "families/vehicles/launch_sites.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

constexpr int headings = 16;

/// A frame for a sprite that the game draws at `scale`, with the model's origin `drop` screen units below its centre.
Canvas spriteCanvas(int width, int height, double scale, double drop) {
    return {width, height, width / 2.0, height / 2.0 + drop / scale, 0.5 / scale};
}

enum class Shadow { None, Cast };

/// Adds "<name>_1" and so on: the first faces -x, and the rest follow clockwise.
void addTurns(SheetRecipe& sheet, const std::string& name, int count, const Canvas& canvas, Shadow shadow,
              const Build& build) {
    for (int i = 0; i < count; ++i) {
        sheet.add(name + "_" + std::to_string(i + 1), traced(name, canvas, [=](Model& model) {
                      if (shadow == Shadow::Cast) polygon(model, outlineOf({-20, -20, 40, 40}), shadowCatcher);
                      const auto frame = model.at({}, 180 + 360.0 * i / count);
                      build(model);
                  }));
    }
}

void addCars(SheetRecipe& sheet) {
    using enum CarShape;
    struct Car {
        CarShape shape;
        Hex colour;
    };
    // Models 2, 10, 11 and 18 are the commonest on the road.
    constexpr Car cars[] = {
        {Saloon, 0xe03a2e},    {Saloon, 0xf2f2ee},      {Saloon, 0x2c3038},    {Saloon, 0x27a596},
        {Saloon, 0x8a2c3c},    {Hatchback, 0x8cc83c},   {Hatchback, 0xf078a8}, {Hatchback, 0xee7a28},
        {Hatchback, 0x58b8ec}, {Hatchback, 0xe03a2e},   {Saloon, 0x2a74d0},    {Estate, 0xa8b2bc},
        {Estate, 0x2f7a4c},    {Estate, 0xd8c090},      {OffRoader, 0x234a88}, {OffRoader, 0x6c7c3c},
        {OffRoader, 0xf2f2ee}, {Taxi, 0xf7bd25},        {Pickup, 0xc83828},    {Pickup, 0x3c8cc8},
        {Van, 0xf0b030},       {Van, 0x48b0a0},         {Van, 0xf2f2ee},       {Sports, 0x8a48d0},
        {Sports, 0xf0581c},    {Convertible, 0xe8304c}, {Police, 0xf6f6f2},
    };
    int type = 0;
    // In a queue a car stops 2.6 m behind the centre of the vehicle ahead, and a truck or bus 3.1 m. They are sized and
    // placed to leave a gap.
    struct Fit {
        Canvas canvas;
        double scale, ahead;
    };
    const Fit small{spriteCanvas(80, 60, 0.5, 1.25), 0.84, 0}, large{spriteCanvas(112, 80, 0.45, 2.25), 0.69, 0.25};
    const auto add = [&](const Fit& fit, const Build& build) {
        addTurns(sheet, "car_" + std::to_string(++type), headings, fit.canvas, Shadow::Cast, [=](Model& model) {
            const auto frame = model.at({fit.ahead}, 0, fit.scale);
            build(model);
        });
    };
    for (const Car& each : cars) add(small, [each](Model& model) { car(model, {}, 0, each.shape, each.colour); });
    add(small, [](Model& model) { fireEngine(model, {}, 0); });
    add(small, [](Model& model) { ambulance(model, {}, 0); });
    add(large, [](Model& model) { truck(model, {}, 0); });
    add(large, [](Model& model) { truck(model, {}, 0, 0xee7a28, 0xd0d8de, Load::Tank); });
    add(large, [](Model& model) { bus(model, {}, 0); });
    add(large, [](Model& model) { schoolBus(model, {}, 0); });
}

/// A hyperloop pod, alike at both ends.
void pod(Model& model, Hex body, Hex band) {
    const auto shell = [&](double growth, double fromDegrees, double toDegrees, double reach,
                           const Material& material) {
        surface(
            model, 12, 20,
            [&](double around, double along) {
                const double x = -reach * std::cos(pi * along), fullness = std::pow(1 - std::pow(std::abs(x), 4), 0.4);
                const Vec3 turn = polar(fullness + growth, mix(fromDegrees, toDegrees, around));
                return Vec3{x * 1.17, turn.x * 0.52, 0.42 + turn.y * 0.46};
            },
            material);
    };
    shell(0, 0, 360, 1, {body, Pattern::Plain, 0.6});
    shell(0.02, 76, 104, 0.98, band);
    for (const double side : {0, 1}) {
        shell(0.02, mix(14, 166, side), mix(46, 134, side), 0.78, 0x1c3850);
        shell(0.02, mix(-22, 202, side), mix(2, 178, side), 0.98, band);
    }
}

void addTrains(SheetRecipe& sheet) {
    // The first is also the subway's, which is drawn as light.
    constexpr Hex liveries[][2] = {{0xf8f8f8, 0x58b8f0}, {0xe03a2e, 0xf8f8f8},    {0xf7bd25, 0x30343c},
                                   {0x2fae5a, 0xf8f8f8}, {0xf8f8f8, 0xe03a2e},    {0xee7a28, 0xf8f8f8},
                                   {0x9858d8, 0xf7d858}, {petals::pink, 0xf8f8f8}};
    int number = 0;
    for (const auto& livery : liveries)
        addTurns(sheet, "train_" + std::to_string(++number), headings, spriteCanvas(72, 56, 0.28, 1.4), Shadow::None,
                 [livery](Model& model) { pod(model, livery[0], livery[1]); });
}

void addBoats(SheetRecipe& sheet) {
    for (int kind = 1; kind <= yachtKinds; ++kind)
        addTurns(sheet, "yacht_" + std::to_string(kind), headings, spriteCanvas(120, 136, 0.5, 1.5), Shadow::Cast,
                 [kind](Model& model) { yacht(model, static_cast<Yacht>(kind - 1)); });
    const Canvas canvas = spriteCanvas(300, 240, 0.45, 2.5);
    addTurns(sheet, "ship_1", headings, canvas, Shadow::Cast, ferry);
    addTurns(sheet, "ship_3", headings, canvas, Shadow::Cast, containerShip);
    addTurns(sheet, "ship_4", headings, canvas, Shadow::Cast, tanker);
}

void addLandingPlane(SheetRecipe& sheet, const Canvas& canvas, int kind) {
    // The game parks the view that faces +x far back on a gate's tile. Drawn this far ahead it keeps its tail on the
    // tile, and on a runway, where it only rolls straight on, nobody can tell.
    constexpr int viewAtGates = 3;
    constexpr double lead = 2.9;
    const std::string name = "landingplane_" + std::to_string(kind);
    for (int view = 1; view <= 4; ++view)
        sheet.add(name + "_" + std::to_string(view), traced(name, canvas, [=](Model& model) {
                      const auto frame = model.at({view == viewAtGates ? lead : 0}, 90 + 90 * view);
                      airliner(model, kind, Wheels::Down);
                  }));
}

void addAircraft(SheetRecipe& sheet) {
    const Canvas canvas = spriteCanvas(180, 130, 0.5, 4);
    addTurns(sheet, "plane_1", headings, canvas, Shadow::None, [](Model& model) { airliner(model, 1, Wheels::Up); });
    for (int kind = 1; kind <= airlinerKinds; ++kind) addLandingPlane(sheet, canvas, kind);
    for (int kind = 1; kind <= droneKinds; ++kind)
        addTurns(sheet, "drone_" + std::to_string(kind), headings, spriteCanvas(76, 60, 0.4, 2.5), Shadow::None,
                 [kind](Model& model) { drone(model, kind); });
    for (const Balloon& each : balloons)
        sheet.add(each.frame, traced(each.frame, spriteCanvas(88, 124, 0.5, balloonDrop),
                                     [each](Model& model) { balloon(model, each.first, each.second); }));
    for (const Rocket& rocket : rockets) {
        Canvas tall = spriteCanvas(140, 340, 0.5, launchPointDown - rocket.down);
        tall.originX -= 2 * rocket.right;
        sheet.add(rocket.code, traced(rocket.code, tall, rocket.build));
    }
}

void addPeople(SheetRecipe& sheet) {
    constexpr int directions = 8, steps = 11;
    constexpr Outfit outfits[] = {
        {.top = 0xe8443a},
        {.top = 0x2f86e0, .trousers = looks::khaki, .skin = looks::darkSkin, .hair = looks::blackHair},
        {.top = 0xffc934, .trousers = 0xffc934, .hair = 0xa04820, .hasSkirt = true, .hasLongHair = true},
        {.top = 0xf6f6f6, .skin = looks::tannedSkin, .hair = looks::blackHair, .hasLongHair = true},
        {.top = 0xb05ad0,
         .trousers = 0x5a2c7c,
         .skin = looks::darkSkin,
         .hair = looks::blackHair,
         .hasSkirt = true,
         .hasLongHair = true},
        {.top = 0x2fae6a, .trousers = looks::flannel, .hair = looks::blondHair, .bag = 0xe8443a},
        {.top = 0xf08a2a, .skin = looks::tannedSkin, .hair = looks::blackHair, .hat = 0xffd834},
        {.top = 0x2c3450, .trousers = 0x2c3450, .hair = 0xb8b8b8},
        {.top = 0xf078a8,
         .trousers = 0xf6f6f6,
         .hair = looks::blondHair,
         .hasSkirt = true,
         .hasLongHair = true,
         .hat = 0xf0dca0},
        {.top = 0x30c0c8, .trousers = looks::flannel, .skin = looks::tannedSkin, .hat = 0xe8443a, .bag = 0x34466a},
    };
    for (const Outfit& outfit : outfits) {
        for (int frame = 0; frame < directions * steps; ++frame) {
            sheet.add(std::to_string(sheet.frames.size() + 1),
                      traced("walker", spriteCanvas(48, 36, 0.4, 2), [=](Model& model) {
                          polygon(model, outlineOf({-3, -3, 6, 6}), shadowCatcher);
                          const auto facing = model.at({}, 180 + 45 * (frame / steps));
                          figure(model, outfit, (frame % steps + 0.5) / steps);
                      }));
        }
    }
}

/// Three blades turn a third of the way round in twenty frames.
void addTurbine(SheetRecipe& sheet) {
    for (int i = 0; i < 21; ++i)
        sheet.add(std::to_string(i + 1),
                  traced("rotor", Canvas::centred(130, 170), [i](Model& model) { windRotor(model, {}, -6 * i); }));
}

} // namespace

void addMovers(Family& family) {
    // So many paints do not fit in one palette.
    const SheetRecipe::Layout layout{.colours = Colours::Full};
    addCars(family.sheet("images/assets/cars.png", layout));
    addTrains(family.sheet("images/assets/trains.png", layout));
    addBoats(family.sheet("images/assets/boats.png", layout));
    addAircraft(family.sheet("images/assets/planes.png", layout));
    addPeople(family.sheet("images/assets/animations/people.png", layout));
    addTurbine(family.sheet("images/assets/animations/turbine.png", {.columns = 7}));
}

} // namespace bm::baker
