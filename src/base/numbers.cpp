#include "base/numbers.hpp"

#include "base/text.hpp"

#include <fmt/core.h>

#include <charconv>
#include <cmath>
#include <limits>
#include <system_error>

namespace bm {
namespace {

template <typename Integer>
Integer saturate(double whole) {
    using Limits = std::numeric_limits<Integer>;
    if (std::isnan(whole)) return 0;
    if (whole <= static_cast<double>(Limits::min())) return Limits::min();
    if (whole >= static_cast<double>(Limits::max())) return Limits::max();
    return static_cast<Integer>(whole);
}

} // namespace

double roundHalfUp(double value) {
    return std::floor(value + 0.5);
}

double roundToDecimals(double value, int decimals) {
    return parseNumber(fixedText(value, decimals)).value_or(value);
}

double floorMod(double value, double divisor) {
    return divisor == 0 ? 0 : value - std::floor(value / divisor) * divisor;
}

int floorToInt(double value) {
    return saturate<int>(std::floor(value));
}

int ceilToInt(double value) {
    return saturate<int>(std::ceil(value));
}

int roundToInt(double value) {
    return saturate<int>(roundHalfUp(value));
}

std::int64_t floorToInt64(double value) {
    return saturate<std::int64_t>(std::floor(value));
}

std::int64_t roundToInt64(double value) {
    return saturate<std::int64_t>(roundHalfUp(value));
}

std::optional<double> parseNumber(std::string_view text) {
    text = trimmedView(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    const char* const end = text.data() + text.size();
    double value = 0;
    const auto [stop, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc{} || stop != end || !std::isfinite(value)) return std::nullopt;
    return value;
}

std::optional<int> parseInt(std::string_view text) {
    const std::optional<double> number = parseNumber(text);
    if (!number || floorToInt(*number) != *number) return std::nullopt;
    return floorToInt(*number);
}

std::string numberText(double value) {
    if (value == 0) return "0"; // never "-0"
    return value == std::floor(value) ? fixedText(value, 0) : fmt::format("{:.14g}", value);
}

std::string fixedText(double value, int decimals) {
    return fmt::format("{:.{}f}", value, decimals);
}

} // namespace bm
