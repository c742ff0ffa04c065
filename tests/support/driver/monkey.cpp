#include "support/driver/monkey.hpp"

#include "support/driver/driver.hpp"

namespace bm {

void Monkey::play(int inputs) {
    struct Habit {
        int percent;
        void (Monkey::*act)();
    };
    constexpr Habit habits[] = {
        {48, &Monkey::tap},          {6, &Monkey::doubleTap}, {14, &Monkey::drag},
        {6, &Monkey::useTwoFingers}, {4, &Monkey::turnWheel}, {5, &Monkey::pressKey},
        {2, &Monkey::type},          {1, &Monkey::lookAway},  {14, &Monkey::pause},
    };

    try {
        for (int i = 0; i < inputs; ++i) {
            const Habit* habit = habits;
            for (int roll = random_.between(1, 100); roll > habit->percent; ++habit) roll -= habit->percent;
            (this->*habit->act)();
        }
    } catch (const GameHasQuit&) {
        // Quitting is one of the things a player may do.
    }
}

Vec2 Monkey::anyPoint() {
    const Rect screen = driver_.display.screen().bounds();
    return {random_.real(screen.xMin, screen.xMax), random_.real(screen.yMin, screen.yMax)};
}

Vec2 Monkey::likelyPoint() {
    const std::vector<SeenObject> targets = driver_.screen().targets;
    if (targets.empty() || random_.oneIn(5)) return anyPoint();
    // The later of two draws, since what lies on top is the more likely to be within reach.
    const int last = static_cast<int>(targets.size()) - 1;
    const Rect& bounds = targets[std::max(random_.between(0, last), random_.between(0, last))].bounds;
    return bounds.centre() + Vec2{bounds.width() * random_.real(-0.4, 0.4), bounds.height() * random_.real(-0.4, 0.4)};
}

void Monkey::tap() {
    driver_.tap(likelyPoint());
}

void Monkey::doubleTap() {
    const Vec2 at = likelyPoint();
    driver_.tap(at);
    driver_.tap(at);
}

void Monkey::drag() {
    const Vec2 from = likelyPoint();
    const Vec2 to = anyPoint();
    driver_.drag(from, to, random_.between(30, 400));
}

void Monkey::useTwoFingers() {
    Vec2 fingers[] = {likelyPoint(), likelyPoint()};
    for (const int id : {0, 1}) driver_.touch(id, TouchPhase::Began, fingers[id]);
    for (int moves = random_.between(0, 1) * 6; moves > 0; --moves) {
        const int id = random_.between(0, 1);
        fingers[id] += (anyPoint() - fingers[id]) / 5;
        driver_.touch(id, TouchPhase::Moved, fingers[id]);
    }
    // Both lift within one frame, so two buttons can fire at once.
    const int first = random_.between(0, 1);
    driver_.display.input().touch(first, TouchPhase::Ended, fingers[first]);
    driver_.touch(1 - first, TouchPhase::Ended, fingers[1 - first]);
}

void Monkey::turnWheel() {
    const Vec2 at = likelyPoint();
    driver_.wheel(at, random_.between(-5, 5));
}

void Monkey::pressKey() {
    constexpr const char* keys[] = {"escape", "escape", "return", "backspace", "up", "down", "left", "right", "7"};
    driver_.key(random_.pick(keys));
}

void Monkey::type() {
    constexpr const char* texts[] = {"park", "  My Town& ", "42", "東京", "<>,\"%'", "me@example.com"};
    const char* text = random_.pick(texts);
    if (driver_.display.input().wantsTyping()) driver_.type(text);
}

void Monkey::lookAway() {
    driver_.suspend();
    driver_.wait(random_.between(0, 3000));
    driver_.resume();
}

void Monkey::pause() {
    driver_.wait(random_.between(50, 800));
}

} // namespace bm
