/// The trees that are drawn to fit beside a road, a path or a track on the same tile.
#pragma once

#include "base/tile_pos.hpp"

#include <string>
#include <vector>

namespace bm {

struct City;
class CityMap;

/// The four corners of a shore each have a water plant drawn to fit, numbered from here.
inline constexpr int firstShoreTree = 11;

/// The name code of the tree with this number: "t11".
std::string treeName(int number);

/// The names of the trees that fit the tile's pieces, the usual one first. None fits where a tree stands already.
std::vector<std::string> getTree(const CityMap& map, TilePos at);

/// After a tile's pieces have changed: a tree on it gives way to the one that fits now, if any does, which keeps
/// its level.
void refitTree(City& city, TilePos at);

} // namespace bm
