/// Plays the whole real game off screen, on a virtual clock, as fast as it will go.
#pragma once

#include "app/game.hpp"
#include "engine/audio/audio.hpp"
#include "engine/display/inspector.hpp"
#include "engine/display/window.hpp"
#include "engine/system/curl_http.hpp"
#include "engine/system/documents_lock.hpp"
#include "support/test_system.hpp"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace bm {

struct DriverOptions {
    std::string dataDir; ///< empty for a fresh folder that goes with the driver
    std::uint64_t seed = 1;
    std::int64_t now = VirtualClock::defaultStart;
    PixelSize size{960, 540};
    std::string language = "en"; ///< the system's preference
    /// Without a server the game is offline, and its requests go to `scriptedHttp`.
    SettingsOverrides settings;
    /// Called just before the game is made, to change the device's facts, its files or the scripted web.
    std::function<void(class Driver&)> prepare;
};

/// Thrown at any input to a game that is over.
struct GameHasQuit : std::runtime_error {
    GameHasQuit() : std::runtime_error("the game has quit") {}
};

/// Points are in content units. Whatever cannot be done throws std::runtime_error.
/// Destroying the driver ends the game as if it had been killed: nothing is saved.
class Driver {
public:
    static constexpr double patienceMs = 60'000;

    explicit Driver(const DriverOptions& options = {});

    // Time. While a request is under way the clock waits for it.
    void runFrame();
    void wait(double ms);
    /// `what` names the condition in the complaint.
    void until(const std::function<bool()>& condition, std::string_view what, double limitMs = patienceMs);
    /// Until the game `shows` the text.
    void until(std::string_view text);

    /// From launch to the player's own city, idle and ready for touches. A new player skips terms and tutorial.
    void enterCity();

    // Fingers, wheel and keys. Each lets at least one frame pass.
    void touch(int finger, TouchPhase phase, Vec2 at);
    void tap(Vec2 at);
    /// On the topmost visible text that equals this one, whatever its case.
    void tapText(std::string_view text);
    void tapNamed(std::string_view name);
    void tapTile(TilePos tile);
    void drag(Vec2 from, Vec2 to, double ms);
    void wheel(Vec2 at, double steps);
    /// Presses and releases a key, such as "escape" or "ctrl+a".
    void key(std::string_view name);
    void type(std::string_view text);

    // What the system does to a window.
    void suspend();
    void resume();
    /// The machine sleeps for so long, of which the window is not told.
    void sleep(double ms);
    void resize(PixelSize size);
    /// Runs until the game has quit.
    void close();

    // Looking.
    ScreenContents screen() const { return inspectScreen(display); }
    /// Whether a visible text contains this one, whatever its case.
    bool shows(std::string_view text) const;
    /// Of the topmost control of that name, or visible text that equals this one, whatever its case.
    Rect boundsOfNamed(std::string_view name) const;
    Rect boundsOfText(std::string_view text) const;
    void shot(const std::string& path);

    Game& game() { return *game_; }

private:
    void requireRunning() const;
    [[noreturn]] void failOnScreen(const std::string& complaint) const;

    std::unique_ptr<TempDir> ownDocuments_;

public:
    // The make-believe device, for a test to look at and tamper with.
    VirtualClock clock;
    EventLoop loop{clock};
    FaultyFiles files;
    DocumentsLock lock{files};
    Settings settings;
    ScriptedHttp scriptedHttp{loop};
    CurlHttp realHttp{loop};
    FakeDevice device;
    OutsideServices services;
    Window window;
    Display display{window, loop, files};
    Audio audio{loop, files, AudioOutput::Silent};

private:
    std::optional<Game> game_;
};

} // namespace bm
