#include "city/simulation/demand.hpp"

#include "base/numbers.hpp"

#include <algorithm>

namespace bm {

Demand demandOf(const CityTotals& totals) {
    constexpr double commercialShare = 2.0 / 3;
    constexpr double industrialShare = 1.0 / 3;
    constexpr double sliver = 0.01;

    // The aim is always a balanced city of twice the size.
    const auto aim = static_cast<double>(2 * (totals.residential + totals.totalJobs()));
    const double homes = aim * 3 / 6 - static_cast<double>(totals.residential);
    const double shops = aim * 2 / 6 - static_cast<double>(totals.commercial);
    const double industry = aim * 1 / 6 - static_cast<double>(totals.industrial);

    const double fullBar = std::max({homes, shops / commercialShare, industry / industrialShare});
    const auto bar = [&](double wanted, double share) {
        const double fill = divideOr(wanted, fullBar * share, 1);
        return fill > 0 ? fill : sliver;
    };
    return {bar(homes, 1), bar(shops, commercialShare), bar(industry, industrialShare)};
}

} // namespace bm
