/// A list of owned listeners that may be changed, or destroyed, by the listeners themselves.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace bm {

template <typename Signature>
class Signal;

template <typename Result, typename... Args>
class Signal<Result(Args...)> {
public:
    using Listener = std::function<Result(Args...)>;

    Signal() = default;
    ~Signal() { clear(); }
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    /// Listeners run in the order in which they were connected. One connected during a dispatch waits for the next.
    Task connect(Owner owner, Listener listener) {
        std::erase_if(slots_, [](const auto& slot) { return !slot->active(); });
        slots_.push_back(std::make_shared<Slot>(Slot{{std::move(owner)}, std::move(listener)}));
        return Task(slots_.back());
    }

    void emit(Args... args) const {
        visit([&](const Listener& listener) {
            listener(args...);
            return false;
        });
    }

    /// Calls listeners until one returns true, and says whether one did.
    bool offer(Args... args) const {
        return visit([&](const Listener& listener) { return listener(args...); });
    }

    /// Hands each live listener to `visitor` until that returns true.
    template <typename Visitor>
    bool visit(Visitor visitor) const {
        const auto snapshot = slots_;
        for (const auto& slot : snapshot)
            if (slot->active() && visitor(slot->listener)) return true;
        return false;
    }

    bool empty() const {
        for (const auto& slot : slots_)
            if (slot->active()) return false;
        return true;
    }

    void clear() {
        for (const auto& slot : slots_) slot->ended = true;
        slots_.clear();
    }

private:
    struct Slot : Job {
        Listener listener;
    };

    std::vector<std::shared_ptr<Slot>> slots_;
};

} // namespace bm
