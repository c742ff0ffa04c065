/// Numbered channels mixed into one signal. The game's thread and the sound device's may both call it.
#pragma once

#include "engine/audio/source.hpp"

#include <array>
#include <cstddef>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <vector>

namespace bm {

struct PlayOptions {
    static constexpr int endless = -1;

    int repeats = 0; ///< after the first time through
    double fadeInMs = 0;
};

/// Channels count from 1. A number that names no channel throws std::out_of_range.
class Mixer {
public:
    static constexpr int channelCount = 32;

    struct Ending {
        int channel = 0;
        bool playedToEnd = false; ///< not stopped, faded out or replaced
    };

    /// Replaces whatever the channel holds.
    void play(int channel, std::unique_ptr<Source> source, const PlayOptions& options);
    void stop(int channel);
    /// Stops the channel once it has faded to nothing.
    void fadeOut(int channel, double ms);
    void setPaused(int channel, bool paused);
    void setVolume(int channel, double volume);

    bool isBusy(int channel) const;
    bool isPaused(int channel) const;

    /// Fills `output` with the next stretch of sound.
    void mix(std::span<StereoSample> output);
    /// Lets that many samples go by unheard.
    void skip(std::size_t count);

    /// What has ended since the last call.
    std::vector<Ending> takeEndings();

private:
    /// A factor on the volume, from 0 to 1.
    struct Ramp {
        double level = 1;
        double step = 0; ///< per sample

        double after(std::size_t samples) const;
    };

    struct Channel {
        std::unique_ptr<Source> source; ///< null when the channel is free
        double volume = 1;
        Ramp fade;
        Ramp presence; ///< lets a pause begin and end without a click
        int repeats = 0;

        bool isPaused() const { return presence.step < 0; }
        /// A sound that is not ready takes no time, and its fade begins with it.
        bool isSounding() const { return source && (!isPaused() || presence.level > 0) && source->isReady(); }
    };

    Channel& at(int channel) { return channels_.at(channel - 1); }
    const Channel& at(int channel) const { return channels_.at(channel - 1); }
    void advance(std::size_t count, StereoSample* output);
    void advanceChannel(int number, std::span<StereoSample> block, StereoSample* output);
    static std::size_t readWithRepeats(Channel& channel, std::span<StereoSample> block);
    void end(int number, bool playedToEnd);

    mutable std::mutex mutex_;
    std::array<Channel, channelCount> channels_;
    std::array<StereoSample, 1024> block_;
    std::vector<Ending> endings_;
};

} // namespace bm
