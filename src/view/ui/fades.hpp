/// Changes of alpha that take over from whatever tweens the object was in.
#pragma once

#include "engine/display/display_object.hpp"

namespace bm {

inline void snapAlpha(const DisplayObject& object, double alpha) {
    object.cancelTweens();
    object.setAlpha(alpha);
}

/// At once if `ms` is 0.
inline void fadeTo(const DisplayObject& object, double alpha, double ms) {
    if (ms <= 0) return snapAlpha(object, alpha);
    object.cancelTweens();
    object.tweenTo({.alpha = alpha}, {.time = ms});
}

/// From nothing.
inline void fadeInAnew(const DisplayObject& object, double ms) {
    snapAlpha(object, 0);
    object.fadeIn(ms);
}

} // namespace bm
