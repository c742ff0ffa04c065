/// Lifetimes. Every timer, tween, listener and request has an owner and ends with it, so that late work can never
/// reach a dead object.
#pragma once

#include <memory>
#include <utility>

namespace bm {

/// The flag that an owner lowers when it ends.
struct Life {
    bool alive = true;
};

/// A view of somebody's lifetime. A `Scope` and any display object convert to one.
class Owner {
public:
    /// An owner that has already ended.
    Owner() = default;
    explicit Owner(std::shared_ptr<const Life> life) : life_(std::move(life)) {}

    bool alive() const { return life_ && life_->alive; }

private:
    std::shared_ptr<const Life> life_;
};

/// Owns work until it is destroyed or reset. Keep one as a member of any class whose callbacks capture `this`.
class Scope {
public:
    Scope() = default;
    ~Scope() { life_->alive = false; }
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    /// Ends all that the scope owns so far. It can own new work afterwards.
    void reset() {
        life_->alive = false;
        life_ = std::make_shared<Life>();
    }

    operator Owner() const { return Owner(life_); }

private:
    std::shared_ptr<Life> life_ = std::make_shared<Life>();
};

/// What every piece of owned work starts from: it runs while it is neither done nor cancelled and its owner lives.
struct Job {
    Owner owner;
    bool ended = false;

    bool active() const { return !ended && owner.alive(); }
};

/// A handle to a timer, tween, listener or request. Dropping it does not end the work.
class Task {
public:
    Task() = default;
    explicit Task(std::weak_ptr<Job> job) : job_(std::move(job)) {}

    /// Ends the work early. Harmless if it is over or never began.
    void cancel() const {
        if (const auto job = job_.lock()) job->ended = true;
    }

    bool active() const {
        const auto job = job_.lock();
        return job && job->active();
    }

private:
    std::weak_ptr<Job> job_;
};

} // namespace bm
