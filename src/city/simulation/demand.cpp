#include "city/simulation/demand.hpp"

#include "base/numbers.hpp"

#include <algorithm>
#include <cmath>

namespace bm {

Demand demandOf(const CityTotals& totals) {
    constexpr double commercialShare = balancedSixths.commercial / balancedSixths.residential;
    constexpr double industrialShare = balancedSixths.industrial / balancedSixths.residential;
    constexpr double sliver = 0.01;

    const auto aim = static_cast<double>(2 * (totals.residential + totals.totalJobs()));
    const double homes = aim * balancedSixths.residential / 6 - static_cast<double>(totals.residential);
    const double shops = aim * balancedSixths.commercial / 6 - static_cast<double>(totals.commercial);
    const double industry = aim * balancedSixths.industrial / 6 - static_cast<double>(totals.industrial);

    const double fullBar = std::max({homes, shops / commercialShare, industry / industrialShare});
    const auto bar = [&](double wanted, double share) {
        const double fill = divideOr(wanted, fullBar * share, 1);
        return fill > 0 ? fill : sliver;
    };
    return {bar(homes, 1), bar(shops, commercialShare), bar(industry, industrialShare)};
}

double imbalancePercent(double residents, double jobs) {
    return divideOr(std::abs(residents - jobs), std::max(residents, jobs)) * 100;
}

} // namespace bm
