/// The lanes of roads, highways and overpasses.
#include "view/vehicles/routes/piece_shape.hpp"
#include "view/vehicles/routes/route_tables.hpp"

#include <numbers>

namespace bm {
namespace {

using Form = PieceShape::Form;

constexpr Piece lastRoadPiece = 161;
constexpr Vec2 laneEnds[] = {{68, 8}, {81, 15}, {31, 8}, {18, 15}, {81, 33}, {68, 40}, {18, 33}, {31, 40}};
constexpr Gauge atGroundLevel{.baseSpeed = 0.5, .laneEnds = laneEnds, .vertexHeight = 1.25};
constexpr double deckHeight = 12.5;

// In metres.
constexpr double edge = halfTileMetres;
constexpr double innerLane = 1.35; ///< A road's one lane, and a highway's fast one.
constexpr double outerLane = 3.2;
constexpr double kerb = 2.2;
constexpr double roundaboutLane = 2.9;
constexpr double coveredFrom = 1.5; ///< How far past a tile's centre a tunnel hides a car.
constexpr double emergesFrom = 3.3; ///< The first stretch out of a tunnel is driven unseen.

constexpr int kerbPause = 240;
constexpr double kerbTimeScalar = 1.6;
constexpr int briskSpeed = 3;

Gauge gaugeOf(const PieceShape& shape, Side entry) {
    Gauge gauge = atGroundLevel;
    if (shape.form == Form::Deck) gauge.nearHeight = gauge.farHeight = deckHeight;
    if (shape.form == Form::Ramp) (entry == shape.raisedSide ? gauge.farHeight : gauge.nearHeight) = deckHeight;
    return gauge;
}

/// With the island on the left, for half of the circle or three quarters.
Line aroundIsland(Turn turn) {
    constexpr int joinsAt = 55, step = 35; // degrees
    const int leavesAt = (turn == Turn::Straight ? 180 : 270) - joinsAt;
    const Line direct = laneLine(turn, innerLane, innerLane);

    Line line{direct.front(), {innerLane, -edge + 1.5}};
    for (int degrees = joinsAt; degrees <= leavesAt; degrees += step) {
        const double angle = degrees * std::numbers::pi / 180;
        line.push_back(Vec2{std::sin(angle), -std::cos(angle)} * roundaboutLane);
    }
    line.push_back(direct.back() + (turn == Turn::Straight ? Vec2{0, -1.5} : Vec2{1.5, 0}));
    line.push_back(direct.back());
    return rounded(line);
}

Route kerbStop(Side entry) {
    return layRoute(atGroundLevel, entry, Turn::Straight,
                    {{.line = rounded({{innerLane, -edge}, {innerLane, -4}, {kerb, -1.5}, {kerb, 0}}),
                      .marks = {.slowDown = true},
                      .easing = easing::outSine,
                      .timeScalar = kerbTimeScalar,
                      .pause = kerbPause},
                     {.line = rounded({{kerb, 0}, {kerb, 1}, {innerLane, 3.5}, {innerLane, edge}}),
                      .marks = {.speedUp = true},
                      .easing = easing::inSine,
                      .timeScalar = kerbTimeScalar}});
}

RouteList tunnelRoutes(const PieceShape& shape, Side entry) {
    const bool goesIn = shape.isOpen(opposite(entry));
    if (!goesIn && !shape.isOpen(entry)) return {};

    RouteList routes;
    for (const double lane : shape.isHighway() ? std::vector{outerLane, innerLane} : std::vector{innerLane}) {
        const Line line = goesIn ? Line{{lane, -edge}, {lane, coveredFrom}} : Line{{lane, -emergesFrom}, {lane, edge}};
        routes.push_back(layRoute(atGroundLevel, entry, Turn::Straight, {{line, {.tunnel = goesIn}}}));
    }
    return routes;
}

RouteList highwayRoutes(const PieceShape& shape, Side entry) {
    const std::vector<Turn> turns = shape.turnsFrom(entry);
    if (turns.empty()) return {};

    const auto allows = [&](Turn turn) { return std::ranges::find(turns, turn) != turns.end(); };
    const auto inLane = [&](double lane, Turn turn) {
        const auto on = [&](Side side) { return shape.arms[side] == Arm::Highway ? lane : innerLane; };
        const Line line = laneLine(turn, on(opposite(entry)), on(turned(entry, turn)));
        Route route = layRoute(atGroundLevel, entry, turn, {{line}});
        if (turn != Turn::Straight) route.speed = briskSpeed;
        return route;
    };

    // Where the road does not go on, each lane takes the turn that is nearest to it.
    const bool goesOn = allows(Turn::Straight);
    RouteList routes{inLane(outerLane, turns.front()), inLane(innerLane, goesOn ? Turn::Straight : turns.back())};
    if (goesOn && turns.size() > 1) {
        routes.push_back(inLane(outerLane, allows(Turn::Right) ? Turn::Right : Turn::Straight));
        if (allows(Turn::Left)) routes.push_back(inLane(innerLane, Turn::Left));
    }
    return routes;
}

Line plainLine(const PieceShape& shape, Turn turn) {
    if (shape.form == Form::Roundabout && turn != Turn::Right) return aroundIsland(turn);
    const Line line = laneLine(turn, innerLane, innerLane);
    return shape.form == Form::Diagonal ? chordOf(line) : line;
}

RouteList routesOf(const PieceShape& shape, Side entry) {
    if (shape.form == Form::Tunnel) return tunnelRoutes(shape, entry);
    if (shape.isHighway()) return highwayRoutes(shape, entry);

    RouteList routes;
    for (const Turn turn : shape.turnsFrom(entry)) {
        routes.push_back(layRoute(gaugeOf(shape, entry), entry, turn, {{plainLine(shape, turn)}}));
    }
    if (routes.size() == 1 && routes.front().exit == entry) {
        if (shape.form == Form::Plain) routes.push_back(kerbStop(entry));
        if (shape.form == Form::Deck) routes.front().speed = briskSpeed;
    }
    return routes;
}

} // namespace

const RouteTable& carRoutes() {
    static const RouteTable table = [] {
        RouteTable routes;
        definePieces(routes, Network::Road, lastRoadPiece, routesOf);
        return routes;
    }();
    return table;
}

} // namespace bm
