#include "city/world/terrain/rivers.hpp"

#include "base/numbers.hpp"
#include "base/random.hpp"
#include "city/world/terrain/winding_line.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>

namespace bm {
namespace {

constexpr int edge = maxTilesX;
constexpr TilePos stepX{1, 0};
constexpr TilePos stepY{0, 1};
constexpr double tilesPerBend = 35;
constexpr int tilesPerHalfWidth = 25;

struct Lengths {
    int least;
    int most;
};
constexpr Lengths longRiver{125, 200};
constexpr Lengths shortRiver{75, 125};
constexpr Lengths coastRiver{150, 200};

int draw(Random& random, Lengths lengths) {
    return random.between(lengths.least, lengths.most);
}

TilePos transposed(TilePos pos) {
    return {pos.y, pos.x};
}

/// One point for every x from `from` up to, but not including, `to`.
std::vector<TilePos> stepsAlongX(TilePos from, TilePos to) {
    std::vector<TilePos> points{from};
    const int between = std::abs(to.x - from.x) - 1;
    const int direction = from.x <= to.x ? 1 : -1;
    double y = from.y;
    for (int i = 1; i <= between; ++i) {
        y += static_cast<double>(to.y - from.y) / between;
        points.push_back({from.x + i * direction, roundToInt(y)});
    }
    return points;
}

/// The middle of a river that follows `line`, tile by tile.
std::vector<TilePos> course(const std::vector<TilePos>& line, bool alongX, bool alongY) {
    std::vector<TilePos> points;
    for (std::size_t i = 1; i < line.size(); ++i) {
        if (alongX) {
            for (TilePos at : stepsAlongX(line[i - 1], line[i])) points.push_back(at);
        }
        if (alongY) {
            for (TilePos at : stepsAlongX(transposed(line[i - 1]), transposed(line[i])))
                points.push_back(transposed(at));
        }
    }
    return points;
}

/// Where rivers enter from the four edges, each with the direction in which its edge runs.
struct Source {
    TilePos at;
    TilePos alongEdge;
};

std::array<Source, 4> facingSources(int y, int x) {
    return {{{{1, y}, stepY}, {{edge, edge - y}, stepY}, {{x, 1}, stepX}, {{edge - x, edge}, stepX}}};
}

} // namespace

struct RiverCarver::River {
    TilePos source;
    TilePos end;
    int length = edge;
    bool alongX = false;
    bool alongY = false;
    double swayPerRound = 4;
    int halfWidth = 0;
    double taperInterval = edge; ///< It narrows by one tile on each side after so many points.
    bool isCoast = false;
};

void RiverCarver::carveEightRivers() {
    const int y = drawSource();
    for (const Source& source : facingSources(y, drawSource())) {
        carveRiver(source.at, draw(random_, longRiver));
        const TilePos nearby = source.at + source.alongEdge * random_.between(-50, 50);
        carveRiver(nearby, draw(random_, shortRiver));
    }
}

void RiverCarver::carveFourRivers() {
    const int y = drawSource();
    for (const Source& source : facingSources(y, drawSource())) carveRiver(source.at, draw(random_, longRiver));
}

void RiverCarver::carveDiagonalRiver() {
    carve({.source = {1, edge}, .end = {edge, 1}, .alongX = true, .alongY = true, .swayPerRound = 8, .halfWidth = 12});
}

void RiverCarver::carveCoast() {
    constexpr int shoreX = 190;
    carve({.source = {shoreX, edge}, .end = {shoreX, 0}, .alongY = true, .halfWidth = 20, .isCoast = true});

    const int y = drawSource();
    carveRiver({edge, y}, draw(random_, coastRiver));
    for (int i = 0; i < 2; ++i) {
        const TilePos nearby{edge, y + random_.between(-40, 40)};
        carveRiver(nearby, draw(random_, shortRiver));
    }
}

int RiverCarver::drawSource() {
    return random_.between(style_.cornerMargin, edge - style_.cornerMargin);
}

void RiverCarver::carveRiver(TilePos source, int length) {
    const bool alongX = source.x == 1 || source.x == edge;
    const int inland = (alongX ? source.x : source.y) == 1 ? length : -length;
    const int drift = random_.between(-100, 100);
    const int halfWidth = length / tilesPerHalfWidth + style_.extraHalfWidth;
    carve({.source = source,
           .end = source + (alongX ? TilePos{inland, drift} : TilePos{drift, inland}),
           .length = length,
           .alongX = alongX,
           .alongY = !alongX,
           .halfWidth = halfWidth,
           .taperInterval = static_cast<double>(length) / halfWidth});
}

void RiverCarver::carve(const River& river) {
    const Winding winding{.rounds = river.length / tilesPerBend,
                          .swayPerRound = river.swayPerRound,
                          .sway = river.alongY ? Sway::InX : Sway::InY};
    const std::vector<TilePos> line = wind({river.source, river.end}, winding, random_);

    std::vector<TilePos> bandDirections;
    if (river.alongX) bandDirections.push_back(stepY);
    if (river.alongY) bandDirections.push_back(stepX);

    if (style_.opensMouths && !river.isCoast) {
        for (TilePos across : bandDirections) openMouth(river.source, across, river.halfWidth);
    }
    int halfWidth = river.halfWidth;
    int sinceTaper = 0;
    for (TilePos centre : course(line, river.alongX, river.alongY)) {
        if (++sinceTaper >= river.taperInterval) {
            sinceTaper = 0;
            if (--halfWidth <= 0) return;
        }
        for (TilePos across : bandDirections) carveBand(centre, across, halfWidth, river.isCoast);
    }
}

/// Deepest in the middle, rising to the water level at both banks, or with `seaBeyond` at the near bank only.
void RiverCarver::carveBand(TilePos centre, TilePos across, int halfWidth, bool seaBeyond) {
    for (int offset = -halfWidth; offset <= (seaBeyond ? edge : halfWidth); ++offset) {
        const TilePos at = centre + across * offset;
        if (!isOnMap(at)) continue;
        const int distance = seaBeyond && offset > 0 ? 0 : std::abs(offset);
        const double bed = style_.waterLevel - 0.75 * (0.2 - 0.2 * distance / halfWidth);
        heights_[at] = std::min(heights_[at], bed);
    }
}

void RiverCarver::openMouth(TilePos source, TilePos across, int halfWidth) {
    const auto ringBeside = [](int coordinate) { return coordinate == 1 ? 0 : edge + 1; };
    for (int offset = -halfWidth; offset <= halfWidth; ++offset) {
        const TilePos at = source + across * offset;
        const int alongEdge = across == stepY ? at.y : at.x;
        if (alongEdge < 1 || alongEdge >= edge) continue;
        heights_[across == stepY ? TilePos{ringBeside(at.x), at.y} : TilePos{at.x, ringBeside(at.y)}] = seaFloor;
    }
}

} // namespace bm
