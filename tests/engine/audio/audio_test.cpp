#include "engine/audio/audio.hpp"

#include "support/test_system.hpp"

#include <gmock/gmock.h>
#include <sndfile.h>

#include <atomic>
#include <chrono>
#include <future>

namespace bm {
namespace {

using testing::ElementsAre;
using testing::Pair;

std::unique_ptr<Source> steadyTone(float level, std::size_t length) {
    return openClip(std::make_shared<Clip>(Clip{length, std::vector<StereoSample>(length, {level, -level})}));
}

std::vector<StereoSample> mixed(Mixer& mixer, std::size_t count) {
    std::vector<StereoSample> output(count);
    mixer.mix(output);
    return output;
}

TEST(Mixer, AddsChannelsAtTheirVolumesAndNeverExceedsFullScale) {
    Mixer mixer;
    mixer.setVolume(2, 0.5);
    mixer.play(1, steadyTone(0.25, 10), {});
    mixer.play(2, steadyTone(0.5, 10), {.repeats = 2});
    mixer.play(3, steadyTone(1, 5), {});
    const auto output = mixed(mixer, 40);
    EXPECT_EQ(output[4].right, -1);
    EXPECT_EQ(output[9].left, 0.5);
    EXPECT_EQ(output[29].left, 0.25);
    EXPECT_EQ(output[30].left, 0);
}

TEST(Mixer, FadesLeaveTheChannelsVolumeAlone) {
    Mixer mixer;
    mixer.setVolume(1, 0.5);
    mixer.play(1, steadyTone(1, 100), {.repeats = PlayOptions::endless, .fadeInMs = 1000});
    EXPECT_NEAR(mixed(mixer, sampleRate / 2).back().left, 0.25, 0.001);

    mixer.fadeOut(1, 1000); // from where the fade-in had got to
    EXPECT_NEAR(mixed(mixer, sampleRate / 2).back().left, 0.125, 0.001);
    mixer.skip(sampleRate);
    EXPECT_FALSE(mixer.isBusy(1));

    mixer.play(1, steadyTone(1, 100), {});
    EXPECT_EQ(mixed(mixer, 1)[0].left, 0.5);
}

TEST(Mixer, APauseBeginsAndEndsWithoutAClick) {
    Mixer mixer;
    mixer.play(1, steadyTone(1, sampleRate), {});
    for (const bool pauses : {true, false}) {
        mixer.setPaused(1, pauses);
        const auto output = mixed(mixer, sampleRate / 5);
        EXPECT_NEAR(output.front().left, pauses ? 1 : 0, 0.001);
        EXPECT_NEAR(output[sampleRate / 20].left, 0.5, 0.001);
        EXPECT_EQ(output.back().left, pauses ? 0 : 1);
    }
}

TEST(Mixer, AFadeBeginsOnceTheSoundIsThere) {
    Mixer mixer;
    std::promise<std::shared_ptr<Source>> opening;
    mixer.play(1, openLater(opening.get_future().share()), {.fadeInMs = 1000});
    EXPECT_EQ(mixed(mixer, 2 * sampleRate).back().left, 0);
    opening.set_value(steadyTone(1, sampleRate));
    EXPECT_NEAR(mixed(mixer, sampleRate / 2).back().left, 0.5, 0.001);
}

TEST(Mixer, AnEmptySoundEndsEvenWhenLooped) {
    Mixer mixer;
    mixer.play(1, steadyTone(1, 0), {.repeats = PlayOptions::endless});
    mixer.skip(10);
    EXPECT_FALSE(mixer.isBusy(1));
}

class AudioTest : public testing::Test, public TestSystem {
protected:
    /// One second in mono at half the mixer's rate, rising evenly from 0 to 1.
    AudioTest() {
        SF_INFO info{.samplerate = sampleRate / 2, .channels = 1, .format = SF_FORMAT_WAV | SF_FORMAT_FLOAT};
        SNDFILE* file = sf_open(sounds.resourcePath("ramp.wav").c_str(), SFM_WRITE, &info);
        for (int i = 0; i < info.samplerate; ++i) {
            const double level = static_cast<double>(i) / info.samplerate;
            sf_write_double(file, &level, 1);
        }
        sf_close(file);
        audio.finished.connect(scope, [this](int channel, bool toEnd) { endings.emplace_back(channel, toEnd); });
    }

    FaultyFiles sounds{{.resources = {documents.path()}, .documents = documents.path(), .temporary = documents.path()}};
    Audio audio{loop, sounds, AudioOutput::Silent};
    std::vector<std::pair<int, bool>> endings;
    Scope scope;
};

TEST_F(AudioTest, AFileOfAnotherRateAndOneChannelKeepsItsPitchAndLoops) {
    Mixer mixer;
    mixer.play(1, openSoundFile(sounds.read(Folder::Resources, "ramp.wav").value()), {.repeats = 1});
    const auto output = mixed(mixer, 3 * sampleRate);
    EXPECT_NEAR(output[sampleRate / 2].right, 0.5, 0.001);
    EXPECT_NEAR(output[sampleRate + sampleRate / 4].left, 0.25, 0.001);
    EXPECT_EQ(output[2 * sampleRate + 10].left, 0);
}

TEST_F(AudioTest, WithoutADeviceSoundsTakeTheirTimeAndEnd) {
    audio.stream(2, "ramp.wav", {.repeats = 1});
    ASSERT_TRUE(audio.play(3, audio.load("ramp.wav")));
    EXPECT_EQ(audio.findFreeChannel(2), 4);
    runFor(1100);
    EXPECT_THAT(endings, ElementsAre(Pair(3, true)));

    audio.pauseAll();
    runFor(5000);
    EXPECT_EQ(audio.streamName(2), "ramp.wav");
    audio.resumeAll();
    runFor(1000);
    EXPECT_THAT(endings, ElementsAre(Pair(3, true), Pair(2, true)));
}

TEST_F(AudioTest, AStopIsReportedOnTheNextFrame) {
    audio.stream(5, "ramp.wav");
    audio.stopAll();
    EXPECT_TRUE(endings.empty());
    runFrames();
    EXPECT_THAT(endings, ElementsAre(Pair(5, false)));
}

TEST_F(AudioTest, AMissingFilePlaysNothing) {
    EXPECT_FALSE(audio.play(1, audio.load("nothing.mp3")));
    audio.stream(1, "nothing.mp3");
    runFrames();
    EXPECT_FALSE(audio.isBusy(1));
}

TEST_F(AudioTest, NoFrameWaitsForASlowDisk) {
    std::promise<void> arrival;
    const auto isRead = std::make_shared<std::atomic<bool>>(false); // which outlasts the threads that read
    sounds.isInBackground = true;
    sounds.failIf = [isRead, arrived = arrival.get_future().share()](FileStep, std::string_view) {
        arrived.wait_for(std::chrono::seconds(10));
        *isRead = true;
        return false;
    };
    audio.stream(2, "ramp.wav", {.fadeInMs = 500});
    audio.stream(3, "ramp.wav");
    audio.stream(4, "ramp.wav");
    runFor(5000);
    audio.stop(3);
    audio.fadeOut(4, 500);
    runFrames();
    EXPECT_FALSE(*isRead);
    EXPECT_EQ(audio.streamName(2), "ramp.wav");
    EXPECT_THAT(endings, ElementsAre(Pair(3, false), Pair(4, false)));

    arrival.set_value();
    // The virtual clock may run ahead of the thread that reads, but not the sound.
    for (int waits = 0; audio.isBusy(2) && waits < 3000; ++waits) {
        runFrames();
        usleep(1000);
    }
    EXPECT_THAT(endings, ElementsAre(Pair(3, false), Pair(4, false), Pair(2, true)));
}

TEST_F(AudioTest, TheDevicesThreadPlaysSoundsToTheirEnd) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Audio audible(loop, sounds, AudioOutput::Speaker);
    sounds.isInBackground = true;
    audible.play(1, audible.load("ramp.wav"));
    audible.stream(2, "ramp.wav");
    const auto isPlaying = [&] { return audible.isBusy(1) || audible.isBusy(2); };
    for (int waits = 0; isPlaying() && waits < 3000; ++waits) usleep(10'000);
    EXPECT_FALSE(isPlaying());
}

} // namespace
} // namespace bm
