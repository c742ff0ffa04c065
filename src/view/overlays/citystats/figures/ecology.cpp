#include "view/overlays/citystats/figures/ecology.hpp"

#include "city/simulation/city_rates.hpp"

namespace bm::stats {

void AirRow::add(const AirRow& other) {
    number += other.number;
    pollution += other.pollution;
    ecology += other.ecology;
}

Ecology ecologyOf(const City& city) {
    Ecology rows{};
    for (const TilePos at : mapTiles) rows[Cover::Water].number += city.map[at].isWater ? 1 : 0;
    rows[Cover::Water].ecology = rows[Cover::Water].number * waterEcology;

    forEachBuilding(city, [&](TilePos at, const Building& building) {
        const LandUse use = landUseOf(*building.spec);
        if (building->pollution < 0) {
            rows[use].add({.number = 1, .ecology = -building.rt.pollution});
        } else {
            rows[categoryOf(building->type)].add({.number = 1, .pollution = building.rt.pollution});
        }
        if (building.canYield && !building.isTree())
            rows[use].buildings.push_back({at, building.spec, building.rt.pollution});
    });
    return rows;
}

} // namespace bm::stats
