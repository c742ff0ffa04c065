#include "base/random.hpp"
#include "city/state/game_stats.hpp"
#include "engine/audio/audio.hpp"
#include "support/test_gates.hpp"
#include "support/test_system.hpp"
#include "view/ui/sfx.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

struct Sounds : testing::Test, TestSystem {
    Sounds() { sfx.init(); }

    Audio audio{loop, files, AudioOutput::Silent};
    GameStats gameStats;
    Random random;
    Sfx sfx{audio, loop, gameStats, random};
};

TEST_F(Sounds, TracksOverlapOnTwoChannels) {
    sfx.startMusic();
    sfx.startMusic();
    runFor(118'000);
    EXPECT_FALSE(audio.isBusy(3));
    runFor(2000);
    EXPECT_EQ(audio.streamName(2), "audio/music1.mp3");
    EXPECT_TRUE(audio.isBusy(3));
    EXPECT_NE(audio.streamName(3), "audio/music1.mp3");
}

TEST_F(Sounds, ThePlaylistStandsStillWhileSuspended) {
    sfx.startMusic();
    for (const double awayMs : {60'000, 130'000}) {
        runFor(10'000);
        sfx.onSuspend();
        runFor(awayMs);
        EXPECT_FALSE(sfx.play(Sound::Place));
        sfx.onResume();
    }
    runFor(98'000);
    EXPECT_FALSE(audio.isBusy(3));
    runFor(2000);
    EXPECT_TRUE(audio.isBusy(3));
    runFor(5000);
    EXPECT_FALSE(audio.isBusy(2));
}

TEST_F(Sounds, WhatIsStoppedOrAskedForWhileSuspendedHoldsAfterwards) {
    gameStats.view.raining = true;
    sfx.startRain();
    sfx.startMusic();
    runFor(1000);
    sfx.onSuspend();
    sfx.stopMusic();
    sfx.startMiniGame();
    sfx.onResume();
    for (const int channel : {2, 3, 4, 5}) EXPECT_EQ(audio.isBusy(channel), channel == 4) << channel;
}

TEST_F(Sounds, ThePuzzlesMusicTakesThePlaylistsPlace) {
    sfx.startMiniGame();
    sfx.onSuspend();
    sfx.onResume();
    EXPECT_TRUE(audio.isBusy(4));
    EXPECT_FALSE(audio.isBusy(2));
    sfx.stopMiniGame();
    sfx.startMusic();
    runFor(1200);
    EXPECT_FALSE(audio.isBusy(4));
    EXPECT_TRUE(audio.isBusy(2));
}

TEST_F(Sounds, MusicFollowsTheSettingOfACityThatIsTakenOver) {
    sfx.startMusic();
    for (const bool isOn : {false, true}) {
        gameStats.settings.music = isOn;
        sfx.startMusic();
        runFor(1200);
        EXPECT_EQ(audio.isBusy(2) || audio.isBusy(3), isOn);
    }
}

TEST_F(Sounds, ChessStaysSilentWhenTheWindowComesBack) {
    TestGates::set(gameStats.gates.minigameRunning, true);
    sfx.onSuspend();
    sfx.onResume();
    EXPECT_FALSE(audio.isBusy(2));
}

TEST_F(Sounds, RainAndEffectsFollowTheSoundSettingAlone) {
    gameStats.view.raining = true;
    for (const bool sound : {false, true}) {
        gameStats.settings.sound = sound;
        gameStats.settings.music = !sound;
        sfx.startRain();
        EXPECT_EQ(sfx.play(Sound::Build), sound);
        EXPECT_EQ(audio.isBusy(5), sound);
        EXPECT_EQ(audio.isBusy(6), sound);
    }
}

} // namespace
} // namespace bm
