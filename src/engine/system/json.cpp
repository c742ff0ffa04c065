/*
 * Weighs a text's size and nesting before the parser builds anything from it, then parses without
 * exceptions, so that a caller holds either a whole value of bounded depth or nothing.
 */
#include "engine/system/json.hpp"

#include <utility>

namespace bm {
namespace {

bool isTooDeep(std::string_view text) {
    int depth = 0;
    bool inString = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter == '"') {
            inString = !inString;
        } else if (inString) {
            // The escaped letter is skipped, so that in "a\"[" the inner quote does not end the
            // string and the bracket is not counted.
            if (letter == '\\') ++i;
        } else if (letter == '[' || letter == '{') {
            if (++depth > maxJsonDepth) return true;
        } else if (letter == ']' || letter == '}') {
            --depth;
        }
    }
    return false;
}

} // namespace

std::optional<Json> parseJson(std::string_view text) {
    if (text.size() > maxJsonBytes || isTooDeep(text)) return std::nullopt;
    Json value = Json::parse(text, nullptr, /*allow_exceptions=*/false);
    if (value.is_discarded()) return std::nullopt;
    return std::optional<Json>(std::in_place, std::move(value));
}

std::string jsonText(const Json& value) {
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

} // namespace bm
