// The towers, arches and cables over long bridges, built whole along y and cut into one frame a tile.
#include "families/networks/track.hpp"
#include "kit/kit.hpp"

namespace bm::baker {
namespace {

using namespace paints;

struct Span {
    double length;
    double halfWidth; ///< to the middle of the structure on each side of the deck
    double scale;     ///< of heights and thicknesses: 1 for roads
    Material colour;

    // A point of the structure: `side` runs from -1 to 1 across the deck and `share` from 0 to 1
    // along it. Only z is scaled. With a half width of 4.6, a length of 60 and a scale of 1.05,
    // at(1, 0.5, 10) is {4.6, 30, 10.5}.
    Vec3 at(double side, double share, double z = 0) const { return {side * halfWidth, share * length, z * scale}; }
};

// The height at which piers start, below the deck at z = 0.
constexpr double footing = -0.9;

void cable(Model& model, Vec3 from, Vec3 to) {
    tube(model, from, to, 0.045, 0.045, white, 5);
}

void truss(Model& model, const Span& span) {
    // Two bays a tile at scale 1, cut down to a whole number: four tiles give 8 bays for scale 1
    // and 7 for scale 1.05.
    const int bays = 2 * span.length / (tileMetres * span.scale);
    const double bar = 0.26 * span.scale;
    // The upper joint over the middle of a bay. The sine arches the top from about 3 at the ends
    // to 4.6 at mid-span, before scaling.
    const auto top = [&](double side, int bay) {
        const double share = (bay + 0.5) / bays;
        return span.at(side, share, 3 + 1.6 * std::sin(pi * share));
    };
    for (int bay = 0; bay < bays; ++bay) {
        for (const double side : bothSides) {
            for (const int end : {0, 1})
                beam(model, span.at(side, double(bay + end) / bays), top(side, bay), bar, bar, span.colour);
            // The top chord joins a joint to the one before it, so the first bay has none to draw.
            if (bay > 0) beam(model, top(side, bay - 1), top(side, bay), bar * 1.4, bar * 1.4, span.colour);
        }
        beam(model, top(-1, bay), top(1, bay), bar * 0.8, bar * 0.8, span.colour);
    }
}

/// A pair of bows with hangers between two shares of the span.
void bows(Model& model, const Span& span, double from, double to, double rise) {
    // Hangers stand about 1.9 scaled metres apart: from 0.01 to 0.99 of a 50 metre span at scale 1
    // there are 25 bays.
    const int bays = (to - from) * span.length / (1.9 * span.scale);
    const auto crown = [&](double side, int bay) {
        const double share = double(bay) / bays;
        // A parabola that is 0 at both ends and reaches `rise` in the middle; a quarter of the way
        // along, a rise of 9 gives 6.75.
        return span.at(side, mix(from, to, share), 4 * rise * share * (1 - share));
    };
    for (const double side : bothSides) {
        Points bow;
        for (int bay = 0; bay <= bays; ++bay) bow.push_back(crown(side, bay));
        pipe(model, bow, 0.32 * span.scale, span.colour);
        // The ends of the bow lie on the deck, where the hanger would have no length without the
        // small lift.
        for (const Vec3& point : bow) cable(model, point + up * 0.01, {point.x, point.y});
    }
    // Cross bars come at every third bay, and only where the bow is high enough to pass over the
    // traffic. The height from crown is already scaled, so the limit is scaled too.
    for (int bay = 1; bay < bays; bay += 3)
        if (crown(1, bay).z > 4 * span.scale) rod(model, crown(-1, bay), crown(1, bay), 0.16 * span.scale, span.colour);
}

void bowstring(Model& model, const Span& span) {
    bows(model, span, 0.01, 0.99, 9);
}

/// An A-shaped pylon with a fan of stays reaching `reach` shares each way.
void stayedPylon(Model& model, const Span& span, double share, double reach, double height) {
    const Vec3 peak = span.at(0, share, height), fork = span.at(0, share, height * 0.72);
    tube(model, fork, peak, 0.55 * span.scale, 0.28 * span.scale, span.colour);
    ball(model, peak, 0.3 * span.scale, red.with(Pattern::Glow));
    for (const double side : bothSides) {
        // The legs rise upright along the edge of the deck to this point and only then lean
        // inwards to the fork, which keeps the roadway free.
        const Vec3 knee = span.at(side, share, 2.4);
        cylinder(model, span.at(side, share, footing), 0.62 * span.scale, 1.2 * span.scale, concrete);
        pipe(model, {span.at(side, share), knee, fork}, 0.42 * span.scale, span.colour);
        // The higher a stay is fixed on the mast, the further out it lands, so the stays on one
        // side do not cross. The seventh reaches the full `reach`, and starts at 7/8 of the way
        // from fork to peak.
        for (int i = 1; i <= 7; ++i)
            for (const double way : bothSides)
                cable(model, mix(fork, peak, i / 8.0), span.at(side, share + way * reach * i / 7, 0.1));
    }
}

void singlePylon(Model& model, const Span& span) {
    // Two metres past the middle, turned into a share of the length. With an even number of tiles
    // the exact middle is a border between two frames, and this moves the pylon off it. The
    // pylon's share plus the reach must stay below 1.
    stayedPylon(model, span, 0.5 + 2 / span.length, 0.43, 17);
}

void twinPylons(Model& model, const Span& span) {
    // The fans end at 0.495 and 0.505, so they almost meet at mid-span without overlapping.
    for (const double share : {0.27, 0.73}) stayedPylon(model, span, share, 0.225, 16);
}

/// The main cables and their hangers, over towers at two shares of the span.
void suspend(Model& model, const Span& span, double tower, double height) {
    for (const double side : bothSides) {
        const Vec3 first = span.at(side, tower, height), second = span.at(side, 1 - tower, height);
        const int steps = span.length * tower / (1.7 * span.scale);
        // Side span, main span and side span, with steps in proportion to their lengths so that
        // the hangers stay evenly spaced: 14 steps beside a tower at 25/90 give 22 between the
        // towers. The middle control point of 3.4 - height makes the cable sag to 1.7 above the
        // deck whatever the height, since a quadratic curve passes halfway between its ends and
        // its control point.
        for (const Points& line :
             {bezier(span.at(side, 0.005, 0.3), span.at(side, tower * 0.65, height * 0.25), first, steps),
              bezier(first, span.at(side, 0.5, 3.4 - height), second, steps * (1 - 2 * tower) / tower),
              bezier(second, span.at(side, 1 - tower * 0.65, height * 0.25), span.at(side, 0.995, 0.3), steps)}) {
            pipe(model, line, 0.05 + 0.11 * span.scale, span.colour);
            for (const Vec3& point : line) cable(model, point, {point.x, point.y});
        }
    }
}

void suspension(Model& model, const Span& span) {
    constexpr double height = 15.5;
    const double tower = 25 / 90.0, leg = 0.45 * span.scale;
    suspend(model, span, tower, height);
    for (const double share : {tower, 1 - tower}) {
        for (const double side : bothSides) {
            const Vec3 foot = span.at(side, share, footing);
            const Rect plan{foot.x - leg, foot.y - leg * 1.5, 2 * leg, 3 * leg, foot.z};
            box(model, plan.inset(-0.1).tall(1.4 * span.scale), concrete);
            // Measured from the footing at -0.9, so the top is at 16, half a metre above the
            // cables, before scaling.
            taper(model, plan.tall((height + 1.4) * span.scale), leg * 0.25, leg * 0.5, span.colour, span.colour);
        }
        for (const double z : {5.0, 9.0, 12.3, 15.0})
            beam(model, span.at(-1, share, z), span.at(1, share, z), leg * 1.3, leg * 2.2, span.colour);
    }
}

void stoneTower(Model& model, const Span& span, double share) {
    const double width = 2 * span.halfWidth + 0.9;
    // Measured in plain metres that ignore the scale of the span, which fits only designs of scale
    // 1. The hall starts at 3.2, on top of the two legs, and ends at 9, so the cables at height 8
    // run into its walls.
    const Box hall{-width / 2, share * span.length - 1.5, 3.2, width, 3, 5.8};
    for (const double x : {hall.x, hall.x + width - 1})
        box(model, {x, hall.y, footing, 1, 3, 3.2 - footing}, sandstone);
    box(model, hall, sandstone);
    windowGrid(model, hall,
               {.bay = 2.2,
                .width = 0.7,
                .height = 1.1,
                .sill = 0.8,
                .storey = 2.7,
                .style = {.isArched = true},
                .bands = white});
    hipRoof(model, hall.top(), {.covering = slate, .height = 2.6, .eaves = 0.05});
    for (const Vec3& corner : outlineOf(hall.top().inset(0.4))) {
        // The shaft ends 1.1 above the corner, exactly where its cone begins.
        cylinder(model, corner - up * 1.5, 0.55, 2.6, stone);
        cone(model, corner + up * 1.1, 0.66, 1.7, slate);
    }
}

void towered(Model& model, const Span& span) {
    const double tower = 15 / 70.0;
    suspend(model, span, tower, 8);
    for (const double share : {tower, 1 - tower}) stoneTower(model, span, share);
}

void tripleBows(Model& model, const Span& span) {
    // Neighbouring bows share their end points at 0.28 and 0.72, so they spring from the same
    // place.
    bows(model, span, 0.005, 0.28, 5.5);
    bows(model, span, 0.28, 0.72, 9);
    bows(model, span, 0.72, 0.995, 5.5);
}

struct Design {
    // The length of the bridge, and also the number of frames it takes up in the sheet.
    int tiles;
    void (*build)(Model&, const Span&);
    Material colour;
};

struct Kind {
    const char* prefix;
    double halfWidth, scale;
    int pixelsBelow; ///< how much lower than the tile's front corner the game puts the frame's bottom edge
    std::vector<Design> designs;
};

void addSlices(SheetRecipe& sheet, const Kind& kind) {
    // Counts on through the designs, so their order and lengths fix the names: with 4 and 5 tiles
    // first, the truss is s1 to s4 and the bowstring s5 to s9. A design put in between renumbers
    // those after it.
    int number = 0;
    for (const Design& design : kind.designs) {
        const Span span{design.tiles * tileMetres, kind.halfWidth, kind.scale, design.colour};
        // The first frame is the one at the larger coordinate.
        for (int tile = design.tiles - 1; tile >= 0; --tile) {
            const auto slice = [=](Model& model) {
                // Each frame builds the whole bridge, shifted so that its own tile lies around the
                // origin, and shows only that tile. The extra 0.06 lets neighbouring slices
                // overlap a little, so that no gap opens between them.
                model.shows = [](Vec3 point) { return std::abs(point.y) <= halfTile + 0.06; };
                const auto frame = model.at({0, -(tile + 0.5) * tileMetres});
                design.build(model, span);
            };
            sheet.add(kind.prefix + std::to_string(++number), traced("span", tileCanvas(322, kind.pixelsBelow), slice));
        }
    }
}

} // namespace

void addBridges(Family& family) {
    SheetRecipe& sheet = family.sheet(std::string(texturesFolder) + "bridges.png", {});
    addSlices(sheet, {"s",
                      3.75,
                      1,
                      0,
                      {{4, truss, green},
                       {5, bowstring, blue},
                       {6, singlePylon, white},
                       {7, towered, 0x58a8dc},
                       {8, twinPylons, white},
                       {9, suspension, 0xd8482c}}});
    addSlices(sheet, {"d",
                      4.6,
                      1.05,
                      25,
                      {{4, truss, 0x5a7c9c},
                       {5, bowstring, red},
                       {6, singlePylon, yellow},
                       {7, tripleBows, white},
                       {8, twinPylons, 0xdce4ea},
                       {9, suspension, 0x3c86b8}}});
    addSlices(
        sheet,
        {"p", 1.45, 0.5, -3, {{2, bowstring, red}, {3, truss, wood}, {4, singlePylon, white}, {5, suspension, teal}}});
}

} // namespace bm::baker
