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
constexpr double rainEndMs = 4000;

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
    if (!gameStats_.settings.sound || suspendedAtMs_ || !effects_[sound]) return false;
    if (delayMs) {
        loop_.after(scope_, *delayMs, [this, sound] { playEffect(sound); });
    } else {
        playEffect(sound);
    }
    return true;
}

void Sfx::playEffect(Sound sound) {
    if (suspendedAtMs_) return;
    if (const auto channel = audio_.findFreeChannel(firstEffectChannel)) audio_.play(*channel, effects_[sound]);
}

void Sfx::stopSounds() {
    for (int channel = rainChannel; channel <= Audio::channelCount; ++channel) audio_.fadeOut(channel, fadeMs);
}

void Sfx::startMusic() {
    if (suspendedAtMs_) return;
    if (!gameStats_.settings.music) {
        // A city that was taken over has brought its own settings.
        if (isMusicPlaying_) stopMusic();
        return;
    }
    if (isMiniGameOn_) return startMiniGame();
    // Chess has no music.
    if (gameStats_.gates.minigameRunning) return;
    if (std::exchange(isMusicPlaying_, true)) return;
    playTrack(1);
}

void Sfx::playTrack(int track) {
    lastTrack_ = track;
    musicChannel_ = musicChannel_ == musicChannelA ? musicChannelB : musicChannelA;

    const int seconds = trackSeconds[track - 1];
    logLine("playing music{} length = {}s", track, seconds);
    audio_.stream(musicChannel_, fmt::format("audio/music{}.mp3", track), {.fadeInMs = crossfadeMs});
    playNextTrackAfter(seconds * 1000 - crossfadeMs);
}

void Sfx::playNextTrackAfter(double ms) {
    nextTrack_.cancel();
    nextTrack_ = loop_.after(scope_, ms, [this] { playNextTrack(); });
    nextTrackDueMs_ = loop_.nowMs() + ms;
}

void Sfx::playNextTrack() {
    if (!isMusicPlaying_ || isMiniGameOn_ || !gameStats_.settings.music) return;

    int track = lastTrack_;
    while (track == lastTrack_) track = random_.between(1, static_cast<int>(trackSeconds.size()));
    playTrack(track);
}

void Sfx::stopMusic() {
    for (const int channel : {musicChannelA, musicChannelB, rainChannel}) audio_.fadeOut(channel, fadeMs);
    isMusicPlaying_ = false;
}

void Sfx::startRain() {
    if (suspendedAtMs_ || !gameStats_.settings.sound || !gameStats_.view.raining) return;
    audio_.stream(rainChannel, "audio/rain.mp3", {.repeats = 3, .fadeInMs = fadeMs});
}

void Sfx::stopRain() {
    audio_.fadeOut(rainChannel, fadeMs);
}

void Sfx::endRain() {
    audio_.fadeOut(rainChannel, rainEndMs);
}

void Sfx::startMiniGame() {
    if (!gameStats_.settings.music) return;
    isMiniGameOn_ = true;
    if (suspendedAtMs_) return;
    audio_.stream(miniGameChannel, "audio/minigame.mp3", {.repeats = PlayOptions::endless, .fadeInMs = fadeMs});
}

void Sfx::stopMiniGame() {
    isMiniGameOn_ = false;
    audio_.fadeOut(miniGameChannel, fadeMs);
}

void Sfx::killAll() {
    audio_.stopAll();
    isMusicPlaying_ = false;
    gameStats_.view.raining = false;
}

void Sfx::onSuspend() {
    if (suspendedAtMs_) return;
    suspendedAtMs_ = loop_.nowMs();
    nextTrack_.cancel();
    audio_.pauseAll();
}

void Sfx::onResume() {
    if (suspendedAtMs_ && isMusicPlaying_) playNextTrackAfter(nextTrackDueMs_ - *suspendedAtMs_);
    suspendedAtMs_.reset();
    audio_.resumeAll();
    startMusic();
}

} // namespace bm
