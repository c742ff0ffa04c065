#include "engine/audio/speaker.hpp"

#include "base/log.hpp"
#include "engine/audio/mixer.hpp"

#include <SDL.h>

#include <string_view>
#include <utility>

namespace bm {
namespace {

/// 23 ms: short enough for a sound to feel tied to its tap, long enough to ride out a busy processor.
constexpr int samplesPerBuffer = 1024;

} // namespace

Speaker::Speaker(Mixer& mixer) : mixer_(mixer) {
    open();
    if (!isOpen()) logLine("playing without sound: {}", SDL_GetError());
}

Speaker::~Speaker() {
    close();
}

void Speaker::fillBuffer(void* speaker, std::uint8_t* bytes, int byteCount) {
    Speaker& self = *static_cast<Speaker*>(speaker);
    self.hasPlayed_ = true;
    self.mixer_.mix({reinterpret_cast<StereoSample*>(bytes), byteCount / sizeof(StereoSample)});
}

/// A driver that merely has no device is kept for the next try, as some take a tenth of a second to end.
void Speaker::open() {
    if (!hasDriver_) hasDriver_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    if (!hasDriver_) return;
    const SDL_AudioSpec wanted{.freq = sampleRate,
                               .format = AUDIO_F32SYS,
                               .channels = 2,
                               .samples = samplesPerBuffer,
                               .callback = fillBuffer,
                               .userdata = this};
    device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!isOpen()) return;
    isListed_ = SDL_GetNumAudioDevices(0) > 0;
    // Should the sound server end, only its own driver waits for it: another one could take the sound card away from a
    // server that is starting again.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
    hasPlayed_ = true;
    SDL_PauseAudioDevice(device_, 0);
}

void Speaker::close() {
    if (isOpen()) SDL_CloseAudioDevice(std::exchange(device_, 0));
    if (std::exchange(hasDriver_, false)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// SDL 3 plays on without a device, and only its list tells. When PipeWire has ended, SDL only stops asking for sound,
/// which with other drivers may just be a device that rests.
bool Speaker::isLost() {
    const bool hasPlayed = hasPlayed_.exchange(false);
    if (!isOpen() || SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_STOPPED) return true;
    if (isListed_ && SDL_GetNumAudioDevices(0) <= 0) return true;
    return !hasPlayed && SDL_GetCurrentAudioDriver() == std::string_view("pipewire");
}

void Speaker::reopen() {
    if (isOpen()) close();
    open();
}

} // namespace bm
