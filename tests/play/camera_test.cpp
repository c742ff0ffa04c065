#include "play/play_test.hpp"

#include "engine/display/input.hpp"

namespace bm {
namespace {

class CameraTest : public PlayTest {
protected:
    /// How far the map goes with a drag that rests for `restMs` before it is let go.
    Vec2 panFor(Vec2 drag, double restMs) {
        constexpr Vec2 start{480, 200};
        const Vec2 before = scene().camera.pan();
        drive().touch(0, TouchPhase::Began, start);
        drive().touch(0, TouchPhase::Moved, start + drag);
        drive().wait(restMs);
        drive().touch(0, TouchPhase::Ended, start + drag);
        drive().wait(500);
        return scene().camera.pan() - before;
    }

    void hold(const std::string& key, double ms) {
        drive().display.input().key({.name = key});
        drive().wait(ms);
        drive().display.input().key({.name = key, .down = false});
    }
};

TEST_F(CameraTest, TheMapFollowsADragAndGlidesOnAfterAFlick) {
    enterCity();
    EXPECT_NEAR(panFor({100, 0}, 200).x, 100, 0.01);
    EXPECT_NEAR(panFor({0, 90}, 200).y, 90 / defaultYScaleOffset, 0.01);
    EXPECT_NEAR(panFor({-100, 0}, 0).x, -120, 0.01);
    EXPECT_EQ(panFor({5, 0}, 0), Vec2{});
}

TEST_F(CameraTest, ADragOffTheMapComesBackToItsEdge) {
    const Camera& camera = enterCity().camera;
    camera.centreOn({1, 1});
    panFor({0, 250}, 200);
    EXPECT_EQ(camera.centreTile(), (TilePos{1, 1}));
}

TEST_F(CameraTest, ADragThatBeginsBesideAButtonGoesOnAcrossIt) {
    const Camera& camera = enterCity().camera;
    const Rect button = drive().boundsOfNamed("tools");
    const Vec2 pan = camera.pan();
    drive().touch(0, TouchPhase::Began, {button.centre().x, button.yMin - 3});
    drive().touch(0, TouchPhase::Moved, button.centre());
    EXPECT_GT(camera.pan().y, pan.y);
}

TEST_F(CameraTest, KeysAndWheelReachTheLimitsExactly) {
    const Camera& camera = enterCity().camera;
    hold("up", 1000);
    EXPECT_EQ(camera.zoom(), maxZoom);
    hold("down", 1000);
    EXPECT_EQ(camera.zoom(), minZoom);
    EXPECT_EQ(camera.centreTile(), (TilePos{100, 100}));

    constexpr Vec2 pointer{700, 150};
    const Vec2 underPointer = camera.toMap(pointer);
    drive().wheel(pointer, 50);
    EXPECT_EQ(camera.zoom(), maxZoom);
    EXPECT_NEAR((camera.toMap(pointer) - underPointer).length(), 0, 0.01);
}

TEST_F(CameraTest, APlateOverTheMapStopsOnlyClicks) {
    const Camera& camera = enterCity().camera;
    drive().tapTile({99, 102});
    drive().wait(600);
    const Vec2 plate = drive().boundsOfText("cherry tree").centre();
    drive().tap(plate); // Another tree lies beneath.
    drive().wait(600);
    EXPECT_EQ(drive().boundsOfText("cherry tree").centre(), plate);

    drive().wheel(plate, -1);
    EXPECT_LT(camera.zoom(), defaultZoom);
    const Vec2 pan = camera.pan();
    drive().drag(drive().boundsOfText("cherry tree").centre(), {480, 200}, 200);
    EXPECT_NE(camera.pan(), pan);
}

TEST_F(CameraTest, APinchStepThatWouldReachALimitIsDropped) {
    const Camera& camera = enterCity().camera;
    drive().touch(0, TouchPhase::Began, {400, 150});
    drive().touch(1, TouchPhase::Began, {500, 150});
    drive().touch(2, TouchPhase::Began, {300, 100});
    drive().touch(1, TouchPhase::Moved, {600, 150});
    drive().touch(2, TouchPhase::Moved, {200, 100});
    EXPECT_DOUBLE_EQ(camera.zoom(), 2);
    drive().touch(1, TouchPhase::Moved, {700, 150});
    EXPECT_DOUBLE_EQ(camera.zoom(), 2);
}

TEST_F(CameraTest, ADoubleTapZoomsOnlyOnWindows) {
    const Camera& camera = enterCity().camera;
    for (const bool isWindows : {false, true}) {
        drive().device.info.isWindows = isWindows;
        drive().tap({480, 420});
        drive().tap({480, 420});
        drive().wait(500);
        EXPECT_EQ(camera.zoom(), isWindows ? maxZoom : defaultZoom);
    }
}

} // namespace
} // namespace bm
