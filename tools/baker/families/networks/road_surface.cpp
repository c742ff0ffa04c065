/*
 * Colours one point of a road piece at a time, from nothing but the plan and the point. The signed
 * distance to the carriageway splits the work: outside it come kerb, island and pavement, inside
 * it markings over asphalt. Markings are optional colours, and an empty one lets the next layer
 * show. Single lines are marked along their track; junctions try the arms first, then either the
 * through road or the decorated centre. Since the tests run from the top layer down, their order
 * decides what covers what.
 */
#include "families/networks/road_surface.hpp"

#include "core/noise.hpp"

namespace bm::baker {

using namespace paints;

namespace {

using Marking = std::optional<Colour>;

constexpr Material kerbStone(0xe6e1d6), shoulder(0xa9a69c, Pattern::Gravel);
// Picked by the plan's turn, so a roundabout can have at most three turns in the shape table.
constexpr Material islands[] = {grass, paving, brick};
constexpr Colour whiteLine = white.colour * 0.92, yellowLine = yellow.colour * 0.9;
constexpr double kerbWidth = 0.24, lineWidth = 0.16;
// The crossing lies between a road's kerb at 2.75 and the stop line at 4.4.
constexpr double zebraFrom = 3.05, zebraTo = 4.3, laneLine = 2.28;

bool isBetween(double value, double low, double high) {
    return value >= low && value <= high;
}

bool isOnLine(double value, double line, double width = lineWidth) {
    return std::abs(value - line) < width / 2;
}

/// Four dashes to a tile, with a gap at each edge.
bool isDash(double along) {
    // Paint covers 0.22 to 0.78 of each 2.5 units, that is 0.55 to 1.95 of the first, so dashes
    // stay evenly spaced from tile to tile.
    return isOnLine(fraction(along / 2.5), 0.5, 0.56);
}

Colour textured(const Material& material, Vec3 point) {
    return albedo(material, point + Vec3{halfTile, halfTile}, up);
}

/// `highway` is 1 on a highway and 0 on a road; it runs from one to the other where they meet.
Marking laneMarking(TrackPlace place, double highway) {
    const double across = std::abs(place.across);
    if (highway < 0.02) return isOnLine(across, 0) && isDash(place.along) ? Marking(yellowLine) : std::nullopt;
    // The two yellow lines move apart as the highway share grows, with gravel between them: 0.15
    // either side of the middle at a share of 0.5, and 0.3 at 1. The lane dashes wait for a share
    // above 0.6, when there is width for them.
    if (isOnLine(across, 0.3 * highway, 0.14)) return yellowLine;
    if (across < 0.3 * highway) return textured(shoulder, {place.along, place.across}) * 0.9;
    if (isOnLine(across, laneLine, 0.14) && isDash(place.along) && highway > 0.6) return whiteLine;
    return std::nullopt;
}

Marking trackMarking(const RoadPlan& plan, const Track& track, Vec3 point) {
    const TrackPlace place = track.placeOf(point);
    // The centre line of a dead end stops at the tile's middle, though its carriageway goes on.
    if (track.form == Track::Form::Stub && place.along >= halfTile) return std::nullopt;
    const double start = plan.arms[track.from] == Arm::Highway;
    const double finish =
        track.form == Track::Form::Straight ? plan.arms[turned(track.from, 2)] == Arm::Highway : start;
    // Blends over the same stretch as the carriageway's width, so the median narrows in step with
    // the kerbs.
    return laneMarking(place, mix(start, finish, smoothStep(1, 9, place.along)));
}

/// Pointing towards +y, with its tip at the origin.
bool isOnArrow(double x, double y) {
    // The head widens to 0.42 either side at 0.7 behind the tip; the shaft goes on to 1.7.
    return isBetween(y, -0.7, 0) ? std::abs(x) < -y * 0.6 : isBetween(y, -1.7, 0) && std::abs(x) < 0.12;
}

/// The markings of one arm, for a point seen with that arm up. Traffic comes in on the side of negative x.
Marking armMarking(const RoadPlan& plan, int side, Vec3 local) {
    using enum Dressing;
    const double out = -local.y, across = std::abs(local.x);
    const bool isRoad = plan.arms[side] == Arm::Road;
    // Tested before the mouth, because an arrow's tip lies 2.4 from the centre, already inside the
    // crossing road.
    if (plan.dressing == Arrows &&
        (isOnArrow(local.x + 1.35, local.y + 2.4) || (!isRoad && isOnArrow(local.x + 3.2, local.y + 2.4))))
        return whiteLine;
    const double mouth = std::max(plan.halfWidth(turned(side, 1)), plan.halfWidth(turned(side, 3)));
    if (out < mouth || across > plan.halfWidth(side)) return std::nullopt;

    // Crossings need a plain road junction at ground level; with a highway, a raised deck or a cut
    // corner the arm is treated as Bare and gets a stop line.
    const bool isWalkedOn = !plan.isHighway() && plan.structure == Structure::Ground && plan.diagonals == 0;
    const bool isStripe =
        isBetween(out, zebraFrom, zebraTo) && across < 2.6 && isOnLine(fraction(local.x / 0.78 + 0.5), 0.5, 0.58);
    switch (isWalkedOn ? plan.dressing : Bare) {
    case CycleLanes:
        return isBetween(out, zebraFrom, zebraTo) ? Marking(isOnLine(out, 3.68, 0.95) ? rgb(0x3f9a68) : whiteLine)
                                                  : std::nullopt;
    case Rainbow: {
        constexpr Material colours[] = {red, orange, yellow, green, blue, purple, pink};
        // Stripes sit 0.78 apart with one at the middle, so rounding gives -3 to 3 and the index 0
        // to 6. The limit of 2.6 in isStripe keeps it within the seven colours.
        return isStripe ? Marking(colours[std::lround(local.x / 0.78) + 3].colour) : std::nullopt;
    }
    case GiveWay:
    case Zebras:
    case YellowBox:
    case Scramble:
    case Bricks: return isStripe ? Marking(whiteLine) : std::nullopt;
    default: break;
    }
    if (plan.dressing == Roundabout) return std::nullopt;
    // Only the incoming half is barred. The line sits at 4.4 on a road, but at 4.5 where the
    // crossing road is a highway, to stay clear of its mouth.
    if (local.x < 0 && isOnLine(out, std::max(mouth + 0.2, 4.4), 0.24)) return whiteLine;
    // Beyond the stop line the usual markings resume, with the distance along counted from the
    // tile's edge.
    return out > 4.4 ? laneMarking({halfTile - out, local.x}, !isRoad) : std::nullopt;
}

Marking centreMarking(const RoadPlan& plan, Vec3 point) {
    const double radius = std::hypot(point.x, point.y), box = std::max(std::abs(point.x), std::abs(point.y));
    // Leaves a margin of 0.45 inside the kerb line; the bricks add it back to fill the whole
    // crossing.
    const double reach = (plan.isHighway() ? highwayHalfWidth : roadHalfWidth) - 0.45;
    const double sum = point.x + point.y, difference = point.x - point.y;
    switch (plan.dressing) {
    case Dressing::YellowBox: {
        const bool isHatched =
            isOnLine(fraction(sum / 1.53 + 0.5), 0.5, 0.11) || isOnLine(fraction(difference / 1.53 + 0.5), 0.5, 0.11);
        return isOnLine(box, reach) || (box < reach && isHatched) ? Marking(yellowLine) : std::nullopt;
    }
    case Dressing::Bricks:
        return box < reach + 0.45 ? Marking(textured({0xa8604a, Pattern::Brick}, point)) : std::nullopt;
    case Dressing::PaintedDot: {
        // A dash takes 18 of every 30 degrees, which makes twelve round the ring.
        const bool isOnRing = isOnLine(radius, 2.1) && fraction(headingOf(point) / 30) < 0.6;
        return radius < 0.75 || isOnRing ? Marking(whiteLine) : std::nullopt;
    }
    case Dressing::Scramble: {
        // Sum and difference are the coordinates turned by 45 degrees and stretched by the root of
        // two. The larger runs along the nearer diagonal, so one test serves all four arms: (2, 2)
        // is 4 along and 0 across.
        const double along = std::max(std::abs(sum), std::abs(difference)),
                     across = std::min(std::abs(sum), std::abs(difference));
        return across < 0.8 && isBetween(along, 1.2, 5.2) && fraction(along) < 0.55 ? Marking(whiteLine) : std::nullopt;
    }
    case Dressing::Rosette: {
        if (radius > 2.4) return std::nullopt;
        // Runs from 0 in the middle of each 45 degree sector to 1 at its borders, so the star's
        // eight points reach out to 2.1 and its notches fall back to 0.7.
        const double petal = std::abs(fraction(headingOf(point) / 45) - 0.5) * 2;
        const Hex star = plan.turn == 0 ? 0xb0583c : 0x3c6a9a;
        return radius > 2.15 || radius < 0.7 + 1.4 * petal ? rgb(star) : textured(paving, point);
    }
    default: return std::nullopt;
    }
}

Marking junctionMarking(const RoadPlan& plan, int priority, Vec3 point) {
    const bool hasPriority =
        plan.dressing == Dressing::GiveWay ||
        (plan.dressing == Dressing::Bare && !(plan.isOpen(priority + 1) && plan.isOpen(priority + 3)));
    for (int side = 0; side < sideCount; ++side) {
        // The arms of the favoured road are skipped, so it gets no stop lines and its own marking
        // runs straight through.
        if (!plan.isOpen(side) || (hasPriority && side % 2 == priority)) continue;
        if (const Marking marking = armMarking(plan, side, seenFrom(side, point))) return marking;
    }
    if (!hasPriority) return centreMarking(plan, point);
    return laneMarking(Track{priority, Track::Form::Straight}.placeOf(point), plan.arms[priority] == Arm::Highway);
}

Colour carriageway(const RoadPlan& plan, Vec3 point, double distance) {
    const auto track = plan.track();
    const Marking marking = track ? trackMarking(plan, *track, point) : junctionMarking(plan, plan.mainSide(), point);
    if (marking) return *marking * (0.9 + 0.12 * tileNoise(point, 60));
    if (plan.isHighway() && isOnLine(distance, -0.26, 0.13)) return whiteLine;
    // Darkens the last 0.6 before the kerb, by 7 percent halfway and 14 at the edge.
    const double gutter = 1 - 0.14 * smoothStep(-0.6, 0, distance);
    return textured(asphalt, point) * gutter;
}

Paint roadside(const RoadPlan& plan, Vec3 point, double distance) {
    // Comes first so that the island's rim gets a kerb as well.
    if (distance < kerbWidth) return {kerbStone.colour};
    if (plan.dressing == Dressing::Roundabout && length(point) < islandRadius)
        return {textured(islands[plan.turn], point)};
    const Material& ground = plan.isHighway() ? shoulder : pavement;
    const auto track = plan.track();
    if (!track || track->form == Track::Form::Straight || track->form == Track::Form::Stub)
        return {textured(ground, point)};
    // Round the outside of a bend the pavement keeps its width, and the ground shows beyond it.
    const double beyond = -track->placeOf(point).across - halfTile;
    if (beyond > tileBleed) return {{}, 0};
    return {beyond > -0.12 ? stone.colour : textured(ground, point)};
}

} // namespace

Paint roadSurface(const RoadPlan& plan, Vec3 point) {
    // Raised decks ask for their colour at their own height; flattening the point gives them the
    // same pattern as the ground.
    point.z = 0;
    const double distance = plan.distance(point);
    if (distance > 0) return roadside(plan, point, distance);
    // The piece is flat, but its carriageway looks sunk: the far kerb shows its face, and the sunward one a shadow.
    if (plan.distance(point - Vec3{0.11, 0.11}) > 0) return {kerbStone.colour * 0.5};
    const bool isShaded = plan.distance(point + Vec3{-0.05, 0.13}) > 0;
    return {carriageway(plan, point, distance) * (isShaded ? Colour{0.5, 0.55, 0.68} : Colour{1, 1, 1})};
}

} // namespace bm::baker
