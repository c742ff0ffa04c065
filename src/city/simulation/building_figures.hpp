/// One building's figures: what its level, its air and its services make of its catalogue row.
#pragma once

#include "base/enum_array.hpp"
#include "base/tile_pos.hpp"
#include "city/catalogue/building_kinds.hpp"

namespace bm {

class CityMap;
struct Building;
struct City;

/// A quick estimate for the building just placed, moved or upgraded, to show until the recalculation has come round.
/// It takes the building to be supplied, and its surroundings to be as they last were.
void reCalculateStatisticsForBuilding(City& city, TilePos anchor);

/// Residents, jobs and the like: a fifth more with every level.
double upgraded(const Building& building, double figure);
/// The share that every upgrade adds to a building's output.
inline constexpr double outputPerUpgrade = 0.1;
/// Output: a tenth more with every level.
double upgradedOutput(const Building& building, double figure);
/// What it produces, or as a negative number what it consumes: one unit more with every level.
double resourceFlow(const Building& building, Resource resource);
/// What it gives off into the air around it; negative when it cleans.
double emittedPollution(const Building& building);
/// Its part of the city's net worth.
double buildingValue(const Building& building);

/// Whether its surroundings make a difference to it, as they do not to trees and landscape.
bool feelsSurroundings(const Building& building);
/// What one city service adds to such a figure of a building that it covers so well. Full coverage by one station is 1.
double gainFromService(double figure, double coverage);
/// Gives a building at work the happiness, residents and jobs that follow from its level and its `happinessFactor`.
void fillWithPeople(Building& building);
/// Brings that factor up to the present services and air, and with it the people of a building at work.
void followSurroundings(CityMap& map, TilePos anchor);
/// The people in a building made for so many, once it has every upgrade and the best of surroundings.
double peopleAtBest(double people);

} // namespace bm
