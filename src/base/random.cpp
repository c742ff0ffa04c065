#include "base/random.hpp"

namespace bm {

// SplitMix64. The standard distributions are avoided because their results differ from library to library.
std::uint64_t Random::next() {
    std::uint64_t bits = state_ += 0x9e3779b97f4a7c15;
    bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
    bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
    return bits ^ (bits >> 31);
}

int Random::between(int low, int high) {
    if (high <= low) return low;
    const auto choices = static_cast<std::uint64_t>(std::int64_t{high} - low + 1);
    return static_cast<int>(low + static_cast<std::int64_t>(next() % choices));
}

double Random::unit() {
    return static_cast<double>(next() >> 11) * 0x1p-53;
}

} // namespace bm
