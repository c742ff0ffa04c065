/// The ring on the top bar that fills clockwise with the experience gained in this level.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct Ui;

/// A weak handle, like the display objects that it is made of.
class ProgressRing {
public:
    ProgressRing() = default;
    /// An empty ring.
    ProgressRing(Ui& ui, const Group& parent);

    double progress() const;

    /// To a share from 0 to 1. It never runs backwards: it starts again from the top.
    void goTo(double value, double ms) const;
    void goToEnd() const { goTo(1, 1000); }

private:
    Group group_;
    Image fill_;
};

} // namespace bm
