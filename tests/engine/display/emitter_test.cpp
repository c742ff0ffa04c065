/*
 * Cuts a packaged effect down to a single still particle and checks by the pixels it lights where
 * it goes, then starts the packaged effects one after another to see that they give particles.
 */
#include "support/test_display.hpp"

#include <gtest/gtest.h>

#include <filesystem>

namespace bm {
namespace {

struct Emitters : testing::Test, TestDisplay {
    /// One motionless white square that lasts a second.
    Emitter addBlock(const Group& parent) {
        const Emitter emitter = parent.addEmitter("effects/fire.json", Emitter::State::Stopped);
        emitter.settings() = {.picture = display.textures().fromBitmap(Bitmap({4, 4}, Pixel::of(white))),
                              .maxParticles = 1,
                              .duration = 0};
        emitter.setPosition({});
        return emitter;
    }
    bool isLit(int x, int y) { return display.captureScreen().pixel(x, y).r > 200; }
};

TEST_F(Emitters, ParticlesFollowTheEmitterUnlessTiedAndKeepTheirSizeUnderZoom) {
    const Group group = stage.addGroup({100, 100});
    group.setScale(4);
    const Emitter emitter = addBlock(group);
    emitter.start();
    runFrames();
    group.setX(200);
    // Four pixels under a scale of 4 make 16, from 192 up to 208, so 208 is the first dark one.
    EXPECT_TRUE(isLit(203, 100));
    EXPECT_FALSE(isLit(208, 100));

    emitter.tieParticlesTo(stage);
    emitter.restart();
    runFrames();
    group.setX(300);
    // Tied to the stage, the particle stays at 200 although the group has moved on.
    EXPECT_TRUE(isLit(200, 100));

    emitter.removeWhenSpent();
    // Longer than the particle's one second, after which the emitter removes itself and the handle
    // turns empty.
    runFor(1100);
    EXPECT_FALSE(emitter);
}

TEST_F(Emitters, EveryPackagedFileLoadsAndMakesParticles) {
    for (const auto& file : std::filesystem::directory_iterator(files.resourcePath("effects"))) {
        if (file.path().extension() != ".json") continue;
        const Emitter emitter = stage.addEmitter("effects/" + file.path().filename().string());
        runFrames(2);
        EXPECT_GT(emitter.particleCount(), 0) << file.path();
        EXPECT_TRUE(emitter.settings().picture) << file.path();
    }
}

} // namespace
} // namespace bm
