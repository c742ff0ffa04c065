/// The steps that turn the map into the city's figures. Each builds on those before it.
///
/// Frames pass between them, in which the figures are read: whatever takes more than one step is kept in the `Survey`
/// until it is done.
#pragma once

#include "city/world/city.hpp"

namespace bm {

/// What one run of the steps works on, and what they hand on to each other.
struct Survey {
    City& city;
    TileRect area = mapTiles; ///< The tiles that the step is to go over.
    bool advisorWarning = false;
    EnumArray<Resource, double> produced{};
    Grid<PollutionMarks> air;
    double residents = 0; ///< Before rounding.
    double happiness = 0; ///< Before unemployment lowers it.

    bool isOwnCity() const { return city.gameStats.gates.myMap; }

    /// In grid order; trees and padlocks are among them. `visit` takes a `TilePos` and a `Building&`.
    template <class Visit>
    void forEachBuilding(const Visit& visit) const {
        for (const TilePos at : area) {
            Building& building = city.map.edit(at).building;
            if (building) visit(at, building);
        }
    }
};

// resource_steps.cpp
void findAccessAndProduction(Survey&);
void surveyBuildings(Survey&);
void supplyConsumers(Survey&);

// building_steps.cpp
void clearAir(Survey&);
void spreadPollution(Survey&);
void showWarnings(Survey&);
void measureAir(Survey&);
void putBuildingsToWork(Survey&);

// city_steps.cpp
void addUpTotals(Survey&);
void setIncomeMultiplier(Survey&);
void rankCity(Survey&);

} // namespace bm
