/// The pavements of plain roads, the footpaths, and the ways from one to the other.
#include "view/vehicles/routes/piece_shape.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

using Form = PieceShape::Form;

constexpr Piece lastFootpathPiece = 37;

constexpr Vec2 vertices[] = {
    {57, 5.5},    {92.5, 20}, {42.5, 4.5},  {92.5, 29.5}, // the pavements' ends
    {7, 20},      {57, 45},   {7, 30.5},    {42.5, 45},   //
    {22.5, 23},   {22.5, 30}, {36, 39},     {55, 38.5},   // around each of the dead ends
    {55, 11},     {36, 10.5}, {22.5, 19.5}, {22.5, 26.5}, //
    {77, 26.5},   {77, 19.5}, {63.5, 10.5}, {44.5, 11},   //
    {44.5, 38.5}, {63.5, 39}, {76, 30},     {76, 23},
};
/// By the direction of arrival.
constexpr EnumArray<Side, std::array<int, 6>> aroundDeadEnd{{{
    {8, 17, 18, 19, 20, 7}, // up
    {5, 21, 22, 23, 24, 3}, // right
    {1, 9, 10, 11, 12, 2},  // down
    {4, 13, 14, 15, 16, 6}, // left
}}};
constexpr Gauge onFoot{.baseSpeed = 0.1, .laneEnds = std::span(vertices).first<8>(), .offsetY = -2, .headings = 8};

// In metres.
constexpr double edge = halfTileMetres;
constexpr double pavement = 3.25;
constexpr double roadEnd = 4;     ///< The pavement beyond a dead end.
constexpr double ringSide = 4.6;  ///< The way past a roundabout.
constexpr double footpath = 0.35; ///< Enough for two to pass.

Turn mirrored(Turn turn) {
    return turn == Turn::Right ? Turn::Left : turn == Turn::Left ? Turn::Right : turn;
}

/// Along the right-hand pavement.
Line pavementLine(const PieceShape& shape, Turn turn) {
    Line lane = laneLine(turn, pavement, pavement);
    if (shape.form == Form::Diagonal || turn == Turn::Right) return chordOf(lane);
    if (shape.form == Form::Roundabout && turn == Turn::Straight) {
        return {lane.front(), {ringSide, -2.5}, {ringSide, 2.5}, lane.back()};
    }
    if (shape.armCount() > 2 && turn == Turn::Left) return {lane.front(), {pavement, pavement}, lane.back()};
    return lane;
}

/// Those on the left walk the same way backwards. Theirs is given as seen in a mirror.
Line deadEndLine(Side entry, Pavement hand) {
    Line line = lineThrough(vertices, aroundDeadEnd[entry], entry);
    return hand == Pavement::Right ? line : mirrored(Line(line.rbegin(), line.rend()));
}

void addPavementRoutes(RouteList& routes, const PieceShape& shape, Side entry, Pavement hand) {
    // The left pavement is the right one seen in a mirror.
    const auto real = [&](Turn turn) { return hand == Pavement::Right ? turn : mirrored(turn); };
    const auto isOpen = [&](Turn turn) { return shape.isOpen(turned(entry, real(turn))); };
    const auto add = [&](Turn turn, const Line& line, Pavement onto) {
        Route route = layRoute(onFoot, entry, real(turn), {{hand == Pavement::Right ? line : mirrored(line)}});
        route.from = hand;
        route.onto = onto;
        routes.push_back(std::move(route));
    };
    const auto follow = [&](Turn turn) { add(turn, pavementLine(shape, turn), hand); };

    const bool isDeadEnd = shape.armCount() == 1;
    if (isDeadEnd) add(Turn::Back, deadEndLine(entry, hand), hand);
    if (isOpen(Turn::Straight)) follow(Turn::Straight);
    if (isOpen(Turn::Right)) follow(Turn::Right);
    if (isOpen(Turn::Left) && !isOpen(Turn::Straight)) follow(Turn::Left);

    if (isDeadEnd || (shape.armCount() == 2 && isOpen(Turn::Straight))) {
        const double joinsAt = hand == Pavement::Right ? -footpath : footpath;
        add(Turn::Right, {{pavement, -edge}, {pavement, joinsAt}, {edge, joinsAt}}, Pavement::None);
    }
}

/// For those who step off a footpath onto the closed side of a road.
RouteList routesFromFootpath(const PieceShape& shape, Side entry) {
    RouteList routes;
    const auto add = [&](Turn turn, Line line, Pavement onto) {
        line.insert(line.begin(), {footpath, -edge});
        routes.push_back(layRoute(onFoot, entry, turn, {{line}}));
        routes.back().onto = onto;
    };
    if (shape.isOpen(turned(entry, Turn::Right))) {
        add(Turn::Right, {{footpath, -pavement}, {edge, -pavement}}, Pavement::Right);
    }
    if (shape.isOpen(turned(entry, Turn::Left))) {
        add(Turn::Left, {{footpath, -pavement}, {-edge, -pavement}}, Pavement::Left);
    }
    if (shape.isOpen(entry)) {
        add(Turn::Straight, {{footpath, -roadEnd}, {1.6, -roadEnd}, {pavement, -2.3}, {pavement, edge}},
            Pavement::Right);
    } else {
        add(Turn::Straight, {{footpath, edge}}, Pavement::None);
    }
    return routes;
}

RouteList roadRoutes(const PieceShape& shape, Side entry) {
    if (!shape.isOpen(opposite(entry))) return routesFromFootpath(shape, entry);
    RouteList routes;
    for (const Pavement hand : {Pavement::Right, Pavement::Left}) addPavementRoutes(routes, shape, entry, hand);
    return routes;
}

Line footpathLine(const PieceShape& shape, Turn turn) {
    Line line = laneLine(turn, footpath, footpath);
    if (shape.form == Form::Diagonal) return chordOf(line);
    // Paths meet at right angles.
    if (shape.armCount() > 2 && turn != Turn::Straight) return {line.front(), {footpath, line.back().y}, line.back()};
    return line;
}

RouteList footpathRoutes(const PieceShape& shape, Side entry) {
    RouteList routes;
    for (const Turn turn : shape.turnsFrom(entry)) {
        routes.push_back(layRoute(onFoot, entry, turn, {{footpathLine(shape, turn)}}));
    }
    return routes;
}

} // namespace

const RouteTable& peopleRoutes() {
    static const RouteTable table = [] {
        RouteTable routes;
        definePieces(routes, Network::Road, footpathOffset, roadRoutes);
        definePieces(routes, Network::Path, lastFootpathPiece, footpathRoutes, footpathOffset);
        return routes;
    }();
    return table;
}

} // namespace bm
