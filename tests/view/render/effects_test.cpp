#include "view/render/progress_ring.hpp"
#include "view/render/render_test.hpp"
#include "view/render/weather.hpp"

namespace bm {
namespace {

using Effects = RenderTest;

TEST_F(Effects, ARocketSmokesClimbsAndFadesBackOntoItsPad) {
    const Group pad = show("m66").parent();
    const DisplayObject rocket = childNamed(pad, "rocket");
    runFor(450);
    EXPECT_FALSE(view.isAnimating(middle));
    runFor(950);
    EXPECT_GT(particlesIn(pad), 0);
    EXPECT_EQ(rocket.y(), 0);

    // Neither a recalculation nor looking away interrupts it.
    runFor(6000);
    city.listener->needsChanged(middle);
    lookAt({10, 10});
    runFor(6000);
    EXPECT_TRUE(view.isVisible(middle));
    EXPECT_LT(rocket.y(), -3000);

    runFor(3800);
    EXPECT_FALSE(view.isAnimating(middle));
    EXPECT_EQ(rocket.y(), 0);
    EXPECT_EQ(rocket.alpha(), 1);
}

TEST_F(Effects, ALateGeyserTimerLeavesTheNextBuildingAlone) {
    show("l12");
    runFor(14'000);
    EXPECT_TRUE(view.isAnimating(middle));
    const Group waterfall = show("l16").parent();
    runFor(3000);
    EXPECT_GT(particlesIn(waterfall), 0);
}

TEST_F(Effects, WithoutDetailNoViewBringsParticlesBack) {
    gameStats.settings.detail = Detail::Off;
    show("l16");
    show("l12", {104, 100});
    for (const bool on : {true, false}) {
        gameStats.view.eyeToolView = on;
        beginSession(on ? Tool::Subway : Tool::None);
        runFor(1000);
        EXPECT_EQ(particlesIn(layers.building), 0);
    }
    gameStats.settings.detail = Detail::High;
    runFor(500);
    EXPECT_GT(particlesIn(layers.building), 0);
}

TEST_F(Effects, AFireBurnsOnEveryTileUntilItIsPutOut) {
    const Image image = show("m73");
    map.edit(middle).building.isOnFire = true;
    rebuildBuildings(city);
    runFor(500);
    EXPECT_EQ(image.parent().childCount(), 1 + 2 * 4);
    EXPECT_EQ(image.color().r, 0.5);

    map.edit(middle).building.isOnFire = false;
    view.putOutFire(middle);
    runFor(4000);
    EXPECT_EQ(image.parent().childCount(), 1);
    EXPECT_EQ(image.color(), white);
}

TEST_F(Effects, ADemolishedBuildingCrumblesInDustAndLeavesNothing) {
    show("m73");
    city.listener->animate(middle, TileEffect::Destroy, 0);
    map.edit(middle).building = {};
    city.listener->buildingChanged(middle);
    runFrames(3);
    EXPECT_EQ(layers.building.childCount(), 1 + 4);
    EXPECT_EQ(layers.building.children().front().effectName(), "explode");
    runFor(4000);
    EXPECT_EQ(layers.building.childCount(), 0);
}

TEST_F(Effects, AStormDarkensStrikesAndEndsAfterAMinute) {
    Weather weather(ui, city, layers.weather);
    const DisplayObject lightning = childNamed(layers.weather, "lightning");
    const double start = loop.nowMs();
    weather.start(Weather::Kind::Storm);

    ASSERT_TRUE(runUntil([&] { return lightning.alpha() > 0; }));
    EXPECT_NEAR(loop.nowMs() - start, 2000, 60);
    EXPECT_EQ(childNamed(layers.weather, "darkVeil").alpha(), 0.25);
    runFor(1500);
    ASSERT_TRUE(runUntil([&] { return lightning.alpha() > 0; }));
    EXPECT_NEAR(loop.nowMs() - start, 8000, 2100);

    ASSERT_TRUE(runUntil([&] { return !gameStats.view.raining; }));
    EXPECT_NEAR(loop.nowMs() - start, 60'000, 20);
    runFor(1500);
    EXPECT_FALSE(runUntil([&] { return lightning.alpha() > 0; }, 10'000));
    EXPECT_EQ(layers.weather.childCount(), 3);
}

TEST_F(Effects, AStormThatIsSwitchedOffStrikesNoMore) {
    Weather weather(ui, city, layers.weather);
    const DisplayObject lightning = childNamed(layers.weather, "lightning");
    for (int storm = 0; storm < 10; ++storm) {
        weather.start(Weather::Kind::Storm);
        ASSERT_TRUE(runUntil([&] { return lightning.alpha() > 0; }));
        weather.switchOff();
        runFor(500);
        EXPECT_FALSE(runUntil([&] { return lightning.alpha() > 0; }, 2000));
    }
}

TEST_F(Effects, TheRingNeverRunsBackwards) {
    const ProgressRing ring(ui, stage);
    ring.goTo(0.8, 0);
    runFrames();
    ring.goTo(0.5, 1000);
    EXPECT_EQ(ring.progress(), 0);
    runFor(500);
    EXPECT_NEAR(ring.progress(), 0.25, 0.02);
}

TEST_F(Effects, EachShaderGivesItsColour) {
    struct Case {
        std::string_view effect;
        EffectValue value;
        TilePos pixel;
        int red;
    };
    const Case cases[] = {
        {"colourise", {}, {50, 50}, 115},
        {"colouriseflat", {"r", 0.5}, {50, 50}, 204},
        {"eyetool", {}, {50, 50}, 230},
        {"grayscale", {}, {50, 50}, 238},
        {"water", {}, {50, 50}, 255},
        {"minigamewater", {}, {50, 50}, 255},
        {"sharpen", {}, {50, 50}, 255},
        {"outlineGlow", {}, {50, 50}, 255},
        {"radialProgress", {"progress", 0.25}, {75, 25}, 255},
        {"radialProgress", {"progress", 0.25}, {25, 25}, 0},
        {"explode", {"time", 1}, {50, 50}, 0},
        {"linearWipe", {"progress", 0.5}, {45, 50}, 255},
        {"linearWipe", {"progress", 0.5}, {56, 50}, 0},
    };
    const Picture blank = display.textures().fromBitmap(Bitmap({100, 100}, Pixel::of(white)));
    for (const auto& [effect, value, pixel, red] : cases) {
        const Image image = stage.addImage(blank);
        image.setEffect(effect);
        if (!value.name.empty()) image.setEffectValue(value.name, value.value);
        EXPECT_NEAR(display.capture(image, Rect::around({}, {100, 100}), 1).pixel(pixel.x, pixel.y).r, red, 1)
            << effect;
    }
}

} // namespace
} // namespace bm
