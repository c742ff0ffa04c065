// The tweens of a display object's own properties.
#include "engine/display/display_core.hpp"

namespace bm {

namespace {

/// A number of a display object that a tween can move.
struct Property {
    // Picks the goal's field for this property; if that is empty, the tween leaves the property
    // alone.
    std::optional<double> TweenGoal::*goal;
    double (*get)(const DisplayObject&);
    // Where two properties are set as a pair, the table's setters read the other half afresh, so
    // that legs for xScale and yScale can run together without undoing each other.
    void (*set)(const DisplayObject&, double);
};

using Object = const DisplayObject&;

// clang-format off
constexpr Property properties[] = {
    {&TweenGoal::x,        [](Object o) { return o.x(); },        [](Object o, double v) { o.setX(v); }},
    {&TweenGoal::y,        [](Object o) { return o.y(); },        [](Object o, double v) { o.setY(v); }},
    {&TweenGoal::alpha,    [](Object o) { return o.alpha(); },    [](Object o, double v) { o.setAlpha(v); }},
    {&TweenGoal::xScale,   [](Object o) { return o.scale().x; },  [](Object o, double v) { o.setScale({v, o.scale().y}); }},
    {&TweenGoal::yScale,   [](Object o) { return o.scale().y; },  [](Object o, double v) { o.setScale({o.scale().x, v}); }},
    {&TweenGoal::rotation, [](Object o) { return o.rotation(); }, [](Object o, double v) { o.setRotation(v); }},
    {&TweenGoal::width,    [](Object o) { return o.width(); },    [](Object o, double v) { o.setSize({v, o.height()}); }},
    {&TweenGoal::height,   [](Object o) { return o.height(); },   [](Object o, double v) { o.setSize({o.width(), v}); }},
};
// clang-format on

/// Moves an object towards a goal, from wherever it is at the first step.
class Journey {
public:
    Journey(DisplayObject object, const TweenGoal& goal) : object_(std::move(object)), goal_(goal) {
        // `scale` fills in for an axis without a goal of its own: a scale of 2 with an xScale of 3
        // gives 3 and 2.
        if (!goal_.xScale) goal_.xScale = goal.scale;
        if (!goal_.yScale) goal_.yScale = goal.scale;
    }

    void operator()(double share) {
        // The starting colour doubles as the sign that the journey has begun, so setOut() stores
        // it even if no colour is to change.
        if (!fromColor_) setOut();
        for (const auto& [property, from, to] : legs_) property->set(object_, std::lerp(from, to, share));
        if (goal_.color) object_.setColor(mix(*fromColor_, *goal_.color, share));
    }

private:
    struct Leg {
        // Points into the constant table above, which outlives any journey.
        const Property* property;
        double from;
        double to;
    };

    void setOut() {
        fromColor_ = object_.color();
        for (const Property& property : properties) {
            const std::optional<double>& to = goal_.*property.goal;
            if (!to) continue;
            const double from = property.get(object_);
            // From x = 100, a goal of 20 leads to 120 if relative and to 20 if not. A colour goal
            // is always absolute.
            legs_.push_back({&property, from, goal_.relative ? from + *to : *to});
        }
    }

    DisplayObject object_;
    TweenGoal goal_;
    std::vector<Leg> legs_;
    std::optional<Color> fromColor_;
};

} // namespace

Task DisplayObject::animate(Timing timing, Tweens::Step step) const {
    // A dead object yields an empty task. The node is handed over as the tween's subject, by which
    // cancelTweens() finds it again.
    return alive() ? node_->core->tweens.run(*this, std::move(timing), std::move(step), node_.get()) : Task();
}

Task DisplayObject::tweenTo(const TweenGoal& goal, Timing timing) const {
    return animate(std::move(timing), Journey(*this, goal));
}

Task DisplayObject::tweenEffect(std::string_view parameter, double to, Timing timing) const {
    // The parameter's name is copied, because the view may point at text that is gone when the
    // steps run. The empty `from` marks that no step has been taken.
    return animate(std::move(timing), [object = *this, effect = effectName(), name = std::string(parameter), to,
                                       from = std::optional<double>()](double share) mutable {
        // If the object has been given another effect meanwhile, the steps do nothing, rather than
        // change a parameter of the same name there.
        if (object.effectName() != effect) return;
        if (!from) from = object.effectValue(name);
        object.setEffectValue(name, std::lerp(*from, to, share));
    });
}

Task DisplayObject::fadeAway(double ms, std::function<void()> afterwards) const {
    // Holds its own copy of the handle, as the one this was called on may be gone by then. The
    // object is removed first, so `afterwards` already finds it off the display.
    const auto finish = [object = *this, afterwards = std::move(afterwards)] {
        object.remove();
        if (afterwards) afterwards();
    };
    return tweenTo({.alpha = 0}, {.time = ms, .onComplete = finish});
}

void DisplayObject::cancelTweens() const {
    // The subject is the node and not the handle, so tweens started through other handles to the
    // same object end too.
    if (alive()) node_->core->tweens.cancelSubject(node_.get());
}

} // namespace bm
