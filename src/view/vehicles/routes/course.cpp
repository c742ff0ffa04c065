#include "view/vehicles/routes/course.hpp"

#include "base/constants.hpp"
#include "base/numbers.hpp"
#include "view/vehicles/headings.hpp"

#include <numbers>

namespace bm {
namespace {

using std::numbers::pi;

constexpr double tileMetres = 2 * halfTileMetres;
constexpr int stepsPerCurve = 16;
constexpr Vec2 boxCentre{tileW / 2, tileH / 2};
/// In map units: less than half the way from one lane to the next.
constexpr double laneEndReach = 2.5;
/// A sprite seen from above looks wrong when it is turned by the whole of a slope.
constexpr double tiltShare = 0.7;

template <typename PointAt>
Line curve(PointAt pointAt) {
    Line line;
    for (int i = 0; i <= stepsPerCurve; ++i) line.push_back(pointAt(static_cast<double>(i) / stepsPerCurve));
    return line;
}

Vec2 between(Vec2 from, Vec2 to, double share) {
    return from + (to - from) * share;
}

Vec2 unitTowards(Side side) {
    const TilePos step = neighbour({}, side);
    return {static_cast<double>(step.x), static_cast<double>(step.y)};
}

/// From the traveller's view to the axes of the grid.
Vec2 onGround(Vec2 seen, Side entry) {
    return unitTowards(clockwise(entry)) * seen.x + unitTowards(entry) * seen.y;
}

Vec2 projected(Vec2 ground) {
    return Vec2{(ground.x - ground.y) * tileW, (ground.x + ground.y) * tileH} / (2 * tileMetres);
}

Vec2 seenAt(Vec2 vertex, Side entry) {
    const Vec2 offset = vertex - boxCentre;
    const Vec2 ground = Vec2{offset.y / tileH + offset.x / tileW, offset.y / tileH - offset.x / tileW} * tileMetres;
    const auto towards = [ground](Side side) {
        return ground.x * unitTowards(side).x + ground.y * unitTowards(side).y;
    };
    return {towards(clockwise(entry)), towards(entry)};
}

/// From the tile's centre, at the height of the vertices.
Vec2 offsetOf(const Gauge& gauge, Vec2 seen, Side entry) {
    return projected(onGround(seen, entry)) - Vec2{0, gauge.vertexHeight};
}

/// Nothing if none is near.
Vec2 wayToLaneEnd(const Gauge& gauge, Vec2 seen, Side entry) {
    for (const Vec2 vertex : gauge.laneEnds) {
        const Vec2 way = vertex - boxCentre - offsetOf(gauge, seen, entry);
        if (way.length() < laneEndReach) return way;
    }
    return {};
}

/// Heading 1 is towards -x, and they count on through -y.
std::uint8_t headingOf(Vec2 ground, int headings) {
    const int steps = roundToInt(std::atan2(-ground.y, -ground.x) / (2 * pi) * headings);
    return static_cast<std::uint8_t>((steps + headings) % headings + 1);
}

std::int8_t tiltOf(const Gauge& gauge, Side entry) {
    const Vec2 level = projected(unitTowards(entry) * tileMetres);
    const double rise = gauge.farHeight - gauge.nearHeight;
    const double radians = std::atan((level.y - rise) / level.x) - std::atan(level.y / level.x);
    return static_cast<std::int8_t>(roundToInt(radians * 180 / pi * tiltShare));
}

double lengthOf(const Line& line) {
    double length = 0;
    for (std::size_t i = 1; i < line.size(); ++i) length += (line[i] - line[i - 1]).length();
    return length;
}

struct Place {
    Vec2 at;
    Vec2 direction;
    std::size_t stretch = 0;
};

Place placeAlong(const Line& line, double distance) {
    for (std::size_t i = 1;; ++i) {
        const Vec2 span = line[i] - line[i - 1];
        const double length = span.length();
        if (distance <= length || i + 1 == line.size()) {
            return {line[i - 1] + span * divideOr(distance, length), span, i - 1};
        }
        distance -= length;
    }
}

std::uint8_t frameAt(const Gauge& gauge, Side entry, const Leg& leg, const Place& place) {
    if (leg.swings.empty()) return headingOf(onGround(place.direction, entry), gauge.headings);
    return static_cast<std::uint8_t>(turnedBy(headingOf(unitTowards(entry), headingCount), leg.swings[place.stretch]));
}

void appendLeg(Route& route, const Gauge& gauge, Side entry, const Leg& leg) {
    const double length = lengthOf(leg.line);
    const double unitsPerMetre = projected({1, 0}).length();
    const int count = std::max(floorToInt(length * leg.timeScalar * unitsPerMetre / gauge.baseSpeed), 1);
    const std::int8_t tilt = tiltOf(gauge, entry);

    for (int i = 1; i <= count; ++i) {
        const Place place = placeAlong(leg.line, length * leg.easing(static_cast<double>(i) / count));
        const double height = std::lerp(gauge.nearHeight, gauge.farHeight, place.at.y / tileMetres + 0.5);
        route.path.push_back({.offset = offsetOf(gauge, place.at, entry) + Vec2{0, gauge.offsetY - height},
                              .frame = frameAt(gauge, entry, leg, place),
                              .angle = tilt,
                              .marks = leg.marks});
    }
    if (leg.pause > 0) {
        route.path.back().marks.pause = true;
        route.path.resize(route.path.size() + static_cast<std::size_t>(leg.pause), PathPoint(route.path.back()));
    }
}

} // namespace

Line laneLine(Turn turn, double laneIn, double laneOut) {
    constexpr double edge = halfTileMetres;
    switch (turn) {
    case Turn::Straight:
        return curve([&](double share) {
            return Vec2{std::lerp(laneIn, laneOut, easing::inOutSine(share)), std::lerp(-edge, edge, share)};
        });
    case Turn::Right:
        return curve([&](double share) {
            const double angle = share * pi / 2;
            return Vec2{edge - (edge - laneIn) * std::cos(angle), -edge + (edge - laneOut) * std::sin(angle)};
        });
    case Turn::Left: return mirrored(laneLine(Turn::Right, -laneIn, -laneOut));
    case Turn::Back: break;
    }
    Line line = curve([&](double share) { return Vec2{std::cos(share * pi), std::sin(share * pi)} * laneIn; });
    line.insert(line.begin(), {laneIn, -edge});
    line.push_back({-laneOut, -edge});
    return line;
}

Line lineThrough(std::span<const Vec2> vertices, std::span<const int> numbers, Side entry) {
    Line line;
    for (const int number : numbers) line.push_back(seenAt(vertices[static_cast<std::size_t>(number - 1)], entry));
    return line;
}

Line chordOf(const Line& line) {
    return {line.front(), line.back()};
}

Line rounded(Line line) {
    for (int pass = 0; pass < 2; ++pass) {
        Line cut{line.front()};
        for (std::size_t i = 1; i < line.size(); ++i) {
            cut.push_back(between(line[i - 1], line[i], 0.25));
            cut.push_back(between(line[i - 1], line[i], 0.75));
        }
        cut.push_back(line.back());
        line = std::move(cut);
    }
    return line;
}

Line mirrored(Line line) {
    for (Vec2& point : line) point.x = -point.x;
    return line;
}

Route layRoute(const Gauge& gauge, Side entry, Turn turn, const std::vector<Leg>& legs) {
    Route route{.exit = turned(entry, turn)};
    for (const Leg& leg : legs) appendLeg(route, gauge, entry, leg);

    const Vec2 atStart = wayToLaneEnd(gauge, legs.front().line.front(), entry);
    const Vec2 atEnd = wayToLaneEnd(gauge, legs.back().line.back(), entry);
    double point = 0;
    for (PathPoint& each : route.path) each.offset += between(atStart, atEnd, ++point / route.length());
    return route;
}

} // namespace bm
