/// Ties a widget's state to its display object.
#pragma once

#include "engine/display/display_object.hpp"

#include <functional>
#include <memory>
#include <utility>

namespace bm {

/// The object owns the state and handles refer to it weakly, so a callback in the state may hold a handle to its own
/// widget without keeping it alive for ever.
template <typename State>
std::shared_ptr<State> attachState(const DisplayObject& object, State initial) {
    auto state = std::make_shared<State>(std::move(initial));
    object.onRemoved(object, [state] {});
    return state;
}

/// What a widget calls back, if anything. It may replace itself while it runs. Copies share the one callback, so that a
/// `mutable` lambda keeps its state.
template <typename... Args>
class Handler {
public:
    Handler() = default;
    Handler(std::function<void(Args...)> callback)
        : callback_(std::make_shared<std::function<void(Args...)>>(std::move(callback))) {}

    void operator()(Args... args) const {
        if (const auto running = callback_; running && *running) (*running)(args...);
    }

private:
    std::shared_ptr<std::function<void(Args...)>> callback_;
};

} // namespace bm
