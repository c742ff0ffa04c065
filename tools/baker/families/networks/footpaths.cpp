// Footpaths and the decks of footbridges.
#include "families/networks/track.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

// The edging lies within the half width, which leaves 1.02 metres of flagstones on each side of
// the middle line.
constexpr double pathHalfWidth = 1.2, edgingWidth = 0.18;
constexpr Material flagstones(0xe0c89c, Pattern::Paving), edging(0xf2ead8), terracotta(0xc0764e, Pattern::Paving);

/// How far a point lies outside the path. Ends and the variants of junctions widen into little squares.
double fromPath(const Layout& layout, Vec3 point) {
    const double distance = layout.distance(point) - pathHalfWidth;
    if (layout.variant == 1) return std::min(distance, length(point) - 2.6);
    // The sum of the coordinates makes a square standing on its corner, and 0.7, about one over
    // the root of two, turns the excess into metres: {2.4, 2.4} exceeds 3.8 by 1, so it lies 0.7
    // outside.
    if (layout.variant == 2) return std::min(distance, (std::abs(point.x) + std::abs(point.y) - 3.8) * 0.7);
    return layout.isJunction() || layout.tracks[0].form == Track::Form::Stub ? std::min(distance, length(point) - 1.85)
                                                                             : distance;
}

Paint pathSurface(const Layout& layout, Vec3 point) {
    const double distance = fromPath(layout, point);
    // Paths are drawn a little see-through, so an overlap would show as much as a gap.
    if (distance > 0.12 || !isOnTile(point, 0.04)) return {{}, 0};
    // A dark, faint rim just outside the edging, 0.12 wide.
    if (distance > 0) return {{0.02, 0.03, 0.02}, 0.3};
    if (distance > -edgingWidth) return {edging.colour};
    // The same measure that fromPath uses for the variant, so the inlay runs parallel to the
    // outline: a centre of 0.7 and a ring from 1.4 to 2.
    const double radius = layout.variant == 1 ? length(point) : std::abs(point.x) + std::abs(point.y);
    const bool isInlaid = layout.variant > 0 && (radius < 0.7 || std::abs(radius - 1.7) < 0.3);
    return {albedo(isInlaid ? terracotta : flagstones, point, up)};
}

/// Bit 0 of `shores` puts posts at the track's start, bit 1 at its end.
void footbridge(Model& model, int side, int shores) {
    model.shows = [](Vec3 point) { return isOnTile(point); };
    model.unshownHides = true;
    const auto frame = model.at({}, 90 * side);
    // The planks are 0.38 wide at steps of 0.4, which leaves narrow gaps, and they run past the
    // tile so that its edge cuts them off. Shades repeat after 25 planks, or 10 metres; adding 50
    // keeps the index positive.
    for (int i = -18; i < 18; ++i)
        box(model, {-1.35, i * 0.4 - 0.18, -0.12, 2.7, 0.38, 0.12},
            Material(0xc89a62).shaded(0.85 + 0.3 * hash((i + 50) % 25)));
    for (const double x : {-1.3, 1.3}) {
        box(model, {x - 0.08, -7, -0.34, 0.16, 14, 0.24}, wood.shaded(0.7));
        railing(model, {{x, -7.5}, {x, 7.5}}, 0.6, white, 0.4999);
        for (const double y : {-2.5, 2.5}) cylinder(model, {x, y, -1.1}, 0.14, 1.85, wood);
        for (const int end : {0, 1})
            if (shores >> end & 1)
                box(model, {x - 0.2, end == 0 ? -4.95 : 4.55, -0.2, 0.4, 0.4, 1.05}, sandstone, white);
    }
}

} // namespace

void addFootpaths(Family& family) {
    SheetRecipe& paths = family.sheet(std::string(texturesFolder) + "paths.png", {.isTrimmed = false});
    for (int piece = 1; piece <= layoutPieces; ++piece) {
        const Layout layout = layoutOf(piece, Junctions::Square);
        paths.add(std::to_string(piece),
                  paintedGround(tileCanvas(), [layout](Vec3 point) { return pathSurface(layout, point); }));
    }
    struct Deck {
        int side, shores;
    };
    constexpr Deck decks[] = {{2, 1}, {0, 0}, {0, 1}, {1, 1}, {1, 0}, {3, 1}, {0, 3}, {1, 3}};
    // The names go on from the number of frames already in the sheet, so the decks must be added
    // after the path pieces and keep their order.
    for (const Deck deck : decks)
        paths.add(std::to_string(paths.frames.size() + 1), traced("footbridge", tileCanvas(), [deck](Model& model) {
                      footbridge(model, deck.side, deck.shores);
                  }));
}

} // namespace bm::baker
