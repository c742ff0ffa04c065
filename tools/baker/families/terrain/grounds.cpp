// The ten grounds with their shores and tunnel mouths, the foam, and the masks of the map's edge.
#include "families/networks/road_plan.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

/// The game tints the ground between 0.825 and 1, so it is painted lighter than the lots beside it.
constexpr double tintAllowance = 1.12;
// Distances from the land: turf up to 1.25, then beach, then water from 2.9.
constexpr double bankAt = 1.25, waterlineAt = 2.9;
// Frames count from 1. Pieces 32 and 41 have an empty entry in landAround, so they have no shore.
constexpr int plainLand = 32, unusedShore = 41, lastShore = 48;

/// 1 inside one of the small round spots that are scattered alike over every tile.
double spots(Vec3 point, int cells, double share, double radius, int seed) {
    // Only the position within the tile counts, so the spots repeat on each tile.
    const double x = fraction(point.x / tileMetres) * cells, y = fraction(point.y / tileMetres) * cells;
    const int column = x, row = y;
    if (hash(column, row, seed) > share) return 0;
    // Centres keep to the middle half of their cell, so a spot with a radius up to a quarter of a
    // cell is not cut off at the cell's edge.
    const double offX = x - column - mix(0.25, 0.75, hash(column, row, seed + 1));
    const double offY = y - row - mix(0.25, 0.75, hash(column, row, seed + 2));
    return std::hypot(offX, offY) * tileMetres / cells < radius;
}

/// Fine mottling between two colours. Anything coarser would show as a pattern over many tiles.
Colour mottled(Vec3 point, Hex first, Hex second) {
    // The weights add up to 1. The stretch that follows turns values below 1/6 into the first
    // colour and values above 5/6 into the second, which sharpens the mottling.
    const double patches = 0.3 * tileNoise(point, 5) + 0.4 * tileNoise(point, 13, 3) + 0.3 * tileNoise(point, 29, 5);
    return mix(rgb(first), rgb(second), saturate(patches * 1.5 - 0.25)) * (0.92 + 0.16 * tileNoise(point, 55));
}

/// Pebbles or tufts, each with a shadow.
Colour strewn(Colour ground, Vec3 point, Hex colour, double share, double radius) {
    // The shadow repeats this call with the point shifted by 0.1, so cells, share, radius and seed
    // must agree in both. Returning early keeps the shadow off the pebbles themselves.
    if (spots(point, 12, share, radius, 40) > 0) return rgb(colour);
    return ground * (1 - 0.28 * spots(point - Vec3{0.1, 0}, 12, share, radius, 40));
}

double ripples(Vec3 point) {
    // Without the noise a wave is 2 long in x and 1 in y, so it joins up across tiles as long as
    // tileMetres is an even whole number.
    return std::sin((point.x + 2 * point.y) * 2 * pi * 0.5 + 7 * tileNoise(point, 3));
}

// The colour is a plain function pointer, so the lambdas in the table may not capture anything.
struct Ground {
    Colour (*colour)(Vec3);
    Hex beach;
};

// A ground's place in this table becomes the number in its file names, so moving a row renames its
// sheets.
constexpr Ground grounds[] = {
    {[](Vec3 point) { return strewn(mottled(point, 0x6ea040, 0x82ac44), point, 0x88b44a, 0.2, 0.13); }, 0xdcc896},
    {[](Vec3 point) {
         // The three kinds of flowers use different grids and seeds so that they don't line up.
         // Later ones cover earlier ones.
         const Colour meadow = mix(mottled(point, 0x78a440, 0x98b64c), rgb(0xf4f0dc), spots(point, 14, 0.2, 0.09, 1));
         return mix(mix(meadow, rgb(0xf4cc38), spots(point, 13, 0.22, 0.09, 9)), rgb(0xe87ca0),
                    spots(point, 11, 0.14, 0.09, 17));
     },
     0xdcc896},
    {[](Vec3 point) { return strewn(mottled(point, 0x467a38, 0x5e8c3a), point, 0x7c7a38, 0.25, 0.12); }, 0xa89468},
    {[](Vec3 point) { return strewn(mottled(point, 0xa0a050, 0xbcb062), point, 0x8c9848, 0.3, 0.14); }, 0xd8c08c},
    {[](Vec3 point) { return mottled(point, 0xd0b880, 0xdcc690) * (1 + 0.05 * ripples(point)); }, 0xe6d6aa},
    {[](Vec3 point) { return strewn(mottled(point, 0xac6a44, 0xc08454), point, 0xcc9c70, 0.2, 0.13); }, 0xd4a878},
    {[](Vec3 point) { return strewn(mottled(point, 0x84847e, 0xa09e94), point, 0xb4b2a8, 0.4, 0.19); }, 0xb0aa9a},
    {[](Vec3 point) { return mottled(point, 0xb4c4dc, 0xd0d8e8) * (1 + 0.03 * ripples(point)); }, 0xa0bcd4},
    {[](Vec3 point) { return albedo(pavement, point, up); }, 0x9c9890},
    {[](Vec3 point) { return strewn(mottled(point, 0x74563a, 0x8c6c48), point, 0x9c8464, 0.25, 0.11); }, 0xb89c70},
};

/// Where the land lies round each shore piece: the sides u, r, d and l, and the corners that follow them clockwise as
/// U (up-right), R (down-right), D (down-left) and L (up-left).
constexpr std::string_view landAround[lastShore] = {
    "u",   "r",   "d",   "l",  "ud",  "lr",  "lu",  "ur",  "rd", "dl", "lur", "urd", "rdl", "dlu",  "urdl", "luR",
    "urD", "rdL", "dlU", "L",  "U",   "R",   "D",   "LU",  "UR", "RD", "DL",  "LUR", "URD", "RDL",  "DLU",  "",
    "uR",  "rD",  "dL",  "lU", "uDR", "rDL", "dLU", "lUR", "",   "dU", "lR",  "uD",  "rL",  "URDL", "LR",   "DU",
};

// Turns a shore piece into a distance from the land. Ground and foam both read it, roughening
// included, so the foam follows the beach exactly.
class Shore {
public:
    // Pieces run from 1 to lastShore. Piece 16, "luR", sets the sides up and left and the corner
    // right; capitals stand for corners, so the two searches don't mix.
    explicit Shore(int piece) {
        for (int side = 0; side < sideCount; ++side) {
            sides_[side] = landAround[piece - 1].find("urdl"[side]) != std::string_view::npos;
            corners_[side] = landAround[piece - 1].find("URDL"[side]) != std::string_view::npos;
        }
    }

    /// How far a point lies from the land tiles, with bays rounded and the line roughened alike on every tile.
    double distance(Vec3 point) const {
        // With land on three or four sides the bays from distanceFromLand would run into each
        // other, so such pieces get a shape of their own.
        const bool isEnclosed = std::ranges::count(sides_, true) >= 3;
        return (isEnclosed ? roundDistance(point) : distanceFromLand(point)) + 0.5 * (tileNoise(point, 3, 11) - 0.5) +
               0.2 * (tileNoise(point, 9, 12) - 0.5);
    }

private:
    /// A pond, or the end of a channel, where the rounded bays would meet and leave next to no water.
    double roundDistance(Vec3 point) const {
        constexpr double pondRadius = 3.55, pondSteepness = 1.7, endReach = 0.6;
        // The first side without land is where the channel opens; none found gives sideCount, a
        // pond.
        const int mouth = std::ranges::find(sides_, false) - sides_.begin();
        // Written so that radius 3.55 falls on the waterline and smaller radii count as further
        // from land. The steepness narrows the beach from 1.65 to about 0.97, as a pond has little
        // room.
        if (mouth == sideCount) return waterlineAt + (pondRadius - std::hypot(point.x, point.y)) * pondSteepness;
        const Vec3 local = seenFrom(mouth, point);
        // Up to 0.6 past the middle this is the plain distance from the two banks; beyond that the
        // growing y term closes the channel in a curve.
        return halfTile - std::hypot(local.x, std::max(0.0, local.y - endReach) * 1.15);
    }

    double distanceFromLand(Vec3 point) const {
        constexpr double rounding = 5;
        // Larger than the distances within a tile, so a piece without land is water throughout.
        double nearest = 2 * tileMetres;
        for (int side = 0; side < sideCount; ++side) {
            // Turning the point lets one formula serve all four sides: the side then lies at y =
            // -halfTile and the next one clockwise at x = halfTile.
            const Vec3 local = seenFrom(side, point);
            const double toSide = local.y + halfTile, toNext = halfTile - local.x;
            // Measured before the check below, because a corner can hold land where the side has
            // none.
            if (corners_[side]) nearest = std::min(nearest, std::hypot(toSide, toNext));
            if (!sides_[side]) continue;
            // Where two land sides meet, blend is 1 on the diagonal and 0 once the distances
            // differ by 5. It takes up to 1.6 off the smaller distance, which fills the corner: 3
            // from both sides counts as 1.4.
            const double blend = sides_[turned(side, 1)] ? saturate(1 - std::abs(toSide - toNext) / rounding) : 0;
            nearest =
                std::min(nearest, (blend > 0 ? std::min(toSide, toNext) : toSide) - blend * blend * rounding * 0.32);
        }
        return nearest;
    }

    // Both are indexed clockwise from up, and corner i lies between side i and the next.
    std::array<bool, sideCount> sides_, corners_;
};

Paint shoreSurface(const Ground& ground, const Shore& shore, Vec3 point) {
    const double distance = shore.distance(point);
    // The cover below has already faded out at waterlineAt + 0.2, so stopping here leaves no
    // visible edge.
    if (distance > waterlineAt + 0.5) return {{}, 0};
    const double fringe = 0.35 * (tileNoise(point, 24, 13) - 0.5);
    if (distance + fringe < bankAt) return {ground.colour(point)};
    // The turf ends in a low bank, whose face shows where it looks towards the camera.
    if (shore.distance(point - Vec3{0.17, 0.17}) + fringe < bankAt)
        return {mix(ground.colour(point), rgb(0x6a5030), 0.6) * 0.7};
    const Colour beach = rgb(ground.beach) * (0.92 + 0.14 * tileNoise(point, 60));
    // The sand darkens from 2.25 to 2.6 and then fades out between 2.75 and 3.1, so it is wet
    // before the water shows through.
    const double wet = smoothStep(waterlineAt - 0.65, waterlineAt - 0.3, distance);
    return {beach * mix({1, 1, 1}, {0.7, 0.72, 0.72}, wet),
            smoothStep(waterlineAt + 0.2, waterlineAt - 0.15, distance)};
}

Paint foamSurface(const Shore& shore, Vec3 point) {
    const double out = shore.distance(point) - waterlineAt;
    if (!isOnTile(point, 0.015) || out < -0.6) return {{}, 0};
    // A second line of foam, 0.85 to 1.15 out from the waterline as the froth varies. The noise in
    // the next expression breaks it into pieces.
    const double froth = tileNoise(point, 22, 21), wave = smoothStep(0.16, 0.04, std::abs(out - 0.85 - 0.3 * froth));
    const double foam =
        std::max(smoothStep(0.3 + 0.3 * froth, 0.2, out), 0.7 * wave * smoothStep(0.35, 0.6, tileNoise(point, 6, 22)));
    // The cover takes the larger of foam and shallows, so the turquoise still tints the water
    // between the foam lines and is gone at 3.
    return {mix(rgb(0x58d0d4), {1, 1, 1}, foam), std::max(foam, 0.75 * smoothStep(3, -0.2, out))};
}

/// The paved ground under a station's track.
Colour platform(int side, Vec3 point) {
    // Distance from the line of the track, the same on both sides: dark concrete up to 2, a yellow
    // strip to 2.35, paving beyond.
    const double across = std::abs(seenFrom(side, point).x);
    if (across < 2) return albedo(concrete, point, up) * 0.75;
    return across < 2.35 ? yellow.colour : albedo({0xd0c8b8, Pattern::Paving}, point, up);
}

Draw groundFrame(const Ground& ground, int frame) {
    Painter surface = [&ground](Vec3 point) { return Paint{ground.colour(point)}; };
    // Frames 49 and 50 become sides 0 and 1, the two directions of a track. The draw keeps only a
    // reference to the ground, so the ground must outlive it; the shore is copied in.
    if (frame > lastShore)
        surface = [frame](Vec3 point) { return Paint{platform(frame - lastShore - 1, point)}; };
    else if (frame != plainLand)
        surface = [&ground, shore = Shore(frame)](Vec3 point) { return shoreSurface(ground, shore, point); };
    return paintedGround(tileCanvas(), [surface](Vec3 point) {
        // Points off the tile are left clear. The tint allowance is applied here once for shores,
        // plain land and platforms alike.
        const Paint paint = isOnTile(point) ? surface(point) : Paint{{}, 0};
        return Paint{paint.colour * tintAllowance, paint.cover};
    });
}

/// A portal in a mound of the tile's own ground. It is drawn over the cars, which fade into its darkness.
void tunnelMouth(Model& model, const Ground& ground, const RoadPlan& plan) {
    constexpr double face = -0.5, height = 1.85, clearance = 1.5;
    const double halfWidth = plan.halfWidth(plan.turn) + 0.1, outer = std::min(halfWidth + 0.75, 4.8);
    // The same colour and allowance as in groundFrame, so the mound blends into its tile.
    const Material turf = model.paint([&ground](Vec3 point) { return Paint{ground.colour(point) * tintAllowance}; });
    // Painters get points that are not turned with the frame below, hence seenFrom. The cover
    // rises from 0 at y -1.5, where the polygon begins, to 1 at 1.2, so the darkness has no
    // visible front edge.
    const Material gloom = model.paint([side = plan.turn](Vec3 point) {
        return Paint{{}, smoothStep(face - 1, face + 1.7, seenFrom(side, point).y)};
    });
    const auto frame = model.at({}, 90 * plan.turn);
    // Height of the mound across the tile: 0 at the tile's edges and 1.73 over the opening. The
    // dark inner wall is cut to the same function.
    const auto ridge = [=](double x) {
        return (height - 0.12) * smoothStep(halfTile, std::min(halfWidth, 4.3) - 0.6, std::abs(x));
    };
    surface(
        model, 40, 16,
        [&](double across, double back) {
            // Far enough out to cover the edge of the road's pavement.
            const double edge = halfTile + 1.5 * tileBleed, x = mix(-edge, edge, across);
            return Vec3{x, mix(face + 0.4, edge, back), ridge(x) * smoothStep(1, 0.1, back)};
        },
        turf);
    polygon(model, outlineOf({-halfWidth, face - 1, 2 * halfWidth, 5.4}), gloom);
    const Material masonry(0xd0c8b4, Pattern::Ashlar);
    box(model, {-outer, face, clearance, 2 * outer, 0.55, height - clearance}, masonry, white);
    for (const double side : bothSides) {
        // Only the half with positive x is described; the scale of -1 mirrors it. As with the
        // frame above, the object must stay alive while the parts are drawn.
        const auto mirrored = model.stretched({}, {side, 1, 1});
        // Set back by 0.01 and less deep than the lintel, so that their faces don't coincide.
        box(model, {halfWidth, face + 0.01, 0, outer - halfWidth, 0.53, clearance}, masonry);
        extrude(model, {{outer, face + 0.1, 0}, {halfTile, face + 0.1, 0}, {outer, face + 0.1, clearance}}, {0, 0.35},
                masonry, masonry);
        // Walls beside the road, falling from 1.3 at the portal to 0.25 at their outer end.
        extrude(
            model,
            {{halfWidth, face, 0}, {halfWidth, face, 1.3}, {halfWidth, face - 2.6, 0.25}, {halfWidth, face - 2.6, 0}},
            {0.3}, white, masonry);
        triangle(model, {halfWidth - 0.7, face, clearance}, {halfWidth, face, clearance},
                 {halfWidth, face, clearance - 0.6}, masonry);
        // The tunnel's dark wall, which must not stick out of the mound.
        triangle(model, {halfWidth, face + 0.5, 0}, {halfWidth, face + 0.5, std::min(1.2, ridge(halfWidth))},
                 {halfWidth, 3, 0}, black);
    }
    for (const Vec3& lamp : spaced({-halfWidth, face, clearance + 0.16}, {halfWidth, face, clearance + 0.16}, 4))
        ball(model, lamp, 0.11, yellow.with(Pattern::Glow));
}

/// White but for what lies beyond the map on the given sides.
Draw edgeMask(std::vector<int> sides) {
    constexpr int width = 208, height = 108;
    return paintedTexture(width, height, [sides](Vec3 at) {
        // Turns a place in the picture into ground coordinates, with the centre at {0, 0}. The
        // right edge, halfway down, has across 5.2 and becomes {5.2, -5.2}.
        const double across = (at.x - 0.5) * width / 20, down = (at.y - 0.5) * height / 10;
        const auto isBeyond = [&](int side) { return seenFrom(side, {down + across, down - across}).y < -halfTile; };
        return Paint{{1, 1, 1}, std::any_of(sides.begin(), sides.end(), isBeyond) ? 0.0 : 1.0};
    });
}

} // namespace

void addGrounds(Family& family) {
    const std::string folder = texturesFolder;
    for (const Ground& ground : grounds) {
        // The index comes from the element's address, so the loop variable must stay a reference;
        // a copy would give a meaningless number. The draws that keep `&ground` rely on the table
        // in the same way.
        const std::string type = std::to_string(&ground - grounds);
        SheetRecipe& tiles = family.sheet(folder + type + ".png", {.columns = 5});
        for (int frame = 1; frame <= lastShore + 2; ++frame)
            tiles.add(std::to_string(frame), groundFrame(ground, frame));
        SheetRecipe& exits = family.sheet(folder + "tunnelexits" + type + ".png", {.columns = 4});
        for (int piece = 91; piece <= 98; ++piece)
            exits.add(std::to_string(piece), traced("exit", tileCanvas(), [&ground, piece](Model& model) {
                          tunnelMouth(model, ground, roadPlanOf(piece));
                      }));
    }

    SheetRecipe& foam = family.sheet(folder + "foam.png", {.isTrimmed = false});
    for (int piece = 1; piece <= lastShore; ++piece) {
        // Neither piece has land, so there is no shoreline to foam along.
        if (piece == plainLand || piece == unusedShore) continue;
        foam.add(std::to_string(piece), paintedGround(Canvas::centred(204, 104), [shore = Shore(piece)](Vec3 point) {
                     return foamSurface(shore, point);
                 }));
    }

    constexpr const char *sideNames[] = {"up", "right", "down", "left"},
                         *cornerNames[] = {"east", "south", "west", "north"};
    for (int side = 0; side < sideCount; ++side) {
        family.picture(folder + sideNames[side] + ".png", edgeMask({side}));
        // A corner mask joins a side with the next one clockwise: up and right make east, and left
        // wraps round to up for north.
        family.picture(folder + cornerNames[side] + ".png", edgeMask({side, turned(side, 1)}));
    }
}

} // namespace bm::baker
