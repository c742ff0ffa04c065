/// What every part of the city scene stands on: the game, the map on show, and who has a hold on it.
#pragma once

#include "view/render/map_view.hpp"
#include "view/render/weather.hpp"
#include "view/scene/core/holds.hpp"
#include "view/scene/core/scene_services.hpp"
#include "view/ui/floating_texts.hpp"

#include <memory>

namespace bm {

/// Each floor of the scene adds its own parts to those of the floors below: a part is given all that it may use, and
/// nothing that may use it. The parts are made in the order in which they stand there, and last as long as the game.
/// Each owns its state and is known by name only, so that a change to one rebuilds few others.
struct SceneCore : SceneServices {
    template <typename Part>
    using Owned = const std::unique_ptr<Part>;

    /// Builds the map's layers in `view`.
    SceneCore(const SceneServices& services, const Group& view);
    ~SceneCore();

    /// The player is looking at the city: no tool is in hand and nothing is on top.
    bool isIdle() const;

    MapView map;
    const LayerStack& layers = map.layers;
    const Camera& camera = map.camera;
    FloatingTexts floatingTexts;
    Weather weather;

    Holds holds;
    Owned<class PlayGate> playGate;
    Owned<class Backdrop> backdrop;
};

} // namespace bm
