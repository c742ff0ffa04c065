#include "city/world/terrain/winding_line.hpp"

#include "base/numbers.hpp"
#include "base/random.hpp"

#include <cmath>
#include <cstddef>
#include <cstdlib>

namespace bm {
namespace {

TilePos displacedMidpoint(TilePos from, TilePos to, Sway sway, int offset) {
    const TilePos span = to - from;
    const TilePos middle = from + TilePos{roundToInt(span.x / 2.0), roundToInt(span.y / 2.0)};
    const bool inY = sway == Sway::AcrossSegment ? std::abs(span.y) < std::abs(span.x) : sway == Sway::InY;
    return middle + (inY ? TilePos{0, offset} : TilePos{offset, 0});
}

} // namespace

std::vector<TilePos> wind(std::vector<TilePos> line, const Winding& winding, Random& random) {
    for (int round = 1; round <= floorToInt(winding.rounds); ++round) {
        const int reach = floorToInt((winding.rounds - round + 1) * winding.swayPerRound);
        std::vector<TilePos> finer{line.front()};
        for (std::size_t i = 1; i < line.size(); ++i) {
            finer.push_back(displacedMidpoint(line[i - 1], line[i], winding.sway, random.between(-reach, reach)));
            finer.push_back(line[i]);
        }
        line = std::move(finer);
    }
    return line;
}

} // namespace bm
