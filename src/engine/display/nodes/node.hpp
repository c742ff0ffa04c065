/// The objects behind the handles of the display list. Only the engine sees them.
#pragma once

#include "engine/display/painter.hpp"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace bm {

struct GroupNode;

// What few nodes have is kept apart, so that the many plain ones stay small.

/// What changes the way a node is drawn.
struct NodeStyle {
    Mask mask;
    std::optional<Rect> clip;
    AppliedEffect effect;
};

/// Its name and its listeners, which drawing never looks at.
struct NodeExtras {
    std::string name;
    Picture hitMask;
    Signal<bool(const Touch&)> touched;
    Signal<bool(const Tap&)> tapped;
    Signal<bool(const Wheel&)> wheelTurned;
    bool swallows = false;
    bool countsEveryClick = false;
    bool hearsClickAfterClosing = false;
    bool ignoresSlowDoubleClick = false;
    /// Offered each move of a touch that something within consumed; true takes the touch over.
    std::function<bool(const Touch&)> wantsTakeOver;
    Signal<void()> removed;
    /// For a widget to drop its own listeners, which often hold the widget and so would keep each other for ever.
    std::function<void()> onRelease;
};

/// A live node owns itself. Once removed it is emptied at the end of the frame, and the husk lasts only as long as
/// handles to it do.
struct Node : Life {
    enum class Kind : std::uint8_t { Group, Shape, Label, Emitter };

    explicit Node(Kind nodeKind) : kind(nodeKind) {}
    virtual ~Node() = default;

    /// In its own coordinates. Nothing for an empty group.
    virtual std::optional<Rect> localBounds() = 0;
    virtual bool covers(Vec2 local);
    virtual void paint(Painter& painter, const Pose& pose) = 0;
    /// Lets go of all that it holds.
    virtual void release();

    Transform toParent() const { return Transform::of(position, scale, rotation); }
    Transform toScreen() const;
    /// Maps the 0..1 square of its mask into its own coordinates.
    Transform maskToLocal();
    /// Whether it is on the stage with nothing hidden above it.
    bool isShown() const;
    NodeStyle& ensureStyle();
    NodeExtras& ensureExtras();
    std::optional<Rect> clip() const { return style ? style->clip : std::nullopt; }
    const AppliedEffect* effect() const { return style && style->effect.effect ? &style->effect : nullptr; }
    /// With a broken effect a node is drawn plain.
    const AppliedEffect* drawnEffect() const { return effect() && !effect()->effect->isBroken ? effect() : nullptr; }
    /// The box of something of that size that hangs on the anchor.
    Rect anchored(Vec2 size) const {
        return {-anchor.x * size.x, -anchor.y * size.y, (1 - anchor.x) * size.x, (1 - anchor.y) * size.y};
    }

    // What sorting and drawing read comes first, to share cache lines.
    Kind kind;
    bool visible = true;
    bool hitTestable = false;
    BlendMode blend = BlendMode::Normal;
    Node* next = nullptr;
    double z = 0;
    std::unique_ptr<NodeStyle> style;
    double alpha = 1;
    Vec2 position;
    Vec2 scale{1, 1};
    double rotation = 0;
    Vec2 anchor = anchors::centre;
    Color color;
    std::unique_ptr<NodeExtras> extras;
    Node* previous = nullptr;
    GroupNode* parent = nullptr;
    DisplayCore* core = nullptr;
    std::shared_ptr<Node> self;
};

/// Its children are a linked list, so that one leaves in constant time however many there are.
struct GroupNode final : Node {
    static constexpr Kind ownKind = Kind::Group;
    GroupNode() : Node(ownKind) {}

    std::optional<Rect> localBounds() override;
    void paint(Painter& painter, const Pose& pose) override;

    /// Links a child that has no parent, below `above`; on top if that is null.
    void link(Node& child, Node* above);
    void unlink(Node& child);

    Node* first = nullptr;
    Node* last = nullptr;
    int count = 0;
};

/// The node behind a handle, if it lives and is of that kind.
template <typename Kind>
Kind* nodeAs(const DisplayObject& object) {
    Node* node = object.node();
    return node && node->kind == Kind::ownKind ? static_cast<Kind*>(node) : nullptr;
}

/// A new node on top of a group; null if the group is dead.
template <typename Kind>
std::shared_ptr<Kind> addNode(const Group& group, Vec2 at) {
    GroupNode* parent = nodeAs<GroupNode>(group);
    if (!parent) return nullptr;
    auto node = std::make_shared<Kind>();
    node->core = parent->core;
    node->self = node;
    node->position = at;
    parent->link(*node, nullptr);
    return node;
}

} // namespace bm
