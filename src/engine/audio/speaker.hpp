/// The sound device, which draws from a mixer on a thread of its own.
#pragma once

#include <cstdint>

namespace bm {

class Mixer;

class Speaker {
public:
    explicit Speaker(Mixer& mixer);
    ~Speaker();
    Speaker(const Speaker&) = delete;
    Speaker& operator=(const Speaker&) = delete;

    /// False when there is no sound device.
    bool isOpen() const { return device_ != 0; }
    /// True once the sound server has ended.
    bool hasStopped() const;

private:
    bool hasSubsystem_ = false;
    std::uint32_t device_ = 0;
};

} // namespace bm
