#include "view/ui/sfx.hpp"

#include "base/log.hpp"
#include "base/random.hpp"
#include "city/state/game_stats.hpp"
#include "engine/audio/audio.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {
namespace {

constexpr int musicChannelA = 2;
constexpr int musicChannelB = 3;
constexpr int miniGameChannel = 4;
constexpr int rainChannel = 5;
constexpr int firstEffectChannel = 6;

constexpr double musicVolume = 0.35;
constexpr double rainVolume = 0.2;
constexpr double effectVolume = 0.6;

constexpr double fadeMs = 1000;
constexpr double crossfadeMs = 5000;

constexpr std::array trackSeconds{124, 83, 93, 158, 141, 140, 87, 141, 116, 104};

/// In the order of `Sound`.
constexpr std::array effectNames{"firework", "collect", "place", "build", "remove", "extinguish", "warning", "thunder"};
static_assert(effectNames.size() == static_cast<std::size_t>(Sound::Count));

} // namespace

void Sfx::init() {
    for (const Sound sound : enumValues<Sound>()) {
        effects_[sound] = audio_.load(fmt::format("audio/{}.mp3", effectNames[static_cast<std::size_t>(sound)]));
    }
    setVolumeLevels();
}

void Sfx::setVolumeLevels() {
    for (const int channel : {musicChannelA, musicChannelB, miniGameChannel}) audio_.setVolume(channel, musicVolume);
    audio_.setVolume(rainChannel, rainVolume);
    for (int channel = firstEffectChannel; channel <= Audio::channelCount; ++channel) {
        audio_.setVolume(channel, effectVolume);
    }
}

bool Sfx::play(Sound sound, std::optional<double> delayMs) {
    if (!gameStats_.settings.sound || isSuspended_ || !effects_[sound]) return false;
    if (delayMs) {
        loop_.after(scope_, *delayMs, [this, sound] { playEffect(sound); });
    } else {
        playEffect(sound);
    }
    return true;
}

void Sfx::playEffect(Sound sound) {
    if (isSuspended_) return;
    if (const auto channel = audio_.findFreeChannel(firstEffectChannel)) audio_.play(*channel, effects_[sound]);
}

void Sfx::silence(int channel) {
    if (isSuspended_) {
        audio_.pause(channel);
    } else {
        audio_.fadeOut(channel, fadeMs);
    }
}

void Sfx::stopSounds() {
    for (int channel = rainChannel; channel <= Audio::channelCount; ++channel) silence(channel);
}

void Sfx::startMusic() {
    if (isSuspended_ || !gameStats_.settings.music) return;
    if (isMiniGameOn_) return startMiniGame();
    if (std::exchange(isMusicPlaying_, true)) return;
    playTrack(1);
}

void Sfx::playTrack(int track) {
    lastTrack_ = track;
    musicChannel_ = musicChannel_ == musicChannelA ? musicChannelB : musicChannelA;

    const int seconds = trackSeconds[track - 1];
    logLine("playing music{} length = {}s", track, seconds);
    audio_.stream(musicChannel_, fmt::format("audio/music{}.mp3", track), {.fadeInMs = crossfadeMs});

    nextTrack_.cancel();
    nextTrack_ = loop_.after(scope_, seconds * 1000 - crossfadeMs, [this] { playNextTrack(); });
}

void Sfx::playNextTrack() {
    isNextTrackOwed_ = isSuspended_;
    if (isSuspended_ || !isMusicPlaying_ || isMiniGameOn_ || !gameStats_.settings.music) return;

    int track = lastTrack_;
    while (track == lastTrack_) track = random_.between(1, static_cast<int>(trackSeconds.size()));
    playTrack(track);
}

void Sfx::stopMusic() {
    for (const int channel : {musicChannelA, musicChannelB, rainChannel}) silence(channel);
    isMusicPlaying_ = false;
}

void Sfx::startRain() {
    if (isSuspended_ || !gameStats_.settings.sound || !gameStats_.view.raining) return;
    audio_.stream(rainChannel, "audio/rain.mp3", {.repeats = 3});
}

void Sfx::stopRain() {
    silence(rainChannel);
}

void Sfx::startMiniGame() {
    if (isSuspended_ || !gameStats_.settings.music) return;
    isMiniGameOn_ = true;
    audio_.stream(miniGameChannel, "audio/minigame.mp3", {.repeats = PlayOptions::endless, .fadeInMs = fadeMs});
}

void Sfx::stopMiniGame() {
    isMiniGameOn_ = false;
    silence(miniGameChannel);
}

void Sfx::killAll() {
    audio_.stopAll();
    isMusicPlaying_ = false;
    gameStats_.view.raining = false;
}

void Sfx::onSuspend() {
    isSuspended_ = true;
    audio_.pauseAll();
}

void Sfx::onResume() {
    isSuspended_ = false;
    audio_.resumeAll();
    if (isNextTrackOwed_) playNextTrack();
    startMusic();
}

} // namespace bm
