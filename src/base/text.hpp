/// Cutting, joining and encoding texts, byte by byte. What must know about characters is in utf8.hpp.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

/// The first `count` bytes.
std::string left(std::string_view text, std::size_t count);

/// Without white space at either end.
std::string trim(std::string_view text);
std::string_view trimmedView(std::string_view text);

/// Every character of `separators` ends a field, and empty fields are kept: n separators give n + 1 fields.
std::vector<std::string> split(std::string_view text, std::string_view separators);
/// As `split`, without copying: the fields point into `text`.
std::vector<std::string_view> splitViews(std::string_view text, std::string_view separators);

std::string join(const std::vector<std::string>& fields, std::string_view separator);

bool contains(std::string_view text, std::string_view part);
std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);

/// These change the letters A to Z only.
std::string lowerCase(std::string_view text);
std::string upperCase(std::string_view text);

/// Encodes a form value: line feeds become CR LF, blanks "+", and all else but letters and digits "%XX".
std::string urlEncode(std::string_view text);

} // namespace bm
