/// The height of the ground while a landscape is being shaped, and the passes that every landscape goes through.
#pragma once

#include "base/grid.hpp"

#include <functional>

namespace bm {

class Random;

using HeightMap = Grid<double>;

/// The water level of a new city, and the lowest that a player can choose.
constexpr double baseWaterLevel = 0.4;
/// The height of open sea.
constexpr double seaFloor = 0.25;

/// Fresh rolling ground from 0 to 1, passed through `shape`, inside a ring of the height `border`.
HeightMap rollingGround(Random&, double border, const std::function<double(double)>& shape);

/// Blurs the map in place, so that tiles already visited enter with their new heights.
void smooth(HeightMap&);

/// Sinks the map towards its corners: hardly at all at the base water level, and more the higher the water stands.
void fallOff(HeightMap&, double waterLevel);

/// Rounds the playable tiles down to the two decimals that a save keeps.
void floorToHundredths(HeightMap&);

} // namespace bm
