/*
 * Samples are held as interleaved floats, and everything here works on them in place: measuring,
 * scaling, mixing, trimming, and passing them to libsndfile. Lengths in seconds become whole
 * frames first and are then multiplied by the channel count, so a cut never parts left from right.
 * Failures are reported as exceptions.
 */
#include "wave.hpp"

#include <ebur128.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <new>
#include <stdexcept>

namespace bm::sound {
namespace {

using File = std::unique_ptr<SNDFILE, decltype(&sf_close)>;

File open(const std::string& path, int mode, SF_INFO& format) {
    File file(sf_open(path.c_str(), mode, &format), sf_close);
    // With no file to ask, a null handle makes libsndfile report why the last open failed.
    if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
    return file;
}

} // namespace

std::size_t framesIn(double seconds) {
    // Rounds to the nearest frame, so 0.02 seconds are 882 frames.
    return std::lround(seconds * sampleRate);
}

double toDecibels(double amplitude) {
    return 20 * std::log10(amplitude);
}

double fromDecibels(double decibels) {
    return std::pow(10, decibels / 20);
}

double Wave::peak() const {
    float highest = 0;
    for (const float sample : samples) highest = std::max(highest, std::abs(sample));
    return highest;
}

double Wave::loudness() const {
    ebur128_state* meter = ebur128_init(channels, sampleRate, EBUR128_MODE_I);
    if (!meter) throw std::bad_alloc();
    double lufs = 0;
    ebur128_add_frames_float(meter, samples.data(), frames());
    ebur128_loudness_global(meter, &lufs);
    ebur128_destroy(&meter);
    return lufs;
}

void Wave::amplify(double gain) {
    for (float& sample : samples) sample *= gain;
}

void Wave::setLoudness(double lufs) {
    const double present = loudness();
    // Silence measures minus infinity, which would turn the gain below into infinity.
    if (!std::isfinite(present)) throw std::runtime_error("a recording is silent");
    // From -20 to -14 LUFS is 6 dB, a factor of about 2.
    amplify(fromDecibels(lufs - present));
}

void Wave::add(const Wave& other) {
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] += other.samples.at(i);
}

void Wave::fadeOut(double seconds) {
    const std::size_t count = std::min(framesIn(seconds) * channels, samples.size());
    // Counts back from the end, so the very last sample is multiplied by 0; a wave shorter than
    // the fade is faded throughout.
    for (std::size_t i = 0; i < count; ++i) samples[samples.size() - 1 - i] *= static_cast<float>(i) / count;
}

void Wave::leadIn() {
    constexpr double seconds = 0.02;
    const std::size_t count = samples.size();
    samples.insert(samples.begin(), framesIn(seconds) * channels, 0);
    // Drops as much from the end as the silence added at the start.
    samples.resize(count);
}

void Wave::wrapAround(double seconds) {
    const std::size_t count = framesIn(seconds) * channels;
    // Wrapping 10 seconds to 8 adds the last 2 onto the first 2, and a longer tail goes round
    // again. The length must come to at least one frame, as the remainder by 0 is undefined.
    for (std::size_t i = count; i < samples.size(); ++i) samples[i % count] += samples[i];
    samples.resize(count);
}

void writeMp3(const std::string& path, const Wave& wave) {
    SF_INFO format{.samplerate = sampleRate, .channels = channels, .format = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III};
    const File file = open(path, SFM_WRITE, format);
    // A variable bit rate also brings the header that lets a decoder drop the padding, which a loop depends on.
    int mode = SF_BITRATE_MODE_VARIABLE;
    double compression = 0.7;
    // Both settings have to reach the encoder before the first samples do.
    sf_command(file.get(), SFC_SET_BITRATE_MODE, &mode, sizeof mode);
    sf_command(file.get(), SFC_SET_COMPRESSION_LEVEL, &compression, sizeof compression);
    const auto frames = static_cast<sf_count_t>(wave.frames());
    if (sf_writef_float(file.get(), wave.samples.data(), frames) != frames)
        throw std::runtime_error(path + ": " + sf_strerror(file.get()));
}

Wave readMp3(const std::string& path) {
    // For reading, libsndfile wants the format zeroed and fills it in from the file.
    SF_INFO format{};
    const File file = open(path, SFM_READ, format);
    if (format.channels != channels || format.samplerate != sampleRate)
        throw std::runtime_error(path + " has another format than it was written in");
    Wave wave;
    wave.samples.resize(format.frames * channels);
    // Shrinks the wave to the frames that were really decoded, which may be fewer than the header
    // promised.
    wave.samples.resize(sf_readf_float(file.get(), wave.samples.data(), format.frames) * channels);
    return wave;
}

} // namespace bm::sound
