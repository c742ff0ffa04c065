/// Every sound of the game: effects, the playlist, the rain and the ring puzzle's music.
#pragma once

#include "base/enum_array.hpp"
#include "city/world/feedback.hpp"
#include "engine/system/scope.hpp"

#include <memory>
#include <optional>

namespace bm {

class Audio;
class EventLoop;
class Random;
struct Clip;
struct GameStats;

/// Obeys the player's sound and music settings. While suspended it starts nothing, and the playlist stands still.
class Sfx {
public:
    Sfx(Audio& audio, EventLoop& loop, GameStats& gameStats, Random& random)
        : audio_(audio), loop_(loop), gameStats_(gameStats), random_(random) {}

    /// Loads the effects and sets the volumes.
    void init();

    /// False when refused. With every channel busy the effect is dropped.
    bool play(Sound sound, std::optional<double> delayMs = {});
    /// Fades out the effects and the rain.
    void stopSounds();

    /// The playlist from its first track, unless it is playing; during the ring puzzle, that music instead.
    void startMusic();
    /// Also fades out the rain.
    void stopMusic();

    /// Only while `gameStats.view.raining`.
    void startRain();
    void stopRain();
    /// Lets it die away over the rest of its last turn.
    void endRain();

    void startMiniGame();
    /// The playlist stays silent until `startMusic`.
    void stopMiniGame();

    void killAll();
    void onSuspend();
    void onResume();

private:
    void setVolumeLevels();
    void playEffect(Sound sound);
    void playTrack(int track);
    void playNextTrackAfter(double ms);
    void playNextTrack();

    Audio& audio_;
    EventLoop& loop_;
    GameStats& gameStats_;
    Random& random_;

    EnumArray<Sound, std::shared_ptr<const Clip>> effects_{};
    std::optional<double> suspendedAtMs_;
    bool isMusicPlaying_ = false;
    bool isMiniGameOn_ = false;
    int musicChannel_ = 0;
    int lastTrack_ = 1;
    Task nextTrack_;
    double nextTrackDueMs_ = 0;
    Scope scope_;
};

} // namespace bm
