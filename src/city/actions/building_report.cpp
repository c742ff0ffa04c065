#include "city/actions/building_report.hpp"

#include "base/numbers.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/city.hpp"
#include "city/world/income.hpp"
#include "city/world/surroundings.hpp"

#include <cmath>

namespace bm {
namespace {

constexpr std::array warningOrder{Need::Road,       Need::Railway, Need::Power, Need::Water,
                                  Need::FreshWater, Need::Food,    Need::Trash};

// translatable
std::string_view complaintAbout(const Building& building, Need need) {
    constexpr EnumArray<Need, std::string_view> complaints{"this building needs a road connection",
                                                           "this building needs a hyperloop connection",
                                                           "must be placed on water",
                                                           "you do not have enough power to run your city",
                                                           "you do not have enough water to run your city",
                                                           "you do not have enough food to run your city",
                                                           "you do not have enough trash collection to run your city"};
    if (need == Need::Road && lacksRoadBeneath(building)) return "must be placed on a valid road";
    if (need == Need::FreshWater && lacksShore(building)) return "must be placed near water";
    return complaints[need];
}

bool differs(double present, double base) {
    constexpr double tolerance = 1e-6;
    return present > 0 && std::abs(present - base) > tolerance;
}

} // namespace

bool isEarning(const Building& building) {
    constexpr std::array neverEarning{BuildingType::Community, BuildingType::Utilities, BuildingType::Decorations};
    return (building->jobs > 0 || building->yield > 0) && building.canYield &&
           std::find(neverEarning.begin(), neverEarning.end(), building->type) == neverEarning.end();
}

BuildingWarnings warningsOf(const City& city, TilePos anchor) {
    const Building& building = city.map[anchor].building;
    const Language& language = city.language;
    BuildingWarnings warnings{.isWaiting = isEarning(building) && building.timeLastYield > city.gameStats.gameTime,
                              .isShortRunway = building->isRunway && !city.map.sites.isRunwayTile(anchor)};
    for (const Need need : warningOrder) {
        if (lacks(building, need)) warnings.unmet.push_back(need);
    }
    // No water plant helps a building that has lost its shore or the water beneath it.
    if (lacks(building, Need::FreshWater)) std::erase(warnings.unmet, Need::Water);

    if (warnings.isWaiting) {
        const auto seconds = static_cast<double>(getCurrentYield(city.gameStats, building).secondsLeft);
        warnings.message = language.translate("ready in <>", language.convert_minutes(seconds));
    } else if (!warnings.unmet.empty()) {
        const Need first = warnings.unmet.front();
        warnings.message = language.translate(complaintAbout(building, first));
        if (first != Need::FreshWater) warnings.fixable = first;
    } else if (warnings.isShortRunway) {
        warnings.message =
            language.translate("runway is not long enough to function.  it must be at least 5 tiles long");
    }
    return warnings;
}

std::vector<PeopleFactor> peopleFactorsOf(const City& city, TilePos anchor) {
    const Building& building = city.map[anchor].building;
    const bool isAboutResidents = differs(building.rt.residential, upgraded(building, building->residential));
    const double present = isAboutResidents ? building.rt.residential : building.rt.jobs;
    const double base = upgraded(building, isAboutResidents ? building->residential : building->jobs);
    if (!differs(present, base)) return {};

    const auto providers = getCountOfCityServicesForBuilding(city.map, anchor, building.size());
    std::vector<PeopleFactor> factors{{.share = present - base}};
    for (const CityService service : basicServices) {
        const double coverage = std::max(city.map.getTileStats(anchor).coverage[service], 0.0);
        const double share = std::floor(gainFromService(base, coverage));
        factors.push_back({.service = service, .share = share, .providers = coverage > 0 ? providers[service] : 0});
        factors.front().share -= share; // Ecology takes the rest.
    }
    for (PeopleFactor& factor : factors) factor.percent = roundToInt(divideOr(factor.share, base) * 100);
    return factors;
}

} // namespace bm
