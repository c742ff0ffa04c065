/*
 * Lays the ground of a lot and sets out fences, street furniture and garden things on it. The lot
 * is a square from the origin to the model's extent, and lotArea is where that is settled; ground,
 * kerbs and the fence line are derived from it. Fences and railings share two helpers, one for
 * evenly spaced posts and one for the bars between corners. Many of the objects open a local frame
 * that lasts until they return.
 */
#include "kit/lots.hpp"

#include "kit/people.hpp"
#include "kit/vehicles.hpp"
#include "kit/walls.hpp"

#include <cstddef>

namespace bm::baker {

using namespace paints;

namespace {

/// Ground goes on past the lot, so that the light near its edge is as on a larger field.
constexpr double groundOverrun = 4;
// Shared by the painted lines, the placing of cars and the row that runs along y, so these stay in
// step.
constexpr double bayWidth = 1.7, bayDepth = 3.2;
constexpr Material lampIron(0x2f4a48);

/// Calls `place` for evenly spaced points of a line, its corners among them.
void along(const Points& line, double gap, const std::function<void(Vec3)>& place) {
    // The first point is placed here and each stretch below starts at i = 1, so a shared corner is
    // placed once. The line must have at least one point.
    place(line.front());
    for (std::size_t corner = 1; corner < line.size(); ++corner) {
        // Rounded down, so gaps come out no smaller than asked unless the stretch itself is
        // shorter: 4 metres at a gap of 1.5 give two steps of 2. The minimum of 1 keeps the end
        // corner on short stretches.
        const int count = std::max(1.0, length(line[corner] - line[corner - 1]) / gap);
        for (int i = 1; i <= count; ++i) place(mix(line[corner - 1], line[corner], double(i) / count));
    }
}

// One beam for each pair of neighbouring points. The line is not closed, so a full ring must
// repeat its first point at the end.
void bars(Model& model, const Points& line, double z, double width, double height, const Material& material) {
    for (std::size_t i = 1; i < line.size(); ++i)
        beam(model, line[i - 1] + up * z, line[i] + up * z, width, height, material);
}

} // namespace

Rect lotArea(const Model& model, double margin) {
    // A negative margin makes the area larger than the lot, which the ground and the outer kerb
    // rely on.
    return Rect{0, 0, model.extent(), model.extent()}.inset(margin);
}

Vec3 middleOf(const Model& model) {
    return lotArea(model).centre();
}

void bareLot(Model& model, const Material& ground) {
    // Both lot and shadowLot come through here, so the flag is set for them as well.
    model.cutsGround = true;
    // With an extent of 20 the ground runs from -4 to 24.
    const Points corners = outlineOf(lotArea(model, -groundOverrun));
    quad(model, {corners[0], corners[1], corners[2], corners[3]}, ground);
}

void lot(Model& model, const Material& ground) {
    bareLot(model, ground);
    // An almost flat strip outside the lot comes first, then the raised kerb at its edge. The
    // strip reaches just under the kerb, so no ground shows between them.
    rim(model, lotArea(model, -0.5).tall(0.018), 0.55, stone);
    rim(model, lotArea(model, 0.02).tall(0.06), 0.16, stone);
}

void shadowLot(Model& model) {
    bareLot(model, shadowCatcher);
}

void lawn(Model& model, const Rect& area) {
    // Inset by less than the width of the rim, so the edge of the grass is hidden beneath it. The
    // pool's water does the same.
    patch(model, area.inset(0.05).raised(0.04), mown);
    rim(model, area.tall(0.11), 0.12, white.shaded(0.85));
}

void pool(Model& model, const Rect& area) {
    rim(model, area.tall(0.14), 0.22, white);
    patch(model, area.inset(0.1).raised(0.05), poolWater);
}

void fountain(Model& model, Vec3 centre, double radius) {
    // Drawn at a radius of 2.4 and scaled as a whole. The basin's wall reaches 2.5, so it ends
    // slightly outside `radius`: 1.25 for 1.2.
    const auto frame = model.at(centre, 0, radius / 2.4);
    cylinder(model, {}, 2.3, 0.3, poolWater);
    lathe(model, {}, {{2.5, 0}, {2.5, 0.42}, {2.2, 0.42}, {2.2, 0.2}}, white);
    lathe(model, {}, {{0.4, 0}, {0.22, 0.9}, {1.1, 1.3}, {0.2, 1.25}, {0.16, 1.85}, {0.58, 2.15}, {0, 2.1}}, white);
    disc(model, up * 1.3, 1, poolWater);
    disc(model, up * 2.15, 0.5, poolWater);
    // Ten jets, each a curve of drops from the top bowl to the basin. The middle point at 4.4 only
    // pulls the curve up; the water itself stays well below it.
    for (int degrees = 0; degrees < 360; degrees += 36)
        for (const Vec3& drop : bezier(up * 2.2, polar(0.9, degrees, 4.4), polar(1.7, degrees, 0.3), 18))
            ellipsoid(model, drop, {0.07, 0.07, 0.13}, {0xd4f2ff, Pattern::Steam, 1});
}

void parking(Model& model, Vec3 corner, int bays, double occupancy) {
    const auto frame = model.at(corner);
    patch(model, {0, 0, bays * bayWidth, bayDepth}, asphalt);
    // One line more than there are bays, to close the last one. The test of i < bays comes first,
    // so no car is drawn for beyond the end.
    for (int i = 0; i <= bays; ++i) {
        patch(model, {i * bayWidth - 0.05, 0, 0.1, bayDepth - 0.3}, white);
        // 90 is listed twice, so that more cars face that way than the other.
        if (i < bays && model.chance(occupancy)) car(model, {(i + 0.5) * bayWidth, 1.5}, model.pick({90, 90, 270}));
    }
}

void parkingAlongY(Model& model, Vec3 corner, int bays, double occupancy) {
    // Turned by -90, the row's x runs towards -y and its depth towards +x. It therefore starts at
    // the far end, 8.5 along for five bays, and finishes at `corner`.
    const auto frame = model.at(corner + Vec3{0, bays * bayWidth}, -90);
    parking(model, {}, bays, occupancy);
}

void railing(Model& model, const Points& line, double height, const Material& material, double gap) {
    along(line, gap, [&](Vec3 foot) { tube(model, foot, foot + up * height, 0.028, 0.028, material, 4); });
    bars(model, line, height, 0.07, 0.06, material);
}

void picketFence(Model& model, const Points& line, const Material& material) {
    along(line, 0.26, [&](Vec3 foot) { tube(model, foot, foot + up * 0.66, 0.06, 0.045, material, 4); });
    bars(model, line, 0.45, 0.05, 0.08, material);
}

void wireFence(Model& model, const Points& line, double height) {
    // The posts stand 0.08 higher than the wire's top bar.
    along(line, 1.5, [&](Vec3 foot) { cylinder(model, foot, 0.045, height + 0.08, steel); });
    bars(model, line, height, 0.05, 0.05, steel);
    for (std::size_t i = 1; i < line.size(); ++i)
        quad(model, {line[i - 1], line[i], line[i] + up * height, line[i - 1] + up * height},
             {0xb8c0c6, Pattern::Clear, 0.2});
}

void lowWall(Model& model, const Points& line, double height, const Material& material) {
    // A beam is centred on its line, so half the height puts its foot on the ground. The cap, 0.08
    // thick, is raised by 0.04 for the same reason and rests on the wall.
    bars(model, line, height / 2, 0.26, height, material);
    bars(model, line, height + 0.04, 0.36, 0.08, stone);
}

Points threeSides(const Model& model, double margin) {
    const Rect area = lotArea(model, margin);
    // From the front along the left side, the back and the right side to the front again. The
    // order matters, as fences join neighbouring points, and the missing last stretch is the
    // opening.
    return {area.point(0, 1), area.point(0, 0), area.point(1, 0), area.point(1, 1)};
}

void bench(Model& model, Vec3 at, double degrees) {
    const auto frame = model.at(at, degrees);
    box(model, {-0.6, -0.2, 0.28, 1.2, 0.4, 0.07}, wood);
    box(model, {-0.6, -0.24, 0.42, 1.2, 0.06, 0.26}, wood);
    for (const double x : {-0.5, 0.44}) box(model, {x, -0.2, 0, 0.06, 0.36, 0.3}, dark);
}

void lampPost(Model& model, Vec3 base) {
    tube(model, base, base + up * 0.5, 0.12, 0.06, lampIron);
    cylinder(model, base, 0.05, 2.5, lampIron);
    ball(model, base + up * 2.62, 0.18, lamplight);
    cone(model, base + up * 2.72, 0.24, 0.2, lampIron);
}

void floodlight(Model& model, Vec3 base, double height, double degrees) {
    const auto frame = model.at(base, degrees);
    tube(model, {}, up * height, 0.17, 0.09, steel);
    // Tilts only what follows, the panel and its lamps. It must be held in a local, or the tilt
    // would end at once.
    const auto head = model.pitched(up * height, -20);
    box(model, {-0.08, -0.85, -0.1, 0.18, 1.7, 1}, grey);
    // The lamps' centres lie on the panel's front face at x = 0.1, so half of each ball shows.
    for (const double z : {0.15, 0.62})
        for (const double y : {-0.55, 0.0, 0.55}) ball(model, {0.1, y, z}, 0.19, lamplight);
}

void parasol(Model& model, Vec3 base, const Material& cloth) {
    const auto frame = model.at(base);
    cylinder(model, {}, 0.035, 1.7, white);
    cylinder(model, up * 0.5, 0.36, 0.05, white);
    for (const double x : {-0.55, 0.55}) cylinder(model, {x, 0}, 0.15, 0.32, wood);
    // Eight triangles of 45 degrees that meet at the peak, odd ones white and even ones in the
    // cloth's colour.
    for (int i = 0; i < 8; ++i)
        triangle(model, polar(0.85, i * 45, 1.42), polar(0.85, i * 45 + 45, 1.42), up * 1.8, i % 2 ? white : cloth);
}

void sunLounger(Model& model, Vec3 at, double degrees, const Material& cloth) {
    const auto frame = model.at(at, degrees);
    box(model, {-0.4, -0.27, 0.1, 1.1, 0.54, 0.12}, white, cloth);
    beam(model, {-0.38, 0, 0.18}, {-0.75, 0, 0.48}, 0.54, 0.07, cloth);
}

void flagPole(Model& model, Vec3 base, double height, const Material& cloth) {
    cylinder(model, base, 0.05, height, white);
    ball(model, base + up * height, 0.09, gold);
    // The flag grows with its pole: a height of 5 gives a scale of 1.1.
    const auto frame = model.at(base + up * (height - 0.15), -25, 0.5 + height * 0.12);
    // `out` runs away from the pole and `down` along it. The last term lets the free end droop.
    const auto wave = [](double out, double down) {
        return Vec3{out * 1.2, 0.1 * std::sin(out * 8 + down), -down * 0.72 - out * 0.08};
    };
    surface(model, 12, 2, wave, cloth);
}

void signPost(Model& model, Vec3 base, double height, double size, std::string_view emblemName, const Material& board) {
    cylinder(model, base, 0.04 + size * 0.04, height, steel);
    const auto frame = model.at(base);
    // The board's lower edge is half its size below `height`, which puts its middle at the top of
    // the post.
    sign(model, {0, height - size / 2, size, size}, emblemName, board);
}

void statue(Model& model, Vec3 base, double size, const Material& material) {
    const auto frame = model.at(base, 0, size);
    box(model, {-0.7, -0.7, 0, 1.4, 1.4, 0.25}, stone);
    taper(model, {-0.48, -0.48, 0.25, 0.96, 0.96, 1}, 0.06, 0.06, white, white);
    // `y` serves as x too, so one foot stands forward and the other back, as in a stride.
    for (const double y : {-0.13, 0.13}) pipe(model, {{y, y, 1.3}, {0, y * 0.8, 2.1}}, 0.12, material);
    ellipsoid(model, up * 2.4, {0.24, 0.3, 0.48}, material);
    ball(model, up * 3, 0.19, material);
    pipe(model, {{-0.15, 0.22, 2.65}, {-0.3, 0.5, 2.9}, {-0.35, 0.6, 3.35}}, 0.08, material);
    pipe(model, {{0.15, -0.22, 2.65}, {0.3, -0.36, 2.3}, {0.15, -0.22, 2.1}}, 0.08, material);
}

void wheelieBin(Model& model, Vec3 base, const Material& material) {
    const Box bin = squareAbout(base, 0.4).tall(0.58);
    // Negative insets widen the bin towards the top, and the lid below overhangs it in the same
    // way.
    taper(model, bin, -0.03, -0.03, material, material);
    box(model, bin.top().inset(-0.05).tall(0.06), material.shaded(0.6));
}

} // namespace bm::baker
