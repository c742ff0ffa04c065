/// What there is to tell about one building on the map: what is wrong with it, and what its surroundings do for it.
#pragma once

#include "base/tile_pos.hpp"
#include "city/simulation/needs.hpp"

#include <optional>
#include <string>
#include <vector>

namespace bm {

struct City;

struct BuildingWarnings {
    std::vector<Need> unmet;
    std::string message;         ///< about the first thing that is wrong, translated; empty if nothing is
    std::optional<Need> fixable; ///< the need that the message is about, if building something can meet it
    bool isWaiting = false;      ///< its clock lies in the future, so it earns nothing yet
    bool isShortRunway = false;

    bool blocksUpgrades() const { return isWaiting || !unmet.empty(); }
};

/// The tile must hold a building, here and below.
BuildingWarnings warningsOf(const City& city, TilePos anchor);
/// Whether it is a kind that earns, and has all that it needs to.
bool isEarning(const Building& building);

/// The residents or jobs that one thing adds or takes away.
struct PeopleFactor {
    std::optional<CityService> service; ///< absent for ecology
    double share = 0;
    int percent = 0;   ///< of what the building would hold by its level alone
    int providers = 0; ///< the buildings that give it this service
};

/// Ecology, then each basic service. Empty if the building holds just what its level gives.
std::vector<PeopleFactor> peopleFactorsOf(const City& city, TilePos anchor);

} // namespace bm
