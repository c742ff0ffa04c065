// The sheet of trees: wild ones, planted ones, and those that stand beside a road, a track or a path.
#include "families/nature/species.hpp"

#include <fmt/core.h>

#include <cstddef>
#include <iterator>

namespace bm::baker {
namespace {

namespace kinds = species;

/// Where one tree of a stand grows, and how large. Stands keep to the left, to leave their shadows room.
struct Spot {
    Vec3 base;
    // Passed to growTree, where it is multiplied by the stature of the kind.
    double size;
};
using Spots = std::vector<Spot>;

// Stands pick one of these five by their number modulo five, so neighbours in the sheet differ in
// layout. The first spot is the largest in each, which makes the first kind of a stand its main
// tree.
const std::vector<Spots> loneTrees = {
    {{{4.3, 5.8}, 1.6}, {{8, 6.4}, 1}},
    {{{5.6, 6.3}, 1.55}, {{1.8, 5}, 1.1}, {{6.4, 2.4}, 0.85}},
    {{{3.8, 5}, 1.65}, {{5, 8.6}, 0.7}, {{7.8, 5.4}, 0.85}},
    {{{5.2, 5.4}, 1.6}, {{2.8, 7.8}, 1}},
    {{{6, 6.8}, 1.5}, {{3.4, 2.8}, 0.9}, {{2.2, 7.2}, 0.7}},
};
const Spots pair = {{{3, 6.4}, 1.45}, {{7, 5.2}, 1.3}};
const Spots grove = {{{2.4, 3.8}, 1.4}, {{3, 8}, 1.1}, {{6.6, 3}, 1.25}, {{8, 7}, 1.15}};
const Spots wood = {{{3.4, 1.8}, 1.35}, {{1.8, 6.2}, 1.3}, {{7.8, 3.8}, 1.2}, {{4.8, 5.6}, 1.45}, {{6.2, 8.6}, 1.05}};
// The order of the spots matters, because kinds are handed out by index: the fourth spot is the
// largest, so the fourth kind in a list of seven becomes the tallest feature.
const Spots forest = {{{1.8, 2}, 1.4},  {{5.4, 2.4}, 1.25}, {{1.8, 5.4}, 1.3}, {{5, 5.4}, 1.55},
                      {{8.2, 4}, 1.05}, {{3.4, 8.4}, 1.05}, {{7.6, 7.8}, 1.25}};

struct Stand {
    // Becomes the name of the frame, so 31 is drawn as t31. Numbers must not collide with those of
    // the other lists or with the ones written out in addTrees.
    int number;
    std::vector<Species> kinds; ///< taken in turn
};

std::vector<Stand> loneStands() {
    using namespace species;
    // The names willow and palm also belong to functions that draw those trees, so here they need
    // the prefix kinds:: to be unambiguous. Numbers 11 to 14 are left out because addTrees gives
    // them to the water plants.
    return {{1, {spruce}},
            {2, {fir}},
            {3, {pine}},
            {4, {larch}},
            {5, {blueSpruce}},
            {6, {kinds::oak}},
            {7, {beech}},
            {8, {maple}},
            {9, {lime}},
            {10, {chestnut}},
            {15, {kinds::willow, hazel}},
            {16, {alder}},
            {17, {kinds::poplar}},
            {18, {aspen}},
            {19, {kinds::palm}},
            {20, {hazel}},
            {21, {azalea}},
            {22, {kinds::birch}},
            {23, {rowan}},
            {24, {cherry}},
            {25, {apple}},
            {26, {elm}},
            {27, {ash}},
            {28, {copperBeech, beech}},
            {29, {goldenMaple, maple}},
            {30, {hawthorn}},
            {101, {{Spire, {0x2a7038, 0x7cb84c}, 0.8}}},
            {102, {{Umbrella, pine.leaves, 0.78}}},
            {103, {juniper}},
            {104, {cypress}},
            {105, {cedar}},
            {106, {hornbeam}},
            {107, {sycamore}},
            {108, {plane}},
            {109, {walnut}},
            {110, {redwood}}};
}

/// The pairs, and ten numbers further on the groves of the same kinds.
std::vector<Stand> pairStands() {
    using namespace species;
    // Each number also claims the one ten further on, so 31 to 40 take up 41 to 50 as well. A
    // third kind shows only in the grove: stand 34 gives maple and redMaple as a pair, but maple,
    // redMaple, maple, maple as a grove.
    return {{31, {kinds::oak}},    {32, {kinds::birch}}, {33, {pine}},   {34, {maple, redMaple, maple}},
            {35, {cherry}},        {36, {cypress}},      {37, {spruce}}, {38, {amberMaple, goldenMaple, redMaple}},
            {39, {kinds::poplar}}, {40, {kinds::palm}}};
}

std::vector<Stand> woodStands() {
    using namespace species;
    // There are five spots to fill, and repeating a kind gives it more of them: stand 52 becomes
    // beech, beech, copperBeech, beech, beech.
    return {{51, {spruce, kinds::birch, maple, kinds::oak, rowan}},
            {52, {beech, beech, copperBeech}},
            {53, {fir}},
            {54, {larch}},
            {55, {aspen}},
            {56, {chestnut}},
            {57, {kinds::willow}},
            {58, {jacaranda, cherry, magnolia}},
            {59, {goldenMaple, aspen}},
            {60, {pine, kinds::birch, blueSpruce, pine, juniper}}};
}

std::vector<Stand> forestStands() {
    using namespace species;
    // Seven spots are filled from each list. Stand 97 names seven kinds, one for each spot, while
    // stand 75 alternates and ends with four oaks and three sycamores.
    return {{75, {kinds::oak, sycamore}},
            {76, {pine}},
            {79, {kinds::birch}},
            {80, {spruce}},
            {83, {amberMaple, redMaple, goldenMaple, aspen}},
            {84, {fir, beech, kinds::birch, spruce, goldenMaple, maple}},
            {86, {redwood}},
            {88, {cedar}},
            {93, {maple, redMaple, maple, amberMaple}},
            {94, {fir}},
            {95, {beech, hornbeam}},
            {96, {blueSpruce, fir, larch, spruce}},
            {97, {redwood, cedar, elm, redwood, chestnut, hazel, kinds::oak}}};
}

Vec3 nudged(Model& model, Vec3 base, double reach) {
    return base + polar(model.random(0, reach), model.random(0, 360));
}

// The stand must have at least one kind, as its number of kinds is the divisor that wraps the
// index round.
void plantStand(Model& model, const Stand& stand, const Spots& spots) {
    for (std::size_t i = 0; i < spots.size(); ++i) {
        // A copy, because the stature is varied for this one tree and the stand must keep its own.
        Species kind = stand.kinds[i % stand.kinds.size()];
        kind.stature *= model.random(0.92, 1.05);
        // The factors multiply: the main tree of stand 1 is a spruce with 1.55 * 1.08 = 1.674,
        // which the variation above spreads from about 1.54 to 1.76.
        growTree(model, kind, nudged(model, spots[i].base, 0.45), spots[i].size);
    }
    for (int i = 0; i < 4; ++i) undergrowth(model, model.randomPoint({1.6, 3, 7, 5.8}));
}

// Trees beside a network. Sides are counted up, right, down, left; corner n lies between side n - 1 and side n.

constexpr int sideCount = 4;

/// In this frame corner `corner` is at the origin, and side `corner` runs along +x.
Model::Placement inCorner(Model& model, int corner) {
    // The corner is used as an index and must be from 0 to 3. The caller has to keep the result in
    // a local for as long as it draws, since the frame ends with it.
    return model.at(outlineOf(lotArea(model))[corner], 90 * corner);
}

struct WaterPlant {
    double height;
    Hex head, blade;
};

void waterPlants(Model& model, int corner, const WaterPlant& plant) {
    const auto frame = inCorner(model, corner);
    bush(model, {1.3, 1.3}, 1);
    // The spots mirror each other across the diagonal of the corner, so the clump looks alike from
    // both sides that meet there.
    for (const Vec3 spot : Points{{0.8, 2.9}, {1, 2.1}, {1.9, 1.9}, {2.1, 1}, {2.9, 0.8}, {1.6, 2.5}, {2.5, 1.6}})
        grassTuft(model, spot, plant.height * model.random(0.8, 1.1), plant.head, plant.blade);
}

/// A tree in the corner that a bend leaves free. The corners at the picture's sides have room only for a slim one.
void cornerTrees(Model& model, int corner, const Species& kind, double depth) {
    const auto frame = inCorner(model, corner);
    // The depth sets both place and size, so a tree nearer the corner is also smaller: 2.4 gives a
    // size of 1.17, and 1.4 gives 0.87.
    growTree(model, kind, {depth, depth}, 0.45 + depth * 0.3);
    bush(model, {0.9, depth * 2}, 0.55);
    bush(model, {depth * 2, 0.9}, 0.55, petals::yellow);
}

void sideTrees(Model& model, int side, const Species& kind, double setBack, double size) {
    const auto frame = inCorner(model, side);
    // The trees and the bush between them are symmetrical about x = 5, so it does not matter from
    // which end the side is counted.
    for (const double x : {2.5, 7.5}) growTree(model, kind, {x, setBack}, size * model.random(0.92, 1.08));
    bush(model, {5, setBack}, 0.55, model.pick({0, petals::pink, petals::cream}));
}

void junctionTrees(Model& model) {
    for (int corner = 0; corner < sideCount; ++corner) {
        // Opened anew in each round, so that each corner is placed from the lot and not from the
        // corner before.
        const auto frame = inCorner(model, corner);
        growTree(model, kinds::cypress, {1.1, 1.1}, 0.75);
    }
}

/// Trees at the end of the tile where the road has gone under the ground.
void tunnelTrees(Model& model, int roadSide) {
    // Two sides further on is the opposite side: a road on side 1 puts the trees along side 3.
    const auto frame = inCorner(model, (roadSide + 2) % sideCount);
    growTree(model, kinds::spruce, {1.2, 1.3}, 0.8);
    growTree(model, kinds::larch, {8.8, 1.3}, 0.8);
    for (const double x : {0.8, 9.2}) bush(model, {x, 3.2}, 0.5);
}

/// The open sides of path pieces 1 to 29.
constexpr std::string_view pathSides[] = {"u",   "r",   "d",    "l",    "ud",   "lr",  "ul",  "ur",  "dr",  "dl",
                                          "ulr", "udr", "dlr",  "udl",  "dlr",  "dlr", "ulr", "ulr", "udl", "udl",
                                          "udr", "udr", "udlr", "udlr", "udlr", "ul",  "ur",  "dr",  "dl"};

void pathTrees(Model& model, int piece) {
    // Pieces count from 1, the table from 0.
    const std::string_view open = pathSides[piece - 1];
    // Wraps the side round, so callers can write corner + 3 for the side before a corner without
    // going below zero.
    const auto isOpen = [open](int side) { return open.find("urdl"[side % sideCount]) != open.npos; };
    // Chosen once, before the loop, so that the trees of one piece match. Pieces 15 to 25 draw one
    // of three kinds at random; the others get limes.
    const Species kind =
        piece <= 14 || piece > 25 ? kinds::lime : model.pick({kinds::cherry, kinds::birch, kinds::rowan});
    for (int corner = 0; corner < sideCount; ++corner) {
        // Both sides that meet at the corner must be open. Piece 7 is open at "ul", sides 0 and 3,
        // so its inside is corner 0. A straight piece also has two open sides, but they never
        // meet, so it has no such corner.
        const bool isInsideBend = open.size() == 2 && isOpen(corner) && isOpen(corner + 3);
        const auto frame = inCorner(model, corner);
        if (isInsideBend)
            bush(model, {0.9, 0.9}, 0.5, petals::pink);
        else
            growTree(model, kind, {1.9, 1.9}, model.random(0.85, 0.95));
        // Side number corner runs along x in this frame, so the flowers come to lie at the middle
        // of the closed side.
        if (!isOpen(corner))
            wildFlowers(model, {5, 1.6}, 0.8, model.pick({petals::rose, petals::yellow, petals::cream}));
    }
}

} // namespace

void addTrees(Family& family) {
    SheetRecipe& sheet = family.sheet("images/assets/day/trees.png", {.colours = Colours::Full});
    // The recipe keeps copies of its plant function and arguments, because the stands come from
    // temporary lists that end with their loops. The function is held as a pointer, which loses
    // default arguments, so calls must spell out each one.
    const auto addNamed = [&sheet](const std::string& code, auto plant, auto... arguments) {
        sheet.add(code, tracedOnFootprint(code, 1, [=](Model& model) {
                      shadowLot(model);
                      plant(model, arguments...);
                  }));
    };
    const auto add = [&](int number, auto... recipe) { addNamed(fmt::format("t{}", number), recipe...); };

    for (const Stand& stand : loneStands())
        add(stand.number, plantStand, stand, loneTrees[stand.number % loneTrees.size()]);
    for (const Stand& stand : pairStands()) add(stand.number, plantStand, stand, pair);
    for (const Stand& stand : pairStands()) add(stand.number + 10, plantStand, stand, grove);
    for (const Stand& stand : woodStands()) add(stand.number, plantStand, stand, wood);
    for (const Stand& stand : forestStands()) add(stand.number, plantStand, stand, forest);

    // The four clumps differ in corner as well as in plant; the last has 0 as its head, so it is
    // blades only.
    add(11, waterPlants, 0, WaterPlant{2.1, 0xd8c088, 0x84a840});
    add(12, waterPlants, 1, WaterPlant{1.8, 0x6c4024, 0x5c9838});
    add(13, waterPlants, 2, WaterPlant{1.4, 0x9468e0, 0x4c9840});
    add(14, waterPlants, 3, WaterPlant{1.4, 0, 0x98b444});

    add(131, cornerTrees, 0, kinds::spruce, 2.2);
    add(132, sideTrees, 1, kinds::poplar, 1.1, 0.8);
    add(133, cornerTrees, 0, kinds::maple, 2.2);
    add(134, junctionTrees);
    add(135, sideTrees, 2, kinds::poplar, 1.1, 0.8);
    add(136, cornerTrees, 1, kinds::beech, 2.4);
    add(137, cornerTrees, 3, kinds::maple, 2.4);
    add(138, cornerTrees, 2, kinds::rowan, 2.4);
    add(139, cornerTrees, 0, kinds::birch, 1.4);
    // The exits run from 0 to 7 but the side wraps at 4, so 144 to 147 repeat the arrangements of
    // 140 to 143.
    for (int exit = 0; exit < 2 * sideCount; ++exit) add(140 + exit, tunnelTrees, exit % sideCount);
    for (int piece = 1; piece <= std::ssize(pathSides); ++piece) addNamed(fmt::format("tp{}", piece), pathTrees, piece);
}

} // namespace bm::baker
