/// Reads the gettext ".po" files that hold the translations.
#pragma once

#include "base/text_key.hpp"

#include <string>
#include <string_view>
#include <unordered_map>

namespace bm {

/// From the `tableKey` of an English text to its translation, which is empty where the translator has not given one.
using TranslationTable = std::unordered_map<std::string, std::string>;

std::string tableKey(const TextKey& key);

/// An entry marked "fuzzy" counts as not translated. Lines that make no sense are skipped.
TranslationTable parsePoFile(std::string_view text);

} // namespace bm
