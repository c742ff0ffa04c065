/// Arrays indexed by an enum whose values count up from 0 and end in `Count`.
#pragma once

#include <array>
#include <cstddef>
#include <optional>

namespace bm {

template <typename Enum>
constexpr std::size_t enumCount = static_cast<std::size_t>(Enum::Count);

/// Every value in order: `for (Resource resource : enumValues<Resource>())`.
template <typename Enum>
constexpr std::array<Enum, enumCount<Enum>> enumValues() {
    std::array<Enum, enumCount<Enum>> all{};
    for (std::size_t i = 0; i < all.size(); ++i) all[i] = static_cast<Enum>(i);
    return all;
}

/// An aggregate, so that a table reads `constexpr EnumArray<Resource, int> prices{3, 3, 3, 3};`.
template <typename Enum, typename T>
struct EnumArray {
    std::array<T, enumCount<Enum>> values{};

    constexpr T& operator[](Enum key) { return values[static_cast<std::size_t>(key)]; }
    constexpr const T& operator[](Enum key) const { return values[static_cast<std::size_t>(key)]; }

    /// The first key that holds `value`: a table of names, read backwards.
    template <typename Value>
    constexpr std::optional<Enum> keyOf(const Value& value) const {
        for (std::size_t i = 0; i < values.size(); ++i) {
            if (values[i] == value) return static_cast<Enum>(i);
        }
        return std::nullopt;
    }

    constexpr void fill(const T& value) { values.fill(value); }
    static constexpr std::size_t size() { return enumCount<Enum>; }

    constexpr auto begin() { return values.begin(); }
    constexpr auto end() { return values.end(); }
    constexpr auto begin() const { return values.begin(); }
    constexpr auto end() const { return values.end(); }

    bool operator==(const EnumArray&) const = default;
};

} // namespace bm
