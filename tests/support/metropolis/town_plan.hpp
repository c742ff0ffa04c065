/// The ground plan of the metropolis: its water, its blocks and what each is for.
#pragma once

#include "base/tile_pos.hpp"

#include <vector>

namespace bm::metropolis {

// Streets run along every fifth column and every seventh row.
inline constexpr int blockPitchX = 5;
inline constexpr int blockPitchY = 7;

/// The street on the waterfront, and the rows between which the sea comes right up to it.
inline constexpr TileRect quay{{180, 28}, {180, 112}};
inline constexpr TileRect airfield{{11, 162}, {49, 181}};
inline constexpr TileRect railLoop{{33, 38}, {148, 94}};
inline constexpr TileRect subwayLoop{{81, 50}, {131, 106}};
inline constexpr TileRect subwayLine{{101, 22}, {101, 169}};
inline constexpr TileRect parks[] = {
    {{106, 92}, {119, 104}}, {{66, 43}, {74, 55}},   {{131, 155}, {139, 167}},
    {{36, 99}, {44, 111}},   {{76, 155}, {84, 160}},
};

enum class Zone { Downtown, Midtown, Suburb, Industry, Utilities };

struct Block {
    TileRect lots; ///< Without the streets around it.
    Zone zone;
};

bool isWater(TilePos at);
/// The row of the river's bank on the side of smaller y.
int riverBank(int x);
/// Parks and the airfield, through which no street runs.
bool isOpenGround(TilePos at);
std::vector<Block> planBlocks();

} // namespace bm::metropolis
