/*
 * Strikes are mixed into one stereo wave, each adding to what is already there. Tones, noise and
 * chimes all go through play, which shapes pitch, level and position frame by frame and asks a
 * source function for each raw sample.
 */
#include "synth.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace bm::sound {
namespace {

constexpr double pi = std::numbers::pi;
/// After this many decay times a strike is 70 dB down.
constexpr double audibleDecays = 8;

/// A two-pole state-variable filter, which stays stable while its frequency moves.
class SweptFilter {
public:
    double next(double input, double hertz, Filter filter) {
        constexpr double damping = 1.1;
        // The pitch must lie above 0 and below half the sample rate, where the tangent runs off to
        // infinity.
        const double gain = std::tan(pi * hertz / sampleRate);
        const double band = (bandState_ + gain * (input - lowState_)) / (1 + gain * (gain + damping));
        const double low = lowState_ + gain * band;
        bandState_ = 2 * band - bandState_;
        lowState_ = 2 * low - lowState_;
        // A narrow band lets little noise through; this evens the level out over all pitches.
        return (filter == Filter::LowPass ? low : band) / std::sqrt(gain);
    }

private:
    double bandState_ = 0;
    double lowState_ = 0;
};

} // namespace

void Synth::play(const Strike& strike, const std::function<double(double hertz)>& source) {
    // The squares of cosine and sine sum to one, so the power is the same at every position; the
    // centre gives 0.707 to each side.
    const double angle = (strike.pan + 1) * pi / 4;
    const std::size_t first = framesIn(strike.at);
    const std::size_t end = std::min(wave_.frames(), first + framesIn(strike.attack + audibleDecays * strike.decay));
    for (std::size_t frame = first; frame < end; ++frame) {
        const double time = static_cast<double>(frame - first) / sampleRate;
        const double envelope =
            time < strike.attack ? time / strike.attack : std::exp((strike.attack - time) / strike.decay);
        // A glide of 0.5 from 440 Hz heads for 220 and has reached about 284 after attack plus
        // decay.
        const double hertz =
            strike.hertz * std::pow(strike.glide, 1 - std::exp(-time / (strike.attack + strike.decay)));
        const double sample = source(hertz) * envelope * strike.level;
        wave_.samples[frame * channels] += sample * std::cos(angle);
        wave_.samples[frame * channels + 1] += sample * std::sin(angle);
    }
}

void Synth::tone(const Strike& strike) {
    // Summing the phase keeps the wave unbroken while the pitch moves.
    play(strike, [phase = 0.0](double hertz) mutable { return std::sin(phase += 2 * pi * hertz / sampleRate); });
}

void Synth::noise(const Strike& strike, Filter filter) {
    SweptFilter swept;
    play(strike, [&](double hertz) { return swept.next(between(-1, 1), hertz, filter); });
}

void Synth::chime(const Strike& strike) {
    // The partial at 2.0 rings half as long, at a quarter of the level.
    for (const double overtone : {1.0, 2.0, 3.01, 4.2}) {
        Strike partial = strike;
        partial.hertz *= overtone;
        partial.decay /= overtone;
        partial.level /= overtone * overtone;
        tone(partial);
    }
}

} // namespace bm::sound
