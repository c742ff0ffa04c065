/*
 * Turns touches, wheel steps and scrollTo calls into one offset, which places the content group
 * inside the view's frame. A drag moves the content and keeps a smoothed speed; when it ends, a
 * coast spends that speed frame by frame, then a glide settles the offset within its ends. Each
 * change of the offset goes through moveTo, which tells the listeners. The handle and its touch
 * and wheel listeners share one Motion.
 */
#include "engine/display/scroll_view.hpp"

#include "engine/display/display_core.hpp"

namespace bm {

namespace {

constexpr double wheelStep = 70;
constexpr double wheelGlideMs = 140;
constexpr double springBackMs = 300;
/// The share of its speed that a flung list keeps from one frame to the next, within its ends and beyond them.
constexpr double friction = 0.955;
// Beyond an end a speed of 1 drops below `restingSpeed` after 7 frames; within the ends that takes
// 85.
constexpr double overshootFriction = 0.55;
constexpr double restingSpeed = 0.02; // units per ms
constexpr double topSpeed = 4;
/// A finger that rested this long before it was lifted flings nothing.
constexpr double flingWindowMs = 90;
/// Beyond its ends the content follows the finger only this much.
constexpr double stretch = 0.35;

} // namespace

class ScrollView::Motion {
public:
    Motion(const Group& view, const ScrollOptions& options) : frame(view), options_(options) {
        // Invisible but hit testable, so that a touch on an empty place between the content's
        // objects still lands in the view.
        frame.addRect({.size = options.size, .alpha = 0}).setHitTestable(true);
        content = frame.addGroup(-options.size / 2);
    }

    double along(Vec2 v) const { return options_.axis == Axis::Horizontal ? v.x : v.y; }
    double across(Vec2 v) const { return options_.axis == Axis::Horizontal ? v.y : v.x; }

    // A view 300 long with 1000 of content ends at -700. Content shorter than the view gives 0,
    // never a positive number, which keeps the range in `held` valid.
    double endOffset() const { return std::min(0.0, along(options_.size) - contentLength()); }
    double held(double wanted) const { return std::clamp(wanted, endOffset(), 0.0); }
    void setContentLength(double length) {
        options_.contentLength = length;
        // A shorter content may leave the offset beyond the new end, so it jumps back. During a
        // drag this waits, since the coast after the drag settles the offset anyway.
        if (!drag_ && held(offset) != offset) glideTo(offset, 0, {});
    }

    void glideTo(double wanted, double ms, std::function<void()> onComplete) {
        movement_.cancel();
        target_ = held(wanted);
        const auto arrive = [this, onComplete = std::move(onComplete)] {
            scrolled.emit(ScrollEvent::Stopped);
            if (onComplete) onComplete();
        };
        if (ms <= 0) {
            moveTo(target_);
            return arrive();
        }
        movement_ = content.animate({.time = ms, .easing = easing::outQuad, .onComplete = arrive},
                                    [this, from = offset](double share) { moveTo(std::lerp(from, target_, share)); });
        // `movement_` may later hold a coast, which has no target. This second handle lets onWheel
        // tell whether `target_` still counts.
        glide_ = movement_;
    }

    bool onTouch(const Touch& touch) {
        // Worked out before beginDrag can replace `drag_`, so it speaks of the drag that was there
        // when the touch came. Other fingers change nothing during a drag.
        const bool isMine = drag_ && drag_->id == touch.id;
        if (touch.began() && !isDragging()) beginDrag(touch);
        if (isMine && touch.moved()) followFinger(touch);
        if (isMine && touch.isOver()) endDrag(touch);
        return true;
    }

    bool onWheel(const Wheel& wheel) {
        if (locked || isDragging()) return true;
        // Quick wheel steps add up: while a glide from 0 to -70 is still at -30, another step of
        // -1 aims at -140, not at -100.
        const double from = glide_.active() ? target_ : offset;
        scrolled.emit(ScrollEvent::Touched);
        glideTo(from + wheel.steps * wheelStep, wheelGlideMs, {});
        return true;
    }

    bool wantsTakeOver(const Touch& touch) {
        const Vec2 way = touch.at - touch.start;
        // With a distance of 10, a finger that went 12 along and 5 across scrolls; one that went
        // 12 along and 15 across does not. Content that fits the view never takes a touch over.
        const bool isScroll = std::abs(along(way)) > std::max(options_.takeOverDistance, std::abs(across(way)));
        if (!isScroll || locked || isDragging() || endOffset() == 0) return false;
        beginDrag(touch);
        return true;
    }

    void beginDrag(const Touch& touch) {
        if (locked || !frame) return;
        movement_.cancel();
        frame.takeFocus(touch);
        // The place is measured in the frame, which stays put while the content moves, so that
        // differences between places are the finger's own steps.
        drag_ = Drag{touch.id, along(frame.toLocal(touch.at)), touch.timeMs};
        speed_ = 0;
        scrolled.emit(ScrollEvent::Touched);
    }

    Group frame;
    Group content;
    double offset = 0;
    bool locked = false;
    Signal<void(ScrollEvent)> scrolled;

private:
    struct Drag {
        int id;
        double lastPlace;
        double lastMs;
    };

    // A drag that has lost the focus no longer counts, so a new touch can replace it.
    bool isDragging() const { return drag_ && frame.hasFocus({.id = drag_->id}); }

    double contentLength() const {
        // A given length wins, even 0, and gets no padding. Otherwise the far edge of the
        // content's bounds is measured from its origin, and empty content leaves the padding
        // alone.
        if (options_.contentLength) return *options_.contentLength;
        const auto bounds = content ? content.node()->localBounds() : std::nullopt;
        return (bounds ? along({bounds->xMax, bounds->yMax}) : 0) + options_.endPadding;
    }

    void moveTo(double place) {
        offset = place;
        content.setPosition((options_.axis == Axis::Horizontal ? Vec2{place, 0} : Vec2{0, place}) - options_.size / 2);
        scrolled.emit(ScrollEvent::Moved);
    }

    void followFinger(const Touch& touch) {
        const double place = along(frame.toLocal(touch.at));
        const double step = place - std::exchange(drag_->lastPlace, place);
        // At least 1 ms, since two touches may carry the same time and the step is divided by it.
        const double ms = std::max(touch.timeMs - std::exchange(drag_->lastMs, touch.timeMs), 1.0);
        // The longer the time since the last move, the more the new speed weighs: a step of 30
        // units in 15 ms is a speed of 2 and counts half, so 0 becomes 1. After 30 ms the old
        // speed is forgotten.
        speed_ = std::lerp(speed_, step / ms, std::min(ms / 30, 1.0));
        if (!locked) moveTo(offset + (held(offset) == offset ? step : step * stretch));
    }

    void endDrag(const Touch& touch) {
        // `lastMs` is the time of the last move, so a finger that rested before it was lifted
        // leaves no speed, and neither does a touch that was over without having ended normally.
        const bool flung = touch.ended() && !locked && touch.timeMs - drag_->lastMs < flingWindowMs;
        speed_ = flung ? std::clamp(speed_, -topSpeed, topSpeed) : 0;
        drag_.reset();
        // Needed even at speed 0: the first frame then calls glideTo, which springs back from
        // beyond an end and emits `Stopped`.
        movement_ = content.onFrame([this] { coast(); });
    }

    void coast() {
        const bool beyondEnd = held(offset) != offset;
        speed_ *= beyondEnd ? overshootFriction : friction;
        // glideTo holds its target within the ends, so passing the present offset is enough to
        // spring back.
        if (std::abs(speed_) < restingSpeed) return glideTo(offset, beyondEnd ? springBackMs : 0, {});
        moveTo(offset + speed_ * EventLoop::frameMs);
    }

    ScrollOptions options_;
    std::optional<Drag> drag_;
    double speed_ = 0;
    double target_ = 0;
    Task movement_; ///< a glide or a coast
    Task glide_;
};

ScrollView::ScrollView(const Group& parent, const ScrollOptions& options)
    : DisplayObject(parent.addContainer(options.at, options.size)) {
    // `motion_` stays null here, which is why the methods below test alive() before they use it.
    if (!alive()) return;
    motion_ = std::make_shared<Motion>(Group::from(*this), options);
    countEveryClick();
    // These listeners keep the motion alive for as long as the view is.
    onTouch([motion = motion_](const Touch& touch) { return motion->onTouch(touch); });
    onWheel([motion = motion_](const Wheel& wheel) { return motion->onWheel(wheel); });
    node()->ensureExtras().wantsTakeOver = [motion = motion_](const Touch& t) { return motion->wantsTakeOver(t); };
    // A listener may itself hold the motion, as a TableView's rows do through their view. Clearing
    // the listeners on release breaks that cycle.
    node()->extras->onRelease = [motion = motion_] { motion->scrolled.clear(); };
}

Group ScrollView::content() const {
    return alive() ? motion_->content : Group();
}

void ScrollView::setContentLength(double length) const {
    if (alive()) motion_->setContentLength(length);
}

double ScrollView::offset() const {
    return alive() ? motion_->offset : 0;
}

double ScrollView::endOffset() const {
    return alive() ? motion_->endOffset() : 0;
}

void ScrollView::scrollTo(double offset, double ms, std::function<void()> onComplete) const {
    if (alive()) motion_->glideTo(offset, ms, std::move(onComplete));
}

void ScrollView::setLocked(bool locked) const {
    if (alive()) motion_->locked = locked;
}

Task ScrollView::onScroll(std::function<void(ScrollEvent)> listener) const {
    return alive() ? motion_->scrolled.connect(*this, std::move(listener)) : Task();
}

} // namespace bm
