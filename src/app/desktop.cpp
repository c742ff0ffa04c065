#include "app/desktop.hpp"

#include "app/frame_pacer.hpp"
#include "app/game.hpp"
#include "base/text.hpp"
#include "engine/audio/audio.hpp"
#include "engine/display/cannot_draw.hpp"
#include "engine/display/display.hpp"
#include "engine/display/window.hpp"
#include "engine/system/curl_http.hpp"
#include "engine/system/desktop_device.hpp"
#include "engine/system/device_id.hpp"
#include "engine/system/disk_files.hpp"
#include "engine/system/documents_lock.hpp"
#include "engine/system/real_clock.hpp"
#include "engine/system/services.hpp"
#include "engine/system/stop_signals.hpp"

#include <fmt/core.h>

#include <stdexcept>

namespace bm {
namespace {

/// How long a minimised game sleeps between two looks at its requests and signals.
constexpr int suspendedWaitMs = 100;

/// Says why, if the game cannot draw at all. Lesser errors are caught as in any other part of a frame.
std::optional<CannotDraw> drawFrame(Display& display) {
    std::optional<CannotDraw> failure;
    display.loop().protect([&] {
        try {
            display.draw();
        } catch (const CannotDraw& error) {
            failure = error;
        }
    });
    display.window().present();
    return failure;
}

/// A game that cannot draw is closed as the player would close it, so that the city is saved. Returns why.
std::optional<CannotDraw> runUntilQuit(Display& display, StopSignals& stopSignals) {
    EventLoop& loop = display.loop();
    Window& window = display.window();
    FramePacer pacer(loop);
    std::optional<CannotDraw> failure;
    while (!loop.hasQuit()) {
        window.pumpEvents(display, loop.isSuspended() ? suspendedWaitMs : 0);
        if (stopSignals.arrived()) loop.protect([&] { loop.closeRequested.emit(); });
        pacer.runDueFrames();
        if (!loop.isSuspended() && !failure) {
            failure = drawFrame(display);
            if (failure) loop.protect([&] { loop.closeRequested.emit(); });
        }
        ::usleep(floorToInt(pacer.idleMs() * 1000));
    }
    return failure;
}

} // namespace

PixelSize parsePixelSize(std::string_view text) {
    constexpr int shortestSide = 100;
    constexpr int longestSide = 8192;
    const auto sideOf = [](std::string_view digits) {
        const int side = parseInt(digits).value_or(0);
        return side >= shortestSide && side <= longestSide ? side : 0;
    };
    const std::vector<std::string_view> sides = splitViews(text, "xX");
    if (sides.size() != 2 || !sideOf(sides[0]) || !sideOf(sides[1])) {
        throw std::runtime_error(fmt::format("\"{}\" is not a size like 1280x720, with sides from {} to {}", text,
                                             shortestSide, longestSide));
    }
    return {sideOf(sides[0]), sideOf(sides[1])};
}

void playOnDesktop(const DesktopOptions& options, StopSignals& stopSignals) {
    DiskFiles files(desktopFolders(options.dataDir));
    const DocumentsLock lock(files);
    const Settings settings = loadSettings(files, options.settings);

    const RealClock clock;
    EventLoop loop(clock);
    CurlHttp http(loop);
    DesktopDevice device(clock, loadOrMakeDeviceId(files));
    OutsideServices services;

    Window window({.title = std::string(gameTitle), .size = options.size, .fullscreen = options.fullscreen});
    window.setIcon(files.resourcePath("images/icon.png"));
    Display display(window, loop, files);
    Audio audio(loop, files, AudioOutput::Speaker);

    Game game({loop, files, http, device, services, settings, audio, display, systemRandomBits()});
    const std::optional<CannotDraw> cannotDraw = runUntilQuit(display, stopSignals);
    if (const auto failure = game.storage.finishSaving()) {
        throw CannotPlay(
            game.language.translate("your city could not be saved. is the disk full or read-only?"),
            fmt::format("your city could not be saved in {}: {}", files.path(Folder::Documents, ""), *failure));
    }
    if (cannotDraw) throw CannotPlay(game.language.translate(cannotDraw->summary), cannotDraw->what());
}

} // namespace bm
