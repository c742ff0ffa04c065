/// Moves the camera for the player: dragging, pinching, the wheel and the arrow keys.
#pragma once

#include "engine/display/display_object.hpp"
#include "engine/display/input_events.hpp"
#include "engine/system/signal.hpp"

#include <optional>
#include <vector>

namespace bm {

struct SceneContext;

/// It hears the touches that no display object has consumed, and gives the map the focus once they move it.
class CameraControl {
public:
    explicit CameraControl(SceneContext& scene);

    /// From the first real movement of a gesture until 300 ms after it: a touch that ends now is no tap on the map.
    bool isMoving() const { return isMoving_; }
    /// Forgets the gesture under way, and `touchHasSelection`.
    void resetTouch();

    /// Keeps clicks on this from the map that it covers, which can still be dragged and zoomed from there.
    void letDragFrom(const DisplayObject& cover);

    /// Set while a building is dragged; the camera then ignores touches.
    bool touchHasSelection = false;

    /// Late in any frame in which the zoom has changed, by whatever means.
    Signal<void()> zoomChanged;

    /// Zooms every frame from now on: in above 0, out below, and no more at 0.
    void setKeyZoom(int direction) { keyZoomDirection_ = direction; }

private:
    struct Pinch {
        double distance = 0;
        double zoom = 1;
    };
    struct Gesture {
        std::vector<Touch> fingers; ///< The latest event of each, in the order in which they came down.
        Vec2 anchor;                ///< From the camera's pan to the finger, or to the middle of the pinch.
        std::optional<Pinch> pinch;
        bool holdsFocus = false;
    };

    void forgetInput();
    bool isFree() const;
    bool takesInput() const;
    Touch stretched(Touch touch) const;
    void onTouch(const Touch& touch);
    void begin(const Touch& touch);
    void move(const Touch& touch);
    void pinch(const Gesture& gesture) const;
    void end(const Touch& touch);
    void noteTap(const Touch& touch);
    void startMoving(const Touch& touch);
    bool returnToMap() const;
    void glide(Vec2 drag);
    void onWheel(const Wheel& wheel);
    void onLateUpdate();

    SceneContext& scene_;
    bool isMoving_ = false;
    std::optional<Gesture> gesture_;
    std::optional<double> tapTime_;
    int keyZoomDirection_ = 0;
    double announcedZoom_ = 0;
    Task settling_;
    Task glide_;
    Scope scope_;
};

} // namespace bm
