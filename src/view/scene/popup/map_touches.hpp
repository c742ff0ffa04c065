/// Hands each touch on the map to whoever it is for: the tool or the building in hand, a pop-up or the offer of land.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/input_events.hpp"
#include "engine/system/scope.hpp"

#include <optional>

namespace bm {

struct SceneContext;

class MapTouches {
public:
    explicit MapTouches(SceneContext& scene);

private:
    bool onBuildingTouch(TilePos anchor, const Touch& touch);
    bool onIdleBuildingTouch(TilePos anchor, const Touch& touch);
    bool onDiamondTouch(TilePos anchor, const Touch& touch);
    bool takes(const Touch& touch) const;
    void onMapTap(TilePos tile);
    void select(TilePos anchor);
    bool isSelected(TilePos anchor) const;

    SceneContext& scene_;
    std::optional<TilePos> selected_; ///< The building whose pop-up was opened last.
    Owner selection_;                 ///< Ends with that pop-up.
    Scope scope_;
};

} // namespace bm
