/// The set of sides on which a tile connects to its neighbours.
#pragma once

#include "city/world/pieces.hpp"

#include <bit>
#include <initializer_list>

namespace bm {

class NeighbourMask {
public:
    constexpr NeighbourMask(std::initializer_list<Side> sides = {}) {
        for (const Side side : sides) add(side);
    }

    constexpr void add(Side side) { bits_ |= bitOf(side); }
    constexpr bool has(Side side) const { return (bits_ & bitOf(side)) != 0; }
    constexpr int count() const { return std::popcount(bits_); }
    constexpr bool isStraight() const { return count() == 2 && has(opposite(first())); }

    /// The first side in the set, going clockwise from up.
    constexpr Side first() const { return firstWhere(true); }
    constexpr Side firstMissing() const { return firstWhere(false); }

    /// The sum of up 1, down 2, left 4 and right 8.
    constexpr unsigned bits() const { return bits_; }

    constexpr bool operator==(const NeighbourMask&) const = default;

private:
    static constexpr unsigned bitOf(Side side) {
        constexpr unsigned sideBits[] = {1, 8, 2, 4};
        return sideBits[static_cast<int>(side)];
    }

    constexpr Side firstWhere(bool connected) const {
        for (const Side side : allSides) {
            if (has(side) == connected) return side;
        }
        return Side::Up;
    }

    unsigned bits_ = 0;
};

} // namespace bm
