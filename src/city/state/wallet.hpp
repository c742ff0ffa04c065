/// The player's two currencies.
#pragma once

#include "city/state/currency.hpp"

#include <concepts>
#include <cstdint>

namespace bm {

/// Money and gold: whole amounts that never go below 0. Whoever spends tests first that the player can afford it.
class Wallet {
public:
    static constexpr std::int64_t startMoney = 2'000'000;
    static constexpr std::int64_t startGold = 50;
    /// The most that a saved city holds.
    static constexpr std::int64_t maxSavedMoney = 1'000'000'000'000'000;
    static constexpr std::int64_t maxSavedGold = 10'000'000;

    std::int64_t getMoney() const { return money_; }
    std::int64_t getGold() const { return gold_; }
    std::int64_t get(Currency currency) const { return currency == Currency::Gold ? gold_ : money_; }

    void setMoney(std::int64_t amount);
    void setGold(std::int64_t amount);
    /// Earns the change or, below 0, spends it.
    void add(Currency currency, std::int64_t change);
    /// Whoever works out a fraction rounds it, up or down.
    void add(Currency currency, std::floating_point auto change) = delete;

private:
    std::int64_t money_ = startMoney;
    std::int64_t gold_ = startGold;
};

} // namespace bm
