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
double inThenOut(Easing in, double t) {
    return t < 0.5 ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

} // namespace

// clang-format off
double linear(double t)         { return t; }
double continuousLoop(double t) { return t < 0.5 ? 2 * t : 2 - 2 * t; }
double inSine(double t)         { return t >= 1 ? 1 : 1 - std::cos(t * pi / 2); }
double outSine(double t)        { return std::sin(t * pi / 2); }
double inOutSine(double t)      { return inThenOut(inSine, t); }
double inQuad(double t)         { return t * t; }
double outQuad(double t)        { return mirrored(inQuad, t); }
double inOutQuad(double t)      { return inThenOut(inQuad, t); }
double inCubic(double t)        { return t * t * t; }
double outCubic(double t)       { return mirrored(inCubic, t); }
double inOutCubic(double t)     { return inThenOut(inCubic, t); }
double inQuart(double t)        { return t * t * t * t; }
double outQuart(double t)       { return mirrored(inQuart, t); }
double inQuint(double t)        { return t * t * t * t * t; }
double outQuint(double t)       { return mirrored(inQuint, t); }
double inExpo(double t)         { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
double outExpo(double t)        { return mirrored(inExpo, t); }
double outBack(double t)        { return mirrored(inBack, t); }
// clang-format on

double inBack(double t) {
    constexpr double overshoot = 1.70158;
    return t * t * (t + overshoot * (t - 1));
}

double outElastic(double t) {
    constexpr double period = 0.3;
    return t >= 1 ? 1 : 1 - std::exp2(-10 * t) * std::cos(t * 2 * pi / period);
}

double outBounce(double t) {
    // A fall, then three arcs of the same parabola.
    const double u = t * 2.75;
    const auto arc = [u](double middle, double depth) { return 1 - depth + (u - middle) * (u - middle); };
    if (u < 1) return u * u;
    if (u < 2) return arc(1.5, 1.0 / 4);
    if (u < 2.5) return arc(2.25, 1.0 / 16);
    return arc(2.625, 1.0 / 64);
}

} // namespace bm::easing
