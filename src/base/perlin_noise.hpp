/// Smooth two-dimensional noise, for terrain.
#pragma once

#include <cstdint>

namespace bm {

class PerlinNoise {
public:
    struct Shape {
        /// About how many units lie between one hill and the next.
        double wavelength = 32;
        /// Each further octave adds detail of half the size and half the height.
        int octaves = 3;
    };

    explicit PerlinNoise(std::uint64_t seed = 1) { reseed(seed); }
    PerlinNoise(std::uint64_t seed, Shape shape) : shape_(shape) { reseed(seed); }

    void reseed(std::uint64_t seed);

    /// From -1 to 1. Whole-number points are nothing special: they do not lie on the lattice, where noise is 0.
    double at(double x, double y) const;

private:
    Shape shape_;
    // A seed chooses a slice through three-dimensional noise, and a place on it.
    double offsetX_ = 0;
    double offsetY_ = 0;
    double slice_ = 0;
};

} // namespace bm
