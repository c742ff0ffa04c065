#include "city/actions/fares.hpp"

#include "city/world/city.hpp"

#include <array>
#include <cstddef>

namespace bm {
namespace {

constexpr int levelsPerRaise = 25;

/// In the order of `Earner`.
constexpr std::array baseRewards{10, 10, 20, 20, 250, 1000, 5};
static_assert(baseRewards.size() == static_cast<std::size_t>(Earner::Count));

} // namespace

std::optional<int> Fares::collect(City& city, TilePos at, Earner vehicle) {
    GameStats& gameStats = city.gameStats;
    if (!gameStats.gates.myMap || !city.feedback->isShowing(at)) return {};

    if (!rewardMultiple_) rewardMultiple_ = gameStats.progress.level / levelsPerRaise + 1;
    const int amount = baseRewards[static_cast<std::size_t>(vehicle)] * *rewardMultiple_;
    gameStats.wallet.add(Currency::Money, amount);
    return amount;
}

} // namespace bm
