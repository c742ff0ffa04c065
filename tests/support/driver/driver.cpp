#include "support/driver/driver.hpp"

#include "base/log.hpp"
#include "base/text.hpp"
#include "base/utf8.hpp"
#include "engine/system/device_id.hpp"
#include "view/scene/core/scene_context.hpp"

#include <algorithm>
#include <fstream>
#include <ios>

namespace bm {
namespace {

constexpr double tapHoldMs = 50;

/// Offline the identifier follows from the seed, so that a run can be repeated to the letter.
/// On a server two drivers with one seed must still be two players.
std::string deviceIdFor(Files& files, const DriverOptions& options) {
    if (!options.settings.server.empty()) return loadOrMakeDeviceId(files);
    Random random(options.seed);
    return loadOrMakeDeviceId(files, [&] { return random.next(); });
}

template <typename Test>
std::optional<Rect> boundsOfTopmost(const std::vector<SeenObject>& objects, Test test) {
    const auto found = std::find_if(objects.rbegin(), objects.rend(), test);
    return found == objects.rend() ? std::nullopt : std::optional(found->bounds);
}

} // namespace

Driver::Driver(const DriverOptions& options)
    : ownDocuments_(options.dataDir.empty() ? std::make_unique<TempDir>() : nullptr), clock(options.now),
      files(foldersWithin(ownDocuments_ ? ownDocuments_->path() : options.dataDir)),
      settings(loadSettings(files, options.settings)),
      window({.title = std::string(gameTitle), .size = options.size, .offscreen = true}) {
    const bool hasServer = !options.settings.server.empty();
    device.online = hasServer;
    // The packaged server is on this machine, and so would count as within reach whatever the device says.
    if (!hasServer) settings.serverBaseUrl = "https://city.test/";
    device.info.deviceId = deviceIdFor(files, options);
    device.info.uiLanguage = device.info.localeLanguage = options.language;
    settings.developerDeviceIds.push_back(device.info.deviceId); // keeps the log on

    if (options.prepare) options.prepare(*this);
    Http& http = hasServer ? static_cast<Http&>(realHttp) : scriptedHttp;
    game_.emplace(Platform{loop, files, http, device, services, settings, audio, display, options.seed});
}

void Driver::runFrame() {
    if (loop.hasQuit()) return;
    window.makeCurrent(); // another game may have had its turn
    realHttp.waitForAnswers();
    clock.advance(EventLoop::frameMs);
    loop.runFrame();
}

void Driver::wait(double ms) {
    requireRunning();
    const std::int64_t frames = -floorToInt64(-ms * EventLoop::framesPerSecond / 1000);
    for (std::int64_t frame = 0; frame < frames && !loop.hasQuit(); ++frame) runFrame();
}

void Driver::until(const std::function<bool()>& condition, std::string_view what, double limitMs) {
    const double deadlineMs = clock.nowMs() + limitMs;
    while (!condition()) {
        requireRunning();
        if (clock.nowMs() >= deadlineMs) failOnScreen(fmt::format("waited in vain for {}", what));
        runFrame();
    }
}

void Driver::until(std::string_view text) {
    until([&] { return shows(text); }, fmt::format("the text \"{}\"", text));
}

void Driver::enterCity() {
    GameStats& stats = game().gameStats;
    until([&] { return stats.gates.gotData; }, "the saved game");
    stats.tutorial.firstLoad = false;
    until([&] { return stats.gates.isLive() && !cityScene(game().ui).holds.isHeld(Held::Camera); }, "the city");
}

void Driver::touch(int finger, TouchPhase phase, Vec2 at) {
    requireRunning();
    display.input().touch(finger, phase, at);
    runFrame();
}

void Driver::tap(Vec2 at) {
    drag(at, at, tapHoldMs);
}

void Driver::tapText(std::string_view text) {
    tap(boundsOfText(text).centre());
}

void Driver::tapNamed(std::string_view name) {
    tap(boundsOfNamed(name).centre());
}

void Driver::tapTile(TilePos tile) {
    if (!game_->gameStats.gates.loaded) failOnScreen("no map is loaded");
    const Vec2 at = game_->mapProjection().toScreen(gridToScreenXY(tile));
    if (!isOnGrid(tile) || !display.screen().bounds().contains(at)) {
        throw std::runtime_error(fmt::format("tile ({}, {}) is not on the screen", tile.x, tile.y));
    }
    tap(at);
}

void Driver::drag(Vec2 from, Vec2 to, double ms) {
    touch(0, TouchPhase::Began, from);
    const int steps = std::max(1, roundToInt(ms / EventLoop::frameMs));
    for (int step = 1; step <= steps; ++step) {
        if (from != to) display.input().touch(0, TouchPhase::Moved, from + (to - from) * step / steps);
        runFrame();
    }
    display.input().touch(0, TouchPhase::Ended, to);
    runFrame();
}

void Driver::wheel(Vec2 at, double steps) {
    requireRunning();
    display.input().wheel({at, steps});
    runFrame();
}

void Driver::key(std::string_view name) {
    requireRunning();
    Key key{.name = lowerCase(name)};
    const auto takePrefix = [&key](std::string_view prefix) {
        const bool isThere = key.name.starts_with(prefix);
        if (isThere) key.name.erase(0, prefix.size());
        return isThere;
    };
    key.control = takePrefix("ctrl+");
    key.shift = takePrefix("shift+");
    for (const bool down : {true, false}) {
        key.down = down;
        display.input().key(key);
        runFrame();
    }
}

void Driver::type(std::string_view text) {
    requireRunning();
    // A text field hears characters, and anything else (such as the keypad) the keys that make them.
    for (const std::string_view character : utf8::characters(text)) {
        if (display.input().wantsTyping()) {
            display.input().type({std::string(character)});
            runFrame();
        } else if (!loop.hasQuit()) {
            key(character == " " ? "space" : character);
        }
    }
}

void Driver::suspend() {
    requireRunning();
    display.input().takeTouches();
    loop.suspend();
    runFrame();
}

void Driver::resume() {
    requireRunning();
    loop.resume();
    runFrame();
}

void Driver::sleep(double ms) {
    requireRunning();
    clock.sleep(ms);
    runFrame();
}

void Driver::resize(PixelSize size) {
    requireRunning();
    loop.protect([&] { display.resize(size); });
    runFrame();
}

void Driver::close() {
    if (loop.hasQuit()) return;
    loop.protect([&] { loop.closeRequested.emit(); });
    until([&] { return loop.hasQuit(); }, "the game to quit");
}

Rect Driver::boundsOfNamed(std::string_view name) const {
    const auto bounds = boundsOfTopmost(screen().targets, [&](const SeenObject& seen) { return seen.text == name; });
    if (!bounds) failOnScreen(fmt::format("there is nothing named #{}", name));
    return *bounds;
}

Rect Driver::boundsOfText(std::string_view text) const {
    const std::string wanted = utf8::lowerCase(trimmedView(text));
    const auto bounds = boundsOfTopmost(
        screen().texts, [&](const SeenObject& seen) { return utf8::lowerCase(trimmedView(seen.text)) == wanted; });
    if (!bounds) failOnScreen(fmt::format("there is no text \"{}\"", text));
    return *bounds;
}

bool Driver::shows(std::string_view text) const {
    const std::string wanted = utf8::lowerCase(text);
    return std::ranges::any_of(screen().texts,
                               [&](const SeenObject& seen) { return contains(utf8::lowerCase(seen.text), wanted); });
}

void Driver::shot(const std::string& path) {
    window.makeCurrent();
    const std::string png = display.captureScreen().toPng();
    std::ofstream file(path, std::ios::binary);
    if (!(file << png).flush()) throw std::runtime_error("cannot write " + path);
}

void Driver::requireRunning() const {
    if (loop.hasQuit()) throw GameHasQuit();
}

void Driver::failOnScreen(const std::string& complaint) const {
    std::vector<std::string> texts;
    for (const SeenObject& seen : screen().texts) texts.push_back(seen.text);
    throw std::runtime_error(fmt::format("{}; the screen shows: {}", complaint, join(texts, " | ")));
}

} // namespace bm
