// Factories on two tiles: a hall at the back, and the plant of their trade in front of it.
#include "families/shared/machinery.hpp"

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

enum class Hall { Sawtooth, Gabled, Flat, Vaulted };

// What sets one factory apart from the next. The function factory builds the hall from the first
// four values and the gatehouse from accent and emblem. Then it calls plant, a plain function
// pointer that has no more than the model to go by.
struct Factory {
    Hall hall;
    Material wall, accent;
    int floors;
    std::string_view emblem;
    void (*plant)(Model&); ///< fills the yard from (1.5, 10) to (17, 15), and the strip right of the hall
};

void generalPlant(Model& model) {
    for (const double y : {2.5, 6.0}) smokingStack(model, {15.3, y}, 0.7, 11, brick, white);
    for (const double x : {12.5, 15.5}) tank(model, {x, 12.5}, 1.3, 3.2, white, orange);
    crates(model, {2, 12});
}

void textiles(Model& model) {
    smokingStack(model, {15.3, 3.5}, 0.85, 14, darkBrick, brick);
    // Rolls of radius 0.5 with their axis at height 0.5 rest on the ground; steps of 1.2 leave 0.2
    // between them.
    for (int i = 0; i < 7; ++i)
        rod(model, {8.5 + i * 1.2, 11.3, 0.5}, {8.5 + i * 1.2, 14, 0.5}, 0.5, brightPaint(model));
    palletStacks(model, {1.5, 12, 4.5, 2}, white);
}

void brewing(Model& model) {
    constexpr Material kettle(0xd4804c, Pattern::Metal, 1);
    // The profile gives radius and height. Its last point returns to radius 0 at the same height
    // and so closes the neck.
    for (const double x : {10.8, 14.8})
        lathe(model, {x, 12.6}, {{1.6, 0}, {1.6, 1.5}, {1.3, 2.2}, {0.3, 3}, {0.22, 5}, {0, 5}}, kettle);
    for (const double y : {2.8, 6.4}) silo(model, {15.3, y}, 1.4, 7);
    barrels(model, {2, 12.5});
    barrels(model, {4.6, 12.5});
}

void joinery(Model& model) {
    palletStacks(model, {9, 11, 8, 3.5}, boarded(sawnWood));
    silo(model, {15.3, 4}, 1.5, 6, ribbed(green));
    pipe(model, {{12, 4, 5}, {12, 4, 8}, {15.3, 4, 8}, {15.3, 4, 6}}, 0.3, steel);
    logPile(model, {1.8, 11.5}, 3, 2);
}

enum class Lids { On, Off };

// The cans stand 3.1 apart from x 8.8 on, so three end at 16.38 and fit the yard. A fourth,
// centred at 18.1, would pass its edge at 17.
void giantCans(Model& model, std::initializer_list<Material> labels, Lids lids) {
    double x = 8.8;
    for (const Material& label : labels) {
        cylinder(model, {x, 12.7}, 1.35, 3, chrome);
        // The label is 0.03 wider than the can, so it covers the metal. It runs from 0.4 to 2.5,
        // so chrome shows below and above.
        cylinder(model, {x, 12.7, 0.4}, 1.38, 2.1, label);
        ring(model, {x, 12.7, 3}, 1.33, 0.08, steel);
        // Laid 0.02 over the can's top in the label's colour, so that the can looks open and full.
        if (lids == Lids::Off) disc(model, {x, 12.7, 3.02}, 1.25, label);
        x += 3.1;
    }
}

void canning(Model& model) {
    giantCans(model, {red, green, orange}, Lids::On);
    smokingStack(model, {15.3, 3.5}, 0.6, 9);
    for (const double x : {2, 3, 4}) produceCrate(model, {x, 13});
}

void paintMixing(Model& model) {
    giantCans(model, {pink, yellow, blue}, Lids::Off);
    processColumn(model, {15.3, 3}, 0.9, 8, purple);
    processColumn(model, {15.3, 7}, 0.9, 6.5, teal);
    barrels(model, {2, 12.5});
}

void paperReels(Model& model) {
    // Integer division picks the row and the remainder the column: i = 7 gives column 2 in row 1,
    // at 12.7, 13.4.
    for (int i = 0; i < 10; ++i)
        cylinder(model, {9.5 + i % 5 * 1.6, 11.8 + i / 5 * 1.6}, 0.7, model.pick({1.1, 2.2}), white);
    // The array's first entry is written as a Material so that its type can be deduced; a bare
    // number beside the paints would not compile.
    for (int i = 0; i < 4; ++i)
        tank(model, {15.3, 2.2 + i * 2.1}, 0.9, 3.4, std::array{Material(0x28b0e0), pink, yellow, dark}[i], white);
    forklift(model, {4, 13}, 0);
}

void glassCone(Model& model) {
    // The profile stops at radius 0.9 without returning to 0, so the cone stays open at 9, where
    // the steam starts.
    lathe(model, {14.2, 11.6}, {{3, 0}, {2.7, 2.5}, {1.1, 9}, {0.9, 9}}, brick);
    steam(model, {14.2, 11.6, 9}, 1);
    for (int i = 0; i < 6; ++i) box(model, {2 + i * 0.8, 12, 0.1, 0.08, 2.4, 1.7}, {0x68d0d0, Pattern::Clear, 0.6});
    heap(model, {15.3, 3.5}, 1.8, 1.6, sand);
}

void chocolate(Model& model) {
    constexpr Material cocoa(0x5c341c, Pattern::Plain, 0.6);
    clarifier(model, {13.5, 12.4}, 2.4, cocoa);
    pipe(model, {{12, 6, 5}, {15, 6, 5}, {15, 11.5, 3.5}, {15, 11.5, 0.8}}, 0.35, cocoa);
    for (const double y : {2.2, 4.6}) smokingStack(model, {15.3, y}, 0.6, 11, white, pink, 0xffd8e8);
    // Pieces 1.3 wide at steps of 1.3 touch at their feet, and their sloping sides form the
    // grooves of one bar, four by two.
    for (int i = 0; i < 8; ++i)
        taper(model, {2 + i % 4 * 1.3, 11.8 + i / 4 * 1.3, 0, 1.3, 1.3, 0.6}, 0.2, 0.2, cocoa, cocoa);
}

void toyRobot(Model& model) {
    const auto frame = model.at({14.3, 12.5});
    for (const double x : {-0.95, 0.15}) box(model, {x, -0.5, 0, 0.8, 1.1, 1.8}, blue);
    box(model, {-1.2, -0.7, 1.8, 2.4, 1.4, 2.2}, red);
    box(model, {-0.8, -0.6, 4.1, 1.6, 1.3, 1.3}, steel);
    emblem(model, "favorite", {0, 0.7, 2.9}, 1.4, yellow);
    for (const double side : bothSides) {
        // side mirrors the arm in x, while 3 + side puts one hand at 2 and the other at 4, so one
        // arm is raised and one lowered.
        pipe(model, {{1.2 * side, 0, 3.6}, {1.9 * side, 0, 3}, {2.1 * side, 0.4, 3 + side}}, 0.28, yellow);
        ball(model, {0.38 * side, 0.7, 4.9}, 0.2, navy);
    }
    antenna(model, up * 5.4, 0.9);
    // Still in the robot's frame, whose origin is at x 14.3, so -12 means 2.3, near the left end
    // of the yard.
    for (int i = 0; i < 6; ++i) box(model, {-12 + i * 1.3, 0, 0, 1, 1, model.random(0.7, 1.5)}, brightPaint(model));
}

void circuitBoard(Model& model) {
    for (const double y : {2.5, 5.2, 7.9}) tank(model, {15.4, y}, 1, 5, chrome, teal);
    const Box board{9.3, 10.6, 0, 7.8, 4.4, 0.25};
    box(model, board, 0x1f8448);
    // From here on, places count from the board's corner, on its top face. The chip's middle is
    // thus 1.2 + 1.3 and 0.9 + 1.3, where its emblem goes.
    const auto onBoard = model.at(board.top().point(0, 0));
    for (const double y : {1.3, 1.9, 2.5, 3.1})
        stripe(model, {{0.3, y}, {4.4, y}, {5, y + 0.6}, {7.5, y + 0.6}}, 0.18, gold);
    box(model, {1.2, 0.9, 0, 2.6, 2.6, 0.5}, black);
    groundEmblem(model, "memory", {2.5, 2.2, 0.5}, 2.4, gold);
    for (const double x : {5.4, 6.7}) {
        cylinder(model, {x, 0.9}, 0.5, 1.5, blue);
        cylinder(model, {x, 0.9, 1.5}, 0.45, 0.08, chrome);
    }
}

// The points are the centres of the round ends, so a lying capsule needs them at least 0.99 up to
// clear the ground; the calls use 1. The cap is 0.04 wider and so hides the white half where they
// meet.
void capsule(Model& model, Vec3 from, Vec3 to, const Material& cap) {
    constexpr double radius = 0.95;
    pipe(model, {from, mix(from, to, 0.5)}, radius, {0xf8f8f4, Pattern::Plain, 0.7});
    tube(model, mix(from, to, 0.5), to, radius + 0.04, radius + 0.04, cap);
    ball(model, to, radius + 0.04, cap);
}

void medicines(Model& model) {
    for (const double y : {3.0, 7.0}) sphereTank(model, {15.3, y}, 1.6);
    lawn(model, {9, 10.8, 8, 4.2});
    capsule(model, {15.3, 12.2, 1}, {16, 11.5, 4.4}, red);
    capsule(model, {10.4, 13.2, 1}, {13.2, 13.8, 1}, yellow);
    flowerBed(model, {1.5, 12.5, 4, 1.5});
}

void coolers(Model& model) {
    for (int i = 0; i < 6; ++i) {
        const auto frame = model.at({15.3, 2.2 + i * 2.2}, 0, 1.4);
        airConditioner(model, {});
    }
    switchyard(model, {6.5, 11.6}, 2);
}

void moleculeAndDome(Model& model) {
    ribbedDome(model, {14, 12}, 2.9, 3, glass);
    const Points atoms = regularOutline({}, 2, 6);
    // The ring of radius 2 around z 7.7 reaches down to 5.97 or lower, so this post, 6 high, meets
    // it.
    cylinder(model, {15.2, 4}, 0.2, 6, steel);
    const auto upright = model.rolled({15.2, 4, 7.7}, -90);
    pipe(model, closed(atoms), 0.14, white);
    for (const Vec3& atom : atoms) ball(model, atom, 0.55, model.pick({teal, purple, orange}));
}

void coins(Model& model) {
    // stack * 5 % 7 runs 0, 5, 3, 1, which gives piles of 4, 9, 7 and 5 coins. Steps of 0.32 for
    // coins 0.27 thick leave a dark line between them.
    for (int stack = 0; stack < 4; ++stack)
        for (int coin = 0; coin < 4 + stack * 5 % 7; ++coin)
            cylinder(model, {9.5 + stack * 2.1 + model.random(-0.1, 0.1), 12.8 + model.random(-0.1, 0.1), coin * 0.32},
                     0.95, 0.27, gold);
    smokingStack(model, {15.3, 3.5}, 0.8, 11, marble, gold);
    car(model, {3.5, 13.3}, 0, CarShape::Van, navy);
}

void royalMint(Model& model) {
    worksLot(model);
    const Box hall{1.5, 1.5, 0, 11.8, 7.2, 6.2};
    cupola(model, terraceBlock(model, hall, {marble, arched}).centre(), 2.4, gold);
    quoins(model, hall);
    cornice(model, hall, 5.6, gold);
    addPortico(model, hall, 6, 4.4, slate);
    coins(model);
}

void factory(Model& model, const Factory& look) {
    worksLot(model);
    const Box body{1.5, 1.5, 0, 11.8, 8.2, look.floors * works.storey + 0.9};
    const Facade facade{look.wall, works};
    // There is no default, so a compiler that checks switches can report a Hall value without a
    // case.
    switch (look.hall) {
    case Hall::Sawtooth: sawtoothBlock(model, body, facade); break;
    case Hall::Gabled: gabledBlock(model, body, facade, slate, Axis::X, 0.3); break;
    case Hall::Flat: flatBlock(model, body, facade, look.accent); break;
    case Hall::Vaulted: vaultedBlock(model, body, facade, ribbed(look.accent)); break;
    }
    // At least 1 higher than the hall and never below 5.4, so the sign, 2.5 under the top, keeps
    // its room over the door even with one low floor. Its front at y 10.3 stands 0.6 before the
    // hall's.
    const Box gatehouse{3.9, 8.5, 0, 4.6, 1.8, std::max(5.4, body.height + 1)};
    terraceBlock(model, gatehouse, {look.accent, blind});
    addGarageDoors(model, gatehouse, 1, steel);
    addSign(model, gatehouse, gatehouse.height - 2.5, 2.1, look.emblem, look.accent);
    look.plant(model);
}

} // namespace

void addFactories(Family& family) {
    using enum Hall;
    family.building("i10", factory, Factory{Sawtooth, darkBrick, purple, 3, "checkroom", textiles});
    family.building("i11", factory, Factory{Gabled, brick, green, 2, "sports_bar", brewing});
    family.building("i12", factory, Factory{Vaulted, boarded(wood), teal, 1, "chair", joinery});
    family.building("i13", factory, Factory{Sawtooth, ribbed(white), blue, 1, "set_meal", canning});
    family.building("i15", factory, Factory{Flat, paleBrick, navy, 2, "print", paperReels});
    family.building("i16", factory, Factory{Gabled, paleBrick, teal, 1, "wine_bar", glassCone});
    family.building("i17", factory, Factory{Sawtooth, brownstone, pink, 2, "cookie", chocolate});
    family.building("i18", factory, Factory{Vaulted, butter, red, 2, "toys", toyRobot});
    family.building("i19", factory, Factory{Flat, panelled(white), orange, 1, "format_paint", paintMixing});
    family.building("i31", factory, Factory{Sawtooth, panelled(white), green, 2, "memory", circuitBoard});
    family.building("i32", factory, Factory{Flat, panelled(white), teal, 3, "medication", medicines});
    family.building("i33", factory, Factory{Flat, ribbed(0x505c6c), blue, 2, "dns", coolers});
    family.building("i38", factory, Factory{Vaulted, panelled(white), purple, 3, "science", moleculeAndDome});
    family.building("i96", factory, Factory{Sawtooth, brick, blue, 1, "settings", generalPlant});
    family.building("i145", royalMint);
}

} // namespace bm::baker
