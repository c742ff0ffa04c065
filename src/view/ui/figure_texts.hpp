/// Amounts as the screens write them. As with `comma_value`, the number 0 is left out: no money is a bare "$".
#pragma once

#include "base/enum_array.hpp"
#include "base/language.hpp"
#include "city/catalogue/building_kinds.hpp"
#include "city/state/currency.hpp"

#include <string>
#include <string_view>

namespace bm {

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

/// "12%", and also "0%".
inline std::string percentText(int percent) {
    return std::to_string(percent) + "%";
}

} // namespace bm
