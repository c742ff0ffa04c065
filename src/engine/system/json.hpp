/// JSON from files and the network, read so that no text can do harm. Slow to compile: include it from sources only.
#pragma once

#include <nlohmann/json.hpp>

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

using Json = nlohmann::json;

constexpr std::size_t maxJsonBytes = 32 << 20;
/// Copying, comparing and writing a value all recurse, so a deeper one could overflow the stack.
constexpr int maxJsonDepth = 64;

/// Nothing when the text is not JSON, or too long or too deep. Never throws.
std::optional<Json> parseJson(std::string_view text);

/// The compact text of a value. Invalid UTF-8 in it is replaced, where `dump` would throw.
std::string jsonText(const Json& value);

} // namespace bm
