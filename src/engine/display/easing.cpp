#include "engine/display/easing.hpp"

#include <cmath>
#include <numbers>

namespace bm::easing {

namespace {

using std::numbers::pi;

/// The same curve, run backwards.
double mirrored(Easing in, double t) {
    return 1 - in(1 - t);
}

} // namespace

// clang-format off
double linear(double t)         { return t; }
double continuousLoop(double t) { return t < 0.5 ? 2 * t : 2 - 2 * t; }
double inSine(double t)         { return t >= 1 ? 1 : 1 - std::cos(t * pi / 2); }
double outSine(double t)        { return std::sin(t * pi / 2); }
double inOutSine(double t)      { return t >= 1 ? 1 : (1 - std::cos(t * pi)) / 2; }
double inQuad(double t)         { return t * t; }
double outQuad(double t)        { return mirrored(inQuad, t); }
double inCubic(double t)        { return t * t * t; }
double outCubic(double t)       { return mirrored(inCubic, t); }
double inQuart(double t)        { return t * t * t * t; }
double outQuint(double t)       { return 1 - std::pow(1 - t, 5); }
double inExpo(double t)         { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
double outBack(double t)        { return mirrored(inBack, t); }
// clang-format on

double inBack(double t) {
    constexpr double overshoot = 1.70158;
    return t * t * (t + overshoot * (t - 1));
}

} // namespace bm::easing
