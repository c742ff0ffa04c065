/// An English text of the game, as its translations know it.
#pragma once

#include <concepts>
#include <string_view>

namespace bm {

/// Any text converts to its key. Where one English word stands for two things, the second names its meaning, so that
/// other languages can tell them apart: `translate("water")`, but `translate({"water", "by boat"})`. In a table, write
/// `TextKey{"water", "by boat"}`.
struct TextKey {
    template <std::convertible_to<std::string_view> Text>
    constexpr TextKey(const Text& english, std::string_view sense = {}) : text(english), meaning(sense) {}

    std::string_view text;
    std::string_view meaning;
};

} // namespace bm
