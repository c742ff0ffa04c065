/// The game's dice: the same seed gives the same rolls on every machine.
#pragma once

#include <cstdint>
#include <iterator>
#include <utility>

namespace bm {

class Random {
public:
    explicit Random(std::uint64_t seed = 1) : state_(seed) {}

    void reseed(std::uint64_t seed) { state_ = seed; }

    /// 64 random bits; also the way to seed another generator.
    std::uint64_t next();

    /// A whole number from `low` to `high`, both included; `low` when the bounds cross.
    int between(int low, int high);

    /// A number from 0 up to, but not including, 1.
    double unit();

    /// A number from `low` up to `high`.
    double real(double low, double high) { return low + (high - low) * unit(); }

    bool chance(double probability) { return unit() < probability; }
    bool oneIn(int count) { return between(1, count) == 1; }

    /// One element of an array, vector or span, which must not be empty.
    template <typename List>
    decltype(auto) pick(List& list) {
        return list[between(0, static_cast<int>(std::size(list)) - 1)];
    }

    template <typename List>
    void shuffle(List& list) {
        for (int i = static_cast<int>(std::size(list)) - 1; i > 0; --i) std::swap(list[i], list[between(0, i)]);
    }

private:
    std::uint64_t state_;
};

} // namespace bm
