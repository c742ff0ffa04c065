/// A place for one listener, which can be called whether or not anybody is listening.
#pragma once

#include "engine/system/scope.hpp"

#include <utility>

namespace bm {

/// `Listener` is an interface whose functions do nothing by default.
template <class Listener>
class ListenerSlot {
public:
    /// The listener hears everything until its owner ends or another takes its place.
    void attach(Owner owner, Listener& listener) {
        owner_ = std::move(owner);
        listener_ = &listener;
    }

    Listener* operator->() { return owner_.alive() ? listener_ : &nobody_; }

private:
    Owner owner_;
    Listener* listener_ = nullptr;
    Listener nobody_;
};

} // namespace bm
