#include "city/actions/building_rename.hpp"

#include "city/world/city.hpp"

namespace bm {

bool isRenamed(const BuildingSpec& kind) {
    return kind.displayName != kind.originalName;
}

void renameBuilding(City& city, const BuildingSpec& kind, const std::string& name) {
    restoreBuildingName(city, kind);
    city.gameStats.progress.buildingNames.push_back({kind.name, name});
    city.catalogue.rename(kind.name, name);
}

void restoreBuildingName(City& city, const BuildingSpec& kind) {
    std::erase_if(city.gameStats.progress.buildingNames,
                  [&](const BuildingName& entry) { return entry.building == kind.name; });
    city.catalogue.rename(kind.name, kind.originalName);
    ++city.gameStats.counters.otherDeeds;
}

} // namespace bm
