/// Builds a sound out of gliding tones and sweeps of filtered noise.
#pragma once

#include "dice.hpp"
#include "wave.hpp"

#include <functional>

namespace bm::sound {

/// One swell and decay. Times are in seconds.
struct Strike {
    double at = 0;
    double hertz = 440;
    double glide = 1; ///< The pitch that it slides towards, as a multiple of the first.
    double attack = 0.002;
    double decay = 0.1; ///< The time in which it falls to about a third.
    double level = 1;
    double pan = 0; ///< From -1, left, to 1, right.
};

enum class Filter { LowPass, BandPass };

class Synth {
public:
    explicit Synth(double seconds) : wave_(seconds) {}

    void tone(const Strike& strike);
    void noise(const Strike& strike, Filter filter = Filter::BandPass);
    /// A tone with the overtones of a struck bar, which die away faster than it does.
    void chime(const Strike& strike);

    double between(double low, double high) { return dice_.between(low, high); }
    const Wave& wave() const { return wave_; }

private:
    /// The source gives the next sample for the pitch of the moment.
    void play(const Strike& strike, const std::function<double(double hertz)>& source);

    Wave wave_;
    Dice dice_;
};

} // namespace bm::sound
