/// What every part of the city scene stands on: the game, and the map on show. No other part can be reached from here.
#pragma once

#include "view/render/map_view.hpp"
#include "view/render/weather.hpp"
#include "view/scene/pause/holds.hpp"
#include "view/scene/scene_services.hpp"
#include "view/ui/floating_texts.hpp"

namespace bm {

struct SceneCore : SceneServices {
    /// Builds the map's layers in `view`.
    SceneCore(const SceneServices& services, const Group& view);

    /// The player is looking at the city: no tool is in hand and nothing is on top.
    bool isIdle() const;

    MapView map;
    const LayerStack& layers = map.layers;
    const Camera& camera = map.camera;
    FloatingTexts floatingTexts;
    Weather weather;
    Holds holds;
};

} // namespace bm
