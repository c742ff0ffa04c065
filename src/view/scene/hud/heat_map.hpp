/// The data view of the city: sixteen layers of colour over the live map, and a minimap.
#pragma once

namespace bm {

struct SceneContext;

class HeatMap {
public:
    explicit HeatMap(SceneContext& scene);

    /// Asks for patience, and opens the view a moment later. Ignored in the tutorial and while it is open.
    void request();
    /// Harmless when it is not open.
    void close();
    /// Whether the layer on show reads as a percentage: the four services and the upgrades.
    bool showsPercentages() const;
};

} // namespace bm
