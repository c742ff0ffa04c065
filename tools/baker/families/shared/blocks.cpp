/*
 * Builds the shared parts of buildings: walled blocks with different roofs, add-ons for them,
 * round features such as turrets and domes, and towers made floor by floor. A block raises its
 * walls first and then covers their top rectangle with a roof. It returns the top of the walls,
 * not the peak of the roof, and callers stack or place further parts from that. Front add-ons take
 * their position from the box they are given, so they need the same one as the block. The frames
 * they open stay in force while the variable lives.
 */
#include "families/shared/blocks.hpp"

#include <cstddef>

namespace bm::baker {

using namespace paints;

namespace {

// Sets the ground floor by hand and leaves the storeys above to windowGrid. The caller must have
// checked facade.door, which is dereferenced here. The door takes bay size / 2: the middle one of
// five, the third of four.
void frontWithDoor(Model& model, const Wall& wall, const Facade& facade) {
    const WindowGrid& grid = facade.windows;
    const auto bays = wall.bays(wall.bayCount(grid.bay));
    for (std::size_t i = 0; i < bays.size(); ++i) {
        if (i == bays.size() / 2)
            door(model, bays[i], *facade.door, 0.1);
        else if (grid.sill < wall.height)
            window(model, {bays[i], grid.sill, grid.width, grid.height}, grid.style);
    }
    // Raising the frame by one storey and shortening the wall by as much keeps the grid clear of
    // the door. A 5.2 wall with 2.4 storeys leaves 2.8.
    const auto upstairs = model.at(up * grid.storey);
    windowGrid(model, Wall{wall.length, wall.height - grid.storey}, grid);
}

double spanOf(const Box& shape, Axis ridge) {
    return ridge == Axis::X ? shape.depth : shape.width;
}

} // namespace

Rect walls(Model& model, const Box& shape, const Facade& facade) {
    box(model, shape, facade.wall, roofFelt);
    onWalls(model, shape, [&](const Wall& wall) {
        if (wall.isFront() && facade.door)
            frontWithDoor(model, wall, facade);
        else
            windowGrid(model, wall, facade.windows);
    });
    return shape.top();
}

Rect terraceBlock(Model& model, const Box& shape, const Facade& facade, const Material& parapet) {
    flatRoof(model, walls(model, shape, facade), parapet);
    return shape.top();
}

Rect flatBlock(Model& model, const Box& shape, const Facade& facade, const Material& parapet) {
    roofClutter(model, terraceBlock(model, shape, facade, parapet).inset(0.5));
    return shape.top();
}

Rect gabledBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering, Axis ridge,
                 double pitch) {
    const double height = spanOf(shape, ridge) * pitch;
    gableRoof(model, walls(model, shape, facade), {covering, facade.wall, height, ridge, 0.28});
    onWalls(model, shape, [&](const Wall& wall) {
        const bool isGable = wall.isFront() == (ridge == Axis::Y);
        // Roofs of 1.1 or lower get no round window: a span of 3.4 at pitch 0.3 gives only 1.02. A
        // span of 5.2 at 0.25 gives 1.3, and the window sits about 0.46 above the wall top.
        if (isGable && height > 1.1) roundWindow(model, wall.length / 2, wall.height + height * 0.35, height * 0.17);
    });
    return shape.top();
}

// The shorter side sets the height, so a longer block does not get a taller roof: 10.5 by 7 at
// pitch 0.22 gives 1.54.
Rect hippedBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering, double pitch) {
    hipRoof(model, walls(model, shape, facade),
            {.covering = covering, .height = std::min(shape.width, shape.depth) * pitch});
    return shape.top();
}

Rect vaultedBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering, Axis ridge) {
    barrelRoof(model, walls(model, shape, facade), {covering, facade.wall, spanOf(shape, ridge) * 0.3, ridge});
    return shape.top();
}

Rect sawtoothBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering) {
    sawtoothRoof(model, walls(model, shape, facade), std::max(2.0, shape.width / 2.8), {covering, facade.wall, 1.5});
    return shape.top();
}

Rect mansardBlock(Model& model, const Box& shape, const Facade& facade, const Material& covering) {
    const Rect deck = mansardRoof(model, walls(model, shape, facade), {.covering = covering, .height = 2});
    // deck is the flat area that mansardRoof returns, and clutter needs more than 2.5 of it both
    // ways. Callers still get the wall top, not this deck.
    if (std::min(deck.width, deck.depth) > 2.5) roofClutter(model, deck.inset(0.3));
    chimney(model, deck.point(0.05, 0.1), 1.1);
    return shape.top();
}

Rect officeBlock(Model& model, const Box& shape, const Curtain& curtain) {
    glassBlock(model, shape, curtain);
    flatRoof(model, shape.top(), curtain.frame);
    return shape.top();
}

Rect shopFloor(Model& model, const Rect& plan, const Material& wall, const Material& accent,
               std::string_view emblemName) {
    const Box shape = plan.tall(3);
    box(model, shape, wall, roofFelt);
    onWalls(model, shape, [&](const Wall& side) { shopFront(model, side, accent, emblemName); });
    return shape.top();
}

void addEntrance(Model& model, const Box& shape, const Material& canopy, double width, double share) {
    const auto front = onFront(model, shape);
    entrance(model, shape.width * share, width, canopy);
}

void addPortico(Model& model, const Box& shape, double width, double height, const Material& roof,
                const Material& material) {
    const auto front = onFront(model, shape);
    // Converting to int rounds down, and 2 is the least: a width of 6 gives 2 pairs, a width of 8
    // gives 3.
    const int pairs = std::max(2.0, width / 2.6);
    portico(model, {shape.width / 2, 0.5, width, height}, 2 * pairs, 1.8, roof, material);
    box(model, Opening{shape.width / 2, 0.5, 1.7, 2.3}.slab(0.22), timber);
}

void addSign(Model& model, const Box& shape, double z, double size, std::string_view emblemName, const Material& board,
             double share) {
    const auto front = model.at(shape.base().point(share, 1) + Vec3{0, 0.2});
    sign(model, {0, z, size * 1.3, size}, emblemName, board);
}

void addGarageDoors(Model& model, const Box& shape, int count, const Material& slats, double height) {
    const auto front = onFront(model, shape);
    box(model, {0, 0, 0, shape.width, 0.2, height + 0.4}, stone);
    // This frame adds to the one before it, so the doors hang on the face of the 0.2 thick stone.
    // Each is 0.7 narrower than its bay: a single door in a width of 3.4 is 2.7 wide.
    const auto proud = model.at({0, 0.2});
    for (const double x : Wall{shape.width}.bays(count))
        rollerDoor(model, {x, 0, shape.width / count - 0.7, height}, slats);
}

void addVeranda(Model& model, const Box& shape, const Material& roof, double reach) {
    const Rect deck{shape.x, shape.y + shape.depth, shape.width, reach, shape.z};
    box(model, deck.tall(0.15), decking);
    // The roof slopes from 2.35 at the wall to 1.95 at the front, which is the height of the
    // posts.
    beam(model, deck.point(0.5, 0) + up * 2.35, deck.point(0.5, 1) + up * 1.95, deck.width, 0.12, roof);
    // Rounded down, with 2 as the least. A deck 7 wide gives 3 bays and 4 posts, as the loop
    // includes both ends.
    const int bays = std::max(2.0, deck.width / 1.8);
    for (int i = 0; i <= bays; ++i) cylinder(model, deck.inset(0.12).point(double(i) / bays, 1), 0.07, 1.95, white);
}

void roofSign(Model& model, Vec3 base, double size, std::string_view emblemName, const Material& board) {
    const auto frame = model.at(base);
    for (const double x : {-size / 2, size / 2})
        pipe(model, {{x, -0.05}, {x, -0.05, size}, {x, -size / 2}}, 0.05, dark);
    sign(model, {0, 0.45, size * 1.4, size}, emblemName, board);
}

void steeple(Model& model, const Box& shape, const Material& wall, const Material& covering, double spire,
             Belfry belfry) {
    box(model, shape, wall);
    // The belfry takes the top 0.95 of a width. With a width of 3 and a height of 12 it starts at
    // 9.15, and the windows below, which stop 1.6 short of it, come at 2.6 and 5.2.
    const double loft = shape.height - shape.width * 0.95;
    cornice(model, shape, loft - 0.25);
    onWalls(model, shape, [&](const Wall& side) {
        const double middle = side.length / 2;
        if (belfry == Belfry::Clock)
            clockFace(model, middle, loft + side.length * 0.45, side.length * 0.33);
        else
            archway(model, {middle, loft + 0.2, side.length * 0.42, side.length * 0.42}, dark);
        for (double z = 2.6; z < loft - 1.6; z += 2.6)
            window(model, {middle, z, 0.5, 0.8}, {.columns = 1, .isArched = true});
    });
    box(model, shape.top().inset(-0.2).tall(0.2), white);
    pyramid(model, shape.top().inset(-0.12).raised(0.2).tall(spire), covering);
    ball(model, shape.top().centre() + up * (spire + 0.25), 0.17, gold);
}

void turret(Model& model, Vec3 base, double radius, double height, const Material& wall, const Material& covering) {
    cylinder(model, base, radius, height, wall);
    cylinder(model, base + up * (height - 0.3), radius * 1.15, 0.3, white);
    cone(model, base + up * height, radius * 1.25, radius * 2.6, covering);
    ball(model, base + up * (height + radius * 2.6), 0.13, gold);
    for (const double degrees : {-80, -10}) {
        const auto facing = model.at(base, degrees);
        // Counting down from the top keeps the upper window at one distance from the roof: a
        // height of 8 gives 6.3, 3.9 and 1.5. The last argument moves them from the axis to just
        // outside the curved wall.
        for (double z = height - 1.7; z > 0.5; z -= 2.4) archway(model, {0, z, 0.45, 0.7}, darkGlass, radius + 0.02);
    }
}

void onionDome(Model& model, Vec3 base, double radius, const Material& covering) {
    // The frame scales by the radius, so the numbers below are shares of it. The skin ends at 0.35
    // + 1.52 = 1.87 and the gold tip begins at 1.83, sunk in a little to leave no gap.
    const auto frame = model.at(base, 0, radius);
    cylinder(model, {}, 0.86, 0.35, white);
    lathe(model, up * 0.35, {{0.84, 0}, {0.97, 0.22}, {1, 0.45}, {0.92, 0.72}, {0.7, 1}, {0.36, 1.26}, {0.08, 1.52}},
          covering);
    lathe(model, up * 1.83, {{0.04, 0}, {0.11, 0.1}, {0.03, 0.2}, {0, 0.55}}, gold);
}

void battlements(Model& model, const Rect& top, const Material& material) {
    onSides(model, outlineOf(top), 0, [&](const Wall& wall) {
        box(model, {0, -0.25, -0.1, wall.length, 0.35, 0.4}, material);
        for (const double x : wall.bays(wall.bayCount(0.9)))
            box(model, {x - 0.25, -0.25, 0.3, 0.5, 0.35, 0.4}, material);
    });
}

void ribbedDome(Model& model, Vec3 base, double radius, double height, const Material& skin, const Material& struts) {
    // A radius of 4.4 gives 2.75, which is raised to 4 rows and 16 columns; a radius of 8 gives 5
    // and 20.
    const int rows = std::max(4.0, radius / 1.6), columns = 4 * rows;
    const auto node = [&](int row, int column) {
        // On a unit quarter circle x is the share of the radius and y that of the height, so row 0
        // lies on the base and the last row meets at the top. Half a column added per row puts
        // each node between two of the row below, which makes the triangles.
        const Vec3 rise = polar(1, 90.0 * row / rows);
        return base + polar(radius * rise.x, 360 * (column + row * 0.5) / columns, height * rise.y);
    };
    for (int row = 0; row < rows; ++row) {
        for (int i = 0; i < columns; ++i) {
            triangle(model, node(row, i), node(row, i + 1), node(row + 1, i), skin);
            triangle(model, node(row + 1, i), node(row, i + 1), node(row + 1, i + 1), skin);
            // Each node draws the strut to its right and the two going up; the rest come from its
            // neighbours. An index of -1 works because angles wrap round.
            for (const Vec3& end : {node(row, i + 1), node(row + 1, i), node(row + 1, i - 1)})
                tube(model, node(row, i), end, 0.06, 0.06, struts, 4);
        }
    }
    ring(model, base + up * 0.1, radius, 0.25, struts);
}

void glasshouse(Model& model, const Box& shape) {
    constexpr Material panes(0x90dcd0, Pattern::Clear, 0.07);
    const Rect floor = shape.base();
    rim(model, floor.tall(0.3), 0.12, white);
    patch(model, floor.raised(0.1), soil);
    for (const Vec3& start : spaced(floor.point(0, 0), floor.point(0, 1), floor.depth / 1.3)) {
        const Hex fruit = model.pick({0xe8402c, petals::yellow, petals::rose});
        for (const Vec3& plant : spaced(start + Vec3{0.2}, start + Vec3{floor.width - 0.2}, floor.width / 0.9))
            bush(model, plant + up * 0.35, 0.5, model.chance(0.4) ? fruit : 0);
    }
    // Gives the five points of the cross-section at a share of the width, from the back floor over
    // the ridge to the front floor. Glass, hoops and rods all use it and so stay aligned.
    const auto section = [&](double share) {
        const Rect eaves = shape.top();
        return Points{floor.point(share, 0), eaves.point(share, 0), eaves.point(share, 0.5) + up * (shape.depth * 0.3),
                      eaves.point(share, 1), floor.point(share, 1)};
    };
    extrude(model, section(0), {shape.width}, panes, panes);
    // Rounded down, and used as a divisor below, so the width has to be at least 1.7. A width of
    // 5.5 gives 3 bays and 4 hoops.
    const int bays = shape.width / 1.7;
    for (int i = 0; i <= bays; ++i) pipe(model, section(double(i) / bays), 0.045, white);
    for (const Vec3& corner : section(0)) rod(model, corner, corner + Vec3{shape.width}, 0.06, white);
}

// plan is asked for shares of the height from 0 to 1 and must return the same number of points
// each time, since corners are joined by index between floors. floors and ribEvery both divide, so
// neither may be zero.
double shapedTower(Model& model, Vec3 base, int floors, const TowerPlan& plan, const TowerSkin& skin) {
    const auto level = [&](int floor) {
        return moved(plan(double(floor) / floors), base + up * (floor * floorHeight));
    };
    // Makes one more pass than there are floors, and the last draws only the edge band at roof
    // level. The min keeps plan from being asked for a share above 1.
    for (int floor = 0; floor <= floors; ++floor) {
        const Points lower = level(floor), upper = level(std::min(floor + 1, floors));
        for (std::size_t i = 0; i < lower.size(); ++i) {
            const std::size_t next = (i + 1) % lower.size();
            beam(model, lower[i], lower[next], 2 * skin.overhang, skin.band, skin.frame);
            if (floor == floors) continue;
            quad(model, {upper[next], upper[i], lower[i], lower[next]}, {skin.tint, Pattern::Curtain});
            const double thickness = i % skin.ribEvery == 0 ? skin.rib : 0.035;
            tube(model, lower[i], upper[i], thickness, thickness, skin.frame, 6);
        }
    }
    polygon(model, level(floors), roofFelt);
    return base.z + floors * floorHeight;
}

// The end of a side is left to the next one, so no point comes twice. Four sides of 6 bays give 24
// points with corners at 0, 6, 12 and 18; closed supplies the repeated corner that the last side
// runs towards.
Points facetedPlan(double radius, int sides, double degrees, int bays) {
    const Points corners = closed(regularOutline({}, radius, sides, degrees));
    Points plan;
    for (int i = 0; i < sides * bays; ++i)
        plan.push_back(mix(corners[i / bays], corners[i / bays + 1], double(i % bays) / bays));
    return plan;
}

} // namespace bm::baker
