/// The player's own names for kinds of building. The caller saves.
#pragma once

#include <string>

namespace bm {

struct BuildingSpec;
struct City;

bool isRenamed(const BuildingSpec& kind);
/// For every copy of the kind, on the map and in the catalogue.
void renameBuilding(City& city, const BuildingSpec& kind, const std::string& name);
void restoreBuildingName(City& city, const BuildingSpec& kind);

} // namespace bm
