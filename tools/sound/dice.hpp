/// Chance that comes out the same on every run and with every standard library.
#pragma once

#include <random>

namespace bm::sound {

class Dice {
public:
    double between(double low, double high) { return low + (high - low) * engine_() / std::mt19937::max(); }

private:
    std::mt19937 engine_;
};

} // namespace bm::sound
