#include "city/catalogue/levels.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

// The first levels come within minutes; level 10 asks for about 6,000 and level 30 for about 155,000.
constexpr double xpPerLevel = 100;
constexpr double curveWeight = 8.7;
constexpr double curveExponent = 2.9;
constexpr double outOfReach = 1e33;

} // namespace

double xpToLeaveLevel(int level) {
    if (level < 1) return 0;
    if (level >= maxLevel) return outOfReach;
    const double xp = xpPerLevel * level + curveWeight * (std::pow(level, curveExponent) - 1);
    return std::round(xp / 10) * 10;
}

double levelProgress(int level, double xp) {
    level = std::clamp(level, 1, maxLevel);
    const double start = xpToLeaveLevel(level - 1);
    return std::clamp((xp - start) / (xpToLeaveLevel(level) - start), 0.0, 1.0);
}

} // namespace bm
