#include "support/driver/monkey.hpp"

#include "base/text.hpp"
#include "support/driver/driver.hpp"
#include "support/driver/invariants.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <iterator>
#include <ranges>

namespace bm {
namespace {

constexpr int inputsBetweenRests = 20;
constexpr std::size_t trailLength = 80;

/// Long enough for a recalculation.
constexpr int restMs = 2500;
/// What looks wrong for this long is no fade: the longest is that from one track to the next.
constexpr int benefitOfDoubtMs = 6000;

/// The controls that get something done, and without which a monkey would only ever browse: by name, or by text.
constexpr std::string_view leadingControls[] = {"addBuilding", "addTransport", "confirm", "cancel",
                                                "BUILD",       "PREVIEW",      "CONFIRM", "YES"};
/// Too long for chance to hit on: one building is paid for, and the next is in hand before that has been counted.
/// It ends with a rest, as soon as the last control shows.
constexpr std::string_view buildingSpree[] = {"addBuilding", "BUILD", "confirm", "addBuilding", "BUILD", "cancel"};

/// Whole numbers, so that the trail is exact.
Vec2 rounded(Vec2 at) {
    return {std::round(at.x), std::round(at.y)};
}

/// The topmost text there, or else the name of the control. Bars and layers have names too, and are passed over.
std::string whatLiesAt(const ScreenContents& seen, Vec2 at) {
    for (const std::vector<SeenObject>* objects : {&seen.texts, &seen.targets}) {
        for (const SeenObject& each : *objects | std::views::reverse) {
            const bool isThere = each.bounds.contains(at) && each.bounds.width() < 400;
            if (isThere && !each.text.empty()) return each.text.substr(0, each.text.find('\n'));
        }
    }
    return {};
}

} // namespace

std::vector<std::string> Monkey::play(int inputs) {
    struct Habit {
        int percent;
        void (Monkey::*act)();
    };
    constexpr Habit habits[] = {
        {30, &Monkey::tap},      {8, &Monkey::doubleTap}, {20, &Monkey::hurry},        {4, &Monkey::startSpree},
        {4, &Monkey::holdPress}, {10, &Monkey::drag},     {5, &Monkey::useTwoFingers}, {3, &Monkey::turnWheel},
        {5, &Monkey::pressKey},  {2, &Monkey::type},      {1, &Monkey::lookAway},      {8, &Monkey::pause},
    };

    std::vector<std::string> reports;
    try {
        for (int i = 0; i < inputs; ++i) {
            ++inputsMade_;
            const Habit* habit = habits;
            for (int roll = random_.between(1, 100); roll > habit->percent; ++habit) roll -= habit->percent;
            spree_.empty() ? (this->*habit->act)() : continueSpree();
            if (inputsMade_ % inputsBetweenRests != 0 && spree_.size() != 1) continue;
            spree_ = {};
            std::ranges::move(rest(), std::back_inserter(reports));
        }
    } catch (const GameHasQuit&) {
        // Quitting is one of the things a player may do.
    }
    return reports;
}

// Aiming.

Vec2 Monkey::anyPoint() {
    const Rect screen = driver_.display.screen().bounds();
    return rounded({random_.real(screen.xMin, screen.xMax), random_.real(screen.yMin, screen.yMax)});
}

Vec2 Monkey::likelyPoint() {
    const ScreenContents seen = driver_.screen();
    if (seen.targets.empty() || random_.oneIn(5)) return anyPoint();
    // The later of two draws, since what lies on top is the more likely to be within reach.
    const int last = static_cast<int>(seen.targets.size()) - 1;
    const Rect& bounds = seen.targets[std::max(random_.between(0, last), random_.between(0, last))].bounds;
    const Vec2 offCentre{bounds.width() * random_.real(-0.4, 0.4), bounds.height() * random_.real(-0.4, 0.4)};
    const Vec2 at = rounded(bounds.centre() + offCentre);

    // There is only one tutorial to a city, so it is seldom thrown away.
    const bool skipsTutorial = std::ranges::any_of(seen.texts, [&](const SeenObject& label) {
        return bounds.contains(label.bounds.centre()) && bounds.height() < 100 &&
               label.text == driver_.game().language.translate("skip the tutorial");
    });
    return skipsTutorial && !random_.oneIn(50) ? anyPoint() : at;
}

Vec2 Monkey::likelyControl() {
    const std::vector<Vec2> places = placesOf(leadingControls);
    return places.empty() || random_.oneIn(3) ? likelyPoint() : random_.pick(places);
}

std::vector<Vec2> Monkey::placesOf(std::span<const std::string_view> controls) const {
    const ScreenContents seen = driver_.screen();
    std::vector<Vec2> places;
    for (const std::string_view control : controls) {
        const bool isText = std::isupper(control.front());
        const std::string wanted = isText ? driver_.game().language.translate(control) : std::string(control);
        for (const SeenObject& object : isText ? seen.texts : seen.targets) {
            if (object.text == wanted) places.push_back(rounded(object.bounds.centre()));
        }
    }
    return places;
}

// The habits.

void Monkey::tap() {
    tapAt(likelyPoint());
}

void Monkey::doubleTap() {
    const Vec2 at = likelyControl();
    tapAt(at);
    if (random_.oneIn(2)) wait(random_.between(50, 250));
    tapAt(at);
}

/// On to the next thing, while the last is still fading.
void Monkey::hurry() {
    tapAt(likelyControl());
    wait(random_.between(50, 400));
}

void Monkey::startSpree() {
    spree_ = buildingSpree;
    continueSpree();
}

/// Presses each control until the next one shows, and gives up where that leads nowhere.
void Monkey::continueSpree() {
    const std::vector<Vec2> places = placesOf(spree_.first(1));
    if (!places.empty()) tapAt(random_.pick(places));
    wait(random_.between(50, 400));

    if (!placesOf(spree_.subspan(1, 1)).empty()) {
        spree_ = spree_.subspan(1);
    } else if (places.empty() || random_.oneIn(6)) {
        spree_ = {};
    }
}

/// Long enough for a popup to come up under the finger.
void Monkey::holdPress() {
    const Vec2 at = likelyControl();
    const int ms = random_.between(200, 1200);
    note(fmt::format("drag {0} {1} {0} {1} {2}", at.x, at.y, ms), whatLiesAt(driver_.screen(), at));
    driver_.drag(at, at, ms);
}

void Monkey::drag() {
    const Vec2 from = likelyPoint();
    const Vec2 to = anyPoint();
    const int ms = random_.between(30, 400);
    note(fmt::format("drag {} {} {} {} {}", from.x, from.y, to.x, to.y, ms));
    driver_.drag(from, to, ms);
}

void Monkey::useTwoFingers() {
    Vec2 fingers[] = {likelyPoint(), likelyPoint()};
    const auto noteFinger = [&](std::string_view verb, int id, std::string_view remark) {
        note(fmt::format("{} {} {} {}", verb, id, fingers[id].x, fingers[id].y), remark);
    };
    for (const int id : {0, 1}) {
        noteFinger("down", id, whatLiesAt(driver_.screen(), fingers[id]));
        driver_.touch(id, TouchPhase::Began, fingers[id]);
    }
    for (int moves = random_.between(0, 1) * 6; moves > 0; --moves) {
        const int id = random_.between(0, 1);
        fingers[id] += rounded((anyPoint() - fingers[id]) / 5);
        noteFinger("move", id, {});
        driver_.touch(id, TouchPhase::Moved, fingers[id]);
    }
    // Both lift within one frame, so two buttons can fire at once.
    const int first = random_.between(0, 1);
    noteFinger("up", first, {});
    noteFinger("up", 1 - first, "in the same frame");
    driver_.display.input().touch(first, TouchPhase::Ended, fingers[first]);
    driver_.touch(1 - first, TouchPhase::Ended, fingers[1 - first]);
}

void Monkey::turnWheel() {
    const Vec2 at = likelyPoint();
    const int steps = random_.between(-5, 5);
    note(fmt::format("wheel {} {} {}", at.x, at.y, steps));
    driver_.wheel(at, steps);
}

void Monkey::pressKey() {
    constexpr const char* keys[] = {"escape", "escape", "return", "backspace", "up", "down", "left", "right", "7"};
    const char* key = random_.pick(keys);
    note(fmt::format("key {}", key));
    driver_.key(key);
}

void Monkey::type() {
    constexpr const char* texts[] = {"park", "  My Town& ", "42", "東京", "<>,\"%'", "me@example.com"};
    const char* text = random_.pick(texts);
    if (!driver_.display.input().wantsTyping()) return;
    note(fmt::format("type \"{}\"", text));
    driver_.type(text);
}

void Monkey::lookAway() {
    note("suspend");
    driver_.suspend();
    wait(random_.between(0, random_.oneIn(5) ? 60'000 : 3000));
    note("resume");
    driver_.resume();
}

void Monkey::pause() {
    wait(random_.between(50, 800));
}

// The trail.

void Monkey::tapAt(Vec2 at) {
    note(fmt::format("tap {} {}", at.x, at.y), whatLiesAt(driver_.screen(), at));
    driver_.tap(at);
}

void Monkey::wait(int ms) {
    note(fmt::format("wait {}", ms));
    driver_.wait(ms);
}

void Monkey::note(std::string command, std::string_view remark) {
    const std::string overlay = driver_.game().overlayName();
    trail_.push_back(fmt::format("{:<28}{:<18}{}", command, overlay, remark));
    if (trail_.size() > trailLength) trail_.pop_front();
}

// At rest.

std::vector<std::string> Monkey::rest() {
    const auto breachOf = [this](const Invariant& invariant) {
        const bool isPlaying = !driver_.loop.hasQuit() && driver_.game().gameStats.gates.loaded;
        return isPlaying ? invariant.findBreach(driver_) : std::string();
    };

    if (driver_.game().simulation.isRecalculating()) wait(restMs);
    std::vector<std::string> reports;
    for (const Invariant& invariant : invariants()) {
        if (broken_.contains(invariant.name) || breachOf(invariant).empty()) continue;
        wait(restMs);
        if (breachOf(invariant).empty()) continue;
        wait(benefitOfDoubtMs - restMs);
        const std::string breach = breachOf(invariant);
        if (breach.empty()) continue;
        broken_.insert(invariant.name);
        reports.push_back(report(invariant, breach));
    }
    return reports;
}

std::string Monkey::report(const Invariant& invariant, const std::string& breach) const {
    return fmt::format(
        "after {} inputs it does not hold that {}: {}\nThe last inputs, the overlay and what was hit:\n  {}",
        inputsMade_, invariant.name, breach, fmt::join(trail_, "\n  "));
}

} // namespace bm
