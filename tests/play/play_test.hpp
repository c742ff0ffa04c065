/// The fixture of the whole-game tests: a driver, and a watch for faults that the game would pass over in silence.
#pragma once

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "base/text.hpp"
#include "support/driver/driver.hpp"
#include "support/metropolis.hpp"
#include "view/scene/core/scene_context.hpp"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <gmock/gmock.h>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace bm {

/// How long a hunt is to be, for the tests that can go on for hours.
inline int numberFromEnvironment(const char* name, int usual) {
    const char* text = std::getenv(name);
    return text ? floorToInt(parseNumber(text).value_or(usual)) : usual;
}

/// Fails on a missing picture or translation, and on any caught error that the test did not ask for.
class PlayTest : public testing::Test {
protected:
    PlayTest() { options.dataDir = documents_.path(); }

    /// The running game, which is launched with `options` on first use.
    Driver& drive() {
        if (!driver_) launch();
        return *driver_;
    }
    Game& game() { return drive().game(); }
    GameStats& stats() { return game().gameStats; }

    /// Whether a control of that name can be touched now.
    bool showsControl(std::string_view name) {
        return std::ranges::any_of(drive().screen().targets, [&](const auto& target) { return target.text == name; });
    }

    /// Launches the game, and plays on until the player's city is idle. A new player skips terms and tutorial.
    SceneContext& enterCity() {
        drive().enterCity();
        return scene();
    }
    /// The same in a large, working city at a high level.
    SceneContext& enterMetropolis() {
        drive();
        saveMetropolis(driver_->files, driver_->clock, options.language);
        relaunch();
        return enterCity();
    }
    SceneContext& scene() { return cityScene(game().ui); }

    /// Kills the game, unless it has quit, and launches it again on the same documents.
    void relaunch(std::int64_t secondsLater = 0) {
        options.now = drive().clock.unixSeconds() + secondsLater;
        launch();
    }

    /// From now on, errors whose message contains this are no failure.
    void allowError(std::string part) { allowedErrors_.push_back(std::move(part)); }

    DriverOptions options;
    /// The game's console, line by line.
    std::vector<std::string> logged;

private:
    void launch() {
        driver_.reset();
        driver_.emplace(options);
        driver_->loop.errorCaught.connect(scope_, [this](const std::string& message) {
            const auto allows = [&](const std::string& part) { return contains(message, part); };
            EXPECT_TRUE(std::ranges::any_of(allowedErrors_, allows)) << "the game caught an error: " << message;
        });
    }

    void hear(std::string_view line) {
        logged.emplace_back(line);
        EXPECT_FALSE(contains(line, "could not find image")) << line;
        EXPECT_FALSE(line.starts_with("missing ")) << "no translation: " << line;
    }

    TempDir documents_;
    std::vector<std::string> allowedErrors_;
    LogTap logTap_{[this](std::string_view line) { hear(line); }};
    Scope scope_;
    std::optional<Driver> driver_;
};

} // namespace bm
