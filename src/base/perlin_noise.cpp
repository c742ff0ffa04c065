#include "base/perlin_noise.hpp"

#include "base/numbers.hpp"
#include "base/random.hpp"

#include <stb_perlin.h>

namespace bm {

void PerlinNoise::reseed(std::uint64_t seed) {
    constexpr double period = 256;
    Random random(seed);
    offsetX_ = random.real(0, period);
    offsetY_ = random.real(0, period);
    slice_ = random.real(0, period);
}

double PerlinNoise::at(double x, double y) const {
    constexpr float lacunarity = 2;
    constexpr float gain = 0.5;
    const float value = stb_perlin_fbm_noise3(static_cast<float>(offsetX_ + x / shape_.wavelength),
                                              static_cast<float>(offsetY_ + y / shape_.wavelength),
                                              static_cast<float>(slice_), lacunarity, gain, shape_.octaves);
    return mclamp(value, -1.0, 1.0);
}

} // namespace bm
