#include "city/state/json_fields.hpp"

#include "base/numbers.hpp"

#include <cmath>

namespace bm {

const Json& member(const Json& record, std::string_view key) {
    static const Json missing;
    const auto found = record.find(key);
    return found == record.end() ? missing : *found;
}

std::optional<double> asNumber(const Json& value) {
    if (value.is_string()) return parseNumber(value.get_ref<const std::string&>());
    if (value.is_number() && std::isfinite(value.get<double>())) return value.get<double>();
    return std::nullopt;
}

std::optional<bool> asFlag(const Json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (const auto number = asNumber(value)) return *number != 0;
    return std::nullopt;
}

std::optional<std::string> asText(const Json& value) {
    if (value.is_string()) return value.get<std::string>();
    return std::nullopt;
}

std::optional<std::string> asTextOrNumber(const Json& value) {
    // An account id may have more digits than a double holds.
    if (value.is_number_integer()) return value.dump();
    if (value.is_number_float()) return numberText(value.get<double>());
    return asText(value);
}

const Json::array_t& asList(const Json& value) {
    static const Json::array_t empty;
    return value.is_array() ? value.get_ref<const Json::array_t&>() : empty;
}

} // namespace bm
