/// Where drones rest on their ports.
#pragma once

#include "base/vec2.hpp"

#include <string_view>

namespace bm {

struct DronePadRow {
    std::string_view port;
    Vec2 offset;
    int heading;
    double cardLift = 10; ///< On a card it hovers this much higher.
};

inline constexpr DronePadRow dronePadRows[] = {
    {"m18", {-44, -46}, 13},  {"m18", {-7, -26}, 11},       {"m18", {56, -50}, 9},   {"m19", {0, -48}, 12},
    {"m19", {92, -73}, 4},    {"m20", {-87, -78}, 10},      {"m20", {-51, -50}, 12}, {"m20", {-7, -31}, 9},
    {"m20", {71, -60}, 6},    {"m21", {-93, -71}, 1},       {"m21", {-18, -27}, 3},  {"m21", {89, -73}, 5},
    {"m22", {2, -28}, 5},     {"m23", {-82, -73}, 2},       {"m23", {6, -50}, 8},    {"i150", {100, -125}, 5, 9},
    {"i151", {70, -140}, 10}, {"i152", {-17, -105}, 12, 9},
};

} // namespace bm
