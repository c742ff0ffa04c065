/// A window onto content that the finger or the wheel moves along one axis, with momentum.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <memory>
#include <optional>

namespace bm {

enum class Axis { Horizontal, Vertical };

struct ScrollOptions {
    Vec2 at; ///< its centre
    Vec2 size;
    Axis axis = Axis::Vertical;
    /// Along the axis. If absent, as far as the content reaches, plus `endPadding`.
    std::optional<double> contentLength;
    double endPadding = 0;
    /// A finger that began on a button inside and then moves this far along the axis scrolls instead; the button
    /// hears `TouchPhase::Taken`.
    double takeOverDistance = 10;
};

enum class ScrollEvent {
    Touched, ///< the player put a finger on it or turned the wheel, which stops any glide
    Moved,   ///< for whatever reason
    Stopped,
};

/// The handle is the view's frame: place, mask, fade or remove that, and fill `content`.
class ScrollView : public DisplayObject {
public:
    ScrollView() = default;
    ScrollView(const Group& parent, const ScrollOptions& options);

    /// Its origin lies at the view's top left corner while the offset is 0.
    Group content() const;
    void setContentLength(double length) const;

    /// 0 at the start, and negative further on, down to `endOffset`.
    double offset() const;
    double endOffset() const;
    /// Glides there, or jumps if `ms` is 0. The offset is held to the content.
    void scrollTo(double offset, double ms = 0, std::function<void()> onComplete = {}) const;
    /// A locked view moves only by `scrollTo`.
    void setLocked(bool locked) const;
    Task onScroll(std::function<void(ScrollEvent)> listener) const;

private:
    class Motion;

    std::shared_ptr<Motion> motion_;
};

} // namespace bm
