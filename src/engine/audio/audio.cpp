#include "engine/audio/audio.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "engine/audio/speaker.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/files.hpp"

#include <functional>
#include <future>
#include <new>

namespace bm {
namespace {

constexpr std::int64_t secondsBetweenLooks = 5;

std::int64_t samplesSinceLaunch(const EventLoop& loop) {
    return floorToInt64(loop.nowMs() * sampleRate / 1000);
}

std::unique_ptr<Source> openResource(const Files& files, std::string_view name) {
    std::optional<std::string> bytes = files.read(Folder::Resources, name);
    std::unique_ptr<Source> source = bytes ? openSoundFile(std::move(*bytes)) : nullptr;
    if (!source) logLine("could not open the sound {}", name);
    return source;
}

LoadedSound silenceAsLongAs(const Source& source) {
    return std::make_shared<Clip>(Clip{.length = source.length()});
}

/// An empty sound if there is none. It runs on a thread of its own, where nobody would catch an exception.
std::shared_ptr<Source> openStream(const Files& files, std::string_view name, bool isHeard) {
    try {
        if (std::unique_ptr<Source> source = openResource(files, name)) {
            return isHeard ? std::move(source) : openClip(silenceAsLongAs(*source));
        }
    } catch (const std::bad_alloc&) {
        logLine("no memory for the sound {}", name);
    }
    return openClip(std::make_shared<Clip>());
}

LoadedSound decodeWhole(Source& source) {
    std::vector<StereoSample> samples(source.length());
    samples.resize(source.read(samples));
    return std::make_shared<Clip>(Clip{samples.size(), std::move(samples)});
}

} // namespace

Audio::Audio(EventLoop& loop, const Files& files, AudioOutput output)
    : loop_(loop), files_(files), samplesSkipped_(samplesSinceLaunch(loop)) {
    if (output == AudioOutput::Speaker) speaker_ = std::make_unique<Speaker>(mixer_);
    if (speaker_ && !speaker_->isOpen()) speaker_.reset();
    loop.on(FramePhase::Poll, scope_, [this] { poll(); });
}

Audio::~Audio() = default;

LoadedSound Audio::load(std::string_view name) const {
    const std::unique_ptr<Source> source = openResource(files_, name);
    if (!source) return nullptr;
    return speaker_ ? decodeWhole(*source) : silenceAsLongAs(*source);
}

bool Audio::play(int channel, const LoadedSound& sound, const PlayOptions& options) {
    if (!sound) return false;
    mixer_.play(channel, openClip(sound), options);
    streamNames_[channel - 1].clear();
    return true;
}

void Audio::stream(int channel, std::string_view name, const PlayOptions& options) {
    const Opening& opening = openings_.emplace_back(
        std::async(std::launch::async, openStream, std::cref(files_), std::string(name), speaker_ != nullptr));
    if (!files_.allowsBackgroundWork()) opening.wait();
    mixer_.play(channel, openLater(opening), options);
    streamNames_[channel - 1] = name;
}

std::optional<int> Audio::findFreeChannel(int first) const {
    for (int channel = first; channel <= channelCount; ++channel) {
        if (!isBusy(channel)) return channel;
    }
    return std::nullopt;
}

std::string_view Audio::streamName(int channel) const {
    return isBusy(channel) ? streamNames_[channel - 1] : std::string_view();
}

void Audio::stopAll() {
    for (int channel = 1; channel <= channelCount; ++channel) stop(channel);
}

void Audio::pauseAll() {
    for (int channel = 1; channel <= channelCount; ++channel) pause(channel);
}

void Audio::resumeAll() {
    for (int channel = 1; channel <= channelCount; ++channel) resume(channel);
}

void Audio::poll() {
    std::erase_if(openings_, isDone);
    const std::int64_t now = samplesSinceLaunch(loop_);
    const std::int64_t passed = now - std::exchange(samplesSkipped_, now);
    if (!speaker_ || !speaker_->isOpen()) mixer_.skip(passed);
    if (speaker_ && now >= nextLook_) {
        nextLook_ = now + secondsBetweenLooks * sampleRate;
        if (speaker_->isLost()) speaker_->reopen();
    }
    for (const Mixer::Ending& ending : mixer_.takeEndings()) {
        loop_.protect([&] { finished.emit(ending.channel, ending.playedToEnd); });
    }
}

} // namespace bm
