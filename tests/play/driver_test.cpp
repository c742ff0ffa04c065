#include "play/play_test.hpp"

#include "engine/system/json.hpp"
#include "support/driver/commands.hpp"

#include <gtest/gtest-spi.h>

namespace bm {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class DriverTest : public PlayTest {
protected:
    Json run(std::string_view line) { return parseJson(commands.run(line)).value(); }

    /// A labelled square above the game that notes its taps.
    Group addButton(const std::string& name, Vec2 at) {
        const Group button = drive().display.systemLayer().addGroup(at);
        button.addRect({.size = {100, 100}});
        button.addLabel({.text = "Привет"});
        button.setName(name);
        button.onTap([this, name](const Tap&) {
            tapped.push_back(name);
            return true;
        });
        return button;
    }

    Commands commands{drive(), 1};
    std::vector<std::string> tapped;
};

TEST_F(DriverTest, TapsByPointNameAndTopmostText) {
    addButton("under", {100, 100});
    addButton("over", {300, 100});
    addButton("hidden", {500, 100}).setVisible(false);
    for (const char* line : {"tap 100 100", "tap #over", "wait 600", "tap \"ПРИВЕТ\""})
        EXPECT_EQ(run(line)["ok"], true) << line;
    EXPECT_THAT(tapped, ElementsAre("under", "over", "over"));
    EXPECT_EQ(run("tap #hidden")["ok"], false);
    EXPECT_EQ(run("screen")["targets"].back(), (Json{{"name", "over"}, {"x", 250}, {"y", 50}, {"w", 100}, {"h", 100}}));
}

TEST_F(DriverTest, WaitsInGameTime) {
    const Group button = addButton("late", {100, 100});
    button.setVisible(false);
    button.after(1500, [button] { button.setVisible(true); });
    run("wait 1000");
    EXPECT_NEAR(drive().clock.nowMs(), 1000, 0.01);
    EXPECT_EQ(run("until прив")["ok"], true);
    EXPECT_NEAR(drive().clock.nowMs(), 1500, EventLoop::frameMs);
    EXPECT_THAT(run("until never shown")["error"].get<std::string>(), HasSubstr("Привет"));
}

TEST_F(DriverTest, RefusesNonsenseAndGoesOn) {
    for (const char* line : {"fly", "wait", "tap 1", "tile 500 1", "tap-tile 1 1", "resize 0x0", "shot /no/such.png"}) {
        EXPECT_EQ(run(line)["ok"], false) << line;
    }
    EXPECT_EQ(run("monkey 20")["ok"], true);
    EXPECT_EQ(run("close")["ok"], true);
    EXPECT_EQ(run("wait 1")["error"], "the game has quit");
    EXPECT_EQ(run("state")["errors"], 0);
}

TEST_F(DriverTest, AShotHasTheScreensSize) {
    const std::string path = drive().files.path(Folder::Temporary, "shot.png");
    run("resize 1200x500");
    ASSERT_EQ(run("shot " + path)["ok"], true);
    EXPECT_EQ(Bitmap::measure(path), (PixelSize{1200, 500}));
}

TEST_F(DriverTest, ACaughtErrorOrAMissingPictureFailsATest) {
    const Scope scope;
    drive().loop.after(scope, 0, [] { throw std::runtime_error("boom"); });
    EXPECT_NONFATAL_FAILURE(drive().runFrame(), "boom");
    EXPECT_EQ(run("state")["errors"], 1);
    EXPECT_NONFATAL_FAILURE(drive().display.textures().picture("images/nothing.png"), "nothing.png");
}

} // namespace
} // namespace bm
