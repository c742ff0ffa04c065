/// A bare city on a screen, seen from over the middle of the map. Link `view_render` to use it.
#pragma once

#include "engine/audio/audio.hpp"
#include "support/test_city.hpp"
#include "support/test_display.hpp"
#include "view/render/map_art.hpp"
#include "view/render/map_view.hpp"
#include "view/ui/ui.hpp"

namespace bm {

struct TestMapView : TestDisplay, TestCity {
    TestMapView() {
        ui.assets.init();
        layers.master.setAlpha(1);
    }

    Audio audio{loop, files, AudioOutput::Silent};
    Ui ui{display, audio, device, language, gameStats, random};
    MapArt art{ui, city};
    MapView view{art, stage};
    const LayerStack& layers = view.layers;
};

} // namespace bm
