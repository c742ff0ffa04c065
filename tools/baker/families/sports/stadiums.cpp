// Arenas with stands all the way round.
#include "families/shared/pitches.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using namespace paints;
using namespace glazing;

// Makes the plan that stands, walls and roofs share. Rectangle and corner radius grow by the same
// outset, so the curves stay concentric: {8, 9, 24, 20} with radius 2 becomes {2.35, 3.35, 35.3,
// 31.3} with radius 7.65 at 5.65. Capturing by value copies the field, because the plan outlives
// this call. The outline is closed, with its first point repeated at the end.
StandPlan around(const Rect& field, double cornerRadius) {
    return [=](double outset) { return closed(roundedOutline(field.inset(-outset), cornerRadius + outset)); };
}

/// A band of roof between two rows of a plan.
void canopy(Model& model, const Points& outer, const Points& inner, const Material& cloth) {
    // Both outlines are walked in step and must have equally many points, which they have when
    // they come from one plan. Starting at 1 also leaves out the rod at point 0, which on a closed
    // outline would double the last one.
    for (std::size_t i = 1; i < outer.size(); ++i) {
        quad(model, {outer[i - 1], outer[i], inner[i], inner[i - 1]}, cloth);
        rod(model, outer[i], inner[i], 0.1, white);
    }
    for (const Points& edge : {outer, inner}) pipe(model, edge, 0.16, white);
}

void concourse(Model& model) {
    lot(model, paving);
    for (const Vec3& corner : outlineOf(lotArea(model, 2))) anyTree(model, corner, 0.7);
    // The strip and the number of people follow the size of the lot. With an extent of 40 the
    // strip is {5, 37.4, 30, 2}.
    crowd(model, {5, model.extent() - 2.6, model.extent() - 10, 2}, 8 * model.tiles());
}

void outerWall(Model& model, Points outline, double height, const Curtain& curtain) {
    // A plan repeats its first point at the end, but onSides joins the last point to the first
    // itself, so the repeat would add a side without length. The outline is a copy, so the
    // caller's points stay as they were; it must not be empty.
    outline.pop_back();
    onSides(model, outline, height, [&](const Wall& wall) { curtainWall(model, wall, curtain); });
}

void footballStadium(Model& model) {
    concourse(model);
    const Rect field{8, 9, 24, 20};
    const StandPlan plan = around(field, 2);
    patch(model, field, grass);
    footballPitch(model, field.inset(1.8));
    // Wall, roof and sign are all set from this height, so the stands have to come first. Eight
    // rows of 0.7 end at an outset of 5.6, and the wall follows at 5.65.
    const double top = stands(model, plan, 8, red);
    outerWall(model, plan(5.65), top + 0.6, {.frame = red, .spandrel = 0.7, .bay = 2});
    // The roof starts 0.35 outside the wall and 0.2 above it, then rises inwards over the rear
    // rows to an outset of 4.4.
    canopy(model, moved(plan(6), up * (top + 0.8)), moved(plan(4.4), up * (top + 1.4)), white);
    // These corners are square while the stand is rounded, so the masts stand outside the roof
    // although 4.8 is less than its outset of 6: they are about 9.6 from the centre of the
    // corner's curve, the roof's edge is 8.
    for (const Vec3& foot : outlineOf(field.inset(-4.8))) floodlight(model, foot, 12, headingOf(field.centre() - foot));
    roofSign(model, {20, 3.6, top + 1}, 3.2, "sports_soccer", navy);
}

void grandStadium(Model& model) {
    concourse(model);
    const Rect field{10, 11, 20, 17};
    const StandPlan plan = around(field, 4);
    patch(model, field, grass);
    footballPitch(model, field.inset(1.7));
    const double top = stands(model, plan, 11, blue);
    outerWall(model, plan(7.75), top + 1.5, {.spandrel = 0.5, .finEvery = 1});
    canopy(model, moved(plan(8.4), up * (top + 1.5)), moved(plan(5), up * (top + 2.8)),
           {0xf0f4f8, Pattern::Clear, 0.75});
    // The curve reaches half the height of its control point, so the arch peaks at 24, above {20,
    // 12.5}.
    const Points bow = bezier({1.5, 17}, {20, 8, 48}, {38.5, 17}, 24);
    pipe(model, bow, 0.55, white);
    // Indices 5 to 19 lie evenly about the middle point, 12. The cables end at y 6 and top + 2.8,
    // the inner edge of the roof on this side, and are drawn a fifth of the way towards x 20.
    for (int i = 5; i < 20; ++i) rod(model, bow[i], {mix(bow[i].x, 20, 0.2), 6, top + 2.8}, 0.04, white);
}

void indoorArena(Model& model) {
    townLot(model);
    const Vec3 centre{13.7, 13};
    const double top =
        shapedTower(model, centre, 3, [](double share) { return regularOutline({}, 10 + 1.5 * share, 40); },
                    {.ribEvery = 2, .rib = 0.2});
    // The ring is 0.5 wider than the tower's largest radius of 11.5 and 1 high, so the dome begins
    // at top + 1.
    cylinder(model, centre + up * top, 12, 1, orange);
    lathe(model, centre + up * (top + 1), {{11.8, 0}, {9, 1.6}, {5, 2.7}, {0, 3}}, white);
    // The ribs repeat the first three points of the dome's profile, so the two lists must be
    // changed together. They stop at radius 5, and the emblem floats 1 above the dome's peak.
    for (int degrees = 0; degrees < 360; degrees += 20)
        pipe(model,
             moved({polar(11.8, degrees), polar(9, degrees, 1.6), polar(5, degrees, 2.7)}, centre + up * (top + 1)),
             0.1, steel);
    groundEmblem(model, "sports_basketball", centre + up * (top + 4), 9, orange);
    addEntrance(model, {9, 20, 0, 9.4, 3.4}, orange, 6);
}

void velodrome(Model& model) {
    concourse(model);
    const Rect infield{8, 11, 14, 8};
    const StandPlan plan = around(infield, 3.95);
    prism(model, plan(0), 0.05, white, mown);
    // The track climbs 0.35 per unit of outset, from 0.1 to 1.36 at its outer edge. The painted
    // lines and the emblems use the same function, so they keep to the slope.
    const auto banked = [&](double outset) { return moved(plan(outset), up * (0.1 + outset * 0.35)); };
    openLoft(model, {banked(0), banked(3.6)}, 0xd8ac70);
    for (const auto& [outset, paint] : {std::pair{0.3, sky}, {1.2, red}, {2.4, blue}})
        pipe(model, banked(outset), 0.07, paint);
    // The largest index, 32, needs an outline of at least 33 points; a coarser plan would be read
    // past its end.
    for (const int i : {1, 3, 9, 28, 30, 32})
        emblem(model, "directions_bike", banked(1.8)[i] + up * 0.6, 1.4, brightPaint(model), 0.15);
    // The seats begin at the track's outer edge, 3.6, and are lifted by 1.3 to meet it. The same
    // 1.3 is added to the returned height, which the wall and the sign build on.
    const double top = 1.3 + stands(
                                 model, [&](double outset) { return moved(plan(3.6 + outset), up * 1.3); }, 4, teal);
    outerWall(model, plan(6.45), top + 0.4, {.frame = wood, .spandrel = 0.6, .finEvery = 1});
    pipe(model, moved(plan(6.5), up * (top + 0.5)), 0.25, white);
    roofSign(model, {15, 4.5, top}, 3, "directions_bike", teal);
}

void ancientArena(Model& model) {
    concourse(model);
    const Vec3 centre{20, 19.5};
    // This plan refers to the local centre, so unlike one from `around` it must not leave this
    // function.
    const StandPlan plan = [&](double outset) { return closed(ellipseOutline(centre, 9.5 + outset, 8 + outset, 40)); };
    polygon(model, moved(plan(0), up * 0.03), sand);
    stands(model, plan, 10, sandstone, sandstone);
    crowd(model, {16, 16, 7, 6}, 5);
    for (int tier = 0; tier < 4; ++tier) {
        onSides(model, ellipseOutline(centre + up * (3 * tier), 17.3, 15.8, 40), 3, [&](const Wall& bay) {
            // The upper tiers have fallen on the near side.
            if (tier > 1 && (bay.index + 4 + 2 * tier) % 40 < 10 + 4 * tier) return;
            const double width = bay.length;
            // Piers of 2.3 and a lintel of 0.7 add up to 3, the height by which the tiers are
            // stacked.
            for (const double x : {0.0, width - 0.55}) box(model, {x, -0.9, 0, 0.55, 0.9, 2.3}, sandstone);
            box(model, {0, -0.9, 2.3, width, 1.05, 0.7}, sandstone);
            // A wedge in either upper corner of the opening, as deep as the piers, narrows it
            // towards an arch. With side 1 the same points are mirrored to the far pier.
            for (const double side : {0, 1})
                extrude(model,
                        {{mix(0.55, width - 0.55, side), -0.9, 1.6},
                         {mix(0.55, width - 0.55, side), -0.9, 2.3},
                         {mix(1.2, width - 1.2, side), -0.9, 2.3}},
                        {0, 0.9}, sandstone, sandstone);
            // A bay draws just the column at its start; the next bay supplies the one at its end.
            column(model, {0, 0.1}, 0.17, 2.4, stone);
        });
    }
}

} // namespace

// Although the concourse adapts to the lot, the arenas have fixed centres, {15, 15} for the
// velodrome's field and {20, 19} for the football stadium's, so a key must stand for a lot of the
// matching size.
void addStadiums(Family& family) {
    family.building("g18", indoorArena);
    family.building("g19", velodrome);
    family.building("g111", footballStadium);
    family.building("g112", grandStadium);
    family.building("pr7", ancientArena);
}

} // namespace bm::baker
