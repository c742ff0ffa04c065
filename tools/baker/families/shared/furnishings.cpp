/*
 * Builds small outdoor props, from playground pieces to crops and animals, out of the kit's pipes,
 * boxes, beams and balls. Some functions open a frame on the model and work in coordinates round
 * its origin; others, such as washingLine and pennants, compute directly from the points they are
 * given. marketStall is assembled from produceCrate, and poolside and pennants take colours from
 * brightPaint.
 */
#include "families/shared/furnishings.hpp"

#include <cstddef>

namespace bm::baker {

using namespace paints;

// Picks afresh on each call, so poolside keeps one result to make its loungers match, while
// pennants calls it again for every flag.
Material brightPaint(Model& model) {
    return model.pick({red, orange, yellow, green, teal, blue, pink});
}

void swingSet(Model& model, Vec3 centre) {
    const auto frame = model.at(centre);
    for (const double x : {-1.2, 1.2}) pipe(model, {{x, -0.7}, {x, 0, 1.9}, {x, 0.7}}, 0.06, red);
    rod(model, {-1.2, 0, 1.9}, {1.2, 0, 1.9}, 0.06, yellow);
    for (const double x : {-0.8, 0.3}) {
        pipe(model, {{x, 0, 1.9}, {x, 0, 0.5}, {x + 0.5, 0, 0.5}, {x + 0.5, 0, 1.9}}, 0.02, dark);
        box(model, {x, -0.12, 0.45, 0.5, 0.24, 0.07}, blue);
    }
}

void playSlide(Model& model, Vec3 base) {
    const auto frame = model.at(base);
    const Rect deck{-0.5, -0.5, 1, 1};
    for (const Vec3& post : outlineOf(deck)) cylinder(model, post, 0.06, 2, wood);
    box(model, deck.raised(1).tall(0.1), wood);
    pyramid(model, deck.inset(-0.15).raised(2).tall(0.6), red);
    beam(model, {0.5, 0, 1.05}, {2.3, 0, 0.1}, 0.6, 0.1, yellow);
}

void washingLine(Model& model, Vec3 from, Vec3 to) {
    pipe(model, {from, from + up * 1.5, to + up * 1.5, to}, 0.03, white);
    // The two ends must differ, since a line of no length has no direction.
    const Vec3 half = unit(to - from) * 0.25;
    for (const Vec3& peg : spaced(from + up * 1.2, to + up * 1.2, 4))
        beam(model, peg - half, peg + half, 0.03, 0.6, model.pick({white, sky, pink, butter}));
}

void poolside(Model& model, const Rect& water) {
    // The paving reaches 0.5 metres beyond the water at the back and sides but 1.7 in front, which
    // leaves room for loungers set 0.9 from the edge.
    patch(model, {water.x - 0.5, water.y - 0.5, water.width + 1, water.depth + 2.2, water.z + 0.01}, poolDeck);
    pool(model, water);
    ring(model, water.point(0.65, 0.45) + up * 0.1, 0.27, 0.1, red);
    const Material cloth = brightPaint(model);
    for (const Vec3& spot : spaced(water.point(0, 1), water.point(1, 1), water.width / 1.7))
        sunLounger(model, spot + Vec3{0, 0.9}, 90, cloth);
}

void produceCrate(Model& model, Vec3 centre) {
    const Rect crate{centre.x - 0.45, centre.y - 0.35, 0.9, 0.7, centre.z};
    box(model, crate.tall(0.5), wood);
    const Hex fruit = model.pick({0xe8402c, 0xffa520, 0x8cc63c, 0xffdc3c, 0x8a46a0});
    for (int i = 0; i < 18; ++i) ball(model, model.randomPoint(crate.inset(0.1).raised(0.54)), 0.11, fruit);
}

void marketStall(Model& model, Vec3 centre, const Material& cloth) {
    const auto frame = model.at(centre);
    for (const double x : {-0.95, 0.0, 0.95}) produceCrate(model, {x, 0.8});
    for (const Vec3& post : outlineOf({-1.4, -0.9, 2.8, 1.8})) cylinder(model, post, 0.04, 1.8, white);
    for (const double degrees : {0, 180}) {
        const auto side = model.at({}, degrees);
        awning(model, {0, 1.8, 3, 1}, cloth);
    }
    person(model, {model.random(-1, 1), 1.7});
}

void cropRows(Model& model, const Rect& area, Hex crop) {
    patch(model, area, soil);
    for (const Vec3& start : spaced(area.point(0, 0), area.point(0, 1), area.depth / 0.7)) {
        rod(model, start + Vec3{0.1}, start + Vec3{area.width - 0.1}, 0.14, soil.shaded(1.2));
        for (const Vec3& plant : spaced(start, start + Vec3{area.width}, area.width / 0.45))
            ball(model, plant + up * 0.2, model.random(0.14, 0.22), Material(crop).shaded(model.random(0.7, 1.2)));
    }
}

void railFence(Model& model, const Points& line, const Material& material) {
    railing(model, line, 0.75, material, 1.2);
    for (std::size_t i = 1; i < line.size(); ++i)
        beam(model, line[i - 1] + up * 0.4, line[i] + up * 0.4, 0.06, 0.08, material);
}

void logPile(Model& model, Vec3 corner, double length, int rows) {
    for (int row = 0; row < rows; ++row) {
        // Three rows hold 4, 3 and 2 logs. A row shifts sideways by half a log and up by 0.43,
        // about 0.25 times the square root of three, so that logs 0.5 thick rest in the hollows
        // below.
        for (int i = 0; i <= rows - row; ++i) {
            const Vec3 end = corner + Vec3{0.5 * i + 0.25 * row, 0, 0.25 + 0.43 * row};
            rod(model, end, end + Vec3{0, length}, 0.25, timber.shaded(model.random(1, 1.7)));
            // The paler core is 0.02 longer than the log, so it shows as cut wood at the far end.
            rod(model, end, end + Vec3{0, length + 0.02}, 0.19, sawnWood);
        }
    }
}

void beast(Model& model, Vec3 at, const Material& coat, double size, double neck) {
    const auto frame = model.at(at, model.pick({-45, 135, 0, 90}) + model.random(-20, 20), size);
    ellipsoid(model, up * 0.75, {0.65, 0.3, 0.32}, coat);
    ellipsoid(model, {-0.15, 0, 0.83}, {0.26, 0.3, 0.26}, coat.shaded(0.25));
    for (const Vec3& hoof : outlineOf({-0.4, -0.15, 0.8, 0.3})) cylinder(model, hoof, 0.07, 0.6, coat);
    tube(model, {0.4, 0, 0.8}, {0.75, 0, 0.8 + neck}, 0.2, 0.11, coat);
    ellipsoid(model, {0.86, 0, 0.8 + neck}, {0.25, 0.13, 0.14}, coat.shaded(0.7));
    rod(model, {-0.62, 0, 0.85}, {-0.75, 0, 0.35}, 0.04, dark);
}

void pileDeck(Model& model, const Rect& deck, const Material& surface) {
    box(model, deck.raised(-0.2).tall(0.2), timber, surface);
    // Lowering the outline by its own height starts the piles at 0. For a deck at 0.5 the slab
    // fills 0.3 to 0.5, and the piles run from 0 to 0.75, standing 0.25 proud of the surface.
    onSides(model, outlineOf(deck.inset(0.1).raised(-deck.z)), 0, [&](const Wall& side) {
        for (const double x : side.bays(side.bayCount(1.6))) cylinder(model, {x}, 0.12, deck.z + 0.25, timber);
    });
}

void pennants(Model& model, Vec3 from, Vec3 to) {
    // The control point lies 0.7 below the middle, which makes the curve itself sag by half that,
    // 0.35. Segments are about half a metre long, and each carries one flag.
    const Points line = bezier(from, mix(from, to, 0.5) - up * 0.7, to, length(to - from) / 0.5);
    pipe(model, line, 0.015, white);
    for (std::size_t i = 1; i < line.size(); ++i)
        triangle(model, line[i - 1], line[i], mix(line[i - 1], line[i], 0.5) - up * 0.45, brightPaint(model));
}

} // namespace bm::baker
