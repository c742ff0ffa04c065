#include "city/state/unlocked_areas.hpp"

#include <algorithm>
#include <cstddef>

namespace bm {
namespace {

constexpr int side = UnlockedAreas::areasPerSide;

bool isArea(int areaX, int areaY) {
    return areaX >= 1 && areaX <= side && areaY >= 1 && areaY <= side;
}

std::size_t bitOf(int areaX, int areaY) {
    return static_cast<std::size_t>((areaX - 1) * side + areaY - 1);
}

} // namespace

UnlockedAreas::UnlockedAreas() {
    constexpr int middle = side / 2;
    for (int x = middle - 1; x <= middle + 2; ++x) {
        for (int y = middle - 1; y <= middle + 2; ++y) unlock(x, y);
    }
}

UnlockedAreas UnlockedAreas::allLocked() {
    UnlockedAreas areas;
    areas.open_.reset();
    return areas;
}

bool UnlockedAreas::isUnlocked(int areaX, int areaY) const {
    return isArea(areaX, areaY) && open_[bitOf(areaX, areaY)];
}

void UnlockedAreas::unlock(int areaX, int areaY) {
    if (isArea(areaX, areaY)) open_.set(bitOf(areaX, areaY));
}

int UnlockedAreas::countBought() const {
    return std::max(0, static_cast<int>(open_.count()) - startAreas);
}

} // namespace bm
