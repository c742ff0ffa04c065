#include "view/overlays/shared/earnings.hpp"

#include "base/numbers.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/building.hpp"
#include "city/world/income.hpp"

namespace bm {

double hourlyIncome(const Building& building, double incomeMultiplier) {
    if (!building || !building.canYield) return 0;
    const auto perHour = [&building](double yield) { return divideOr(yield, building->timeToYield) * secondsPerHour; };
    if (building->yieldGold > 0) return perHour(building->yieldGold) * moneyPerGold;
    return perHour(upgraded(building, static_cast<double>(building->yield))) * incomeMultiplier;
}

} // namespace bm
