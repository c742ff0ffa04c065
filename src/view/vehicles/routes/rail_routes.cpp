/// The two tracks of the railway and of the subway.
#include "base/constants.hpp"
#include "view/vehicles/routes/piece_shape.hpp"
#include "view/vehicles/routes/route_tables.hpp"

namespace bm {
namespace {

using Form = PieceShape::Form;

constexpr Piece lastRailPiece = 33;
constexpr Piece lastSubwayPiece = 29;
/// Sixteen points are the length of a carriage.
constexpr double baseSpeed = 0.82;
constexpr int stationPause = 180;

// In metres.
constexpr double edge = halfTileMetres;
constexpr double track = 0.85;
constexpr double platformEnd = 3.5;
constexpr double underHousing = 0.2; ///< Where a tunnel's housing hides a whole carriage.

constexpr Vec2 vertices[] = {
    {70, 10},   {79, 14},   {29, 10},   {79, 35},   // the tracks' ends
    {20, 14},   {70, 39},   {20, 35},   {29, 39},   //
    {64, 13},   {59, 20},   {59, 28},   {66, 36},   // the outer tracks of the bends
    {73, 32},   {60, 29},   {39, 29},   {29, 32},   //
    {34, 36},   {40, 28},   {40, 20},   {34, 13},   //
    {30, 17},   {39, 19},   {59, 19},   {72, 17},   //
    {64, 12},   {57, 13.5}, {42, 13.5}, {35, 12},   // their inner tracks
    {75, 32},   {71, 28},   {71, 22},   {74, 18},   //
    {35, 36.5}, {42, 35},   {57, 35},   {64, 36.5}, //
    {26, 18},   {28, 22},   {28, 28},   {24, 33},   //
    {45, 22},   {45, 26},   {55, 26},   {53, 22},   // the end of the line
};

/// The vertices that a train passes on each turn.
struct Turnings {
    std::array<int, 6> right, left;
    std::array<int, 4> back;
};

/// By the direction of arrival.
constexpr EnumArray<Side, Turnings> turnings{{{
    {{8, 33, 34, 35, 36, 6}, {8, 17, 18, 19, 20, 3}, {8, 43, 41, 7}}, // up
    {{5, 37, 38, 39, 40, 7}, {5, 21, 22, 23, 24, 2}, {5, 42, 44, 3}}, // right
    {{1, 25, 26, 27, 28, 3}, {1, 9, 10, 11, 12, 6}, {1, 41, 43, 2}},  // down
    {{4, 29, 30, 31, 32, 2}, {4, 13, 14, 15, 16, 7}, {4, 44, 42, 6}}, // left
}}};

/// How far a train has swung round on each stretch of a bend.
using Swings = std::array<int, 5>;
constexpr Swings railSwings{1, 1, 2, 3, 3};
constexpr Swings subwaySwings{0, 1, 2, 3, 4};

RouteList tunnelRoutes(const Gauge& gauge, const PieceShape& shape, Side entry) {
    const bool goesIn = shape.isOpen(opposite(entry));
    if (!goesIn && !shape.isOpen(entry)) return {};

    const Line line =
        goesIn ? Line{{track, -edge}, {track, underHousing}} : Line{{track, -underHousing}, {track, edge}};
    return {layRoute(gauge, entry, Turn::Straight, {{line, {.tunnel = goesIn}}})};
}

/// In to the middle of the tile, over to the other track unseen, and out again.
Route turnRound(const Gauge& gauge, Side entry) {
    const Line line = lineThrough(vertices, turnings[entry].back, entry);
    return layRoute(gauge, entry, Turn::Back,
                    {{.line = {line[0], line[1]}},
                     {.line = {line[1], line[2]}, .marks = {.hidden = true}, .swings = {0}},
                     {.line = {line[2], line[3]}}});
}

Leg bend(const PieceShape& shape, Side entry, Turn turn, const Swings& swings) {
    const bool isRight = turn == Turn::Right;
    Leg leg{lineThrough(vertices, isRight ? turnings[entry].right : turnings[entry].left, entry)};
    if (shape.form == Form::Diagonal) return {chordOf(leg.line)};

    for (const int swing : swings) leg.swings.push_back(isRight ? swing : -swing);
    return leg;
}

Route stopAtPlatform(const Gauge& gauge, Side entry) {
    return layRoute(gauge, entry, Turn::Straight,
                    {{.line = {{track, -edge}, {track, platformEnd}}, .pause = stationPause},
                     {.line = {{track, platformEnd}, {track, edge}}}});
}

RouteList routesOf(const Gauge& gauge, const Swings& swings, const PieceShape& shape, Side entry) {
    if (shape.form == Form::Tunnel) return tunnelRoutes(gauge, shape, entry);

    RouteList routes;
    for (const Turn turn : shape.turnsFrom(entry)) {
        if (turn == Turn::Back) return {turnRound(gauge, entry)};

        const bool goesOn = turn == Turn::Straight;
        const Leg leg = goesOn ? Leg{laneLine(turn, track, track)} : bend(shape, entry, turn, swings);
        routes.push_back(layRoute(gauge, entry, turn, {leg}));
        if (goesOn && shape.armCount() < 4) routes.push_back(stopAtPlatform(gauge, entry));
    }
    return routes;
}

RouteTable trackRoutes(Network network, Piece last, double trackOffsetY, const Swings& swings) {
    const Gauge gauge{.baseSpeed = baseSpeed, .laneEnds = std::span(vertices).first<8>(), .offsetY = trackOffsetY - 1};
    RouteTable table;
    definePieces(table, network, last,
                 [&](const PieceShape& shape, Side entry) { return routesOf(gauge, swings, shape, entry); });
    return table;
}

} // namespace

const RouteTable& railRoutes() {
    static const RouteTable table = trackRoutes(Network::Railway, lastRailPiece, hyperloopOffsetY, railSwings);
    return table;
}

const RouteTable& subwayRoutes() {
    static const RouteTable table = trackRoutes(Network::Subway, lastSubwayPiece, subwayOffsetY, subwaySwings);
    return table;
}

} // namespace bm
