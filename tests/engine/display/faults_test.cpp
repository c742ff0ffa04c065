/// What the display does when the GL driver refuses memory, or a shader.
#include "engine/display/cannot_draw.hpp"
#include "engine/display/canvas.hpp"
#include "support/test_display.hpp"

#include <GLES3/gl3.h>
#include <dlfcn.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <limits>
#include <map>

namespace {

// Texels of one atlas page. Smaller mip levels are left out, here and in the card's book.
constexpr long pageTexels = 2048 * 2048;

/// The driver's texture memory, as the two functions below keep its book.
struct Card {
    long used() const {
        long texels = 0;
        for (const auto& [id, size] : textures) texels += size;
        return texels;
    }

    // Texels by texture name, for storage that was granted.
    std::map<GLuint, long> textures;
    // Unlimited until a test lowers it.
    long capacity = std::numeric_limits<long>::max();
    // The highest sum held at one time, which shows whether growing needs old and new copies side
    // by side.
    long peak = 0;
    long largest = 0;
} card;

template <typename Function>
Function* drivers(const char* name) {
    // RTLD_NEXT looks behind this program for the name and so finds the driver's function. A plain
    // call would come back to the one defined here.
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

} // namespace

// These stand between the engine and the driver. To refuse, they ask it for more than it can give.
void glTexStorage2D(GLenum target, GLsizei levels, GLenum format, GLsizei width, GLsizei height) {
    const long texels = long{width} * height;
    // If a test sets the capacity below what is in use, the difference is negative and any request
    // is refused.
    const bool fits = texels <= card.capacity - card.used();
    // A width of 1 << 24 is beyond what the driver can give, so the engine meets a real GL error
    // and not an imitation.
    drivers<decltype(glTexStorage2D)>("glTexStorage2D")(target, levels, format, fits ? width : 1 << 24, height);
    if (!fits) return;
    GLint id = 0;
    // The call names no texture but works on the bound one, so the binding tells whose storage
    // this is.
    glGetIntegerv(GL_TEXTURE_BINDING_2D, &id);
    card.textures[id] = texels;
    card.peak = std::max(card.peak, card.used());
    card.largest = std::max(card.largest, texels);
}

void glDeleteTextures(GLsizei count, const GLuint* ids) {
    drivers<decltype(glDeleteTextures)>("glDeleteTextures")(count, ids);
    // Names that are not in the book, such as those of refused textures, are passed over by erase.
    for (int i = 0; i < count; ++i) card.textures.erase(ids[i]);
}

namespace bm {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct TextureMemory : testing::Test, TestDisplay {
    // The display is a base and exists before this body runs, so textures it made by then are not
    // counted. The destructor's reset comes before the display goes and lifts the limit for later
    // tests.
    TextureMemory() { card = {}; }
    ~TextureMemory() override { card = {}; }

    // Differs for each i from 0 to 32, so a mixed-up page shows: picture 8 has a quarter of red
    // and three quarters of green.
    static Pixel colorOf(int i) { return Pixel::of({i / 32.0, 1 - i / 32.0, 0.5}); }
    /// A row of pictures that take a page each.
    std::vector<Image> addPictures(int count) {
        std::vector<Image> images;
        for (int i = 0; i < count; ++i) {
            // Two pictures of 1100 need 2200 texels side by side, more than the 2048 of a page, so
            // no two share one.
            const Picture picture = display.textures().fromBitmap(Bitmap({1100, 1100}, colorOf(i)));
            images.push_back(stage.addImage(picture, {.at = {15.0 + 30 * i, 15}, .size = Vec2{30, 30}}));
        }
        return images;
    }
    void expectPictures(int count) {
        const Bitmap shot = display.captureScreen();
        // Compared exactly, at the middle of each picture, where neighbours 30 units apart cannot
        // mix in.
        for (int i = 0; i < count; ++i) EXPECT_TRUE(shot.pixel(15 + 30 * i, 15) == colorOf(i)) << i;
    }
    /// A file, a text and a plain shape.
    Group addOneOfEach() const {
        const Group group = stage.addGroup({400, 300});
        group.addImage(display.textures().picture("images/assets/day/r1.png"));
        group.addLabel({.text = "still here", .at = {0, 100}});
        group.addRect({.at = {200, 0}, .size = {20, 20}});
        return group;
    }
    /// And the screen, for capturing it.
    static void allowPages(int count) { card.capacity = count * pageTexels + 960 * 540; }
};

TEST_F(TextureMemory, GrowsAndShrinksAPageAtATime) {
    addPictures(20);
    display.draw();
    // No more than the pages themselves: growing must not hold a second copy of the atlas even for
    // a moment.
    EXPECT_EQ(card.peak, 20 * pageTexels);
    EXPECT_EQ(display.stats().drawCalls, 2);
    expectPictures(20);

    // Nor does a huge capture ask for more at once, and its pieces meet.
    const Bitmap large = display.capture(stage, {0, 0, 600, 30}, 8);
    // At scale 8 a picture of 30 units is 240 pixels wide: x = 239 belongs to the first, x = 240
    // to the second. The 4800 columns exceed a page's width, so seams would show here. ASSERT
    // stops at the first bad column.
    for (int x = 0; x < large.width(); ++x) ASSERT_TRUE(large.pixel(x, 100) == colorOf(x / 240)) << x;
    EXPECT_EQ(card.largest, pageTexels);

    stage.clear();
    runFrames();
    display.draw();
    EXPECT_EQ(card.used(), pageTexels) << "one is kept for the next screen";
}

TEST_F(TextureMemory, WhenRefusedLetsGoOfWhatIsNotShownAndBringsItBackUnharmed) {
    int warnings = 0;
    loop.lowMemory.connect(stage, [&] { ++warnings; });
    Canvas canvas(display, {20, 20});
    // The canvas is painted this once. Its white has no file to be read from again and must
    // survive the shortage.
    canvas.redraw(white);
    addOneOfEach().addImage(canvas.picture(), {.at = {-200, 0}});

    const std::vector<Image> images = addPictures(4);
    const auto show = [&](std::size_t first) {
        // Two neighbours are shown at a time, so the other two can be let go.
        for (std::size_t i = 0; i < images.size(); ++i) images[i].setVisible(i == first || i == first + 1);
        return display.captureScreen().toPng();
    };
    const std::string before = show(0);
    const std::size_t memoryBefore = display.textures().memoryUsed();

    // From here on nothing more fits, and the second pair needs the room of something else.
    card.capacity = card.used();
    // Makes sure that the other pair was really drawn.
    EXPECT_TRUE(show(2) != before);
    runFor(120'000);
    EXPECT_TRUE(show(0) == before);
    EXPECT_EQ(display.textures().memoryUsed(), memoryBefore);
    // One shortage gives one warning, however many pages it takes to get through it.
    EXPECT_EQ(warnings, 1);
}

TEST_F(TextureMemory, GoesOnWithSmallerPicturesWhenWhatIsShownDoesNotFit) {
    allowPages(1);
    addPictures(20);
    // A picture of one colour keeps it when made smaller, so the exact comparison still holds.
    expectPictures(20);
}

TEST_F(TextureMemory, SaysSoWhenNothingFits) {
    // Leaves 518,400 texels for the screen, far less than a single page.
    allowPages(0);
    addPictures(1);
    EXPECT_THROW(display.draw(), CannotDraw);
}

TEST_F(TextureMemory, ThatACardForgetsWhileTheMachineSleepsIsFilledAnew) {
    addOneOfEach();
    addPictures(2);
    const std::string before = display.captureScreen().toPng();

    // Large enough for level 0; the smaller levels read just the front of it.
    const std::vector<Pixel> noise(pageTexels, Pixel::of(white));
    for (const auto& [texture, texels] : card.textures) {
        // Spares textures of other sizes, such as the target of the capture.
        if (texels != pageTexels) continue;
        glBindTexture(GL_TEXTURE_2D, texture);
        for (int level = 0; level < 4; ++level)
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, 2048 >> level, 2048 >> level, GL_RGBA, GL_UNSIGNED_BYTE,
                            noise.data());
    }
    // Proves that the damage reaches the screen, without which the last check would mean nothing.
    EXPECT_FALSE(display.captureScreen().toPng() == before);
    // The jump in the clock is what tells the display that the machine has slept.
    clock.sleep(60'000);
    runFrames();
    EXPECT_TRUE(display.captureScreen().toPng() == before);
}

/// A display with a shader of the test's own.
struct BrokenShader : testing::Test, TestSystem {
    BrokenShader() {
        loop.errorCaught.connect(stage, [this](const std::string& message) { errors.push_back(message); });
    }

    DiskFolders folders() const {
        DiskFolders all = foldersWithin(documents.path());
        // Put first, the test's folder wins over the packaged resources, and whatever it lacks is
        // still found in those.
        all.resources.insert(all.resources.begin(), documents.path());
        return all;
    }
    void writeShader(const std::string& name, std::string_view source) const {
        const auto folder = std::filesystem::path(documents.path()) / "shaders";
        std::filesystem::create_directory(folder);
        // The stream is a temporary, so the file is closed and complete when this line ends.
        std::ofstream(folder / name) << source;
    }

    // These are built in the order they are declared: the display needs the window and the files,
    // the stage needs the display. folders() may run this early because it uses only a base's
    // documents.
    DiskFiles ownFiles{folders()};
    Window window{{.size = {960, 540}, .offscreen = true}};
    Display display{window, loop, ownFiles};
    Group stage = display.stage();
    std::vector<std::string> errors;
};

TEST_F(BrokenShader, AnEffectIsReportedOnceAndItsObjectDrawnPlain) {
    writeShader("typo.frag", "parameter float amount = 1.0;\nvec4 effect(vec2 uv) { return nonsense; }\n");
    stage.addRect({.at = {100, 100}, .size = {50, 50}});
    const Image image = stage.addImage(display.textures().picture("images/assets/day/r1.png"), {.at = {400, 300}});
    const std::string plain = display.captureScreen().toPng();

    image.setEffect("typo", {{"amount", 0.5}});
    // Three frames, so that a report for every frame would show up as three errors; ElementsAre
    // accepts exactly one.
    for (int frame = 0; frame < 3; ++frame) EXPECT_TRUE(display.captureScreen().toPng() == plain);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("\"typo\" does not compile")));
}

TEST_F(BrokenShader, WithoutThePlainOneNothingCanBeDrawn) {
    // The display already exists at this point, so the shader has to be read at the first draw for
    // this to take effect.
    writeShader("draw.glsl", "nonsense");
    stage.addRect({.size = {50, 50}});
    EXPECT_THROW(display.draw(), CannotDraw);
}

#ifndef NDEBUG
TEST(GlErrors, FailTheFrame) {
    TestDisplay device;
    // Leaves an error behind in GL, which the next draw finds and throws. This holds for debug
    // builds alone, hence the condition around the test.
    glEnable(GL_TEXTURE_2D); // which OpenGL ES does not know
    EXPECT_THROW(device.display.draw(), std::logic_error);
}
#endif

} // namespace
} // namespace bm
