#include "engine/audio/mixer.hpp"

#include <algorithm>
#include <utility>

namespace bm {
namespace {

constexpr double pauseFadeMs = 100;

double samplesIn(double ms) {
    return ms * sampleRate / 1000;
}

} // namespace

double Mixer::Ramp::after(std::size_t samples) const {
    return std::clamp(level + step * static_cast<double>(samples), 0.0, 1.0);
}

void Mixer::play(int channel, std::unique_ptr<Source> source, const PlayOptions& options) {
    const std::lock_guard lock(mutex_);
    end(channel, false);
    const bool fadesIn = options.fadeInMs > 0;
    at(channel) = {.source = std::move(source),
                   .volume = at(channel).volume,
                   .fade = fadesIn ? Ramp{0, 1 / samplesIn(options.fadeInMs)} : Ramp{},
                   .repeats = options.repeats};
}

void Mixer::stop(int channel) {
    const std::lock_guard lock(mutex_);
    end(channel, false);
}

void Mixer::fadeOut(int channel, double ms) {
    const std::lock_guard lock(mutex_);
    Channel& fading = at(channel);
    if (ms <= 0 || fading.fade.level <= 0 || fading.isPaused() || !fading.isSounding()) return end(channel, false);
    fading.fade.step = -fading.fade.level / samplesIn(ms);
}

void Mixer::setPaused(int channel, bool paused) {
    const std::lock_guard lock(mutex_);
    at(channel).presence.step = (paused ? -1 : 1) / samplesIn(pauseFadeMs);
}

void Mixer::setVolume(int channel, double volume) {
    const std::lock_guard lock(mutex_);
    at(channel).volume = std::clamp(volume, 0.0, 1.0);
}

bool Mixer::isBusy(int channel) const {
    const std::lock_guard lock(mutex_);
    return at(channel).source != nullptr;
}

bool Mixer::isPaused(int channel) const {
    const std::lock_guard lock(mutex_);
    return at(channel).source && at(channel).isPaused();
}

void Mixer::mix(std::span<StereoSample> output) {
    std::ranges::fill(output, StereoSample{});
    advance(output.size(), output.data());
    for (StereoSample& sample : output) {
        sample = {std::clamp(sample.left, -1.0F, 1.0F), std::clamp(sample.right, -1.0F, 1.0F)};
    }
}

void Mixer::skip(std::size_t count) {
    advance(count, nullptr);
}

std::vector<Mixer::Ending> Mixer::takeEndings() {
    const std::lock_guard lock(mutex_);
    return std::exchange(endings_, {});
}

void Mixer::advance(std::size_t count, StereoSample* output) {
    const std::lock_guard lock(mutex_);
    for (std::size_t done = 0; done < count && std::ranges::any_of(channels_, &Channel::isSounding);
         done += block_.size()) {
        const std::span block(block_.data(), std::min(block_.size(), count - done));
        for (int number = 1; number <= channelCount; ++number) {
            advanceChannel(number, block, output ? output + done : nullptr);
        }
    }
}

void Mixer::advanceChannel(int number, std::span<StereoSample> block, StereoSample* output) {
    Channel& channel = at(number);
    if (!channel.isSounding()) return;

    const std::size_t count = readWithRepeats(channel, block);
    for (std::size_t i = 0; output && i < count; ++i) {
        const auto gain = static_cast<float>(channel.volume * channel.fade.after(i) * channel.presence.after(i));
        output[i].left += block[i].left * gain;
        output[i].right += block[i].right * gain;
    }
    for (Ramp* ramp : {&channel.fade, &channel.presence}) ramp->level = ramp->after(count);

    const bool hasFadedOut = channel.fade.step < 0 && channel.fade.level == 0;
    if (hasFadedOut || count < block.size()) end(number, !hasFadedOut);
}

std::size_t Mixer::readWithRepeats(Channel& channel, std::span<StereoSample> block) {
    std::size_t count = channel.source->read(block);
    while (count < block.size() && channel.repeats != 0) {
        if (channel.repeats > 0) --channel.repeats;
        channel.source->rewind();
        const std::size_t more = channel.source->read(block.subspan(count));
        if (more == 0) break; // an empty sound would repeat for ever
        count += more;
    }
    return count;
}

void Mixer::end(int number, bool playedToEnd) {
    if (std::exchange(at(number).source, nullptr)) endings_.push_back({number, playedToEnd});
}

} // namespace bm
