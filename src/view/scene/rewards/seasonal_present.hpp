/// The sparkling present that waits on the map at the end of the year.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

namespace bm {

struct SceneContext;

class SeasonalPresent {
public:
    explicit SeasonalPresent(SceneContext& scene) : scene_(scene) {}

    /// Puts one out, if it is the season, a day has passed since the last, and none was collected in this run.
    void checkSeason();

private:
    void draw(TilePos tile);
    void collect(TilePos tile);

    SceneContext& scene_;
    Group graphic_; ///< Goes with the map, and is then put out anew.
    Emitter sparkle_;
    bool isCollected_ = false;
};

} // namespace bm
