#include "city/state/wallet.hpp"

#include <algorithm>

namespace bm {
namespace {

/// Far above any saved amount, yet low enough that a sum of two cannot overflow.
constexpr std::int64_t largestAmount = 1'000'000'000'000'000'000;

std::int64_t plus(std::int64_t amount, std::int64_t change) {
    return std::clamp<std::int64_t>(amount + std::clamp(change, -largestAmount, largestAmount), 0, largestAmount);
}

} // namespace

void Wallet::setMoney(std::int64_t amount) {
    money_ = plus(0, amount);
}

void Wallet::setGold(std::int64_t amount) {
    gold_ = plus(0, amount);
}

void Wallet::add(Currency currency, std::int64_t change) {
    std::int64_t& amount = currency == Currency::Gold ? gold_ : money_;
    amount = plus(amount, change);
}

} // namespace bm
