/// Stereo sound in memory, and its way to and from MP3 files.
#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace bm::sound {

constexpr int sampleRate = 44100;
constexpr int channels = 2;

std::size_t framesIn(double seconds);
double toDecibels(double amplitude);
double fromDecibels(double decibels);

struct Wave {
    explicit Wave(double seconds = 0) : samples(framesIn(seconds) * channels) {}

    std::size_t frames() const { return samples.size() / channels; }
    double seconds() const { return static_cast<double>(frames()) / sampleRate; }
    double peak() const;
    /// Integrated loudness in LUFS; minus infinity for silence and for less than 0.4 seconds.
    double loudness() const;

    void amplify(double gain);
    void setLoudness(double lufs);
    /// Adds another wave of the same length.
    void add(const Wave& other);
    void fadeOut(double seconds);
    /// Starts the sound a moment later and keeps its length, because MP3 smears an attack into the time before it.
    void leadIn();
    /// Cuts the wave to a length and adds what rings on after it to the start, so that it repeats without a seam.
    void wrapAround(double seconds);

    std::vector<float> samples; ///< Left and right by turns.
};

void writeMp3(const std::string& path, const Wave& wave);
Wave readMp3(const std::string& path);

} // namespace bm::sound
