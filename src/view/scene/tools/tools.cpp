#include "view/scene/tools/tools.hpp"

#include "city/actions/building_removal.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/bulldoze_tool.hpp"
#include "view/scene/tools/eye_tool.hpp"
#include "view/scene/tools/forest_tool.hpp"
#include "view/scene/tools/ground_tools.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/scene/tools/placement.hpp"
#include "view/scene/tools/removal_tools.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/transport_tool.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double fadeMs = 150;

} // namespace

Tools::Tools(SceneContext& scene) : scene_(scene) {
    scene.holds.changed[Held::Tools].connect(scope_, [this](bool isHeld, double) {
        if (isHeld) hideOverlays();
    });
}

Tools::~Tools() = default;

template <typename Kind, typename... Options>
void Tools::open(Options... options) {
    hideOverlays();
    tool_ = std::make_shared<Kind>(scene_, options...);
}

void Tools::openTransport(results::AddRoad::Kind kind) {
    if (kind == results::AddRoad::Kind::Subway) scene_.eyeTool->turnOff();
    open<TransportTool>(kitOf(kind));
}

void Tools::openWater() {
    open<WaterTool>();
}

void Tools::openTextures() {
    open<TextureTool>();
}

void Tools::openForest() {
    open<ForestTool>();
}

void Tools::openBulldozer() {
    open<BulldozeTool>();
}

void Tools::openDelete(TilePos first) {
    open<DeleteTool>(first);
}

void Tools::openStore(TilePos first) {
    open<StoreTool>(first);
}

void Tools::deleteBuilding(TilePos anchor) {
    if (!canRemove(scene_.city, anchor)) return close();
    deleteSelectedBuildings(scene_, {&anchor, 1});
}

void Tools::hideOverlays() {
    if (tool_) tool_->cancel();
    scene_.placement->cancelPlacement();
    takeDownOverlays();
}

void Tools::takeDownOverlays() {
    banner_.reset();
    scene_.mapControls->close();
    scene_.highlights->clear();
    scene_.cameraControl->resetTouch();
}

void Tools::hideBars() {
    hold_ = scene_.holds.take({Held::Bars});
}

ToolBanner& Tools::showToolBanner() {
    banner_ = std::make_unique<ToolBanner>(scene_);
    hideBars();
    return *banner_;
}

void Tools::showGrid(double alpha) const {
    if (scene_.gameStats.settings.gridTool) return;
    scene_.layers.grid.cancelTweens();
    scene_.layers.grid.tweenTo({.alpha = alpha}, {.time = fadeMs, .easing = easing::outQuad});
}

void Tools::close() {
    if (tool_) {
        scene_.map.setBuildingTransparency(1);
        // The tool itself is calling, so it is kept until the next frame.
        scene_.ui.loop.after(scope_, 0, [retired = std::move(tool_)] {});
    }
    takeDownOverlays();
    showGrid(0);
    hold_.letGo();
}

} // namespace bm
