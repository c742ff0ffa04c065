// Water, clouds and lightning.
#include "core/painting.hpp"
#include "kit/kit.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

/// As stored in a picture, not linear.
constexpr Colour stored(Hex hex) {
    // Shifts bind tighter than the mask, so each channel is moved down first and then cut to eight
    // bits: 0x1f8ccc gives 31, 140 and 204, then about 0.12, 0.55 and 0.8.
    return Colour{hex >> 16 & 255, hex >> 8 & 255, hex & 255} * (1 / 255.0);
}

/// Repeats in both directions. Ripples are longer than high, as they look from the map's camera.
Paint sea(Vec3 at) {
    // One step of 1 in x or y moves both noise coordinates by a whole multiple of `cells`, the
    // period handed to the noise, so opposite edges match. Keep the factors of x and y whole.
    const auto layer = [&](int cells, int seed) {
        return noise((at.x + at.y) * cells, (at.y * 2 - at.x) * cells, cells, seed);
    };
    const double swell = 0.5 * layer(4, 1) + 0.3 * layer(9, 2) + 0.2 * layer(22, 3);
    // Crests are the thin lines where the blended noise passes 0.5, within 0.06 of it; the second
    // factor breaks them up. Sparkles are multiplied by the crest, so they appear only on these
    // lines.
    const double crest = smoothStep(0.06, 0, std::abs(0.65 * layer(11, 4) + 0.35 * layer(26, 5) - 0.5)) *
                         smoothStep(0.35, 0.8, layer(7, 6));
    const double sparkle = smoothStep(0.86, 0.97, layer(60, 8)) * crest;
    return {mix(mix(stored(0x1f8ccc), stored(0x30a4dc), swell), stored(0xc8f0fc), 0.24 * crest + 0.6 * sparkle)};
}

Paint waterTile(Vec3 at) {
    // The cover cuts out a diamond with hard edges: {0.8, 0.5} adds up to 0.3 and is kept, a
    // corner adds up to 1 and is left clear.
    return {sea(at * 0.4).colour, std::abs(at.x - 0.5) + std::abs(at.y - 0.5) < 0.5 ? 1.0 : 0.0};
}

Paint glint(Vec3 at) {
    const double glow = smoothStep(0.5, 0, std::hypot(at.x - 0.5, at.y - 0.5));
    // Squaring the glow softens its rim: the cover is 0.42 at the centre, about 0.1 halfway out
    // and 0 from 0.5 on.
    return {stored(0xe0f8ff), 0.42 * glow * glow};
}

void cloud(Model& model) {
    const double length = model.random(4.2, 5.6);
    for (int i = 0; i < 70; ++i) {
        // Bulk is 1 in the middle and 0 at the ends. It scales the spread, the height and the
        // extra size of the puffs, so the cloud tapers.
        const double along = model.random(-1, 1), bulk = 1 - along * along, depth = model.random(-1.5, 1.5) * bulk;
        const Vec3 centre = polar(along * length, -45) + polar(depth, 45, model.random(0, 1.5) * bulk - 0.6);
        ball(model, centre, model.random(0.7, 1.1) + bulk * model.random(0, 0.9), {0xffffff, Pattern::Steam, 0.6});
    }
}

/// Adds the strokes of a jagged line, and of the thinner branches that leave it. Each point's z is its strength.
void fork(std::vector<Points>& strokes, Model& dice, Vec3 from, double drift, int steps) {
    Points stroke{from};
    for (int i = 0; i < steps; ++i) {
        const Vec3 last = stroke.back();
        // A point at x 178 is pulled back by 3, which keeps the bolt near 128, half the picture's
        // width in `lightning`. Each step goes down by at least 10, so no segment is without
        // length.
        stroke.push_back({last.x + dice.random(-13, 13) + drift - (last.x - 128) * 0.06, last.y + dice.random(10, 24),
                          drift == 0 ? last.z : last.z * 0.88});
        // Only the main line, with a drift of 0, may branch, so the recursion is one level deep. A
        // branch starts at 0.6 of the strength and after 8 steps is down to about 0.22.
        if (drift == 0 && i < steps - 8 && dice.chance(0.2))
            fork(strokes, dice, stroke.back() * Vec3{1, 1, 0.6}, dice.pick({-9, 9}), 8);
    }
    strokes.push_back(stroke);
}

Image lightning(const Quality& quality) {
    constexpr int width = 256, height = 720;
    // Used here only for its random draws; nothing is modelled in it.
    Model dice("lightning");
    std::vector<Points> strokes;
    fork(strokes, dice, {width / 2, -5, 1}, 0, 44);
    const auto painter = [&](Vec3 at) {
        const Vec3 pixel{at.x * width, at.y * height};
        double glow = 0;
        for (const Points& stroke : strokes) {
            for (std::size_t i = 1; i < stroke.size(); ++i) {
                // A quick way out that loses nothing: the halo reaches at most 34 and a segment is
                // at most 24 high, which makes 58.
                if (std::abs(stroke[i].y - pixel.y) > 60) continue;
                const Vec3 from{stroke[i - 1].x, stroke[i - 1].y}, along = Vec3{stroke[i].x, stroke[i].y} - from;
                // Distance to the nearest point of the segment, with the share clamped to its
                // ends. Dividing by the strength thins weak strokes: at 0.5, a pixel 1.5 away
                // counts as 3 away.
                const double distance =
                    length(pixel - from - along * saturate(dot(pixel - from, along) / dot(along, along))) / stroke[i].z;
                // Taking the largest value instead of a sum keeps joints and crossings from
                // burning brighter than the line.
                glow = std::max(glow, smoothStep(3, 1, distance) +
                                          0.5 * stroke[i].z * std::pow(smoothStep(34, 0, distance), 3));
            }
        }
        return Paint{mix(stored(0x8ca0ff), {1, 1, 1}, saturate(glow)), saturate(glow) * smoothStep(1, 0.93, at.y)};
    };
    // The painter refers to the local strokes, so the texture has to be painted here, before the
    // function returns.
    return paintedTexture(width, height, painter)(quality);
}

} // namespace

// Colours::Full goes to the pictures with graded cover: the glint, the lightning and the clouds.
// The tile's cover is either 0 or 1.
void addElements(Family& family) {
    family.picture("images/assets/textures/waternormalmap.png", paintedTexture(512, 256, sea));
    family.picture("images/assets/textures/watertile.png", paintedTexture(220, 110, waterTile));
    family.picture("images/assets/textures/waterglint.png", paintedTexture(480, 270, glint), Colours::Full);
    family.picture("images/lightningstrike.png", lightning, Colours::Full);
    SheetRecipe& clouds = family.sheet("images/assets/cloud.png", {.columns = 2, .colours = Colours::Full});
    for (int i = 1; i <= 8; ++i)
        clouds.add(std::to_string(i), traced("cloud" + std::to_string(i), Canvas::centred(216, 108), cloud));
}

} // namespace bm::baker
