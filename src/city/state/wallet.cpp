#include "city/state/wallet.hpp"

#include <algorithm>
#include <cmath>

namespace bm {
namespace {

/// Far above any saved amount, yet low enough that a sum of two cannot overflow.
constexpr std::int64_t largestAmount = 1'000'000'000'000'000'000;

std::int64_t plus(std::int64_t amount, double change) {
    if (std::isnan(change)) return amount;
    const double limit = static_cast<double>(largestAmount);
    const auto wholeChange = static_cast<std::int64_t>(std::clamp(std::floor(change), -limit, limit));
    return std::clamp<std::int64_t>(amount + wholeChange, 0, largestAmount);
}

} // namespace

void Wallet::setMoney(double amount) {
    money_ = plus(0, amount);
}

void Wallet::setGold(double amount) {
    gold_ = plus(0, amount);
}

void Wallet::addMoney(double change) {
    money_ = plus(money_, change);
}

void Wallet::addGold(double change) {
    gold_ = plus(gold_, change);
}

bool Wallet::canAfford(double money, double gold) const {
    return static_cast<double>(money_) >= money && static_cast<double>(gold_) >= gold;
}

} // namespace bm
