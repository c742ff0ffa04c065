/// The whole island in the heat map's corner, with a frame around the part that is on the screen.
#pragma once

#include "engine/display/group.hpp"

namespace bm {

struct HeatLayer;
struct SceneContext;

/// A tap on it moves the camera there. Its origin is the middle of the map.
class Minimap : public Group {
public:
    Minimap() = default;
    Minimap(SceneContext& scene, const Group& parent);

    void showHeat(const HeatLayer& layer) const;

private:
    Image heat_;
};

} // namespace bm
