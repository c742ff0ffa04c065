#include "inspection.hpp"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace bm::sound {
namespace {

constexpr double highestPeakDecibels = -0.5;
constexpr double silenceDecibels = -50;
constexpr double longestGapSeconds = 0.5;
constexpr double loudnessTolerance = 1;

/// The longest silence that is followed by more sound.
double longestGap(const Wave& wave) {
    const double threshold = fromDecibels(silenceDecibels);
    std::size_t longest = 0;
    std::size_t lastHeard = 0;
    for (std::size_t i = 0; i < wave.samples.size(); ++i) {
        if (std::abs(wave.samples[i]) < threshold) continue;
        longest = std::max(longest, i - lastHeard);
        lastHeard = i;
    }
    return static_cast<double>(longest) / channels / sampleRate;
}

double stepInto(const Wave& wave, std::size_t frame) {
    const std::size_t before = (frame + wave.frames() - 1) % wave.frames();
    float step = 0;
    for (int channel = 0; channel < channels; ++channel)
        step = std::max(step,
                        std::abs(wave.samples[frame * channels + channel] - wave.samples[before * channels + channel]));
    return step;
}

/// A seam clicks when the step across it is larger than any that the sound takes by itself close by.
bool seamClicks(const Wave& wave) {
    double largest = 0;
    for (std::size_t i = 1; i < framesIn(0.02); ++i)
        largest = std::max({largest, stepInto(wave, i), stepInto(wave, wave.frames() - i)});
    return stepInto(wave, 0) > largest;
}

bool endsClick(const Wave& wave) {
    return toDecibels(std::max(std::abs(wave.samples.front()), std::abs(wave.samples.back()))) > silenceDecibels;
}

} // namespace

Findings inspect(const Wave& wave, const Demands& demands) {
    if (wave.frames() != framesIn(demands.seconds)) return {fmt::format("{} s", wave.seconds()), {"wrong length"}};

    const double peak = toDecibels(wave.peak());
    const double lufs = wave.loudness();
    const double gap = longestGap(wave);
    Findings findings{
        fmt::format("{:6.1f} s {:6.1f} LUFS  peak {:5.1f} dB  longest gap {:.2f} s", wave.seconds(), lufs, peak, gap)};
    const std::pair<bool, const char*> checks[] = {
        {peak > highestPeakDecibels, "clips"},
        {peak < silenceDecibels, "silent"},
        {demands.lufs && std::abs(lufs - *demands.lufs) > loudnessTolerance, "uneven loudness"},
        {demands.lufs && gap > longestGapSeconds, "has a gap"},
        {demands.loops ? seamClicks(wave) : endsClick(wave), "clicks"},
    };
    for (const auto& [isFaulty, fault] : checks)
        if (isFaulty) findings.faults.push_back(fault);
    return findings;
}

} // namespace bm::sound
