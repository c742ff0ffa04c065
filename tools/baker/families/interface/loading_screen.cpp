// The loading screen: a city of the game's own buildings, on a river below the mountains, traced as one model.
#include "core/rows.hpp"
#include "families/nature/ornaments.hpp"
#include "families/nature/relief.hpp"
#include "families/networks/road_surface.hpp"
#include "families/vehicles/aircraft.hpp"
#include "families/vehicles/boats.hpp"
#include "families/vehicles/launch_sites.hpp"

#include <iterator>
#include <stdexcept>

namespace bm::baker {
namespace {

using namespace paints;
using namespace relief;

// Paints a sky pixel by pixel and draws a traced town over it, both on this one canvas. city
// raises the mountains, then lays river, streets, woods and buildings on a shared grid of tiles.
// The table of blocks drives both the buildings and, through isInTown, where roads run and trees
// stay away. Buildings come from the recipes of the other families: each is built in a model of
// its own and its faces are copied into the town.
constexpr Canvas view{.width = 1920, .height = 1080, .originX = 960, .originY = 480, .zoom = 0.56, .elevation = 25};

/// Roads run along every fifth row and column of tiles, and the river fills one row of the blocks between them.
constexpr int blockTiles = 5, riverBlock = 2, bridgeColumn = 5;
// The river takes rows 11 to 14: the block's first row, 10, is still a road, and so is row 15 on
// the near side.
constexpr double farBank = (riverBlock * blockTiles + 1) * tileMetres, nearBank = farBank + 4 * tileMetres;
constexpr double waterLevel = -1.6;

/// Each building takes the first free tile of its block, in reading order.
struct Block {
    int x, y;
    std::vector<std::string> codes;
};

// Positions count blocks, not tiles, and may be negative. No entry has y = 2, the river's row of
// blocks. The order of the codes decides where each building lands.
const std::vector<Block> blocks = {
    {0, 0, {"c170", "c174", "c169", "c171"}},
    {1, -1, {"r191", "r185", "c172", "r187"}},
    {-1, 1, {"pr1"}},
    {2, -2, {"r49", "d41", "r63", "r50"}},
    {-1, 3, {"r51", "r5", "d37", "r9"}},
    {2, -1, {"r182", "r61", "c164", "r62"}},
    {1, 0, {"c167", "r189", "r67", "c44"}},
    {0, 1, {"pr8", "r186", "cm2", "d36"}},
    {1, 1, {"r64", "cm9", "r47", "c1", "c2", "c7", "d6"}},
    {2, 0, {"r60", "r63", "c39", "d38"}},
    {3, -1, {"d43", "r52", "r44", "r2"}},
    {3, 0, {"r65", "r43", "r30", "r31", "c30", "c4", "c8"}},
    {2, 1, {"pr6", "r32", "c17", "c10", "d9", "c13", "d4", "d8"}},
    {3, 1, {"r44", "c31", "d35", "r57"}},
    {4, 0, {"r4", "r8", "r50", "r10"}},
    {4, 1, {"r12", "r13", "r1", "r2"}},
    {0, 3, {"r4", "r14", "r17", "r19", "d9", "r50", "r2"}},
    {1, 3, {"d00", "r8", "r12", "r6"}},
    {2, 3, {"r10", "r3", "r7", "r1"}},
    {0, 4, {"r13", "r11", "r9", "r5"}},
};

// Returns a reference into `families`, so the caller must keep that vector alive while it uses the
// recipe. The first match wins, and an unknown code stops the bake instead of leaving a gap.
const BuildingRecipe& recipeOf(const std::vector<Family>& families, const std::string& code) {
    for (const Family& family : families)
        for (const BuildingRecipe& recipe : family.buildings)
            if (recipe.code == code) return recipe;
    throw std::runtime_error("the loading screen needs the model of " + code);
}

/// Builds on a lot of its own and copies the faces over, cutting the ground off at the lot's edge.
void placeBuilding(Model& city, const BuildingRecipe& recipe, int tiles, Vec3 corner) {
    // A separate model lets the recipe work from the origin of its own lot, as it would for a
    // single building.
    Model building(recipe.code, tiles);
    recipe.build(building);
    const auto frame = city.at(corner);
    for (Face face : building.faces()) {
        // Clamps just the points near the ground; higher parts such as eaves may still hang over
        // the edge of the lot.
        for (Vec3& point : face.corners)
            if (point.z < 0.02)
                point = {std::clamp(point.x, 0.0, building.extent()), std::clamp(point.y, 0.0, building.extent()),
                         point.z};
        // A painted material belongs to the model that made it, and `building` ends with this
        // function. The painter is therefore copied and registered with the city, and each point
        // is moved back by the corner, because the painter expects positions on its own lot.
        if (face.material.pattern == Pattern::Painted)
            face.material = city.paint(
                [painter = building.painter(face.material), corner](Vec3 point) { return painter(point - corner); });
        if (face.shading == Shading::Smooth)
            city.addSmoothFace(face.corners, face.normals, face.material);
        else
            city.addFace(face.corners, face.material, face.shading);
    }
}

void placeBlocks(Model& model) {
    constexpr int side = blockTiles - 1;
    const std::vector<Family> families = allFamilies();
    const auto footprints = readFootprints(BAKER_RESOURCES);
    for (const Block& block : blocks) {
        bool isTaken[side * side] = {};
        for (const std::string& code : block.codes) {
            // With no free tile left, find returns the end: first is 16, so y is 4 and the check
            // below throws. The same check stops a two-tile building whose first free tile is in
            // column 3, as 3 + 2 exceeds 4.
            const int first = std::find(std::begin(isTaken), std::end(isTaken), false) - isTaken;
            const int x = first % side, y = first / side, tiles = footprints.at(code);
            if (std::max(x, y) + tiles > side) throw std::runtime_error(code + " does not fit its block");
            // Marks the square footprint row by row. Two tiles at index 0 take 0, 1, 4 and 5, so
            // the next building starts at 2.
            for (int row = 0; row < tiles; ++row) std::fill_n(isTaken + first + row * side, tiles, true);
            // The extra 1 steps over the road on the block's upper and left sides: block {2, 1}
            // starts building at tile (11, 6).
            const Vec3 tile{block.x * blockTiles + 1 + x, block.y * blockTiles + 1 + y};
            placeBuilding(model, recipeOf(families, code), tiles, tile * tileMetres);
        }
    }
}

bool isInTown(int x, int y) {
    return std::any_of(blocks.begin(), blocks.end(), [=](const Block& block) {
        // Counts the roads on both sides, six tiles each way, so neighbouring blocks share the
        // road between them.
        const int across = x - block.x * blockTiles, down = y - block.y * blockTiles;
        return std::min(across, down) >= 0 && std::max(across, down) <= blockTiles;
    });
}

bool isRiver(int y) {
    return y * tileMetres >= farBank && y * tileMetres < nearBank;
}

// On the river the bridge column is the one road. Elsewhere the remainder test also holds for
// negative tiles, since -5 % 5 is 0 in C++.
bool isRoad(int x, int y) {
    return isRiver(y) ? x == bridgeColumn : isInTown(x, y) && (x % blockTiles == 0 || y % blockTiles == 0);
}

void street(Model& model, int x, int y) {
    // By the open sides, as bits: 1 up, 2 right, 4 down, 8 left.
    constexpr int pieces[] = {5, 1, 2, 8, 3, 5, 9, 21, 4, 7, 6, 17, 10, 19, 15, 33};
    // Roads above and below give 1 + 4 = 5 and so piece 5; roads left and right give 2 + 8 = 10
    // and piece 6. These two straight pieces are the ones that get traffic below.
    const int piece = pieces[isRoad(x, y - 1) + 2 * isRoad(x + 1, y) + 4 * isRoad(x, y + 1) + 8 * isRoad(x - 1, y)];
    const Vec3 centre = Vec3{x + 0.5, y + 0.5} * tileMetres;
    const Material surface = model.paint([plan = roadPlanOf(piece), centre](Vec3 point) {
        const Paint paint = roadSurface(plan, {point.x - centre.x, point.y - centre.y});
        return Paint{mix(grass.colour, paint.colour, paint.cover)};
    });
    // The bridge deck is narrower than a tile, which leaves room for the red girders at 4.3 on
    // either side.
    const double width = isRiver(y) ? 8.4 : tileMetres;
    box(model, {centre.x - width / 2, centre.y - 5, -0.6, width, tileMetres, 0.6}, stone,
        surface.coloured(asphalt.colour));
    if (piece != 5 && piece != 6) return;

    ornaments::around(model, centre, 2, piece == 5 ? 90 : 0, [&] {
        const Vec3 lane{model.random(-2.5, 2.5), 1.35};
        // The chances are tried in turn, so each applies to what the earlier ones left: 5% buses,
        // about 5.7% trucks and 40% cars.
        if (model.chance(0.05))
            bus(model, lane, 0);
        else if (model.chance(0.06))
            truck(model, lane, 0);
        else if (model.chance(0.45))
            car(model, lane, 0);
        if (model.chance(0.5)) person(model, {model.random(-4, 4), 3.5});
        if ((x + y) % 2 == 0 && !isRiver(y)) lampPost(model, {0, 3.1});
    });
}

void streetsAndWoods(Model& model) {
    for (int y = -16; y < 26; ++y) {
        for (int x = -16; x < 26; ++x) {
            if (isRoad(x, y)) street(model, x, y);
            // x + y grows towards the viewer and x - y runs across the picture, so these bounds
            // drop woods far behind, in front or to the sides. Roads are added before this test
            // because they lie inside the town.
            if (isInTown(x, y) || isRiver(y) || x + y < -1 || x + y > 28 || std::abs(x - y) > 18) continue;
            for (int i = 0; i < 3; ++i)
                anyTree(model, model.randomPoint({x * tileMetres + 1, y * tileMetres + 1, 8, 8}),
                        model.random(1.1, 1.6));
        }
    }
}

void suspensionBridge(Model& model) {
    constexpr double span = nearBank - farBank, height = 13;
    const auto frame = model.at({(bridgeColumn + 0.5) * tileMetres, farBank});
    for (const double x : {-4.3, 4.3}) {
        beam(model, {x, 0, 0}, {x, span, 0}, 0.4, 1, red);
        const Vec3 far{x, 9, height}, near{x, span - 9, height};
        for (const Vec3& top : {far, near}) {
            beam(model, {x, top.y, waterLevel}, top + up * 0.6, 0.9, 0.9, red);
            cylinder(model, {x, top.y, waterLevel}, 1.3, 1, stone);
            for (const double z : {7.5, 12.0}) beam(model, {x, top.y, z}, {0, top.y, z}, 0.6, 0.9, red);
        }
        // The main cable hangs between towers 13 high with its control point at -7, so its middle
        // comes down to 3 above the deck.
        for (const Points& cable : {bezier({x, 0}, {x, 6, 3}, far, 6), bezier(far, {x, span / 2, -7}, near, 14),
                                    bezier(near, {x, span - 6, 3}, {x, span}, 6)}) {
            pipe(model, cable, 0.16, red);
            for (const Vec3& point : cable) rod(model, point, {x, point.y}, 0.05, white);
        }
    }
}

void sailingBoat(Model& model, Vec3 at, double degrees, const Material& jib) {
    // Height is set from the water level here, and all sizes below, the wake included, are scaled
    // by 2.3.
    const auto frame = model.at(at + up * waterLevel, degrees, 2.3);
    skiff(model, {}, 0, white);
    person(model, {-0.6, 0, -0.2});
    cylinder(model, {0.3, 0}, 0.03, 3.4, wood);
    triangle(model, {0.25, 0, 0.7}, {-1.1, 0.3, 0.75}, {0.27, 0, 3.4}, white);
    triangle(model, {0.36, 0, 0.6}, {1.3, 0, 0.45}, {0.33, 0, 3}, jib);
    for (const double side : bothSides)
        for (const Vec3& foam : spaced({0.8, side * 0.3}, {-3.5, side * 1.1}, 16))
            ellipsoid(model, foam, {0.3, 0.14, 0.04}, ornaments::spray);
}

void riverAndBanks(Model& model) {
    // The ground lies a little below zero, so that lots and streets at zero cover it without
    // sharing its plane.
    constexpr double far = 400, ground = -0.02;
    polygon(model, moved({{-130, farBank}, {200, -220}, {far, farBank}}, up * ground), grass);
    polygon(model, outlineOf({-far, nearBank, 2 * far, far, ground}), grass);
    polygon(model, outlineOf({-130, farBank, far, nearBank - farBank + 5, waterLevel}), model.paint([](Vec3 point) {
        const Colour deep = mix(rgb(0x2484c4), rgb(0x3cb0d0),
                                smoothStep(farBank + 14, farBank, point.y) * 0.7 + lumps(point, 14) * 0.4);
        // Squeezing x - y stretches the ripples across the picture. Values above 0.7 turn into
        // pale crests.
        const double ripples = lumps({(point.x - point.y) * 0.3, point.x + point.y}, 1.6);
        return Paint{mix(deep * (0.75 + 0.5 * ripples), rgb(0xd0ecf8), smoothStep(0.7, 0.85, ripples) * 0.6)};
    }));
    for (const double y : {farBank, nearBank - 0.5})
        box(model, {-130, y, waterLevel, far, 0.5, 0.1 - waterLevel}, sandstone, white);
    // The rows stop between x = 50 and 60 to leave the bridge's road open.
    for (const double y : {farBank - 0.9, nearBank + 0.9}) {
        treeRow(model, {-40, y}, {50, y}, 9, 1);
        treeRow(model, {60, y}, {200, y}, 14, 1);
    }
    suspensionBridge(model);
    sailingBoat(model, {20, 134}, 170, red);
    sailingBoat(model, {88, 126}, -10, yellow);
    sailingBoat(model, {112, 138}, 160, teal);
    sailingBoat(model, {-12, 124}, -15, orange);
}

void mountainRange(Model& model) {
    const auto facingUs = model.at({}, -45);
    constexpr Rect range{-130, -66, 260, 66};
    // Static, so that the lambda for the heights can read it without a capture.
    static constexpr Vec3 summits[] = {{-118, -44, 22}, {-84, -48, 31}, {-52, -44, 20}, {-22, -48, 15}, {10, -46, 12},
                                       {40, -48, 17},   {70, -44, 22},  {102, -48, 29}, {130, -42, 18}};
    const Heights heights = [](Vec3 point) {
        double height = 9 * lumps(point, 22) * smoothStep(-2, -26, point.y);
        // Takes the highest of the hills and peaks instead of adding them, so a summit is not
        // raised by its neighbours. The final 0.1 sinks the flat foot of the range below the
        // grass.
        for (const Vec3& top : summits) height = std::max(height, peak(point, top, 20 + top.z * 0.75));
        return height - 0.1;
    };
    const Cover slopes = alpine(7, 14.5);
    raiseLand(model, range, 0.3, heights, [&](Vec3 point, double slope) {
        const Material surface = slopes(point, slope * 1.2);
        return blend(surface, surface.coloured(rgb(0xa0bce4)), 0.42 * smoothStep(-15, -55, point.y));
    });
    scatter(model, range, heights, 6000, -1, 6.5, [&](Vec3 spot) {
        // The noise gathers the firs into woods. y is negative here, so trees shrink with
        // distance: at -50 they are 2 smaller.
        if (lumps(spot, 16, 4) > 0.42) distantFir(model, spot, model.random(3, 4.6) + spot.y * 0.04);
    });
}

void hotAirBalloon(Model& model, Vec3 basket, double size, const Balloon& colours) {
    const auto frame = model.at(basket, 0, size);
    balloon(model, colours.first, colours.second);
}

void city(Model& model) {
    mountainRange(model);
    riverAndBanks(model);
    streetsAndWoods(model);
    placeBlocks(model);
    hotAirBalloon(model, {-25, 35, 46}, 1.35, balloons[0]);
    hotAirBalloon(model, {45, -35, 46}, 0.95, balloons[1]);
}

Pixel skyAt(int x, int y) {
    const auto cloudAt = [x](double row) {
        return lumps({x * 0.42, row + 300}, 95, 5) + 0.07 * lumps({x * 0.7, row}, 20);
    };
    const Colour blue = mix({0.22, 0.54, 0.92}, {0.8, 0.92, 1}, saturate(y / 330.0));
    // Compares the cloud 12 rows higher with the cloud here. Where it is thicker above, this is an
    // underside and turns grey; a difference of about 0.11 gives the full shade.
    const Colour cloud = mix({1, 0.99, 0.96}, {0.8, 0.86, 0.95}, saturate((cloudAt(y - 12) - cloudAt(y)) * 7 + 0.2));
    const Colour colour = mix(blue, cloud, smoothStep(0.56, 0.66, cloudAt(y)));
    return Pixel::of(colour.x, colour.y, colour.z, 1);
}

Image loadingScreen(const Quality& quality) {
    Image picture(view.width, view.height);
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x) picture.at(x, y) = skyAt(x, std::min<int>(y, view.originY));
    picture.draw(traced("loading", view, city)(quality), 0, 0);
    return picture;
}

} // namespace

void addLoadingScreen(Family& family) {
    family.picture("images/loading.jpg", loadingScreen);
}

} // namespace bm::baker
