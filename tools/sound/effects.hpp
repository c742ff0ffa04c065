/// The sound effects and the rain.
#pragma once

#include "synth.hpp"

#include <span>

namespace bm::sound {

struct Effect {
    const char* name;
    double seconds;
    double peakDecibels; ///< Lower for the sounds that are heard most often.
    void (*play)(Synth&);
};

std::span<const Effect> effects();
Wave record(const Effect& effect);

/// Four turns of the loop outlast a shower of one minute.
constexpr double rainSeconds = 16;
Wave recordRain();

} // namespace bm::sound
