#include "base/utf8.hpp"

#include <utf8proc.h>

#include <algorithm>

namespace bm::utf8 {
namespace {

constexpr char32_t replacementCharacter = 0xFFFD;

struct Character {
    char32_t codePoint;
    std::string_view bytes;
};

/// Takes the first character off a text that is not empty.
Character takeFirst(std::string_view& text) {
    utf8proc_int32_t codePoint = 0;
    const auto size = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                                       static_cast<utf8proc_ssize_t>(text.size()), &codePoint);
    const Character first = size > 0 ? Character{static_cast<char32_t>(codePoint), text.substr(0, size)}
                                     : Character{replacementCharacter, text.substr(0, 1)};
    text.remove_prefix(first.bytes.size());
    return first;
}

std::string mapped(std::string_view text, utf8proc_int32_t (*change)(utf8proc_int32_t)) {
    std::u32string codePoints = decode(text);
    for (char32_t& codePoint : codePoints) codePoint = change(static_cast<utf8proc_int32_t>(codePoint));
    return encode(codePoints);
}

bool isInvisible(char32_t codePoint) {
    const utf8proc_property_t* property = utf8proc_get_property(static_cast<utf8proc_int32_t>(codePoint));
    return property->ignorable || property->category == UTF8PROC_CATEGORY_ZS;
}

bool isChineseOrJapanese(char32_t codePoint) {
    const bool ideograph = codePoint >= 0x4E00 && codePoint <= 0x9FFF;
    const bool kana = codePoint >= 0x3040 && codePoint <= 0x30FF;
    return ideograph || kana;
}

} // namespace

std::u32string decode(std::string_view text) {
    std::u32string codePoints;
    while (!text.empty()) codePoints += takeFirst(text).codePoint;
    return codePoints;
}

std::string encode(std::u32string_view codePoints) {
    std::string text;
    for (const char32_t codePoint : codePoints) {
        utf8proc_uint8_t bytes[4];
        text.append(bytes, bytes + utf8proc_encode_char(static_cast<utf8proc_int32_t>(codePoint), bytes));
    }
    return text;
}

std::vector<std::string_view> characters(std::string_view text) {
    std::vector<std::string_view> all;
    while (!text.empty()) all.push_back(takeFirst(text).bytes);
    return all;
}

std::size_t length(std::string_view text) {
    return decode(text).size();
}

std::string left(std::string_view text, std::size_t count) {
    std::string kept;
    for (; count > 0 && !text.empty(); --count) kept += takeFirst(text).bytes;
    return kept;
}

std::string lowerCase(std::string_view text) {
    return mapped(text, utf8proc_tolower);
}

std::string upperCase(std::string_view text) {
    return mapped(text, utf8proc_toupper);
}

bool isBlank(std::string_view text) {
    return std::ranges::all_of(decode(text), isInvisible);
}

bool breaksAnywhere(std::string_view text) {
    const std::u32string codePoints = decode(text);
    const std::size_t cjkCount = std::count_if(codePoints.begin(), codePoints.end(), isChineseOrJapanese);
    return cjkCount * 100 > codePoints.size() * 40;
}

} // namespace bm::utf8
