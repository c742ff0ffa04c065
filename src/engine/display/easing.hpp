/// The standard easing curves. Each maps the share of time that has passed, 0 to 1, to the share of the way.
#pragma once

namespace bm {

using Easing = double (*)(double);

namespace easing {

double linear(double t);
/// There and back: the whole way at half time, and home again at the end.
double continuousLoop(double t);
double inSine(double t), outSine(double t), inOutSine(double t);
double inQuad(double t), outQuad(double t);
double inCubic(double t), outCubic(double t);
double inQuart(double t);
double outQuint(double t);
double inExpo(double t);
double inBack(double t), outBack(double t);

} // namespace easing
} // namespace bm
