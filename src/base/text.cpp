#include "base/text.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

constexpr std::string_view whiteSpace = " \t\n\v\f\r";

constexpr bool isLower(char letter) {
    return letter >= 'a' && letter <= 'z';
}

constexpr bool isUpper(char letter) {
    return letter >= 'A' && letter <= 'Z';
}

constexpr bool isLetterOrDigit(char letter) {
    return isLower(letter) || isUpper(letter) || (letter >= '0' && letter <= '9');
}

} // namespace

std::string left(std::string_view text, std::size_t count) {
    return std::string(text.substr(0, count));
}

std::string trim(std::string_view text) {
    return std::string(trimmedView(text));
}

std::string_view trimmedView(std::string_view text) {
    const std::size_t first = text.find_first_not_of(whiteSpace);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(whiteSpace) - first + 1);
}

std::vector<std::string> split(std::string_view text, std::string_view separators) {
    const std::vector<std::string_view> fields = splitViews(text, separators);
    return {fields.begin(), fields.end()};
}

std::vector<std::string_view> splitViews(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> fields;
    while (true) {
        const std::size_t end = text.find_first_of(separators);
        fields.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return fields;
        text.remove_prefix(end + 1);
    }
}

std::string join(const std::vector<std::string>& fields, std::string_view separator) {
    std::string joined;
    for (std::size_t i = 0; i < fields.size(); ++i) {
        if (i > 0) joined += separator;
        joined += fields[i];
    }
    return joined;
}

bool contains(std::string_view text, std::string_view part) {
    return text.find(part) != std::string_view::npos;
}

std::string replaceAll(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    while (!from.empty()) {
        const std::size_t at = text.find(from);
        if (at == std::string_view::npos) break;
        result.append(text.substr(0, at)).append(to);
        text.remove_prefix(at + from.size());
    }
    return result.append(text);
}

std::string lowerCase(std::string_view text) {
    std::string result(text);
    for (char& letter : result) {
        if (isUpper(letter)) letter += 'a' - 'A';
    }
    return result;
}

std::string upperCase(std::string_view text) {
    std::string result(text);
    for (char& letter : result) {
        if (isLower(letter)) letter -= 'a' - 'A';
    }
    return result;
}

std::string urlEncode(std::string_view text) {
    std::string encoded;
    for (const char byte : replaceAll(text, "\n", "\r\n")) {
        if (isLetterOrDigit(byte)) {
            encoded += byte;
        } else if (byte == ' ') {
            encoded += '+';
        } else {
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(byte));
        }
    }
    return encoded;
}

} // namespace bm
