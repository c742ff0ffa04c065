/// The fixed numbers and colours that the whole game agrees on.
#pragma once

#include "base/color.hpp"
#include "base/tile_pos.hpp"

#include <array>
#include <string_view>

namespace bm {

// The build.
constexpr std::string_view gameTitle = "Brindlemark 3";
constexpr std::string_view buildNumber = "1.13";
constexpr int buildCode = 1130;

// The screen, in content units. The reference area is always visible; a wider or taller window shows more around it.
constexpr double referenceWidth = 960;
constexpr double referenceHeight = 540;
constexpr double iconSize = 60;

// Map geometry.
constexpr double tileW = 100;
constexpr double tileH = 50;
/// Breaks ties in depth: of two graphics on one screen row, the one further right is in front.
constexpr double buildingOffsetX = 1 / (tileW * maxTilesX);
/// The map's vertical scale relative to its horizontal one, until the player changes the perspective.
constexpr double defaultYScaleOffset = 0.9;
constexpr double subwayOffsetY = 10;
constexpr double hyperloopOffsetY = -12;
constexpr double zoomLevelForPeople = 1;
constexpr double zoomLevelForWater = 0.75;

// Limits.
constexpr int maxWarehouseSpace = 200;
constexpr int maxWarehouseDepth = 10;
constexpr int maxRandomPlanes = 12;
constexpr int maxCars = 5000;
constexpr int maxFiresPerDay = 100;
constexpr int maxAdsPerDay = 30;
constexpr int timeBetweenAds = 90; ///< seconds
/// The highest ground type; they count from 0.
constexpr int maxGroundTextures = 9;

// The economy.
constexpr int expansionCost = 100'000;
constexpr double bonusFactorForCityServices = 0.2;
constexpr double bonusFactorForEcology = 0.5;

// Time.
constexpr int secondsPerMinute = 60;
constexpr int secondsPerHour = 3600;
constexpr int secondsPerDay = 86'400;

// The interface's palette. Panels are filled with a gradient from `uiFillTop` down to `uiFillBottom`.
constexpr Color uiFillTop{205 / 255.0, 205 / 255.0, 215 / 255.0, 1};
constexpr Color uiFillBottom{130 / 255.0, 150 / 255.0, 160 / 255.0, 1};
constexpr Color uiColour1{247 / 255.0, 248 / 255.0, 252 / 255.0, 1}; ///< Text on dark panels.
constexpr Color uiColour2{150 / 255.0, 170 / 255.0, 180 / 255.0, 1}; ///< Labels and lesser text on them.
constexpr Color uiColour3{50 / 255.0, 63 / 255.0, 70 / 255.0, 1};    ///< Dark panels, and text on light ones.
constexpr Color uiColour3Transparent{uiColour3.r, uiColour3.g, uiColour3.b, 0};
constexpr Color uiColour4{80 / 255.0, 95 / 255.0, 110 / 255.0, 1}; ///< Borders and dividing lines.
constexpr Color uiColour5{0.4, 0.5, 0.7, 1};                       ///< Progress: bars, rings and stars.
constexpr Color uiColour6{0.8, 0.8, 0.6, 1};                       ///< Notes and rewards.

/// The colours of the ring puzzle.
constexpr std::array<Color, 8> mgColours{{
    {230 / 255.0, 38 / 255.0, 31 / 255.0, 1},
    {235 / 255.0, 117 / 255.0, 50 / 255.0, 1},
    {247 / 255.0, 208 / 255.0, 56 / 255.0, 1},
    {163 / 255.0, 200 / 255.0, 72 / 255.0, 1},
    {52 / 255.0, 187 / 255.0, 230 / 255.0, 1},
    {67 / 255.0, 85 / 255.0, 219 / 255.0, 1},
    {150 / 255.0, 60 / 255.0, 230 / 255.0, 1},
    {1, 1, 1, 1},
}};

/// The buildings whose picture carries a particle emitter that starts and stops with their animation.
constexpr std::array<std::string_view, 9> buildingsWithEmitter{"m26",  "m65", "m66", "m67", "l240",
                                                               "l241", "l7",  "l12", "l22"};

} // namespace bm
