/// The standard easing curves. Each maps the share of time that has passed, 0 to 1, to the share of the way.
#pragma once

namespace bm {

using Easing = double (*)(double);

namespace easing {

double linear(double t);
/// There and back: the whole way at half time, and home again at the end.
double continuousLoop(double t);
double inSine(double t), outSine(double t), inOutSine(double t);
double inQuad(double t), outQuad(double t), inOutQuad(double t);
double inCubic(double t), outCubic(double t), inOutCubic(double t);
double inQuart(double t), outQuart(double t);
double inQuint(double t), outQuint(double t);
double inExpo(double t), outExpo(double t);
double inBack(double t), outBack(double t);
double outElastic(double t);
double outBounce(double t);

} // namespace easing
} // namespace bm
