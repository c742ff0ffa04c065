/// A horizontal slider with a value from 0 to 100.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <memory>

namespace bm {

struct Ui;

struct SliderOptions {
    Vec2 at; ///< the middle of the track
    double width = 200;
    double value = 50;
    bool enabled = false; ///< otherwise it is dimmed, and stays so
};

struct SliderEvent {
    TouchPhase phase = TouchPhase::Began;
    double value = 0; ///< not rounded

    bool isOver() const { return phase != TouchPhase::Began && phase != TouchPhase::Moved; }
};

class Slider : public Group {
public:
    Slider() = default;
    Slider(const Ui& ui, const Group& parent, const SliderOptions& options);

    /// Told of every phase of a touch, but not of `setValue`. Returns the slider.
    Slider onChange(std::function<void(const SliderEvent&)> listener) const;
    void setValue(double value) const;
    /// Rounded.
    int getValue() const;
    double value() const;

private:
    struct State;
    std::weak_ptr<State> state_;
};

inline Slider newSlider(const Ui& ui, const Group& parent, const SliderOptions& options) {
    return {ui, parent, options};
}

} // namespace bm
