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
constexpr double underHousing = 0.8; ///< Where a tunnel's housing hides a whole carriage.

RouteList tunnelRoutes(const Gauge& gauge, const PieceShape& shape, Side entry) {
    const bool goesIn = shape.isOpen(opposite(entry));
    if (!goesIn && !shape.isOpen(entry)) return {};

    const Line line =
        goesIn ? Line{{track, -edge}, {track, underHousing}} : Line{{track, -underHousing}, {track, edge}};
    return {layRoute(gauge, entry, Turn::straight, {{line, {.tunnel = goesIn}}})};
}

/// In to the middle of the tile, over to the other track unseen, and out again.
Route turnRound(const Gauge& gauge, Side entry) {
    return layRoute(gauge, entry, Turn::back,
                    {{.line = {{track, -edge}, {track, 0}}},
                     {.line = {{track, 0}, {-track, 0}}, .marks = {.hidden = true}, .facing = Vec2{0, 1}},
                     {.line = {{-track, 0}, {-track, -edge}}}});
}

Route stopAtPlatform(const Gauge& gauge, Side entry) {
    return layRoute(gauge, entry, Turn::straight,
                    {{.line = {{track, -edge}, {track, platformEnd}}, .pause = stationPause},
                     {.line = {{track, platformEnd}, {track, edge}}}});
}

RouteList routesOf(const Gauge& gauge, const PieceShape& shape, Side entry) {
    if (shape.form == Form::tunnel) return tunnelRoutes(gauge, shape, entry);

    RouteList routes;
    for (const Turn turn : shape.turnsFrom(entry)) {
        if (turn == Turn::back) return {turnRound(gauge, entry)};

        const Line line = laneLine(turn, track, track);
        routes.push_back(layRoute(gauge, entry, turn, {{shape.form == Form::diagonal ? chordOf(line) : line}}));
        if (turn == Turn::straight && shape.armCount() < 4) routes.push_back(stopAtPlatform(gauge, entry));
    }
    return routes;
}

RouteTable trackRoutes(Network network, Piece last, double trackOffsetY) {
    const Gauge gauge{.baseSpeed = baseSpeed, .offsetY = trackOffsetY - 1};
    RouteTable table;
    definePieces(table, network, last,
                 [&](const PieceShape& shape, Side entry) { return routesOf(gauge, shape, entry); });
    return table;
}

} // namespace

const RouteTable& railRoutes() {
    static const RouteTable table = trackRoutes(Network::railway, lastRailPiece, hyperloopOffsetY);
    return table;
}

const RouteTable& subwayRoutes() {
    static const RouteTable table = trackRoutes(Network::subway, lastSubwayPiece, subwayOffsetY);
    return table;
}

} // namespace bm
