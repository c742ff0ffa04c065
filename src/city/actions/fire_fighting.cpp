#include "city/actions/fire_fighting.hpp"

#include "city/world/city.hpp"

namespace bm {

Income extinguishFire(City& city, TilePos anchor) {
    constexpr int firesPerGold = 5;
    constexpr int moneyPerFire = 10'000;

    city.map.edit(anchor).building.isOnFire = false;
    Counters& counters = city.gameStats.counters;
    ++counters.otherCityFires;
    const bool paysGold = ++counters.otherCityFiresToday % firesPerGold == 0;
    const Income reward = paysGold ? Income{.gold = 1} : Income{.money = moneyPerFire};

    city.gameStats.wallet.add(Currency::Money, reward.money);
    city.gameStats.wallet.add(Currency::Gold, reward.gold);
    city.feedback->play(Sound::Extinguish);
    city.feedback->play(Sound::Collect);
    return reward;
}

} // namespace bm
