/// Amounts as the screens write them. Unless it says otherwise, the number 0 is left out, as with `comma_value`: no
/// money is a bare "$".
#pragma once

#include "base/enum_array.hpp"
#include "base/language.hpp"
#include "city/catalogue/building_kinds.hpp"
#include "city/state/currency.hpp"

#include <string>
#include <string_view>

namespace bm {

/// "12.5k", and also "0", for a figure that stands alone.
std::string countText(const Language& language, auto count) {
    return count == 0 ? "0" : language.comma_value(static_cast<double>(count));
}

/// "$12.5k"
std::string moneyText(const Language& language, auto money) {
    return "$" + language.comma_value(static_cast<double>(money));
}

/// "12 gold"
std::string goldText(const Language& language, auto gold) {
    return language.translate("<> gold", language.comma_value(static_cast<double>(gold)));
}

/// "500 water"
std::string resourceText(const Language& language, auto amount, Resource resource) {
    // translatable
    constexpr EnumArray<Resource, std::string_view> amounts{"<> power", "<> water", "<> food", "<> trash"};
    return language.translate(amounts[resource], language.comma_value(static_cast<double>(amount)));
}

/// "$12.5k" or "12 gold"
std::string currencyText(const Language& language, auto amount, Currency currency) {
    return currency == Currency::Gold ? goldText(language, amount) : moneyText(language, amount);
}

/// What the player has: "$12.5k" or "12 gold", and also "$0" and "0 gold".
std::string fundsText(const Language& language, auto funds, Currency currency) {
    const std::string number = countText(language, funds);
    return currency == Currency::Gold ? language.translate("<> gold", number) : "$" + number;
}

/// "12%", and also "0%".
inline std::string percentText(int percent) {
    return std::to_string(percent) + "%";
}

} // namespace bm
