#include "play/tour.hpp"

#include "base/utf8.hpp"
#include "engine/display/input.hpp"

#include <cstdlib>
#include <filesystem>
#include <ranges>

namespace bm {
namespace {

constexpr double settleMs = 600;

std::string environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::optional<PixelSize> sizeFrom(const std::string& text) {
    const std::size_t cross = text.find('x');
    if (cross == std::string::npos) return std::nullopt;
    return PixelSize{std::stoi(text), std::stoi(text.substr(cross + 1))};
}

std::string plain(std::string_view text) {
    return utf8::lowerCase(trimmedView(text));
}

bool isWithin(DisplayObject object, const DisplayObject& outer) {
    while (object && object != outer) object = object.parent();
    return object.alive();
}

bool mayCover(const DisplayObject& cover, const SeenObject& control) {
    // The tutorial's last word goes at the first touch.
    if (cover.name() == "pointerBar") return true;
    // A panel that closes wherever it is touched lies over its own cross.
    return control.text == "close" && cover.parent() == control.object.parent();
}

} // namespace

Tour::Tour() : folder_(environment("TOUR_PICTURES")), otherSize_(sizeFrom(environment("TOUR_RESIZE"))) {
    options.size = sizeFrom(environment("TOUR_SIZE")).value_or(options.size);
    if (const std::string language = environment("TOUR_LANGUAGE"); !language.empty()) options.language = language;
    if (!folder_.empty()) std::filesystem::create_directories(folder_);
}

std::optional<Rect> Tour::find(std::string_view control) {
    const ScreenContents screen = drive().screen();
    const bool isName = control.starts_with('#');
    const bool isAsShown = control.starts_with('=');
    const std::string wanted = isName || isAsShown ? std::string(control.substr(1)) : game().ui.translate(control);
    // A tab is named by its label, and goes before the same word on its page.
    for (const SeenObject& target : screen.targets | std::views::reverse) {
        if (target.text == wanted && (isName || utf8::lowerCase(control) != control)) return target.bounds;
    }
    if (isName) return std::nullopt;
    for (const SeenObject& text : screen.texts | std::views::reverse) {
        if (plain(text.text) == plain(wanted)) return text.bounds;
    }
    return std::nullopt;
}

void Tour::await(std::string_view control) {
    if (offers(control)) return;
    drive().until([&] { return offers(control); }, control, 90'000);
    drive().wait(settleMs);
}

void Tour::press(Controls controls) {
    for (const std::string_view control : controls) {
        await(control);
        tapAt(find(control).value().centre());
    }
}

void Tour::stop(std::string_view name, Controls controls, std::string_view landmark) {
    press(controls);
    await(landmark);
    picture(name);
}

void Tour::picture(std::string_view name) {
    const std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
    const std::string stem = fmt::format("{}/{}-{:02}-{}", folder_, test, ++stops_, name);
    if (environment("TOUR_LANGUAGE").empty()) doubleClicks_.tryOn(drive()); // Clicks know no language.
    const PixelSize ownSize = drive().display.screen().pixels;
    if (otherSize_) {
        drive().resize(*otherSize_);
        drive().wait(settleMs);
    }
    expectControlsInReach(name);
    if (!folder_.empty()) drive().shot(stem + ".png");
    if (otherSize_) {
        drive().resize(ownSize);
        drive().wait(2 * settleMs);
    }
}

void Tour::expectControlsInReach(std::string_view stop) {
    const Display& display = drive().display;
    const Rect window = display.screen().bounds();
    // The ground of a dialog is meant to keep touches from all below. The map keeps none.
    const auto isGround = [&](const DisplayObject& object) {
        return object.name() != "master" && object.screenBounds().intersected(window) == window;
    };
    for (const SeenObject& control : drive().screen().targets) {
        if (!control.listens || control.text.empty() || control.bounds == window) continue;
        const std::vector<DisplayObject> listeners = display.input().listenersAt(control.bounds.centre());
        const auto found = std::ranges::find_if(listeners, [&](const DisplayObject& listener) {
            return isWithin(listener, control.object) || isGround(listener);
        });
        const bool isInReach = found != listeners.end() &&
                               (found == listeners.begin() || isGround(*found) || mayCover(listeners.front(), control));
        EXPECT_TRUE(isInReach) << stop << ": a touch on \"" << control.text << "\" goes to \""
                               << (listeners.empty() ? "" : listeners.front().name()) << '"';
    }
}

void Tour::scrollTo(std::string_view control) {
    const Screen& screen = game().ui.screen();
    const auto isInReach = [&] {
        const std::optional<Rect> bounds = find(control);
        return bounds && bounds->yMax < screen.bottom() - 30;
    };
    for (int turn = 0; turn < 50 && !isInReach(); ++turn) {
        drive().wheel(screen.centre(), -1);
        drive().wait(300);
    }
}

void Tour::tapAt(Vec2 point) {
    drive().tap(point);
    drive().wait(settleMs);
}

void Tour::tapTile(TilePos tile) {
    drive().tapTile(tile);
    drive().wait(settleMs);
}

void Tour::escape() {
    drive().key("escape");
    drive().wait(settleMs);
}

void Tour::awaitCatalogue() {
    await("#tab1");
    drive().until([&] { return !offers("all"); }, "the menu of sub-categories to fade");
}

void Tour::awaitCity() {
    drive().until([&] { return scene().isIdle() && stats().gates.canOnFrame && offers("#addBuilding"); }, "the city");
    drive().wait(settleMs);
}

} // namespace bm
