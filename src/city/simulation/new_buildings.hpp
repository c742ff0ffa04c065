/// The buildings that have only just come within the player's reach.
#pragma once

#include <vector>

namespace bm {

class Catalogue;
struct BuildingSpec;
struct City;

/// Those on offer from exactly that level, in catalogue order.
std::vector<const BuildingSpec*> buildingsUnlockedAt(const Catalogue& catalogue, int level);

/// The kinds that came with this level, or with an update since the last save, and that the player has none of.
int countNewBuildings(const City& city);

} // namespace bm
