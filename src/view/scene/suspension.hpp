/// Makes the city safe when the game is put away, and catches up with the world when it comes back.
#pragma once

#include "engine/system/scope.hpp"

namespace bm {

struct SceneContext;

class Suspension {
public:
    explicit Suspension(SceneContext& scene);

private:
    void onSuspend();
    void onResume();
    void onSlept();
    void wake();
    void catchUp() const;

    SceneContext& scene_;
    bool isAsleep_ = false; ///< From a suspension until the game has woken.
    Task waking_;           ///< Its delay makes one of a burst of events.
    Scope scope_;
};

} // namespace bm
