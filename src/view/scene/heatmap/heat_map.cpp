#include "view/scene/heatmap/heat_map.hpp"

#include "city/world/city.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/fades.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr int tabsPerRow = 8;

/// In the order of `HeatTopic`.
std::vector<std::string> tabLabels(const Ui& ui) {
    return {ui.translate("ecology"), ui.translate("pollution"), ui.translate("happiness"),  ui.translate("value"),
            ui.translate("police"),  ui.translate("fire"),      ui.translate("health"),     ui.translate("education"),
            ui.translate("income"),  ui.translate("residents"), ui.translate("employment"), ui.translate("upgrades"),
            ui.translate("power"),   ui.translate("water"),     ui.translate("food"),       ui.translate("trash")};
}

} // namespace

HeatMap::HeatMap(SceneContext& scene) : scene_(scene) {
    scene.ui.display.resized.connect(scope_, [this] {
        if (view_) followScreen();
    });
}

void HeatMap::request() {
    GameStats& stats = scene_.gameStats;
    if (stats.tutorial.firstLoad || stats.view.gridView || !scene_.isIdle()) return;
    stats.view.gridView = true;
    scene_.tools->hideOverlays();
    scene_.messageBar->addMessage({.text = scene_.ui.translate("calculating, please wait..."), .durationMs = 500});
    opening_ = scene_.ui.loop.after(scope_, 100, [this] { open(); });
}

void HeatMap::open() {
    if (!scene_.isIdle()) return close();
    scene_.eyeTool->turnOff();
    scene_.city.screen.uiMode = {Tool::Heatmap};
    hold_ = scene_.holds.take({Held::Traffic, Held::Bars}, 0);
    showScenery(false);

    survey_.emplace(scene_.city.map);
    addControls();
    showHeatLayer(HeatTopic::Ecology);
    followScreen();
    fadeInAnew(scene_.layers.graph, 150);
}

void HeatMap::addControls() {
    view_ = scene_.layers.ui.addGroup();
    minimap_ = Minimap(scene_, view_);
    tabs_ = view_.addGroup();

    corner_ = view_.addGroup();
    addCornerControl(scene_, corner_, {.name = "close", .icon = "close"}, [this] { close(); });
    addCornerControl(scene_, corner_, {.name = "buildings", .icon = "eyetool", .iconSize = 35, .delayMs = 300}, [this] {
        toggleBuildings();
    }).setX(-60);
}

void HeatMap::followScreen() {
    const Screen& screen = scene_.ui.screen();
    minimap_.setPosition(screen.topLeft() + Vec2{160, 85});
    corner_.setPosition({hudRight(scene_.ui) - 20, screen.top + cornerControlDrop});
    tabs_.setPosition({screen.left, screen.bottom()});
    tabs_.clear();
    addTabs();
}

void HeatMap::addTabs() {
    const double width = scene_.ui.screen().width;
    const double pitch = width / tabsPerRow;
    tabs_.addRect({.at = {width / 2, -38}, .size = {width, 100}, .color = black.withAlpha(0.6)}).swallowTouches();

    const std::vector<std::string> labels = tabLabels(scene_.ui);
    EnumArray<HeatTopic, TabButton> buttons;
    for (const HeatTopic topic : enumValues<HeatTopic>()) {
        const int index = static_cast<int>(topic);
        buttons[topic] = newTabButton(scene_.ui, tabs_,
                                      {.text = labels[index],
                                       .at = {(index % tabsPerRow + 0.5) * pitch, index < tabsPerRow ? -64.0 : -22.0},
                                       .size = {pitch - 10, 30},
                                       .fillColor = uiColour3});
    }
    for (const HeatTopic topic : enumValues<HeatTopic>()) {
        buttons[topic].onRelease([this, buttons, topic] {
            if (topic == topic_) return;
            buttons[topic_].setInactive();
            buttons[topic].setActive();
            showHeatLayer(topic);
        });
    }
    buttons[topic_].setActive();
}

void HeatMap::showHeatLayer(HeatTopic topic) {
    clearMarks();
    topic_ = topic;

    HeatLayer layer{.colorLand = topic != HeatTopic::Upgrades};
    const Grid<HeatReading> readings = survey_->read(topic);
    for (const TilePos at : mapTiles) {
        const HeatReading& reading = readings[at];
        layer.cells[at] = {.value = reading.value, .isBad = reading.isBad, .addBar = reading.addBar};
    }
    minimap_.showHeat(layer);
    scene_.map.showHeatMap(std::move(layer));
}

void HeatMap::toggleBuildings() const {
    clearMarks();
    const Group& buildings = scene_.layers.building;
    buildings.setAlpha(buildings.alpha() > 0 ? 0 : 1);
}

void HeatMap::clearMarks() const {
    scene_.tools->hideOverlays();
    scene_.layers.message.clear();
}

void HeatMap::showScenery(bool isShown) const {
    const LayerStack& layers = scene_.layers;
    for (const Group& layer : {layers.weather, layers.cloud, layers.water, layers.landWater}) layer.setVisible(isShown);
}

void HeatMap::close() {
    opening_.cancel();
    scene_.gameStats.view.gridView = false;
    if (!survey_) return;
    survey_.reset();
    view_.remove();
    scene_.city.screen.uiMode = {};
    clearMarks();

    showScenery(true);
    snapAlpha(scene_.layers.graph, 0);
    scene_.layers.building.setAlpha(1);
    hold_.letGo(0);
}

bool HeatMap::showsPercentages() const {
    return survey_ && (serviceOf(topic_) || topic_ == HeatTopic::Upgrades);
}

} // namespace bm
