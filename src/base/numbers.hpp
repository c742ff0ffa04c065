/// Rounding, clamping and converting numbers, and their plain text forms, none of which depend on the locale.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

/// The lower bound is tested first, so it wins when the bounds cross (where std::clamp is undefined).
/// For a single bound, use std::min or std::max.
template <typename Value, typename Low, typename High>
constexpr auto mclamp(Value value, Low low, High high) {
    using Result = decltype(value + low + high);
    if (value <= low) return static_cast<Result>(low);
    if (value >= high) return static_cast<Result>(high);
    return static_cast<Result>(value);
}

/// The nearest whole number, with halves going up: -2.5 gives -2.
double roundHalfUp(double value);

/// The value as it reads back after being written with so many decimals.
double roundToDecimals(double value, int decimals);

/// The remainder with the sign of the divisor; 0 for a divisor of 0.
double floorMod(double value, double divisor);

/// The quotient, or `fallback` for a divisor of 0.
constexpr double divideOr(double value, double divisor, double fallback = 0) {
    return divisor == 0 ? fallback : value / divisor;
}

// Conversions that are defined for every double: NaN gives 0, and what is out of range the nearest limit.
int floorToInt(double value);
int ceilToInt(double value);
int roundToInt(double value); ///< halves up
std::int64_t floorToInt64(double value);
std::int64_t roundToInt64(double value); ///< halves up

/// A finite decimal number that fills the whole text, blanks around it aside: "12x" and "nan" are not numbers.
std::optional<double> parseNumber(std::string_view text);

/// As `parseNumber`, for a number without a fraction that fits an int.
std::optional<int> parseInt(std::string_view text);

/// A whole number without ".0" or exponent; any other with up to 14 significant digits.
std::string numberText(double value);

/// `fixedText(2.5, 2)` is "2.50".
std::string fixedText(double value, int decimals);

} // namespace bm
