/// Amounts as the screens write them. As with `comma_value`, the number 0 is left out: no money is a bare "$".
#pragma once

#include "base/language.hpp"
#include "city/state/currency.hpp"

#include <string>
#include <string_view>

namespace bm {

/// "$12.5k"
std::string moneyText(const Language& language, auto money) {
    return "$" + language.comma_value(static_cast<double>(money));
}

/// "12 gold", for a number and an English word.
std::string amountText(const Language& language, auto amount, std::string_view word) {
    return language.comma_value(static_cast<double>(amount)) + " " + language.translate(word);
}

/// "$12.5k" or "12 gold"
std::string currencyText(const Language& language, auto amount, Currency currency) {
    return currency == Currency::Gold ? amountText(language, amount, "gold") : moneyText(language, amount);
}

/// "12%", and also "0%".
inline std::string percentText(int percent) {
    return std::to_string(percent) + "%";
}

} // namespace bm
