/// The player's two currencies.
#pragma once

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

    /// Amounts and changes are rounded down, so a change of -2.1 takes 3.
    void setMoney(double amount);
    void setGold(double amount);
    void addMoney(double change);
    void addGold(double change);

    bool canAfford(double money, double gold = 0) const;

private:
    std::int64_t money_ = startMoney;
    std::int64_t gold_ = startGold;
};

} // namespace bm
