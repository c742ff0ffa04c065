/// Texts as characters. A byte that is not valid UTF-8 counts as one character, U+FFFD.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace bm::utf8 {

std::u32string decode(std::string_view text);
std::string encode(std::u32string_view codePoints);

/// The bytes of each character; they point into `text`.
std::vector<std::string_view> characters(std::string_view text);

std::size_t length(std::string_view text);

/// The first `count` characters.
std::string left(std::string_view text, std::size_t count);

/// These change the letters of every script.
std::string lowerCase(std::string_view text);
std::string upperCase(std::string_view text);

/// Whether nothing of it can be seen, as of a space or of what only changes the character before it.
bool isBlank(std::string_view text);

/// Whether more than 40 % of the characters are Chinese or Japanese, so that a line may break anywhere.
bool breaksAnywhere(std::string_view text);

} // namespace bm::utf8
