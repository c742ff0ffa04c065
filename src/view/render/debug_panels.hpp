/// Two panels that show a developer how the city scene performs. Each keeps its place when the window is resized.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

class Device;
struct LayerStack;

/// Frames a second, memory, zoom and the number of things on show. It runs until its group is removed.
Group addFrameRatePanel(const Group& parent, const LayerStack& layers, Device& device);

/// Times, memory and draw calls, with a graph of the last sixty averages. It starts hidden; the key "s" shows and
/// hides it, and "p" the graph.
Group addProfilerPanel(const Group& parent, Device& device);

} // namespace bm
