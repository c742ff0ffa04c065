/// Fills the metropolis with buildings, once its networks are laid.
#pragma once

#include "base/grid.hpp"
#include "city/world/city.hpp"
#include "support/metropolis/town_plan.hpp"

#include <functional>
#include <string_view>
#include <vector>

namespace bm::metropolis {

class Developer {
public:
    explicit Developer(City& city) : city_(city) {}

    // In this order.
    void buildStations();
    void buildHarbour();
    void buildAirport();
    void buildLandmarks();
    void develop(const Block& block);
    /// As many plants as the city needs, with some to spare.
    void buildUtilities(const std::vector<Block>& blocks);
    void furnishStreets();
    void plantTheRest();

private:
    using Kinds = std::vector<const BuildingSpec*>;
    using Filter = std::function<bool(const BuildingSpec&)>;

    /// Of those that can stand on any dry land.
    Kinds kindsWhere(const Filter& isWanted) const;
    Kinds kindsFor(Zone zone, BuildingType type) const;
    BuildingType chooseUse(Zone zone);

    bool fits(const BuildingSpec& kind, TilePos anchor) const;
    bool build(const BuildingSpec& kind, TilePos anchor);
    bool build(std::string_view name, TilePos anchor) { return build(city_.catalogue.at(name), anchor); }
    /// Tries a few of the kinds, with the corner of the smallest x and y on `corner`.
    bool buildOneOf(const Kinds& kinds, TilePos corner);
    void fill(TileRect area, const Kinds& kinds, double density = 1);
    void buildRunway(TilePos start, int length);

    City& city_;
    Random random_{2024};
    Grid<char> isTaken_;
    double jobSeekers_ = 0; ///< Residents less jobs, so far.
};

} // namespace bm::metropolis
