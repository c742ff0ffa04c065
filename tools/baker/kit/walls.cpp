/*
 * Dresses the walls of buildings with windows, doors, shop fronts, balconies and curtain walls.
 * Everything is drawn in the frame of one wall: x runs along it from its left end, y leads out of
 * it and z goes up. `onWalls` and `onSides` set such a frame for one wall after another and call a
 * dresser, which draws through the smaller parts. Depth tells layers apart, as what should show
 * stands further out than what lies behind it. An `Opening` is a centre, a foot, a width and a
 * height, but awnings and balconies read its height as their reach.
 */
#include "kit/walls.hpp"

#include "kit/emblems.hpp"
#include "kit/lots.hpp"
#include "kit/plants.hpp"
#include "kit/roofs.hpp"

#include <cstddef>

namespace bm::baker {

using namespace paints;

namespace {

Points upperHalfCircle(double centre, double z, double radius, double standOff) {
    // The arc is drawn flat on the ground plane and then stood up, its y becoming height. It gives
    // 13 points, from the right end over the top to the left.
    Points points = arc({}, radius, 0, 180, 12);
    for (Vec3& point : points) point = {centre + point.x, standOff, z + point.y};
    return points;
}

void windowBox(Model& model, const Opening& opening) {
    box(model, {opening.left(), 0.1, opening.z - 0.26, opening.width, 0.24, 0.2}, wood);
    const Hex bloom = model.pick({0xf0486a, petals::yellow, 0xf580c0});
    // A width of 1 gives 11 balls, alternating between the one blossom colour picked for this box
    // and green.
    for (int i = 0; i < opening.width * 11; ++i) {
        const Vec3 spot =
            model.randomPoint({opening.left(), 0.15, opening.width, 0.18, opening.z + model.random(-0.04, 0.06)});
        ball(model, spot, 0.09, i % 2 ? 0x4f9430 : bloom);
    }
}

void balconyBay(Model& model, double centre, double floor, const WindowGrid& grid) {
    // Kept just under the bay, so balconies of neighbouring bays do not touch.
    const double width = std::min(2.2, grid.bay * 0.98);
    // Only the frame and glass of the grid's style are carried over; shutters, flowers and arches
    // are not.
    window(model, {centre, floor + 0.15, width * 0.62, 1.55},
           {.frame = grid.style.frame, .rows = 1, .glass = grid.style.glass});
    balcony(model, {centre, floor + 0.14, width, 0.8}, grid.balconyColour, grid.parapet);
    if (model.chance(0.35)) bush(model, {centre + model.random(-0.6, 0.6), 0.5, floor + 0.55}, 0.26, petals::rose);
}

} // namespace

std::vector<double> Wall::bays(int count) const {
    std::vector<double> centres;
    // Centres, not borders: a length of 6 in 3 bays gives 1, 3 and 5.
    for (int i = 0; i < count; ++i) centres.push_back(length * (i + 0.5) / count);
    return centres;
}

Model::Placement onFront(Model& model, const Box& shape) {
    // The corner at low x and high y. Without a turn, local y points to +y, so this wall faces
    // that way.
    return model.at(shape.base().point(0, 1));
}

Model::Placement onSide(Model& model, const Box& shape) {
    // Turned by -90 degrees, local x runs towards -y and local y points to +x, out of the wall.
    return model.at(shape.base().point(1, 1), -90);
}

void onWalls(Model& model, const Box& shape, const WallDresser& dress) {
    {
        // The inner block ends this placement before the next one is opened; otherwise the side
        // would be placed within the front. The walls towards -x and -y are left bare.
        const auto frame = onFront(model, shape);
        dress({shape.width, shape.height, 0});
    }
    const auto frame = onSide(model, shape);
    dress({shape.depth, shape.height, 1});
}

void onSides(Model& model, const Points& outline, double height, const WallDresser& dress) {
    for (std::size_t i = 0; i < outline.size(); ++i) {
        // The outline is walked backwards along each edge, from the next point to this one, so
        // that local y leads outwards. An outline running the other way round would have its
        // dressing inside.
        const Vec3 left = outline[(i + 1) % outline.size()], along = outline[i] - left;
        const auto frame = model.at(left, headingOf(along));
        dress({length(along), height, static_cast<int>(i)});
    }
}

void pane(Model& model, const Opening& opening, const Material& material, double standOff) {
    const double left = opening.left(), right = left + opening.width, top = opening.z + opening.height;
    quad(model,
         {{{left, standOff, top}, {right, standOff, top}, {right, standOff, opening.z}, {left, standOff, opening.z}}},
         material);
}

void archway(Model& model, const Opening& opening, const Material& material, double standOff) {
    pane(model, opening, material, standOff);
    // The half circle sits on top of the pane, so an archway is half its width taller than
    // `opening.height`.
    polygon(model, upperHalfCircle(opening.centre, opening.z + opening.height, opening.width / 2, standOff), material);
}

void window(Model& model, const Opening& opening, const WindowStyle& style) {
    constexpr double jamb = 0.09, bar = 0.05, shutter = 0.27;
    const auto [centre, z, width, height] = opening;
    const double left = opening.left();
    if (style.isArched) {
        archway(model, opening, style.glass, 0.02);
        // The radius runs along the middle of the jambs, so the bow continues them.
        pipe(model, upperHalfCircle(centre, z + height, width / 2 + jamb / 2, 0.03), 0.065, style.frame);
        box(model, {left, 0, z + height, width, bar, bar}, style.frame);
    } else {
        pane(model, opening, style.glass);
        box(model, Opening{centre, z + height, width + 0.24, 0.12}.slab(0.13), style.frame);
    }
    box(model, Opening{centre, z - 0.1, width + 0.28, 0.1}.slab(0.19), style.frame);
    // The jambs stand outside the glass and do not narrow the opening.
    for (const double x : {left - jamb, left + width}) box(model, {x, 0, z, jamb, jamb, height}, style.frame);
    // Starting at 1 places bars between the columns only, so a single column has none.
    for (int i = 1; i < style.columns; ++i)
        box(model, Opening{left + width * i / style.columns, z, bar, height}.slab(bar), style.frame);
    // These bars are 0.045 deep against 0.05 for the upright ones, so their fronts do not share a
    // plane where they cross.
    for (int i = 1; i < style.rows; ++i)
        box(model, {left, 0, z + height * i / style.rows - bar / 2, width, 0.045, bar}, style.frame);
    // `shutters` is optional, so it is tested before it is read. Each one lies beyond its jamb,
    // flat on the wall.
    if (style.shutters)
        for (const double x : {left - jamb - shutter, left + width + jamb})
            box(model, {x, 0, z, shutter, 0.06, height}, *style.shutters);
    if (style.hasFlowers) windowBox(model, opening);
}

void roundWindow(Model& model, double centre, double z, double radius, const Material& frame) {
    // Rolled so that local z leads out of the wall and local y runs down it; shapes made for the
    // ground can then be used on the wall.
    const auto upright = model.rolled({centre, 0, z}, -90);
    cylinder(model, {}, radius, 0.03, glass.with(Pattern::Plain));
    ring(model, {0, 0, 0.03}, radius, 0.07, frame);
    for (const double degrees : {0, 90})
        rod(model, polar(radius, degrees, 0.04), polar(-radius, degrees, 0.04), 0.03, frame);
}

void clockFace(Model& model, double centre, double z, double radius) {
    const auto upright = model.rolled({centre, 0, z}, -90);
    cylinder(model, {}, radius, 0.08, white.shaded(1.1));
    ring(model, {0, 0, 0.07}, radius, radius * 0.1, gold);
    // As local y runs downwards, -90 degrees points straight up. Both hands lie at 0.1, in front
    // of the disc that ends at 0.08.
    rod(model, {0, 0, 0.1}, polar(radius * 0.8, -90, 0.1), radius * 0.07, black);
    rod(model, {0, 0, 0.1}, polar(radius * 0.55, 20, 0.1), radius * 0.08, black);
}

void door(Model& model, double centre, const Material& leaf, double z) {
    // Frame, leaf and glass stand out by 0.07, 0.1 and 0.11, so each shows in front of the one
    // before.
    box(model, Opening{centre, z, 1, doorHeight}.slab(0.07), white);
    box(model, Opening{centre, z, 0.76, doorHeight - 0.12}.slab(0.1), leaf);
    pane(model, {centre, z + 0.9, 0.44, 0.45}, glass, 0.11);
    box(model, Opening{centre, z - 0.2, 1.3, 0.2}.slab(0.45), stone);
}

void entrance(Model& model, double centre, double width, const Material& canopy, double reach) {
    box(model, Opening{centre, 0, width, 1.95}.slab(0.24), white);
    box(model, Opening{centre, 1.95, width + 0.5, 0.2}.slab(reach), canopy);
    for (const double side : bothSides) cylinder(model, {centre + side * width / 2, reach - 0.15}, 0.06, 1.95, steel);
    // Moves the frame out to the front of the 0.24 deep block, so the window is drawn on the block
    // and not inside it.
    const auto frame = model.at({0, 0.24});
    window(model, {centre, 0.1, width - 0.5, 1.6}, {.frame = dark, .columns = std::max(2.0, width / 0.7), .rows = 1});
}

void rollerDoor(Model& model, const Opening& opening, const Material& slats, const Material& frame) {
    constexpr int slatCount = 6, lights = 4;
    const auto [centre, z, width, height] = opening;
    box(model, Opening{centre, z, width + 0.32, height + 0.18}.slab(0.06), frame);
    // Each slat is 0.04 lower than its share, and the frame behind shows through as a dark or
    // light joint depending on its colour. A height of 2.4 gives slats of 0.36.
    for (int i = 0; i < slatCount; ++i)
        box(model, Opening{centre, z + height * i / slatCount, width, height / slatCount - 0.04}.slab(0.11), slats);
    // A wall as long as the door is made up just to borrow its even spacing.
    for (const double x : Wall{width}.bays(lights))
        pane(model, {opening.left() + x, z + height * 0.68, width * 0.18, height * 0.13}, glass, 0.12);
}

void awning(Model& model, const Opening& opening, const Material& cloth, const Material& stripes) {
    constexpr double valance = 0.17;
    // Setting the lowest bit makes the count odd, so both outer strips are `cloth`: a width of 2
    // gives 6, then 7. It also keeps the count from being zero on a very narrow awning.
    const int count = static_cast<int>(opening.width / 0.32) | 1;
    // The height of the opening is used as the reach; the slope rises 0.58 for every 1 it reaches
    // out.
    const double reach = opening.height, low = opening.z, high = low + reach * 0.58, step = opening.width / count;
    for (int i = 0; i < count; ++i) {
        const double from = opening.left() + i * step, to = from + step;
        const Material& material = i % 2 ? stripes : cloth;
        quad(model, {{{from, 0, high}, {to, 0, high}, {to, reach, low}, {from, reach, low}}}, material);
        pane(model, {from + step / 2, low - valance, step, valance}, material, reach);
    }
    // Closes the two open ends between the cloth and the wall.
    for (const double x : {opening.left(), opening.left() + opening.width})
        triangle(model, {x, 0, high}, {x, reach, low}, {x, 0, low}, cloth);
}

void balcony(Model& model, const Opening& opening, const Material& material, Parapet parapet) {
    constexpr double height = 0.6;
    const double left = opening.left(), right = left + opening.width, reach = opening.height, z = opening.z;
    box(model, {left, 0, z - 0.14, opening.width, reach, 0.14}, white);
    // Four points make three stretches; the side along the wall is left open.
    const Points edge{{left, 0, z}, {left, reach, z}, {right, reach, z}, {right, 0, z}};
    if (parapet == Parapet::Bars) return railing(model, edge, height, material, 0.2);
    const Material panel = parapet == Parapet::Glass ? Material(0x7cc8e8, Pattern::Clear, 0.45) : material;
    for (int i = 0; i < 3; ++i) {
        // The panel has no thickness, and the beam laid along its upper edge hides that from
        // above.
        quad(model, {edge[i] + up * height, edge[i + 1] + up * height, edge[i + 1], edge[i]}, panel);
        beam(model, edge[i] + up * height, edge[i + 1] + up * height, 0.09, 0.06, white);
    }
}

void sign(Model& model, const Opening& opening, std::string_view emblemName, const Material& board,
          const Material& ink) {
    const auto [centre, z, width, height] = opening;
    // The larger board behind is 0.07 wider on each side and 0.03 less deep, so it shows as a
    // border in the colour of the emblem.
    box(model, Opening{centre, z - 0.07, width + 0.14, height + 0.14}.slab(0.14), ink);
    box(model, opening.slab(0.17), board);
    if (!emblemName.empty())
        emblem(model, emblemName, {centre, 0.17, z + height / 2}, std::min(width, height), ink, 0.03);
}

void shopFront(Model& model, const Wall& wall, const Material& accent, std::string_view emblemName) {
    const int count = wall.bayCount(1.9);
    const double bay = wall.length / count;
    box(model, {0, 0, 0, wall.length, 0.05, 0.3}, accent.shaded(0.6));
    for (const double x : wall.bays(count)) {
        // The shift of 0.01 makes exactly one bay pass. With 4 bays on a length of 8 the centres 3
        // and 5 are equally near the middle, but 1.01 fails and 0.99 passes, so the door goes to
        // 5.
        if (wall.isFront() && std::abs(x - wall.length / 2 - 0.01) < bay / 2)
            door(model, x, accent, 0.05);
        else
            window(model, {x, 0.4, bay - 0.45, 1.3}, {.rows = 1});
    }
    awning(model, {wall.length / 2, 1.85, wall.length - 0.2, 0.8}, accent);
    if (!emblemName.empty() && wall.isFront()) sign(model, {wall.length / 2, 2.35, 1.7, 1.15}, emblemName, accent);
}

void column(Model& model, Vec3 base, double radius, double height, const Material& material) {
    const Rect plinth = squareAbout(base, radius * 2.7);
    box(model, plinth.tall(radius * 0.7), material);
    // The shaft is open at both ends, and the square blocks at its foot and head cover them.
    tube(model, base, base + up * height, radius, radius * 0.82, material, 14);
    box(model, plinth.raised(height - radius * 0.7).tall(radius * 0.7), material);
}

void portico(Model& model, const Opening& opening, int columns, double reach, const Material& roof,
             const Material& material) {
    const auto [centre, z, width, height] = opening;
    // The radius follows the height up to a limit: 3 high gives 0.2, and from 4.8 on it stays at
    // 0.32.
    const double left = opening.left(), radius = std::min(0.32, height / 15), margin = radius * 1.6;
    box(model, {left, 0, 0, width, reach, z}, stone);
    // `opening.z` is the height of the floor. The steps in front climb towards the wall: 0.6 gives
    // 4 of them, and a very low floor still gets one.
    stairs(model, {left, reach, 0, width, z * 1.8, z}, std::max(1.0, z / 0.15), stone);
    for (int i = 0; i < columns; ++i) {
        // Spreads the columns from margin to margin, which needs at least two of them.
        const double x = mix(left + margin, left + width - margin, i / (columns - 1.0));
        column(model, {x, reach - margin, z}, radius, height, material);
    }
    const Box lintel{left, 0, z + height, width, reach, 0.4};
    box(model, lintel, material);
    gableRoof(model, lintel.top(),
              {.covering = roof, .gable = material, .height = width * 0.2, .ridge = Axis::Y, .eaves = 0.2});
}

void windowGrid(Model& model, const Wall& wall, const WindowGrid& grid) {
    const auto centres = wall.bays(wall.bayCount(grid.bay));
    const int count = centres.size();
    // A storey is added only if its windows end below the top of the wall. With a sill of 0.9, a
    // height of 1.3 and storeys of 3, a wall 6 high gets two: 5.2 fits and 8.2 does not. `storey`
    // must be above zero, or the loop would not end.
    for (double floor = 0; floor + grid.sill + grid.height < wall.height; floor += grid.storey) {
        if (grid.bands) box(model, {0, 0, floor, wall.length + 0.06, 0.06, 0.14}, *grid.bands);
        for (int i = 0; i < count; ++i) {
            // Counted from the nearer end, which makes the pattern of balconies symmetrical.
            const int fromEnd = std::min(i, count - 1 - i);
            WindowStyle style = grid.style;
            // Flowers are drawn by lot for each window, and only where the style asks for them.
            style.hasFlowers = style.hasFlowers && model.chance(0.4);
            // The remainder `1 % balconyEvery` makes a value of 1 select every bay, since both
            // sides are then 0. With 6 bays and a value of 2, the distances 0 1 2 2 1 0 put
            // balconies on the second and the fifth.
            if (grid.balconyEvery > 0 && fromEnd % grid.balconyEvery == 1 % grid.balconyEvery)
                balconyBay(model, centres[i], floor, grid);
            else
                window(model, {centres[i], floor + grid.sill, grid.width, grid.height}, style);
        }
    }
}

void windowGrid(Model& model, const Box& shape, const WindowGrid& grid) {
    onWalls(model, shape, [&](const Wall& wall) { windowGrid(model, wall, grid); });
}

void curtainWall(Model& model, const Wall& wall, const Curtain& curtain) {
    // The storey is fitted to the wall rather than the wall to the storey: a height of 10 at 3.2
    // gives 3 floors of 3.33. At least one floor remains.
    const int bays = wall.bayCount(curtain.bay), floors = std::max(1.0, std::round(wall.height / curtain.storey));
    const double bay = wall.length / bays, storey = wall.height / floors;
    for (int floor = 0; floor < floors; ++floor) {
        for (const double x : wall.bays(bays))
            pane(model, {x, floor * storey, bay, storey}, {curtain.tint, Pattern::Curtain});
        box(model, {0, 0, floor * storey, wall.length, curtain.spandrel > 0.2 ? 0.14 : 0.05, curtain.spandrel},
            curtain.frame);
    }
    for (int i = 0; i <= bays; ++i) {
        // Fins stand at multiples of `finEvery` and at the far end: 7 bays with a fin every 3 have
        // them at 0, 3, 6 and 7. A single bay gets thin posts only.
        const bool isFin = curtain.finEvery > 0 && bays > 1 && (i == bays || i % curtain.finEvery == 0);
        box(model, Opening{i * bay, 0, isFin ? 0.26 : 0.05, wall.height}.slab(isFin ? 0.22 : 0.06), curtain.frame);
    }
}

void glassBlock(Model& model, const Box& shape, const Curtain& curtain) {
    // The solid block comes first; two of its walls then get glass and the others stay in the
    // frame colour.
    box(model, shape, curtain.frame, roofFelt);
    onWalls(model, shape, [&](const Wall& wall) { curtainWall(model, wall, curtain); });
}

void glassPrism(Model& model, const Points& outline, double height, const Curtain& curtain) {
    prism(model, outline, height, curtain.frame, roofFelt);
    // Unlike `glassBlock` this dresses every side, and the outline has to run the way `onSides`
    // expects.
    onSides(model, outline, height, [&](const Wall& wall) { curtainWall(model, wall, curtain); });
}

void cornice(Model& model, const Box& shape, double z, const Material& material, double reach, double height) {
    // The band is 0.02 thicker than its reach, so its inner edge sinks into the wall and leaves no
    // gap. It runs around all four sides.
    rim(model, shape.base().inset(-reach).raised(z).tall(height), reach + 0.02, material);
}

void quoins(Model& model, const Box& shape, const Material& material) {
    onWalls(model, shape, [&](const Wall& wall) {
        // The blocks overshoot the ends of the wall a little, so those of two dressed walls meet
        // at their shared corner. At 0.45 high and 0.6 apart they leave joints of 0.15, and a wall
        // 3 high gets 5.
        for (const double x : {-0.05, wall.length - 0.4})
            for (double z = 0; z < wall.height - 0.45; z += 0.6) box(model, {x, 0, z, 0.47, 0.07, 0.45}, material);
    });
}

void pilasters(Model& model, const Box& shape, double bay, const Material& material, double width) {
    onWalls(model, shape, [&](const Wall& wall) {
        const int count = wall.bayCount(bay);
        // One strip more than there are bays, centred on the borders between them; the outer two
        // straddle the corners. Stopping 0.01 short keeps their tops out of the plane of the roof.
        for (int i = 0; i <= count; ++i)
            box(model, Opening{wall.length * i / count, 0, width, wall.height - 0.01}.slab(0.18), material);
    });
}

} // namespace bm::baker
