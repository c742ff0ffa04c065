#include "city/simulation/new_buildings.hpp"

#include "city/world/city.hpp"
#include "city/world/prices.hpp"

namespace bm {

std::vector<const BuildingSpec*> buildingsUnlockedAt(const Catalogue& catalogue, int level) {
    std::vector<const BuildingSpec*> unlocked;
    for (const BuildingSpec& kind : catalogue.buildings()) {
        if (kind.display && kind.unlock == level) unlocked.push_back(&kind);
    }
    return unlocked;
}

int countNewBuildings(const City& city) {
    const GameStats& stats = city.gameStats;
    const bool isVersionNew = stats.identity.currentVersion != runningVersion();
    int count = 0;
    for (const BuildingSpec& kind : city.catalogue.buildings()) {
        const bool isNew = kind.display && ((kind.isNew && isVersionNew) || kind.unlock == stats.progress.level);
        if (isNew && copiesOwned(city, kind) == 0) ++count;
    }
    return count;
}

} // namespace bm
