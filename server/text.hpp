/// The text forms of the protocol: ids, addresses, digests and times.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace bm::server {

/// One to 64 ASCII letters, digits, "-" and "_".
bool isCityId(std::string_view text);

/// The same rule as the game's e-mail dialog. It leaves no room for a line break, so an address is safe in a header.
bool isEmailAddress(std::string_view text);

/// 32 lower-case hexadecimal digits.
std::string md5Hex(std::string_view text);

/// The form in which texts that differ only by case, in any script, are equal.
std::string foldCase(const std::string& text);

/// "YYYY-MM-DD HH:MM:SS" in the server's time zone.
std::string localTimeText(std::int64_t time);

/// Cuts the first piece and its separator off `text`, and returns the piece.
std::string_view takeUntil(std::string_view& text, char separator);

} // namespace bm::server
