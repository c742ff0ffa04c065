/*
 * Holds what the kinds of node share, and the group that links them into a tree. Painting goes
 * down through the children by way of the painter, while toScreen() and isShown() climb the parent
 * pointers, so link() and unlink() must keep both directions in step. Style and extras are created
 * on first demand, and a null pointer stands for the defaults.
 */
#include "engine/display/nodes/node.hpp"

#include "engine/display/display_core.hpp"

namespace bm {

namespace {

/// The nodes of a large map lie all over memory, and waiting for them is most of what a frame costs.
void prefetch(const Node* node) {
    constexpr std::size_t cacheLine = 64;
    if (!node) return;
    // Goes one line past the size, because a node need not start at the beginning of a cache line.
    for (std::size_t offset = 0; offset < sizeof(Node) + cacheLine; offset += cacheLine)
        __builtin_prefetch(reinterpret_cast<const char*>(node) + offset);
}

} // namespace

bool Node::covers(Vec2 local) {
    const auto bounds = localBounds();
    return bounds && bounds->contains(local);
}

void Node::release() {
    // Called while the extras still exist, so that a widget can reach the listeners it wants to
    // drop.
    if (extras && extras->onRelease) extras->onRelease();
    extras.reset();
    style.reset();
}

Transform Node::toScreen() const {
    return parent ? parent->toScreen() * toParent() : toParent();
}

Transform Node::maskToLocal() {
    // Needs a style, which the caller has to make sure of. A group's mask is centred on the
    // group's origin, not on the middle of its children.
    const Mask& mask = style->mask;
    const Vec2 centre = kind == Kind::Group ? Vec2{} : localBounds().value_or(Rect{}).centre();
    const Vec2 natural = mask.picture.size();
    return Transform::onto(Rect::around(centre + mask.offset, {natural.x * mask.scale.x, natural.y * mask.scale.y}));
}

bool Node::isShown() const {
    if (!visible || alpha <= 0) return false;
    // A chain of parents that ends anywhere but at the root belongs to something off the stage.
    return parent ? parent->isShown() : this == core->root.node();
}

NodeStyle& Node::ensureStyle() {
    if (!style) style = std::make_unique<NodeStyle>();
    return *style;
}

NodeExtras& Node::ensureExtras() {
    if (!extras) extras = std::make_unique<NodeExtras>();
    return *extras;
}

std::optional<Rect> GroupNode::localBounds() {
    // A clip stands for the extent whatever the children are, even if there are none. Otherwise
    // hidden children count too.
    if (clip()) return clip();
    std::optional<Rect> bounds;
    for (Node* child = first; child; child = child->next) {
        const auto own = child->localBounds();
        if (!own) continue;
        const Rect box = child->toParent().box(*own);
        bounds = bounds ? bounds->united(box) : box;
    }
    return bounds;
}

void GroupNode::paint(Painter& painter, const Pose& pose) {
    for (Node* child = first; child; child = child->next) {
        prefetch(child->next);
        painter.drawChild(*child, pose);
    }
}

void GroupNode::link(Node& child, Node* above) {
    child.parent = this;
    child.next = above;
    // Read before `above` is given its new neighbour. Putting C below B in A, B makes A its
    // previous; then A's next and B's previous become C. With no `above` the child goes last,
    // which is drawn last and so on top.
    child.previous = above ? above->previous : last;
    (child.previous ? child.previous->next : first) = &child;
    (above ? above->previous : last) = &child;
    ++count;
}

void GroupNode::unlink(Node& child) {
    (child.previous ? child.previous->next : first) = child.next;
    (child.next ? child.next->previous : last) = child.previous;
    // Cleared only after the neighbours are joined, which needs the child's own links.
    child.parent = nullptr;
    child.previous = child.next = nullptr;
    --count;
}

} // namespace bm
