#include "city/actions/gifts.hpp"

#include "city/state/game_stats.hpp"

namespace bm {

void collectBalloon(GameStats& gameStats) {
    ++gameStats.counters.collectFromBalloon;
    gameStats.wallet.addGold(goldPerBalloon);
}

bool secureCity(GameStats& gameStats, const std::string& email) {
    const bool isFirst = gameStats.account.email.empty();
    if (isFirst) gameStats.wallet.addGold(goldForSecuring);
    gameStats.account.email = email;
    return isFirst;
}

bool payCredit(GameStats& gameStats, Currency currency, std::int64_t amount) {
    if (amount <= 0) return false;
    const auto change = static_cast<double>(amount);
    currency == Currency::Money ? gameStats.wallet.addMoney(change) : gameStats.wallet.addGold(change);
    return true;
}

} // namespace bm
