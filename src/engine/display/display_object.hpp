/// The handle to anything in the display list.
///
/// A handle is weak and cheap to copy. It dies when its object, or a group above it, is removed; a dead handle
/// does nothing and reads as zero. It converts to an `Owner`, so that work can end with the object.
#pragma once

#include "engine/display/input_events.hpp"
#include "engine/display/picture.hpp"
#include "engine/display/tween.hpp"

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <string_view>
#include <utility>

namespace bm {

class Display;
class Group;
struct Node;

enum class BlendMode : std::uint8_t { Normal, Add, Screen };

/// The point of an object that lies on its position: (0, 0) is its top left corner and (1, 1) its bottom right.
namespace anchors {
inline constexpr Vec2 centre{0.5, 0.5};
inline constexpr Vec2 left{0, 0.5};
inline constexpr Vec2 right{1, 0.5};
inline constexpr Vec2 top{0.5, 0};
inline constexpr Vec2 bottom{0.5, 1};
inline constexpr Vec2 topLeft{0, 0};
} // namespace anchors

/// Hides all that does not lie under the light, opaque part of a picture.
struct Mask {
    Picture picture;
    Vec2 offset; ///< of its centre, from the centre of a shape or the origin of a group
    Vec2 scale{1, 1};
};

/// One parameter of an effect.
struct EffectValue {
    std::string_view name;
    double value = 0;
};

class DisplayObject {
public:
    DisplayObject() = default;
    explicit DisplayObject(std::shared_ptr<Node> node) : node_(std::move(node)) {}

    bool alive() const { return node() != nullptr; }
    explicit operator bool() const { return alive(); }
    operator Owner() const;
    bool operator==(const DisplayObject&) const = default;

    // Place and look. Positions are in the parent's coordinates; rotation is in degrees, clockwise.
    Vec2 position() const;
    double x() const { return position().x; }
    double y() const { return position().y; }
    void setPosition(Vec2 at) const;
    void setX(double x) const { setPosition({x, y()}); }
    void setY(double y) const { setPosition({x(), y}); }
    void moveBy(Vec2 offset) const { setPosition(position() + offset); }
    Vec2 scale() const;
    void setScale(Vec2 scale) const;
    void setScale(double scale) const { setScale({scale, scale}); }
    double rotation() const;
    void setRotation(double degrees) const;
    double alpha() const;
    void setAlpha(double alpha) const;
    bool isVisible() const;
    void setVisible(bool visible) const;
    /// Groups have no anchor: their origin lies on their position.
    void setAnchor(Vec2 anchor) const;
    /// The fill of a shape, the tint of an image, the ink of a label. Groups have none.
    Color color() const;
    void setColor(const Color& color) const;
    void setBlendMode(BlendMode mode) const;
    /// An empty picture takes the mask off.
    void setMask(const Mask& mask) const;

    /// Before its own scale. For a group, the extent of its children.
    Vec2 size() const;
    double width() const { return size().x; }
    double height() const { return size().y; }
    /// Stretches a shape or an image, or resizes a container.
    void setSize(Vec2 size) const;
    /// The box around it in its parent's coordinates, and on the screen. Invisible objects have one too.
    Rect boundsInParent() const;
    Rect screenBounds() const;
    Vec2 toScreen(Vec2 local) const;
    Vec2 toLocal(Vec2 screen) const;

    /// Draws a shape, image or label through "shaders/<name>.frag". An empty name takes the effect off.
    void setEffect(std::string_view name, std::initializer_list<EffectValue> values = {}) const;
    void setEffectValue(std::string_view parameter, double value) const;
    double effectValue(std::string_view parameter) const;
    std::string_view effectName() const;

    // The tree.
    Group parent() const;
    void toFront() const;
    void toBack() const;
    /// The key of `Group::sortByZ`.
    double z() const;
    void setZ(double z) const;
    /// For the driver and for debugging.
    void setName(std::string_view name) const;
    std::string_view name() const;
    /// Takes the object and all within it off the screen, and ends all that they own.
    void remove() const;
    /// Called once, when the object has been removed.
    Task onRemoved(Owner owner, std::function<void()> listener) const;

    // Touch. An event goes to the object under the finger, then to its parents, then to what lies below, and last
    // to the listeners of `Input`, until a listener returns true. The movements of a touch whose beginning no object
    // has kept go to `Input` alone. The object owns its listeners.
    Task onTouch(std::function<bool(const Touch&)> listener) const;
    Task onTap(std::function<bool(const Tap&)> listener) const;
    Task onWheel(std::function<bool(const Wheel&)> listener) const;
    /// Hears every press of a quick series, as an arrow, a key or the map does. Without this the second click of a
    /// double click goes unheard, whatever the first has done to the screen.
    void countEveryClick(bool every = true) const;
    /// For what merely opens a card: it hears the second click of a double click if the first has closed another card.
    void hearClickAfterClosing() const;
    /// For what deletes or pays at once: not even a slow double click, whose first half has brought it up, presses it.
    void ignoreSlowDoubleClick() const;
    /// Keeps every touch, tap and turn of the wheel that reaches this object from going further.
    void swallowTouches() const;
    /// Lets an invisible or transparent object take touches.
    void setHitTestable(bool hitTestable) const;
    /// Touches pass through wherever this picture, stretched over the object, is transparent.
    void setHitMask(const Picture& picture) const;
    /// Sends the rest of that touch to this object alone.
    void takeFocus(const Touch& touch) const;
    void releaseFocus(const Touch& touch) const;
    bool hasFocus(const Touch& touch) const;

    // Time. The object owns all of this.
    Task tweenTo(const TweenGoal& goal, Timing timing) const;
    Task tweenEffect(std::string_view parameter, double to, Timing timing) const;
    /// A tween of anything else: `step` is told the eased share of the way.
    Task animate(Timing timing, Tweens::Step step) const;
    Task fadeIn(double ms) const { return tweenTo({.alpha = 1}, {.time = ms}); }
    Task fadeOut(double ms) const { return tweenTo({.alpha = 0}, {.time = ms}); }
    /// Fades out, is removed, and then calls `afterwards`.
    Task fadeAway(double ms, std::function<void()> afterwards = {}) const;
    void cancelTweens() const;
    Task after(double ms, std::function<void()> callback) const;
    Task onFrame(std::function<void()> callback) const;

    /// Null for a dead handle.
    Display* display() const;
    Node* node() const;

private:
    std::shared_ptr<Node> node_;
};

} // namespace bm
