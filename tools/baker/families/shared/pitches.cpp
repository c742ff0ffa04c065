/*
 * Builds marked grounds, nets, people and seating out of the model's basic shapes. Lines pass
 * through one helper that fixes their width and colour, while goals and court nets share one
 * translucent material. People are placed with the model's random functions, so adding or dropping
 * a random call can shift what is drawn after it. The stand builder asks its plan for the front
 * and back edge of a row, raises a block between them and seats spectators along its middle.
 */
#include "families/shared/pitches.hpp"

#include <cstddef>

namespace bm::baker {

using namespace paints;

namespace {

constexpr double rowDepth = 0.7, rowRise = 0.55;
constexpr Material netting(0xffffff, Pattern::Clear, 0.45);

void spectators(Model& model, Vec3 from, Vec3 to) {
    // A row of length 4 asks for 8 seats; the lower bound of 1 covers edges shorter than 0.5.
    // Roughly 45 in 100 seats are then left empty.
    for (const Vec3& seat : spaced(from, to, std::max(1.0, length(to - from) / 0.5))) {
        if (model.chance(0.45)) continue;
        tube(model, seat, seat + up * 0.4, 0.17, 0.13, model.chance(0.3) ? white : brightPaint(model), 5);
        ball(model, seat + up * 0.5, 0.11, model.pick({0xe8b890, 0xa87048, 0x503828}));
    }
}

} // namespace

void chalkLine(Model& model, const Points& line) {
    stripe(model, line, 0.13, white);
}

void players(Model& model, const Rect& area, int count, Hex shirt) {
    for (int i = 0; i < count; ++i) {
        const Vec3 spot = model.randomPoint(area);
        const auto frame = model.at(spot, model.random(0, 360));
        figure(model, {shirt, 0xf4f0e6, model.pick({0xe8b890, 0xa87048}), 0x403020}, model.random());
    }
}

void footballPitch(Model& model, const Rect& pitch) {
    patch(model, pitch.inset(-0.8), {0x5c9c38, Pattern::Lawn});
    chalkLine(model, closed(outlineOf(pitch)));
    chalkLine(model, {pitch.point(0.5, 0), pitch.point(0.5, 1)});
    chalkLine(model, arc(pitch.centre(), pitch.depth / 7, 0, 360, 24));
    for (const double end : {0, 1}) {
        // At end 0 the box reaches in to 0.16 of the pitch, at end 1 to 0.84. Its line stays open
        // at the goal, where the pitch outline already runs.
        const double box = mix(0.16, 0.84, end);
        chalkLine(model,
                  {pitch.point(end, 0.22), pitch.point(box, 0.22), pitch.point(box, 0.78), pitch.point(end, 0.78)});
        // The sign of `back` follows the end, -0.8 or 0.8, so the netting slopes away from the
        // field at both goals.
        const Vec3 left = pitch.point(end, 0.4), right = pitch.point(end, 0.6), bar = up * 1.4,
                   back{mix(-0.8, 0.8, end)};
        pipe(model, {left, left + bar, right + bar, right}, 0.07, white);
        quad(model, {left + bar, right + bar, right + back, left + back}, netting);
    }
    for (const Hex shirt : {0xd8392c, 0x2678c4}) players(model, pitch.inset(1), 8, shirt);
    ball(model, pitch.point(0.6, 0.55) + up * 0.2, 0.17, white);
}

void courtNet(Model& model, Vec3 from, Vec3 to, double bottom, double top) {
    pipe(model, {from, from + up * top, to + up * top, to}, 0.045, white);
    quad(model, {from + up * bottom, to + up * bottom, to + up * top, from + up * top}, netting);
}

double stands(Model& model, const StandPlan& plan, int rows, const Material& seats, const Material& shell) {
    for (int row = 0; row < rows; ++row) {
        // The plan must return as many points for the back edge as for the front, because both are
        // indexed together. Row 2 lies between outsets 1.4 and 2.1, and its top is at 3 * 0.55 =
        // 1.65.
        const Points front = plan(row * rowDepth), back = plan((row + 1) * rowDepth);
        const Vec3 rise = up * ((row + 1) * rowRise);
        for (std::size_t i = 1; i < front.size(); ++i) {
            // Corners run around the block, so 0-3 and 1-2 are its two ends; their midpoints give
            // the line on which spectators sit.
            const Corners foot{front[i - 1], front[i], back[i], back[i - 1]};
            hexahedron(model, foot, {foot[0] + rise, foot[1] + rise, foot[2] + rise, foot[3] + rise}, shell, seats);
            spectators(model, mix(foot[0], foot[3], 0.5) + rise, mix(foot[1], foot[2], 0.5) + rise);
        }
    }
    return rows * rowRise;
}

} // namespace bm::baker
