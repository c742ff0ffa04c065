#include "engine/audio/speaker.hpp"

#include "base/log.hpp"
#include "engine/audio/mixer.hpp"

#include <SDL.h>

#include <utility>

namespace bm {
namespace {

/// 23 ms: short enough for a sound to feel tied to its tap, long enough to ride out a busy processor.
constexpr int samplesPerBuffer = 1024;

void fillBuffer(void* mixer, Uint8* bytes, int byteCount) {
    static_cast<Mixer*>(mixer)->mix({reinterpret_cast<StereoSample*>(bytes), byteCount / sizeof(StereoSample)});
}

} // namespace

Speaker::Speaker(Mixer& mixer) : mixer_(mixer) {
    open();
    if (!isOpen()) logLine("playing without sound: {}", SDL_GetError());
}

Speaker::~Speaker() {
    close();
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
                               .userdata = &mixer_};
    device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!isOpen()) return;
    isListed_ = SDL_GetNumAudioDevices(0) > 0;
    // Should the sound server end, only its own driver waits for it: another one could take the sound card away from a
    // server that is starting again.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
    SDL_PauseAudioDevice(device_, 0);
}

void Speaker::close() {
    if (isOpen()) SDL_CloseAudioDevice(std::exchange(device_, 0));
    if (std::exchange(hasDriver_, false)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

/// SDL 3 plays on without a device, and only its list tells.
bool Speaker::isLost() const {
    return SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_STOPPED || (isListed_ && SDL_GetNumAudioDevices(0) <= 0);
}

void Speaker::reopen() {
    if (isOpen()) close();
    open();
}

} // namespace bm
