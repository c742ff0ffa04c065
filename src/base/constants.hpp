/// The fixed numbers that the whole game agrees on. What belongs to one subject stands with it.
#pragma once

#include "base/tile_pos.hpp"

#include <string_view>

namespace bm {

// The build.
constexpr std::string_view gameTitle = "Brindlemark 3";
constexpr std::string_view buildNumber = "1.13";
constexpr int buildCode = 1130;

// Map geometry.
constexpr double tileW = 100;
constexpr double tileH = 50;
/// Breaks ties in depth: of two graphics on one screen row, the one further right is in front.
constexpr double buildingOffsetX = 1 / (tileW * maxTilesX);
/// The map's vertical scale relative to its horizontal one, until the player changes the perspective.
constexpr double defaultYScaleOffset = 0.9;
constexpr double subwayOffsetY = 10;
constexpr double hyperloopOffsetY = -12;

// Time.
constexpr int secondsPerMinute = 60;
constexpr int secondsPerHour = 3600;
constexpr int secondsPerDay = 86'400;

} // namespace bm
