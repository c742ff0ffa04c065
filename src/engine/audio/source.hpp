/// Where the mixer gets its samples from: memory, a file decoded there, or nowhere.
#pragma once

#include <cstddef>
#include <future>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace bm {

constexpr int sampleRate = 44'100;

struct StereoSample {
    float left = 0;
    float right = 0;
};

class Source {
public:
    virtual ~Source() = default;

    /// Until this is true, nothing else may be asked of it.
    virtual bool isReady() const { return true; }
    /// Gives the next samples and says how many; fewer than were asked for at the end.
    virtual std::size_t read(std::span<StereoSample> samples) = 0;
    virtual void rewind() = 0;
    /// About how many samples there are from beginning to end.
    virtual std::size_t length() const = 0;
};

/// A short sound in memory.
struct Clip {
    std::size_t length = 0;
    std::vector<StereoSample> samples; ///< empty if nobody will hear them
};

/// Decodes the bytes of a file bit by bit, in stereo at `sampleRate` whatever it holds. Null if it is no sound file.
std::unique_ptr<Source> openSoundFile(std::string bytes);

std::unique_ptr<Source> openClip(std::shared_ptr<const Clip> clip);

/// A source that another thread is still opening.
using Opening = std::shared_future<std::shared_ptr<Source>>;
bool isDone(const Opening& opening);

/// Is ready once the other is open.
std::unique_ptr<Source> openLater(Opening opening);

} // namespace bm
