#include "orchestra.hpp"

#include "arranger.hpp"

#include <fluidsynth.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace bm::sound {
namespace {

constexpr const char* soundFont = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
constexpr int percussionChannel = 9;
constexpr int panController = 10;
constexpr int reverbController = 91;

/// A player's place in the mix. The sound font's instruments differ widely in level, so each is measured and set.
struct Seat {
    Player player;
    Instrument Band::*instrument; ///< None for the drummer.
    double lufs;
    int pan; ///< From 0 to 127, like the reverb.
    int reverb;
};

constexpr Seat seats[] = {
    {Player::Lead, &Band::lead, -20, 60, 70},       {Player::Second, &Band::second, -21.5, 78, 80},
    {Player::Chords, &Band::chords, -23.5, 46, 60}, {Player::Bass, &Band::bass, -26, 64, 15},
    {Player::Pad, &Band::pad, -29.5, 74, 100},      {Player::Drums, nullptr, -36, 68, 45},
};

struct KeyEvent {
    std::size_t frame;
    int velocity; ///< 0 lets the key go, and so sorts before striking it again.
    int key;

    auto operator<=>(const KeyEvent&) const = default;
};

std::vector<KeyEvent> keyEvents(const std::vector<Note>& notes) {
    std::vector<KeyEvent> events;
    for (const Note& note : notes) {
        events.push_back({framesIn(note.start), note.velocity, note.key});
        events.push_back({framesIn(note.start + note.length), 0, note.key});
    }
    std::ranges::sort(events);
    return events;
}

class Studio {
public:
    Studio() {
        fluid_settings_setnum(settings_.get(), "synth.sample-rate", sampleRate);
        fluid_settings_setnum(settings_.get(), "synth.gain", 1);
        fluid_settings_setint(settings_.get(), "synth.dynamic-sample-loading", 1);
        fluid_settings_setint(settings_.get(), "synth.lock-memory", 0);
        fluid_settings_setint(settings_.get(), "synth.chorus.active", 0);
        fluid_settings_setnum(settings_.get(), "synth.reverb.room-size", 0.7);
        fluid_settings_setnum(settings_.get(), "synth.reverb.damp", 0.4);
        fluid_settings_setnum(settings_.get(), "synth.reverb.width", 0.9);
        fluid_settings_setnum(settings_.get(), "synth.reverb.level", 0.7);
        synth_.reset(new_fluid_synth(settings_.get()));
        if (!synth_ || fluid_synth_sfload(synth_.get(), soundFont, 1) == FLUID_FAILED)
            throw std::runtime_error(std::string("cannot load ") + soundFont);
    }

    Wave recordAlone(const Seat& seat, const Band& band, const std::vector<Note>& notes, double seconds) {
        const int channel = seat.instrument ? 0 : percussionChannel;
        const Instrument instrument = seat.instrument ? band.*seat.instrument : Instrument::BrushKit;
        fluid_synth_system_reset(synth_.get());
        fluid_synth_program_change(synth_.get(), channel, static_cast<int>(instrument));
        fluid_synth_cc(synth_.get(), channel, panController, seat.pan);
        fluid_synth_cc(synth_.get(), channel, reverbController, seat.reverb);

        Wave wave(seconds);
        std::size_t recorded = 0;
        const auto recordUntil = [&](std::size_t frame) {
            const std::size_t count = std::min(frame, wave.frames()) - recorded;
            float* out = wave.samples.data() + recorded * channels;
            fluid_synth_write_float(synth_.get(), static_cast<int>(count), out, 0, channels, out, 1, channels);
            recorded += count;
        };
        for (const KeyEvent& event : keyEvents(notes)) {
            recordUntil(event.frame);
            fluid_synth_noteon(synth_.get(), channel, event.key, event.velocity);
        }
        recordUntil(wave.frames());
        return wave;
    }

private:
    std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings_{new_fluid_settings(),
                                                                                  delete_fluid_settings};
    std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth_{nullptr, delete_fluid_synth};
};

} // namespace

Wave record(const Tune& tune) {
    constexpr double ringOutSeconds = 6;
    constexpr double fadeSeconds = 2.5;
    const double seconds = tune.seconds + (tune.loops ? ringOutSeconds : 0);
    const Score score = arrange(tune);
    Studio studio;
    Wave mix(seconds);
    for (const Seat& seat : seats) {
        Wave take = studio.recordAlone(seat, tune.band, score.at(seat.player), seconds);
        take.setLoudness(seat.lufs);
        mix.add(take);
    }
    if (!tune.loops) mix.leadIn();
    mix.fadeOut(fadeSeconds);
    if (tune.loops) mix.wrapAround(tune.seconds);
    return mix;
}

} // namespace bm::sound
