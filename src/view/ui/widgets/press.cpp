#include "view/ui/widgets/press.hpp"

namespace bm {
namespace {

constexpr double debounceMs = 100;

/// The touch listener behind `trackPresses`.
struct PressTracker {
    DisplayObject object;
    std::function<void(const PressEvent&)> listener;
    Rect aimedAt; ///< The object's box before it gave way: at its edge, a pressed button shrinks from under the finger.
    std::optional<double> lastEndMs;

    bool operator()(const Touch& touch) {
        if (touch.began()) {
            aimedAt = object.screenBounds();
            object.takeFocus(touch);
            report(PressPhase::Press, touch);
        } else if (touch.isOver() && object.hasFocus(touch)) {
            object.releaseFocus(touch);
            report(outcomeOf(touch), touch);
        }
        return true;
    }

    PressPhase outcomeOf(const Touch& touch) {
        const bool isTooSoon = lastEndMs && touch.timeMs - *lastEndMs < debounceMs;
        if (touch.phase == TouchPhase::Taken || isTooSoon) return PressPhase::Cancelled;
        lastEndMs = touch.timeMs;
        return aimedAt.contains(touch.at) ? PressPhase::Release : PressPhase::Cancelled;
    }

    void report(PressPhase phase, const Touch& touch) const {
        const Rect box = object.screenBounds();
        listener({phase, touch.at - Vec2{box.xMin, box.yMin}});
    }
};

} // namespace

Task trackPresses(const DisplayObject& object, std::function<void(const PressEvent&)> listener) {
    object.onTap([](const Tap&) { return true; });
    return object.onTouch(PressTracker{.object = object, .listener = std::move(listener)});
}

Task onClick(const DisplayObject& object, std::function<void()> action) {
    return trackPresses(object, [action = std::move(action)](const PressEvent& event) {
        if (event.phase == PressPhase::Release) action();
    });
}

} // namespace bm
