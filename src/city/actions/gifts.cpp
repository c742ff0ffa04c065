#include "city/actions/gifts.hpp"

#include "city/state/game_stats.hpp"

namespace bm {

void collectBalloon(GameStats& gameStats) {
    ++gameStats.counters.collectFromBalloon;
    gameStats.wallet.add(Currency::Gold, goldPerBalloon);
}

bool secureCity(GameStats& gameStats, const std::string& email) {
    const bool isFirst = gameStats.account.email.empty();
    if (isFirst) gameStats.wallet.add(Currency::Gold, goldForSecuring);
    gameStats.account.email = email;
    ++gameStats.counters.otherDeeds;
    return isFirst;
}

bool payCredit(GameStats& gameStats, Currency currency, std::int64_t amount) {
    if (amount <= 0) return false;
    gameStats.wallet.add(currency, amount);
    ++gameStats.counters.otherDeeds;
    return true;
}

} // namespace bm
