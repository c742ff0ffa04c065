/// Ties a widget's state to its display object.
#pragma once

#include "engine/display/display_object.hpp"

#include <functional>
#include <memory>
#include <type_traits>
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

/// Calls a handler, if there is one, through a copy: it may replace itself while it runs.
template <typename... Args>
void notify(std::function<void(Args...)> handler, std::type_identity_t<Args>... args) {
    if (handler) handler(args...);
}

} // namespace bm
