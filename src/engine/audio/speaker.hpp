/// The sound device, which draws from a mixer on a thread of its own.
#pragma once

#include <atomic>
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
    /// Whether the sound server has ended, or the device was unplugged. Ask seconds apart.
    bool isLost();
    /// After a loss. It may have to be tried more than once.
    void reopen();

private:
    static void fillBuffer(void* speaker, std::uint8_t* bytes, int byteCount);
    void open();
    void close();

    Mixer& mixer_;
    bool hasDriver_ = false;
    bool isListed_ = false; ///< Whether the driver names its devices.
    std::uint32_t device_ = 0;
    std::atomic<bool> hasPlayed_ = false; ///< since the last look, or not long open
};

} // namespace bm
