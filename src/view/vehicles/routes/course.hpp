/// Lines on the ground of a tile, and how they become routes.
///
/// A line is drawn as the traveller sees the tile on arrival: in metres from its centre, x to the right and y ahead.
/// One line thus serves all four directions. The measures are those to which the tile sheets are drawn.
/// A vertex is a fixed point on the screen instead: in map units from the top left corner of the box around a tile.
#pragma once

#include "engine/display/easing.hpp"
#include "view/vehicles/routes/route.hpp"

#include <cstdint>
#include <span>
#include <vector>

namespace bm {

/// From the centre of a tile to its edge.
inline constexpr double halfTileMetres = 5;

/// In quarter turns clockwise.
enum class Turn : std::uint8_t { Straight, Right, Back, Left };

constexpr Side turned(Side side, Turn turn) {
    return static_cast<Side>((static_cast<int>(side) + static_cast<int>(turn)) % 4);
}

using Line = std::vector<Vec2>;

/// From edge to edge, arriving `laneIn` and leaving `laneOut` to the right of the centre line. A bend is an arc about
/// the tile's corner, and the way back a half circle about its centre.
Line laneLine(Turn turn, double laneIn, double laneOut);
/// Through the vertices with those numbers, counted from 1, as seen by one who arrives in that direction.
Line lineThrough(std::span<const Vec2> vertices, std::span<const int> numbers, Side entry);
/// The straight line between the same two ends.
Line chordOf(const Line& line);
/// With its corners cut, twice over. The ends stay.
Line rounded(Line line);
/// Left for right.
Line mirrored(Line line);

struct Leg {
    Line line;
    Marks marks;
    Easing easing = easing::linear;
    double timeScalar = 1;
    int pause = 0; ///< The points for which the vehicle dwells at the end.
    /// For each stretch of the line, the headings clockwise from that of arrival. Without them it faces its way.
    std::vector<int> swings{};
};

/// How a kind of traffic lies on the ground.
struct Gauge {
    double baseSpeed = 1; ///< Map units from one point to the next, along a straight.
    /// The vertices at which the lanes cross the edges. A route that begins or ends near one is drawn onto it.
    std::span<const Vec2> laneEnds;
    double vertexHeight = 0; ///< How far they lie above the ground.
    double offsetY = 0;      ///< From a vertex to the centre of a sprite.
    int headings = 16;
    /// How far the surface is raised on the edge of arrival and on the one opposite, in map units.
    double nearHeight = 0;
    double farHeight = 0;
};

Route layRoute(const Gauge& gauge, Side entry, Turn turn, const std::vector<Leg>& legs);

} // namespace bm
