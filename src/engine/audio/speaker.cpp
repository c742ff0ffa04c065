#include "engine/audio/speaker.hpp"

#include "base/log.hpp"
#include "engine/audio/mixer.hpp"

#include <SDL.h>

namespace bm {
namespace {

/// 23 ms: short enough for a sound to feel tied to its tap, long enough to ride out a busy processor.
constexpr int samplesPerBuffer = 1024;

void fillBuffer(void* mixer, Uint8* bytes, int byteCount) {
    static_cast<Mixer*>(mixer)->mix({reinterpret_cast<StereoSample*>(bytes), byteCount / sizeof(StereoSample)});
}

} // namespace

Speaker::Speaker(Mixer& mixer) : hasSubsystem_(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
    const SDL_AudioSpec wanted{.freq = sampleRate,
                               .format = AUDIO_F32SYS,
                               .channels = 2,
                               .samples = samplesPerBuffer,
                               .callback = fillBuffer,
                               .userdata = &mixer};
    if (hasSubsystem_) device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (isOpen()) {
        // The next speaker waits for the same sound server. Trying the other drivers would hold the game up each time,
        // and could take the sound card away from a server that is starting again.
        SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
        SDL_PauseAudioDevice(device_, 0);
    } else {
        logLine("playing without sound: {}", SDL_GetError());
    }
}

Speaker::~Speaker() {
    if (isOpen()) SDL_CloseAudioDevice(device_);
    if (hasSubsystem_) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Speaker::hasStopped() const {
    return SDL_GetAudioDeviceStatus(device_) == SDL_AUDIO_STOPPED;
}

} // namespace bm
