/// Two panels that show a developer how the city scene performs. Each keeps its place when the window is resized.
#pragma once

#include "engine/display/group.hpp"

#include <memory>

namespace bm {

class Device;
class Language;
class Profiler;
struct LayerStack;

/// Frames a second, memory, zoom and the number of things on show. It runs until its group is removed.
Group addFrameRatePanel(const Group& parent, const LayerStack& layers, Device& device, const Language& language);

struct ProfilerOptions {
    int frames = 30; ///< To each average.
    Color renderColor{1, 0.2, 0.2};
    Color frameColor{1, 0.6, 0.2};
    Color displayColor{0.1, 0.8, 1};
    double alpha = 1; ///< Of the graph.
    bool hideGraph = false;
};

/// Times, memory and draw calls, with a graph of the last sixty averages. The key "s" shows and
/// hides it, and "p" the graph. It runs until its group is removed.
class ProfilerPanel : public Group {
public:
    ProfilerPanel(const Group& parent, Device& device, const ProfilerOptions& options = {});

    /// The last average.
    int getFPS() const;
    void showGraph(bool show) const;

private:
    std::shared_ptr<Profiler> profiler_;
};

} // namespace bm
