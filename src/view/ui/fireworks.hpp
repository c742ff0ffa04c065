/// Fireworks over the whole screen.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct Ui;

/// Up to ten are single bursts; more are rockets against a darkened sky. Nothing during the tutorial.
/// They go on top of `parent`, a group in screen coordinates, or else on top of everything.
void addFireworks(Ui& ui, int count, const Group& parent = {});

void killEmitter(const DisplayObject& emitter, double delayMs = 0);

} // namespace bm
