/// Tweens: values that move over time.
#pragma once

#include "base/color.hpp"
#include "engine/display/easing.hpp"
#include "engine/system/scope.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace bm {

class EventLoop;

/// As a number of iterations: until cancelled.
inline constexpr int forever = 0;

struct Timing {
    double time = 500; ///< ms; at 0 the tween ends on the next frame
    double delay = 0;
    Easing easing = easing::linear;
    int iterations = 1;
    std::function<void()> onStart;    ///< when the delay is over
    std::function<void()> onComplete; ///< not when cancelled
};

/// Where a display object's properties go. They set out from the values that they have when the delay is over.
struct TweenGoal {
    std::optional<double> x;
    std::optional<double> y;
    std::optional<double> alpha;
    std::optional<double> scale; ///< both axes
    std::optional<double> xScale;
    std::optional<double> yScale;
    std::optional<double> rotation;
    std::optional<double> width;
    std::optional<double> height;
    std::optional<Color> color;
    bool relative = false; ///< the numbers are added to the present ones
};

/// Runs every tween. Display objects start theirs with `tweenTo`; `run` moves anything else.
class Tweens {
public:
    /// Told the eased share of the way, every frame.
    using Step = std::function<void(double)>;

    explicit Tweens(EventLoop& loop);

    /// `subject` is only an identity, for `cancelSubject`.
    Task run(Owner owner, Timing timing, Step step, const void* subject = nullptr);
    void cancelSubject(const void* subject);

private:
    struct Tween;

    void advanceAll();
    static void advance(Tween& tween, double now);

    EventLoop& loop_;
    std::vector<std::shared_ptr<Tween>> tweens_;
    Scope scope_;
};

} // namespace bm
