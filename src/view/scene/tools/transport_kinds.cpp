#include "view/scene/tools/transport_kinds.hpp"

#include <iterator>

namespace bm {
namespace {

constexpr Piece roadPalette[] = {5,  6,  7,  8,  9,  10, 11, 17, 18, 23, 67, 12, 21, 22, 24, 68, 13, 15, 16, 25,
                                 69, 14, 19, 20, 26, 70, 27, 28, 29, 30, 31, 32, 37, 38, 33, 34, 35, 36, 39, 40,
                                 41, 42, 43, 49, 50, 55, 71, 44, 53, 54, 56, 72, 45, 47, 48, 57, 73, 46, 51, 52,
                                 58, 74, 59, 60, 61, 62, 63, 64, 65, 66, 91, 92, 93, 94, 1,  2,  3,  4};
constexpr Piece highwayPalette[] = {79,  80,  81, 82,  83,  84,  154, 158, 85, 150, 155, 159, 86,  151,
                                    156, 160, 87, 152, 157, 161, 88,  153, 89, 90,  140, 141, 142, 143,
                                    144, 145, 75, 76,  77,  78,  95,  96,  97, 98,  146, 147, 148, 149};
constexpr Piece overpassPalette[] = {111, 112, 113, 114, 115, 116, 117, 118, 119, 120, 121, 125, 129, 122, 126,
                                     130, 123, 127, 131, 124, 128, 132, 133, 134, 135, 136, 137, 138, 139};
constexpr Piece hyperloopPalette[] = {5,  6,  7,  8,  9,  10, 11, 17, 18, 12, 21, 22, 13, 15, 16, 14, 19,
                                      20, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 1,  2,  3,  4};
constexpr Piece plainPalette[] = {5,  6,  7,  8,  9,  10, 11, 17, 18, 12, 21, 22, 13, 15, 16,
                                  14, 19, 20, 23, 24, 25, 26, 27, 28, 29, 1,  2,  3,  4};

} // namespace

TransportKit kitOf(results::AddRoad::Kind kind) {
    constexpr TransportKit kits[] = {
        {Network::Road, straights.alongY, roadPalette},
        {Network::Road, highwayStraights.alongY, highwayPalette},
        {Network::Overpass, straights.alongY + overpassOffset, overpassPalette},
        {Network::Path, straights.alongY, plainPalette},
        {Network::Railway, straights.alongY, hyperloopPalette},
        {Network::Subway, straights.alongY, plainPalette},
    };
    static_assert(std::size(kits) == static_cast<std::size_t>(results::AddRoad::Kind::Count));
    return kits[static_cast<std::size_t>(kind)];
}

} // namespace bm
