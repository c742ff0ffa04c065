#include "view/render/layer_stack.hpp"

#include "engine/display/display.hpp"

namespace bm {

namespace {

struct LayerRow {
    Group LayerStack::*layer;
    std::string_view name;
    double alpha = 1;
    Group LayerStack::*within = nullptr; ///< The network that it belongs to.
};

constexpr LayerRow mapLayers[] = {
    {&LayerStack::subway, "subway", 0},
    {&LayerStack::subwayTrain, "subwayTrain"},
    {&LayerStack::tunnel, "tunnel", 0},
    {&LayerStack::water, "water"},
    {&LayerStack::landWater, "landWater", LayerStack::foamAlpha},
    {&LayerStack::land, "land"},
    {&LayerStack::deleteHighlight, "deleteHighlight"},
    {&LayerStack::grid, "grid", 0},
    {&LayerStack::eyeTool, "eyeTool"},
    {&LayerStack::boat, "boat"},
    {&LayerStack::ship, "ship"},
    {&LayerStack::path, "path"},
    {&LayerStack::pathTop, "pathTop"},
    {&LayerStack::road, "road", 1, &LayerStack::streets},
    {&LayerStack::people, "people", 1, &LayerStack::streets},
    {&LayerStack::car, "car", 1, &LayerStack::streets},
    {&LayerStack::transportOverlay, "transportOverlay"},
    {&LayerStack::landHighlight, "landHighlight"},
    {&LayerStack::overpass, "overpass", 1, &LayerStack::overpasses},
    {&LayerStack::carOverpass, "carOverpass", 1, &LayerStack::overpasses},
    {&LayerStack::graph, "graph", 0},
    {&LayerStack::runwayHighlight, "runwayHighlight"},
    {&LayerStack::railway, "railway", 1, &LayerStack::railways},
    {&LayerStack::train, "train", 1, &LayerStack::railways},
    {&LayerStack::railwayTop, "railwayTop", 1, &LayerStack::railways},
    {&LayerStack::aoe, "aoe"},
    {&LayerStack::building, "building"},
    {&LayerStack::eyeToolLevel, "eyeToolLevel"},
    {&LayerStack::tunnelHighlight, "tunnelHighlight"},
    {&LayerStack::advancedMode, "advancedMode", 0},
    {&LayerStack::subwayOverlay, "subwayOverlay"},
    {&LayerStack::balloon, "balloon"},
    {&LayerStack::drone, "drone"},
    {&LayerStack::plane, "plane"},
    {&LayerStack::cloud, "cloud"},
    {&LayerStack::overlay, "overlay"},
    {&LayerStack::message, "message"},
};

constexpr LayerRow screenLayers[] = {
    {&LayerStack::master, "master", 0},
    {&LayerStack::weather, "weather"},
    {&LayerStack::screenCapture, "screenCapture"},
    {&LayerStack::ui, "ui", 0},
    {&LayerStack::tutorial, "tutorial", 0},
    {&LayerStack::popup, "popup"},
};

} // namespace

LayerStack::LayerStack(const Group& view) : hidden(view.display()->offstage().addGroup()) {
    const auto add = [this](const Group& parent, const LayerRow& row) {
        const Group& layer = this->*row.layer = parent.addGroup();
        layer.setName(row.name);
        layer.setAlpha(row.alpha);
    };
    for (const LayerRow& row : screenLayers) add(view, row);
    for (const LayerRow& row : mapLayers) {
        if (row.within && !(this->*row.within)) this->*row.within = master.addGroup();
        add(row.within ? this->*row.within : master, row);
    }
    pathTop.setVisible(false);
    people.setVisible(false);
}

void LayerStack::clearMapLayers() const {
    for (const LayerRow& row : mapLayers) {
        const Group& layer = this->*row.layer;
        if (layer != water && layer != grid && layer != balloon) layer.clear();
    }
}

} // namespace bm
