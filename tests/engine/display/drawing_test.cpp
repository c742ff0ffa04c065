/*
 * Builds small scenes with the engine's drawing calls, then reads back pixels, draw counts or
 * memory figures and compares them with values that can be worked out by hand. The fixture
 * supplies a display with its stage, and pictures in flat colours whose texels are known. A test
 * usually fills the stage, captures it into one bitmap and checks points in that bitmap. Counts in
 * stats() are read right after the draw or capture they belong to, since the next one would
 * replace them.
 */
#include "engine/display/canvas.hpp"
#include "support/test_display.hpp"

#include <gmock/gmock.h>

#include <chrono>
#include <ostream>
#include <stdexcept>
#include <thread>

namespace bm {

// Googletest finds this by the namespace of Pixel, so it has to stay in bm and outside the unnamed
// namespace. The unary plus makes an int of a channel, which a stream could otherwise print as a
// character.
void PrintTo(const Pixel& pixel, std::ostream* out) {
    *out << +pixel.r << ' ' << +pixel.g << ' ' << +pixel.b << ' ' << +pixel.a;
}

namespace {

constexpr Color red{1, 0, 0};
constexpr Color green{0, 1, 0};
constexpr Color blue{0, 0, 1};

// Allows a difference of 4 in a channel, alpha included, because blending and smoothing round: one
// half of 255 may come back as 127 or 128.
MATCHER_P(Shows, color, "") {
    const Pixel wanted = Pixel::of(color);
    const auto near = [](int a, int b) { return std::abs(a - b) <= 4; };
    return near(arg.r, wanted.r) && near(arg.g, wanted.g) && near(arg.b, wanted.b) && near(arg.a, wanted.a);
}

struct Drawing : testing::Test, TestDisplay {
    Picture plain(const Color& color, int side = 16) {
        return display.textures().fromBitmap(Bitmap({side, side}, Pixel::of(color)));
    }
    /// One colour on the left, another on the right.
    Picture halves(const Color& left, const Color& right) {
        Bitmap bitmap({32, 32});
        // Here i % 32 is the column and i / 32 the row: i = 40 is column 8 of row 1 and gets the
        // left colour, i = 50 is column 18 and gets the right one.
        for (int i = 0; i < 32 * 32; ++i) bitmap.setPixel(i % 32, i / 32, i % 32 < 16 ? left : right);
        return display.textures().fromBitmap(bitmap);
    }
    // Captures the whole screen for a single pixel, so tests that check many points keep one shot
    // instead.
    Pixel at(int x, int y) { return display.captureScreen().pixel(x, y); }
};

TEST_F(Drawing, PicturesPaintedByHandKeepTheirClearParts) {
    // A ring, with clear rows above and below it, and a speck at the edge.
    const auto isPainted = [](int x, int y) {
        // Counting steps across and down makes the ring a diamond. It covers distances 5 to 9, so
        // rows 0 to 6 and 26 to 31 hold no paint, and the speck sits alone in column 31.
        const int distance = std::abs(x - 16) + std::abs(y - 16);
        return (distance > 4 && distance < 10) || (x == 31 && y == 16);
    };
    Bitmap bitmap({32, 32});
    for (int i = 0; i < 32 * 32; ++i)
        if (isPainted(i % 32, i / 32)) bitmap.setPixel(i % 32, i / 32, red);
    // Centred on (16, 16), the 32 wide picture covers pixels 0 to 31, so a texel falls on the
    // pixel of the same coordinates and the check can be exact.
    stage.addImage(display.textures().fromBitmap(bitmap), {.at = {16, 16}});

    const Bitmap shot = display.captureScreen();
    for (int i = 0; i < 32 * 32; ++i)
        EXPECT_EQ(shot.pixel(i % 32, i / 32).r, isPainted(i % 32, i / 32) ? 255 : 0) << i % 32 << ", " << i / 32;
}

TEST_F(Drawing, FillsBlendAndSmoothTheirEdges) {
    // The shapes are centred on their positions: this one spans 0 to 200, and x = 100 lies half
    // way from red to blue.
    stage.addRect({.at = {100, 100}, .size = {200, 200}, .gradient = Gradient{red, blue, Gradient::Direction::Right}});
    stage.addRect({.at = {300, 100}, .size = {100, 100}, .cornerRadius = 30, .color = green, .alpha = 0.5});
    // Added to the half green below it, full red gives (1, 0.5, 0). With ordinary blending the
    // green would be gone.
    stage.addRect({.at = {300, 100}, .size = {20, 20}, .color = red}).setBlendMode(BlendMode::Add);
    // The second point pulls the top edge down to the centre, so the outline is concave: (500, 80)
    // lies in the notch and (500, 120) in the body.
    stage.addPolygon({.at = {500, 100}, .points = {{-50, -50}, {0, 0}, {50, -50}, {50, 50}, {-50, 50}}});
    // A line one wide along y = 100 covers half of row 99 and half of row 100, which makes both
    // grey.
    stage.addLine({{600, 100}, {700, 100}}, {1, white});

    const Bitmap shot = display.captureScreen();
    EXPECT_THAT(shot.pixel(100, 100), Shows(Color{0.5, 0, 0.5}));
    EXPECT_THAT(shot.pixel(280, 100), Shows(Color{0, 0.5, 0}));
    // The rounded corner is drawn about (280, 80) with radius 30. This point is 28 away in both
    // directions, nearly 40 in all, and stays outside.
    EXPECT_THAT(shot.pixel(252, 52), Shows(black));
    EXPECT_THAT(shot.pixel(300, 100), Shows(Color{1, 0.5, 0}));
    EXPECT_THAT(shot.pixel(500, 80), Shows(black));
    EXPECT_THAT(shot.pixel(500, 120), Shows(white));
    EXPECT_THAT(shot.pixel(650, 100), Shows(Color::grey(0.5)));
}

TEST_F(Drawing, MasksAndContainersCutTheirContents) {
    const Group masked = stage.addContainer({100, 100}, {100, 40});
    masked.addRect({.size = {200, 200}, .color = green});
    // The container spans 50 to 150 by 80 to 120. Ten times enlarged and moved by 20, the mask
    // changes from white to clear at x = 120, so 105 shows and 135 does not, while (105, 130) is
    // cut off by the container's lower edge.
    masked.setMask({.picture = halves(white, transparent), .offset = {20, 0}, .scale = {10, 10}});
    const Bitmap shot = display.captureScreen();
    EXPECT_THAT(shot.pixel(105, 100), Shows(green));
    EXPECT_THAT(shot.pixel(135, 100), Shows(black));
    EXPECT_THAT(shot.pixel(105, 130), Shows(black));
}

TEST_F(Drawing, EffectsSeeTheirOwnImageAndShareACall) {
    for (int i = 0; i < 3; ++i)
        stage.addImage(plain(red), {.at = {50.0 + 100 * i, 50}, .size = Vec2{80, 80}})
            .setEffect("iris", {{"aperture", 0.2 * i}, {"centreX", 0.25}});
    const Bitmap shot = display.captureScreen();
    // The three images differ in their aperture and still go into a single call.
    EXPECT_EQ(display.stats().drawCalls, 1);
    // The second image spans 110 to 190, so x = 130 is its centreX of 0.25 and is dark. Here, 0.25
    // further on, the aperture of 0.2 no longer reaches; in the third image 0.4 does.
    EXPECT_THAT(shot.pixel(150, 50), Shows(red));
    EXPECT_THAT(shot.pixel(130, 50), Shows(black));
    EXPECT_THAT(shot.pixel(250, 50), Shows(black));
    // The name is misspelt on purpose: a parameter that the effect does not have is refused by
    // setEffect itself, before anything is drawn.
    EXPECT_THROW(stage.addRect({}).setEffect("iris", {{"aperturr", 1}}), std::runtime_error);
}

TEST_F(Drawing, ManyPicturesTakeOneCallOutliveTheAtlasGrowingAndGiveTheirMemoryBack) {
    const Group group = stage.addGroup();
    group.addRect({.size = {1, 1}});
    display.captureScreen();
    // Measured after a first capture, so that what the display needs for any drawing at all is
    // already part of the figure.
    const std::size_t before = display.textures().memoryUsed();

    // Each of these takes a page.
    for (int i = 0; i < 14; ++i)
        group.addImage(plain(i % 2 ? red : green, 1100), {.at = {20.0 + 40 * i, 20}, .size = Vec2{40, 40}});
    const Bitmap shot = display.captureScreen();
    EXPECT_EQ(display.stats().drawCalls, 1);
    // The very edge of a picture shrunk 25 times shows nothing of its neighbour in the atlas.
    for (int i = 0; i < 14; ++i) EXPECT_THAT(shot.pixel(40 * i + 39, 39), Shows(i % 2 ? red : green)) << i;

    // The test kept no Picture of its own, so with the group goes its last hold on them.
    group.remove();
    runFrames();
    EXPECT_EQ(display.textures().memoryUsed(), before);
}

TEST_F(Drawing, PicturesThatOtherThreadsDecodeAreWholeWhenDrawnAndMayGoMeanwhile) {
    const auto load = [this](int type) {
        return display.textures().picture("images/assets/textures/tunnelexits" + std::to_string(type) + ".png");
    };
    const Rect everything = display.screen().bounds();
    const Group group = stage.addGroup();
    for (int type = 0; type < 5; ++type) group.addImage(load(type), {.at = {400, 100.0 * type}});
    // The reference for the comparison below. Clearing the group and running frames afterwards
    // lets go of these pictures before they are loaded again.
    const std::string decodedHere = display.capture(group, everything, 1).toPng();
    group.clear();
    runFrames();

    std::vector<Picture> unwanted;
    for (int type = 0; type < 5; ++type) {
        group.addImage(load(type), {.at = {400, 100.0 * type}}).picture().preloadNow();
        // These are never put on the stage. They are dropped between two draws, when their
        // decoding may still be under way.
        unwanted.emplace_back(load(type + 5)).preloadNow();
    }
    display.draw();
    unwanted.clear();
    display.draw();
    // EXPECT_TRUE rather than EXPECT_EQ keeps two whole PNG files out of the failure message.
    EXPECT_TRUE(display.capture(group, everything, 1).toPng() == decodedHere);
}

TEST_F(Drawing, TheWindowDoesNotWaitForASheetButShowsItOnceItIsDecoded) {
    stage.addImage(display.textures().sheet("images/assets/boats.png").frame(1), {.at = {100, 100}});
    display.draw();
    EXPECT_EQ(display.stats().triangles, 0);
    // Waits for up to a minute, 6000 times 10 ms, and leaves as soon as something is drawn.
    for (int frame = 0; frame < 6000 && display.stats().triangles == 0; ++frame) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        display.draw();
    }
    // Two triangles make one rectangle, the frame of the sheet.
    EXPECT_EQ(display.stats().triangles, 2);
}

TEST_F(Drawing, CanvasesKeepTheirContentsAndSnapshotsAreTheRightWayUp) {
    Canvas canvas(display, {100, 100});
    const Shape mark = canvas.group().addRect({.at = {-25, -25}, .size = {50, 50}, .color = red});
    canvas.redraw();
    // A canvas has its origin in the middle. The mark was painted red in the upper left quarter;
    // drawn again in blue at the lower right, it must not wipe out the first.
    mark.setPosition({25, 25});
    mark.setColor(blue);
    canvas.draw(mark);

    const Image shown = display.offstage().addImage(canvas.picture());
    // At scale 2 the snapshot has twice the pixels but still covers 100 by 100 on the stage.
    // Upside down, it would show red at (25, 75), where black is expected.
    stage.addImage(display.snapshot(shown, Rect::around({}, {100, 100}), 2), {.at = {50, 50}});
    const Bitmap shot = display.captureScreen();
    EXPECT_THAT(shot.pixel(25, 25), Shows(red));
    EXPECT_THAT(shot.pixel(75, 75), Shows(blue));
    EXPECT_THAT(shot.pixel(25, 75), Shows(black));
}

TEST_F(Drawing, AWiderWindowShowsMoreAroundTheCentredReferenceArea) {
    display.resize({2560, 1080});
    // The height of 1080 is twice 540, so the width shows 2560 / 2 = 1280 units, and the 320
    // beyond 960 are shared between both sides.
    EXPECT_EQ(display.screen().bounds(), (Rect{-160, 0, 1120, 540}));
    stage.addRect({.size = {10, 10}, .color = red, .anchor = anchors::topLeft});
    // The anchor puts the square's own corner at the origin, which is pixel (0 + 160) * 2 = 320.
    // Ten units are 20 pixels, so row 19 is the last one covered.
    EXPECT_THAT(at(320, 19), Shows(red));
    EXPECT_THAT(at(319, 19), Shows(black));
}

} // namespace
} // namespace bm
