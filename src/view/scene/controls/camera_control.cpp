#include "view/scene/controls/camera_control.hpp"

#include "city/state/game_stats.hpp"
#include "engine/display/input.hpp"
#include "engine/system/device.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

/// A finger must go further than this before the map follows it.
constexpr double dragSlop = 5;
constexpr double settleMs = 300;

/// A finger that moved this recently when it is lifted has flicked the map.
constexpr double flickMs = 150;
constexpr double glideMs = 150;
constexpr double glideShare = 0.2;

constexpr double tapSlop = 10;
constexpr double doubleTapMs = 300;

constexpr double keyZoomStep = 0.05;
constexpr double wheelZoomFactor = 1.12;

/// The further of the two ways, across and down, that a finger has come.
double travelOf(const Touch& touch) {
    const Vec2 drag = touch.at - touch.start;
    return std::max(std::abs(drag.x), std::abs(drag.y));
}

Vec2 middleOf(const Touch& first, const Touch& second) {
    const Vec2 middle = (first.at + second.at) / 2;
    return {std::floor(middle.x), std::floor(middle.y)};
}

} // namespace

CameraControl::CameraControl(SceneContext& scene) : scene_(scene) {
    scene.holds.changed[Held::Camera].connect(scope_, [this](bool isHeld, double) {
        if (isHeld) forgetInput();
    });
    Input& input = scene.ui.display.input();
    input.touched.connect(scope_, [this](const Touch& touch) {
        onTouch(touch);
        return isFree();
    });
    scene.layers.master.onTouch([this](const Touch& touch) {
        if (gesture_ && gesture_->holdsFocus && scene_.layers.master.hasFocus(touch)) onTouch(touch);
        return false;
    });
    input.wheelTurned.connect(scope_, [this](const Wheel& wheel) {
        onWheel(wheel);
        return isFree();
    });
    scene.ui.loop.onFrame(scope_, [this] {
        if (keyZoomDirection_ == 0 || !takesInput()) return;
        scene_.camera.zoomAbout(scene_.ui.screen().centre(), scene_.camera.zoom() + keyZoomDirection_ * keyZoomStep);
    });
    scene.ui.loop.onLateUpdate(scope_, [this] { onLateUpdate(); });
}

void CameraControl::forgetInput() {
    keyZoomDirection_ = 0;
    glide_.cancel();
    resetTouch();
}

void CameraControl::resetTouch() {
    gesture_.reset();
    touchHasSelection = false;
    if (!settling_.active()) isMoving_ = false;
}

void CameraControl::letDragFrom(const DisplayObject& cover) {
    cover.onTouch([this, cover](const Touch& touch) {
        if (touch.began()) cover.takeFocus(touch); // A drag goes on across the buttons beside it.
        onTouch(touch);
        return true;
    });
}

bool CameraControl::isFree() const {
    return !scene_.holds.isHeld(Held::Camera);
}

bool CameraControl::takesInput() const {
    return isFree() && scene_.gameStats.gates.loaded && !scene_.ui.scenes.isCovered();
}

/// The map is squashed by the perspective, so it takes more of a vertical movement than of a horizontal one.
Touch CameraControl::stretched(Touch touch) const {
    const double squash = scene_.gameStats.settings.yScaleOffset;
    touch.at.y /= squash;
    touch.start.y /= squash;
    return touch;
}

void CameraControl::onTouch(const Touch& touch) {
    if (touch.isOver()) return end(stretched(touch));
    if (touchHasSelection || !takesInput()) return;
    if (touch.began()) return begin(stretched(touch));
    move(stretched(touch));
}

void CameraControl::begin(const Touch& touch) {
    // The end of the last gesture goes unheard if something else consumes it.
    const auto isStale = [&](const Touch& finger) {
        return finger.id == touch.id || !scene_.ui.display.input().isDown(finger.id);
    };
    if (gesture_ && std::ranges::any_of(gesture_->fingers, isStale)) resetTouch();

    const Camera& camera = scene_.camera;
    if (!gesture_) {
        glide_.cancel();
        gesture_ = Gesture{.fingers = {touch}, .anchor = touch.at - camera.pan()};
        return;
    }
    const Touch first = gesture_->fingers.front();
    const double distance = (first.at - touch.at).length();
    if (gesture_->pinch || distance == 0) return;
    gesture_->fingers.push_back(touch);
    gesture_->pinch = Pinch{.distance = distance, .zoom = camera.zoom()};
    gesture_->anchor = middleOf(first, touch) - camera.pan();
}

void CameraControl::move(const Touch& touch) {
    if (!gesture_) return;
    const auto finger = std::ranges::find(gesture_->fingers, touch.id, &Touch::id);
    if (finger == gesture_->fingers.end()) return;
    if (travelOf(touch) <= dragSlop && !gesture_->holdsFocus) return;

    *finger = touch;
    startMoving(touch);
    if (gesture_->pinch) return pinch(*gesture_);
    scene_.camera.setPan(touch.at - gesture_->anchor);
}

/// With the focus, the drag goes on when the finger crosses a button.
void CameraControl::startMoving(const Touch& touch) {
    scene_.layers.master.takeFocus(touch);
    gesture_->holdsFocus = true;
    settling_.cancel();
    isMoving_ = true;
}

void CameraControl::pinch(const Gesture& gesture) const {
    const Touch& first = gesture.fingers[0];
    const Touch& second = gesture.fingers[1];
    const double spread = (first.at - second.at).length() / gesture.pinch->distance;
    const double zoom = gesture.pinch->zoom * spread;
    if (zoom <= minZoom || zoom >= maxZoom) return;
    scene_.camera.setZoom(zoom);
    scene_.camera.setPan(middleOf(first, second) - gesture.anchor * spread);
}

void CameraControl::end(const Touch& touch) {
    if (!gesture_ || std::ranges::count(gesture_->fingers, touch.id, &Touch::id) == 0) return;
    const bool isFlick = gesture_->holdsFocus && touch.timeMs - gesture_->fingers.front().timeMs < flickMs;
    gesture_.reset();
    if (isMoving_ && !settling_.active()) {
        settling_ = scene_.ui.loop.after(scope_, settleMs, [this] { isMoving_ = false; });
    }
    if (touch.phase == TouchPhase::Taken || touchHasSelection || !takesInput()) return;

    if (scene_.ui.device.facts().isWindows && travelOf(touch) < tapSlop) noteTap(touch);
    if (!returnToMap() && isFlick) glide(touch.at - touch.start);
}

/// A double tap zooms all the way in, or from there all the way out.
void CameraControl::noteTap(const Touch& touch) {
    if (!tapTime_ || touch.timeMs - *tapTime_ >= doubleTapMs) {
        tapTime_ = touch.timeMs;
        return;
    }
    tapTime_.reset();
    const Camera& camera = scene_.camera;
    const TilePos target = camera.tileAt(touch.at) - TilePos{2, 2};
    camera.setZoom(camera.zoom() < maxZoom - 0.01 ? maxZoom : minZoom);
    camera.centreOn(target);
}

/// True if the middle of the screen had left the map.
bool CameraControl::returnToMap() const {
    const TilePos middle = scene_.camera.centreTile();
    if (isOnMap(middle)) return false;
    scene_.camera.centreOn(clampToMap(middle));
    return true;
}

void CameraControl::glide(Vec2 drag) {
    const Vec2 target = scene_.camera.pan() + drag * glideShare;
    glide_ = scene_.layers.master.tweenTo({.x = target.x, .y = target.y}, {.time = glideMs, .easing = easing::outSine});
}

void CameraControl::onWheel(const Wheel& wheel) {
    if (gesture_ && gesture_->holdsFocus) return;
    if (touchHasSelection || !takesInput()) return;
    glide_.cancel();
    scene_.camera.zoomAbout(wheel.at, scene_.camera.zoom() * std::pow(wheelZoomFactor, wheel.steps));
    returnToMap();
}

void CameraControl::onLateUpdate() {
    const double zoom = scene_.camera.zoom();
    if (std::exchange(announcedZoom_, zoom) != zoom) zoomChanged.emit();
}

} // namespace bm
