#include "city/world/city_map.hpp"

namespace bm {

int BuildingCounts::operator[](const BuildingSpec& kind) const {
    const auto index = static_cast<std::size_t>(kind.index);
    return index < counts_.size() ? counts_[index] : 0;
}

void BuildingCounts::add(const BuildingSpec& kind, int copies) {
    const auto index = static_cast<std::size_t>(kind.index);
    if (index >= counts_.size()) counts_.resize(index + 1);
    counts_[index] += copies;
}

CityMap::CityMap() {
    floodBorder();
}

void CityMap::reset() {
    scope_.reset();
    ++generation_;
    tiles_.fill({});
    tileStats_.fill({});
    buildingsPlaced.clear();
    sites = {};
    floodBorder();
}

void CityMap::floodBorder() {
    for (const TilePos at : gridTiles) {
        if (!isOnMap(at)) tiles_[at] = openWater;
    }
}

} // namespace bm
