#include "view/scene/controls/map_controls.hpp"

#include "base/numbers.hpp"
#include "city/state/game_stats.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double smallestScale = 0.55;
constexpr double largestScale = 2.5;

} // namespace

MapControls::MapControls(SceneContext& scene) : scene_(scene) {
    scene.cameraControl->zoomChanged.connect(scope_, [this] {
        for (const Pinned& pinned : pinned_) place(pinned);
    });
}

Group MapControls::open(TilePos at) {
    close();
    group_ = scene_.layers.overlay.addGroup(gridToScreenXY(at));
    return group_;
}

void MapControls::close() {
    pinned_.clear();
    std::exchange(group_, {}).remove();
}

void MapControls::pin(const DisplayObject& child, Vec2 offset) {
    pinned_.push_back({child, offset});
    place(pinned_.back());
}

Image MapControls::addButton(std::string_view name, HudIcon icon, Vec2 offset, std::function<void()> action) {
    const Group holder = group_.addGroup();
    pin(holder, offset);
    Image button = addHudIcon(scene_.ui, holder, icon);
    makeHudButton(scene_, button, name, std::move(action));
    return button;
}

void MapControls::place(const Pinned& pinned) const {
    const double scale = mclamp(1 / scene_.camera.zoom(), smallestScale, largestScale);
    pinned.object.setPosition(pinned.offset * scale);
    pinned.object.setScale({scale, scale / scene_.gameStats.settings.yScaleOffset});
}

} // namespace bm
