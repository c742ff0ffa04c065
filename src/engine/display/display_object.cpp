#include "engine/display/display_object.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/nodes/shape_node.hpp"

namespace bm {

namespace {

/// A field of the node, or zero for a dead handle.
template <typename Value>
Value get(const DisplayObject& object, Value Node::*field) {
    const Node* node = object.node();
    return node ? node->*field : Value{};
}

template <typename Value>
void set(const DisplayObject& object, Value Node::*field, const Value& value) {
    if (Node* node = object.node()) node->*field = value;
}

template <typename Signature>
Task listen(const DisplayObject& object, Signal<Signature> NodeExtras::*signal, std::function<Signature> listener) {
    return object ? (object.node()->ensureExtras().*signal).connect(object, std::move(listener)) : Task();
}

Rect boundsOf(Node& node) {
    return node.localBounds().value_or(Rect{});
}

} // namespace

Node* DisplayObject::node() const {
    return node_ && node_->alive ? node_.get() : nullptr;
}

DisplayObject::operator Owner() const {
    return Owner(node_);
}

Display* DisplayObject::display() const {
    return alive() ? &node_->core->display : nullptr;
}

// clang-format off
Vec2 DisplayObject::position() const                        { return get(*this, &Node::position); }
Vec2 DisplayObject::scale() const                           { return get(*this, &Node::scale); }
double DisplayObject::rotation() const                      { return get(*this, &Node::rotation); }
double DisplayObject::alpha() const                         { return get(*this, &Node::alpha); }
bool DisplayObject::isVisible() const                       { return get(*this, &Node::visible); }
Color DisplayObject::color() const                          { return get(*this, &Node::color); }
double DisplayObject::z() const                             { return get(*this, &Node::z); }
void DisplayObject::setPosition(Vec2 at) const              { set(*this, &Node::position, at); }
void DisplayObject::setScale(Vec2 scale) const              { set(*this, &Node::scale, scale); }
void DisplayObject::setRotation(double degrees) const       { set(*this, &Node::rotation, degrees); }
void DisplayObject::setAlpha(double alpha) const            { set(*this, &Node::alpha, std::clamp(alpha, 0.0, 1.0)); }
void DisplayObject::setVisible(bool visible) const          { set(*this, &Node::visible, visible); }
void DisplayObject::setAnchor(Vec2 anchor) const            { set(*this, &Node::anchor, anchor); }
void DisplayObject::setColor(const Color& color) const      { set(*this, &Node::color, color); }
void DisplayObject::setBlendMode(BlendMode mode) const      { set(*this, &Node::blend, mode); }
void DisplayObject::setZ(double z) const                    { set(*this, &Node::z, z); }
void DisplayObject::setHitTestable(bool hitTestable) const  { set(*this, &Node::hitTestable, hitTestable); }
// clang-format on

void DisplayObject::setMask(const Mask& mask) const {
    if (alive()) node_->ensureStyle().mask = mask;
}

Vec2 DisplayObject::size() const {
    return alive() ? boundsOf(*node_).size() : Vec2{};
}

void DisplayObject::setSize(Vec2 size) const {
    if (auto* shape = nodeAs<ShapeNode>(*this)) {
        shape->size = size;
        if (shape->sprite) shape->sprite->hasNaturalSize = false;
    } else if (alive() && node_->clip()) {
        node_->style->clip = Rect::around({}, size);
    }
}

Rect DisplayObject::boundsInParent() const {
    return alive() ? node_->toParent().box(boundsOf(*node_)) : Rect{};
}

Rect DisplayObject::screenBounds() const {
    return alive() ? node_->toScreen().box(boundsOf(*node_)) : Rect{};
}

Vec2 DisplayObject::toScreen(Vec2 local) const {
    return alive() ? node_->toScreen().point(local) : Vec2{};
}

Vec2 DisplayObject::toLocal(Vec2 screen) const {
    const auto back = alive() ? node_->toScreen().inverse() : std::nullopt;
    return back ? back->point(screen) : Vec2{};
}

void DisplayObject::setEffect(std::string_view name, std::initializer_list<EffectValue> values) const {
    if (!alive()) return;
    if (name.empty()) {
        if (node_->style) node_->style->effect = {};
        return;
    }
    const Effect& effect = node_->core->shaders.effect(name);
    node_->ensureStyle().effect = {&effect, effect.defaults};
    for (const auto& [parameter, value] : values) setEffectValue(parameter, value);
}

void DisplayObject::setEffectValue(std::string_view parameter, double value) const {
    if (!alive() || !node_->effect()) return;
    AppliedEffect& applied = node_->style->effect;
    applied.values[applied.effect->slotOf(parameter)] = static_cast<float>(value);
}

double DisplayObject::effectValue(std::string_view parameter) const {
    const AppliedEffect* applied = alive() ? node_->effect() : nullptr;
    return applied ? applied->values[applied->effect->slotOf(parameter)] : 0;
}

std::string_view DisplayObject::effectName() const {
    return alive() && node_->effect() ? std::string_view(node_->effect()->effect->name) : std::string_view();
}

Group DisplayObject::parent() const {
    return alive() && node_->parent ? Group(node_->parent->self) : Group();
}

void DisplayObject::toFront() const {
    parent().insert(*this);
}

void DisplayObject::toBack() const {
    parent().insertAt(0, *this);
}

void DisplayObject::setName(std::string_view name) const {
    if (alive()) node_->ensureExtras().name = name;
}

std::string_view DisplayObject::name() const {
    return alive() && node_->extras ? std::string_view(node_->extras->name) : std::string_view();
}

void DisplayObject::remove() const {
    if (alive() && node_->parent) node_->core->remove(*node_);
}

Task DisplayObject::onRemoved(Owner owner, std::function<void()> listener) const {
    return alive() ? node_->ensureExtras().removed.connect(std::move(owner), std::move(listener)) : Task();
}

Task DisplayObject::onTouch(std::function<bool(const Touch&)> listener) const {
    return listen(*this, &NodeExtras::touched, std::move(listener));
}

Task DisplayObject::onTap(std::function<bool(const Tap&)> listener) const {
    return listen(*this, &NodeExtras::tapped, std::move(listener));
}

Task DisplayObject::onWheel(std::function<bool(const Wheel&)> listener) const {
    return listen(*this, &NodeExtras::wheelTurned, std::move(listener));
}

void DisplayObject::countEveryClick(bool every) const {
    if (alive()) node_->ensureExtras().countsEveryClick = every;
}

void DisplayObject::hearClickAfterClosing() const {
    if (alive()) node_->ensureExtras().hearsClickAfterClosing = true;
}

void DisplayObject::ignoreSlowDoubleClick() const {
    if (alive()) node_->ensureExtras().ignoresSlowDoubleClick = true;
}

void DisplayObject::swallowTouches() const {
    if (alive()) node_->ensureExtras().swallows = true;
}

void DisplayObject::setHitMask(const Picture& picture) const {
    if (alive()) node_->ensureExtras().hitMask = picture;
}

void DisplayObject::takeFocus(const Touch& touch) const {
    if (alive()) node_->core->input.setFocus(touch.id, *this);
}

void DisplayObject::releaseFocus(const Touch& touch) const {
    if (hasFocus(touch)) node_->core->input.setFocus(touch.id, {});
}

bool DisplayObject::hasFocus(const Touch& touch) const {
    return alive() && node_->core->input.focus(touch.id) == *this;
}

Task DisplayObject::after(double ms, std::function<void()> callback) const {
    return alive() ? node_->core->loop.after(*this, ms, std::move(callback)) : Task();
}

Task DisplayObject::onFrame(std::function<void()> callback) const {
    return alive() ? node_->core->loop.onFrame(*this, std::move(callback)) : Task();
}

} // namespace bm
