/*
 * Turns a piece number of the road sheet into a plan of its arms, and answers questions about the
 * carriageway's shape. A search through the table finds the shape and the number of quarter turns,
 * from which the arms and cut corners are turned into place. A plan with one or two arms is
 * measured from its single line; one with more is cut out of the whole tile, side by side.
 * Distances are signed, negative on the carriageway, so shapes combine by taking the smaller or
 * the larger. Plans are plain values and keep no link to the table.
 */
#include "families/networks/road_plan.hpp"

#include <stdexcept>

namespace bm::baker {
namespace {

using enum Dressing;

constexpr double deadEndReach = 3.3, deadEndRadius = 2.4, kerbRadius = 1.6;

/// One shape in its four turns. `arms` lists the sides of the first piece (r road, H highway); each further piece is
/// the one before turned clockwise. A 0 stands for a turn that has no piece.
struct Shape {
    // The index is the number of quarter turns, and turns left out at the end are filled with 0.
    // In {17, 21, 15, 19}, piece 15 is the first piece turned twice.
    std::array<int, sideCount> pieces;
    const char* arms;
    Dressing dressing = GiveWay;
    Structure structure = Structure::Ground;
    int diagonals = 0;
};

// Bit 0 is the corner between sides 0 and 1, bit 3 the one between sides 3 and 0.
constexpr int upRight = 1 << 0, upLeft = 1 << 3;

// The first entry that holds a number wins, so a new piece needs a number not used above it.
// Shapes that look the same after a half turn list two pieces, and fully symmetric ones can list
// one.
constexpr Shape shapes[] = {
    {{1, 2, 3, 4}, "r..."},
    {{5, 6}, "r.r."},
    {{7, 8, 9, 10}, "r..r"},
    {.pieces = {39, 40, 41, 42}, .arms = "r..r", .diagonals = upLeft},
    {{11, 12, 13, 14}, "rr.r"},
    {{17, 21, 15, 19}, "rr.r", Zebras},
    {{18, 22, 16, 20}, "rr.r", Bare},
    {{23, 24, 25, 26}, "rr.r", YellowBox},
    {{55, 56, 57, 58}, "rr.r", Bricks},
    {{67, 68, 69, 70}, "rr.r", CycleLanes},
    {{71, 72, 73, 74}, "rr.r", PaintedDot},
    {.pieces = {43, 44, 45, 46}, .arms = "rr.r", .dressing = Bare, .diagonals = upLeft | upRight},
    {.pieces = {49, 54, 48, 52}, .arms = "rr.r", .dressing = Bare, .diagonals = upLeft},
    {.pieces = {50, 53, 47, 51}, .arms = "rr.r", .dressing = Bare, .diagonals = upRight},
    {{27, 28}, "rrrr"},
    {{29}, "rrrr", Bare},
    {{30}, "rrrr", PaintedDot},
    {{31}, "rrrr", Arrows},
    {{32}, "rrrr", Bricks},
    {{33}, "rrrr", Zebras},
    {{34}, "rrrr", YellowBox},
    {{35}, "rrrr", Scramble},
    {{36}, "rrrr", CycleLanes},
    {{37, 38, 64}, "rrrr", Roundabout},
    {{59, 60}, "rrrr", Rosette},
    {{61}, "rrrr", Rainbow},
    {.pieces = {62, 63}, .arms = "rrrr", .dressing = Bare, .diagonals = 0b0101},
    {.pieces = {65}, .arms = "rrrr", .dressing = Bricks, .diagonals = 0b1111},
    {.pieces = {66}, .arms = "rrrr", .dressing = PaintedDot, .diagonals = 0b1111},

    {{146, 147, 148, 149}, "H..."},
    {{75, 76, 77, 78}, "H.r."},
    {{79, 80}, "H.H."},
    {{81, 82, 83, 84}, "H..H"},
    {{154, 155, 156, 157}, "HH.H"},
    {{85, 86, 87, 88}, "HH.H", YellowBox},
    {{158, 159, 160, 161}, "HHrH"},
    {{150, 151, 152, 153}, "HHrH", YellowBox},
    {{140, 141, 142, 143}, "rH.H"},
    {{145, 144}, "rHrH"},
    {{90}, "HHHH", Arrows},
    {{89}, "HHHH", YellowBox},

    {{91, 92, 93, 94}, "r.r.", Bare, Structure::Tunnel},
    {{95, 96, 97, 98}, "H.H.", Bare, Structure::Tunnel},
    {{101, 102, 99, 104}, "r.r.", Bare, Structure::BridgeEnd},
    {{100, 103}, "r.r.", Bare, Structure::Bridge},
    {{107, 108, 105, 110}, "H.H.", Bare, Structure::BridgeEnd},
    {{106, 109}, "H.H.", Bare, Structure::Bridge},

    {{111, 112, 113, 114}, "r.r.", Bare, Structure::Ramp},
    {{115, 116}, "r.r.", Bare, Structure::Overpass},
    {{117, 118, 119, 120}, "r..r", Bare, Structure::Overpass},
    {{121, 122, 123, 124}, "rr.r", Bare, Structure::Overpass},
    {{125, 126, 127, 128}, "rr.r", YellowBox, Structure::Overpass},
    {{129, 130, 131, 132}, "rr.r", Arrows, Structure::Overpass},
    {{133, 134}, "rrrr", GiveWay, Structure::Overpass},
    {{135}, "rrrr", YellowBox, Structure::Overpass},
    {{136}, "rrrr", PaintedDot, Structure::Overpass},
    {{137}, "rrrr", Bricks, Structure::Overpass},
    {{138}, "rrrr", Rosette, Structure::Overpass},
    {{139}, "rrrr", Arrows, Structure::Overpass},
};

RoadPlan turnedPlan(const Shape& shape, int quarters) {
    RoadPlan plan{.dressing = shape.dressing, .structure = shape.structure, .turn = quarters};
    for (int side = 0; side < sideCount; ++side) {
        const char letter = shape.arms[side];
        // With "r..r" turned once, side 0 moves to 1 and side 3 to 0, so piece 8 is open on sides
        // 0 and 1. A letter other than r or H closes the side.
        plan.arms[turned(side, quarters)] = letter == 'H' ? Arm::Highway : letter == 'r' ? Arm::Road : Arm::None;
        // A corner moves with the side that names it, so bit 3 turned once becomes bit 0.
        if (shape.diagonals >> side & 1) plan.diagonals |= 1 << turned(side, quarters);
    }
    return plan;
}

/// The distance from the quadrant x < 0, y < 0 with its corner rounded.
double fromRoundedCorner(double x, double y, double radius) {
    // Moves the centre of the rounding to the origin. With radius 1.6 the sharp corner (0, 0)
    // becomes (1.6, 1.6) and lies 0.66 outside, while (-1, -3) comes out as -1, its distance from
    // the nearer edge.
    x += radius;
    y += radius;
    return std::hypot(std::max(x, 0.0), std::max(y, 0.0)) + std::min(std::max(x, y), 0.0) - radius;
}

double fromTrack(const RoadPlan& plan, const Track& track, Vec3 point) {
    const double width = plan.halfWidth(track.from);
    if (track.form == Track::Form::Stub) {
        const Vec3 local = seenFrom(track.from, point);
        // The arm points to negative y, and the road runs through the centre to 3.3 beyond it, or
        // 4.3 for a highway. Taking the absolute x rounds both corners of the end with one test.
        return fromRoundedCorner(std::abs(local.x) - width, local.y - std::max(width, deadEndReach), deadEndRadius);
    }
    const auto [along, across] = track.placeOf(point);
    if (track.form != Track::Form::Straight) return std::abs(across) - width;
    // Where a highway meets a road the width blends from 4.3 to 2.75, reaching 3.525 in the
    // middle. The first and last unit keep their full width, so the kerbs line up with the
    // neighbouring tiles.
    return std::abs(across) - mix(width, plan.halfWidth(turned(track.from, 2)), smoothStep(1, 9, along));
}

/// A junction is the whole tile less a verge on each closed side and a corner between neighbouring arms.
double fromJunction(const RoadPlan& plan, Vec3 point) {
    // Starts deep inside; each side can then only raise the value, so a point is on the
    // carriageway when no side rules it out.
    double distance = -tileMetres;
    for (int side = 0; side < sideCount; ++side) {
        const Vec3 local = seenFrom(side, point);
        const double nextWidth = plan.halfWidth(turned(side, 1));
        if (!plan.isOpen(side)) {
            // The verge of a closed side starts where the road passing along it ends, so the next
            // arm's width counts here.
            distance = std::max(distance, -local.y - nextWidth);
        } else if (plan.isOpen(side + 1)) {
            double corner =
                -fromRoundedCorner(plan.halfWidth(side) - local.x, local.y + nextWidth, plan.cornerRadius(side));
            // Gives back to the road whatever lies inside the diagonal. The cut runs from (2.75,
            // -5) to (5, -2.75), so it meets both tile edges at a road's kerb.
            if (plan.diagonals >> side & 1) corner = std::min(corner, local.x - local.y - halfTile - roadHalfWidth);
            distance = std::max(distance, corner);
        }
    }
    if (plan.dressing != Roundabout) return distance;
    const double radius = std::hypot(point.x, point.y);
    // Adds the round carriageway to the arms, then takes the island out; the centre comes out as
    // 1.5, off the road.
    return std::max(std::min(distance, radius - roundaboutRadius), islandRadius - radius);
}

} // namespace

bool RoadPlan::isHighway() const {
    return std::find(arms.begin(), arms.end(), Arm::Highway) != arms.end();
}

double RoadPlan::halfWidth(int side) const {
    return arms[side] == Arm::Highway ? highwayHalfWidth : roadHalfWidth;
}

double RoadPlan::cornerRadius(int side) const {
    // Limited by the room between the wider arm's kerb and the tile's edge: 1.6 between two roads,
    // but 0.7 beside a highway.
    return std::min(kerbRadius, halfTile - std::max(halfWidth(side), halfWidth(turned(side, 1))));
}

int RoadPlan::mainSide() const {
    // A line is worth its weaker arm, which relies on Arm being ordered None, Road, Highway. A
    // closed end thus makes its line None. On a tie, as in a crossroads of equals, the piece's
    // turn decides.
    const Arm alongY = std::min(arms[0], arms[2]), alongX = std::min(arms[1], arms[3]);
    return alongY == alongX ? turn % 2 : alongX > alongY;
}

std::optional<Track> RoadPlan::track() const {
    const auto count = sideCount - std::count(arms.begin(), arms.end(), Arm::None);
    for (int side = 0; side < sideCount && count < 3; ++side) {
        if (!isOpen(side)) continue;
        if (count == 1) return Track{side, Track::Form::Stub};
        if (isOpen(side + 2)) return Track{side, Track::Form::Straight};
        // A bend starts from the side whose clockwise neighbour is open. With sides 0 and 3 open,
        // side 0 fails both tests and the track runs from 3.
        if (isOpen(side + 1)) return Track{side, diagonals != 0 ? Track::Form::Diagonal : Track::Form::Bend};
    }
    return std::nullopt;
}

double RoadPlan::distance(Vec3 point) const {
    const auto line = track();
    return line ? fromTrack(*this, *line, point) : fromJunction(*this, point);
}

RoadPlan roadPlanOf(int piece) {
    for (const Shape& shape : shapes)
        for (int quarters = 0; quarters < sideCount; ++quarters)
            if (shape.pieces[quarters] == piece) return turnedPlan(shape, quarters);
    throw std::logic_error("no plan for road piece " + std::to_string(piece));
}

} // namespace bm::baker
