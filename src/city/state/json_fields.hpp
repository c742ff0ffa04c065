/// Lenient reading of records from files and replies: what cannot be read as the wanted kind counts as missing.
/// This header brings in the JSON library, so only source files include it.
#pragma once

#include "engine/system/json.hpp"

#include <optional>
#include <string>
#include <string_view>

namespace bm {

/// Null when `record` is not an object or lacks the key.
const Json& member(const Json& record, std::string_view key);

/// A finite number, which may be written as text.
std::optional<double> asNumber(const Json&);
/// True or false, or a number, of which 0 is false.
std::optional<bool> asFlag(const Json&);
std::optional<std::string> asText(const Json&);
/// A text, or a number as its text.
std::optional<std::string> asTextOrNumber(const Json&);
/// An empty list for anything that is not an array.
const Json::array_t& asList(const Json&);

} // namespace bm
