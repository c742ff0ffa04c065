#include "play/double_clicks.hpp"

#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "support/driver/driver.hpp"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <algorithm>
#include <chrono>
#include <cstddef>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <string>
#include <string_view>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace bm {
namespace {

/// From the release to the next press.
constexpr int gapsMs[] = {60, 120, 200, 320, 450};
constexpr int holdMs = 50;
/// By then the screen that a second click has opened has settled too.
constexpr int settledMs = 1500;

/// What is meant to be pressed quickly, by the beginning of its name: anywhere, or on one overlay.
constexpr struct {
    std::string_view control;
    std::string_view overlay;
} repeating[] = {
    // These let a click through to the map: layers as large as it, beside their own controls, and a mere hint.
    {"pointerBar"},
    {"ui"},
    {"topBar"},
    {"bottomBar"},
    {"toolBanner"},
    {"tutorial"},

    // Beside a card, where the second click may open another.
    {"lock", "addbuilding"},
    {"lock", "cityadvisor"},
    {"lock", "citywarehouse"},

    {"besideMenu"},
    {"checkbox"},
    {"earlierPieces"},
    {"favourite"},
    {"key"},
    {"laterPieces"},
    {"left"},
    {"mirror"},
    {"right"},
    {"next", "buildinginfo"},
    {"previous", "buildinginfo"},
    {"order", "cityachievements"},
    {"random", "cityleaderboard"},
    {"tabstrip", "citystats"},
    {"", "minigame.chess"},
    {"ring", "minigame.play"},
};

bool isMeantToRepeat(std::string_view control, std::string_view overlay) {
    return std::ranges::any_of(repeating, [&](const auto& each) {
        return control.starts_with(each.control) && overlay.starts_with(each.overlay);
    });
}

bool isAnotherThreadAtWork() {
    const std::string self = std::to_string(gettid());
    return std::ranges::any_of(std::filesystem::directory_iterator("/proc/self/task"), [&](const auto& thread) {
        if (thread.path().filename() == self) return false;
        std::string stat;
        std::getline(std::ifstream(thread.path() / "stat"), stat);
        const std::size_t nameEnd = stat.rfind(')');
        return nameEnd != stat.npos && stat.compare(nameEnd, 4, ") S ") != 0;
    });
}

/// What `play` returns in a copy of this process, which ends with it.
std::string inACopy(Driver& driver, const std::function<std::string()>& play) {
    constexpr unsigned patienceSeconds = 600; // for a machine that is busy, too
    int pipeEnds[2];
    if (pipe(pipeEnds) != 0) throw std::runtime_error("there is no pipe");
    const auto [readEnd, writeEnd] = pipeEnds;
    // A copy has this thread alone, and would wait in vain for a picture that another was decoding.
    while (isAnotherThreadAtWork()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    const pid_t copy = fork();
    if (copy == 0) {
        alarm(patienceSeconds);
        // Pango may look its fonts up in a thread of its own, which it starts anew with this.
        pango_fc_font_map_cache_clear(PANGO_FC_FONT_MAP(pango_cairo_font_map_get_default()));
        driver.files.isPretending = true;
        std::string answer;
        try {
            answer = play();
        } catch (const std::exception& error) {
            answer = error.what();
        }
        driver.realHttp.waitForAnswers(); // or the game here would read them
        const bool isTold = write(writeEnd, answer.data(), answer.size()) == std::ssize(answer);
        _exit(isTold ? 0 : 1);
    }

    close(writeEnd);
    std::string answer;
    char part[4096];
    for (ssize_t length = 0; (length = read(readEnd, part, sizeof part)) > 0;) answer.append(part, length);
    close(readEnd);
    int status = -1;
    waitpid(copy, &status, 0);
    EXPECT_EQ(status, 0) << "the copy of the game came to a bad end";
    return answer;
}

/// All that the player sees and would find saved, line by line.
std::string describe(Driver& driver) {
    const Game& game = driver.game();
    std::string lines = fmt::format("overlay \"{}\", {} errors", game.overlayName(), driver.loop.errorCount());
    const auto add = [&lines](const std::vector<SeenObject>& objects) {
        for (const SeenObject& seen : objects) {
            const Vec2 at = seen.bounds.centre();
            lines += fmt::format("\n\"{}\" at {:.0f} {:.0f}", seen.text, at.x, at.y);
        }
    };
    const ScreenContents screen = driver.screen();
    add(screen.texts);
    add(screen.targets);
    const std::string saved = writeConfigRecord(game.gameStats, originOf(driver.device.facts()), driver.clock);
    return lines + "\n" + replaceAll(saved, ",\"", "\n\"");
}

/// Where clicks that begin at these times lead. However many there are, the same time passes.
std::string click(Driver& driver, Vec2 at, std::initializer_list<int> timesMs) {
    const double startMs = driver.clock.nowMs();
    const auto runUntil = [&](double ms) {
        while (!driver.loop.hasQuit() && driver.clock.nowMs() < startMs + ms - 1) driver.runFrame();
    };
    for (const int ms : timesMs) {
        runUntil(ms);
        driver.touch(0, TouchPhase::Began, at);
        runUntil(ms + holdMs);
        driver.touch(0, TouchPhase::Ended, at);
    }
    runUntil(settledMs);
    return driver.loop.hasQuit() ? "the game has quit" : describe(driver);
}

struct Control {
    std::string name; ///< or else its text
    Vec2 at;
};

/// Those that a click can reach. What lies under a dialog is one control with the lock on it.
std::vector<Control> controlsOn(const ScreenContents& screen) {
    const auto topmostAt = [](const std::vector<SeenObject>& objects, Vec2 at) {
        const auto hit = std::ranges::find_if(objects.rbegin(), objects.rend(),
                                              [at](const auto& seen) { return seen.bounds.contains(at); });
        return hit == objects.rend() ? nullptr : &*hit;
    };
    std::vector<Control> controls;
    std::vector<const SeenObject*> reached;
    for (const SeenObject& target : screen.targets) {
        const Vec2 at = target.bounds.centre();
        const SeenObject* hit = topmostAt(screen.targets, at);
        if (std::ranges::count(reached, hit) > 0) continue;
        reached.push_back(hit);
        const SeenObject* label = topmostAt(screen.texts, at);
        controls.push_back({hit->text.empty() && label ? label->text : hit->text, at});
    }
    return controls;
}

std::string differences(const std::string& once, const std::string& twice) {
    constexpr std::size_t enough = 1000;
    std::string found;
    const auto addMissing = [&found](std::string_view sign, const std::string& here, const std::string& there) {
        const std::vector<std::string> others = split(there, "\n");
        for (const std::string& line : split(here, "\n")) {
            if (found.size() < enough && std::ranges::count(others, line) == 0)
                found += fmt::format("\n{} {}", sign, line);
        }
    };
    addMissing("once: ", once, twice);
    addMissing("twice:", twice, once);
    return found;
}

void compare(Driver& driver, const Control& control, std::span<const int> gaps) {
    const auto outcome = [&](std::initializer_list<int> timesMs) {
        return inACopy(driver, [&] { return click(driver, control.at, timesMs); });
    };
    std::string once = outcome({0});
    for (const int gap : gaps) {
        const std::string twice = outcome({0, holdMs + gap});
        // The server is no copy, and may have answered the first of these games otherwise.
        if (once != twice) once = outcome({0});
        EXPECT_TRUE(once == twice) << fmt::format(
            "after {} ms a second click on \"{}\", at {:.0f} {:.0f}, made a difference:{}", gap, control.name,
            control.at.x, control.at.y, differences(once, twice));
    }
}

} // namespace

DoubleClicks::DoubleClicks() {
    setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
    setenv("LP_NUM_THREADS", "0", 1);
    setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
}

void DoubleClicks::tryOn(Driver& driver) {
    static const bool triesAll = std::getenv("DOUBLE_CLICKS") != nullptr;
    std::vector<Control> controls = controlsOn(driver.screen());
    const bool isEyeStepping = driver.game().gameStats.settings.enhancedEyeTool;
    std::erase_if(controls, [=, overlay = driver.game().overlayName()](const Control& control) {
        return isMeantToRepeat(control.name, overlay) || (isEyeStepping && control.name == "eyeTool");
    });
    if (triesAll) {
        for (const Control& control : controls) compare(driver, control, gapsMs);
    } else if (!controls.empty()) {
        compare(driver, controls[screens_ % controls.size()],
                std::span(gapsMs).subspan(screens_ % std::size(gapsMs), 1));
    }
    ++screens_;
}

} // namespace bm
