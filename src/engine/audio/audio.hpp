/// Sounds and streamed music on numbered channels, which count from 1.
#pragma once

#include "engine/audio/mixer.hpp"
#include "engine/system/signal.hpp"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

class EventLoop;
class Files;
class Speaker;

/// A sound loaded whole. Null if it could not be loaded; playing that does nothing.
using LoadedSound = std::shared_ptr<const Clip>;

enum class AudioOutput {
    Speaker, ///< or silent, if there is no sound device
    Silent,  ///< nothing is decoded, but sounds take their time by the game's clock, and end
};

/// A channel owns what it plays: a stream is closed when it ends, is stopped or is replaced.
class Audio {
public:
    static constexpr int channelCount = Mixer::channelCount;

    Audio(EventLoop& loop, const Files& files, AudioOutput output);
    ~Audio();

    /// `name` is a resource such as "audio/place.mp3".
    LoadedSound load(std::string_view name) const;

    /// Replaces whatever the channel holds. False if there is nothing to play.
    bool play(int channel, const LoadedSound& sound, const PlayOptions& options = {});
    /// The same, but another thread reads the file, and the sound begins once it is there. A missing one ends at once.
    void stream(int channel, std::string_view name, const PlayOptions& options = {});

    /// The first channel from `first` up that holds nothing.
    std::optional<int> findFreeChannel(int first = 1) const;
    /// Playing, fading or paused.
    bool isBusy(int channel) const { return mixer_.isBusy(channel); }
    bool isPaused(int channel) const { return mixer_.isPaused(channel); }
    /// The name of the stream that a channel holds; empty if it holds none.
    std::string_view streamName(int channel) const;

    /// From 0 to 1. It stays with the channel, and fades leave it alone.
    void setVolume(int channel, double volume) { mixer_.setVolume(channel, volume); }

    void stop(int channel) { mixer_.stop(channel); }
    void fadeOut(int channel, double ms) { mixer_.fadeOut(channel, ms); }
    void pause(int channel) { mixer_.setPaused(channel, true); }
    void resume(int channel) { mixer_.setPaused(channel, false); }
    void stopAll();
    void pauseAll();
    void resumeAll();

    /// On the game's thread, in the frame after a sound ended, also when it was stopped.
    Signal<void(int channel, bool playedToEnd)> finished;

private:
    void poll();

    EventLoop& loop_;
    const Files& files_;
    std::vector<Opening> openings_; ///< Until they are done: whoever drops one last waits for it.
    Mixer mixer_;
    std::unique_ptr<Speaker> speaker_; ///< null when silent
    std::int64_t nextLook_ = 0;        ///< At whether the speaker is still there.
    std::array<std::string, channelCount> streamNames_;
    std::int64_t samplesSkipped_;
    Scope scope_;
};

} // namespace bm
