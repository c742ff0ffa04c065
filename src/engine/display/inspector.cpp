#include "engine/display/inspector.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/nodes/label_node.hpp"

namespace bm {

namespace {

bool isTarget(const Node& node) {
    const NodeExtras* extras = node.extras.get();
    return extras && (!extras->name.empty() || !extras->touched.empty() || !extras->tapped.empty());
}

void note(std::vector<SeenObject>& list, const Node& node, const std::string& text, const Rect& bounds,
          const Rect& clip) {
    if (!bounds.overlaps(clip)) return;
    const bool listens = node.extras && !node.extras->touched.empty();
    list.push_back({text, bounds.intersected(clip), DisplayObject(node.self), listens});
}

/// Just the letters of a label, which may fill only a part of its wrap width.
Rect letterBounds(LabelNode& label) {
    Rect box = *label.localBounds();
    const double spare = box.width() - label.layout().metrics.textWidth;
    box.xMin += spareOnLeft(label.block.align, spare);
    box.xMax = box.xMin + label.layout().metrics.textWidth;
    return box;
}

void inspect(Node& node, const Transform& parent, Rect clip, ScreenContents& contents) {
    const bool hidden = !node.visible || node.alpha <= 0;
    if (hidden && !node.hitTestable) return;
    const Transform toScreen = parent * node.toParent();

    if (isTarget(node))
        if (const auto bounds = node.localBounds())
            note(contents.targets, node, node.extras->name, toScreen.box(*bounds), clip);
    if (hidden) return;

    if (node.kind == Node::Kind::Label) {
        auto& label = static_cast<LabelNode&>(node);
        if (!label.block.text.empty())
            note(contents.texts, node, label.block.text, toScreen.box(letterBounds(label)), clip);
    } else if (node.kind == Node::Kind::Group) {
        if (const auto own = node.clip()) clip = clip.intersected(toScreen.box(*own));
        if (clip.width() <= 0 || clip.height() <= 0) return;
        for (Node* child = static_cast<GroupNode&>(node).first; child; child = child->next)
            inspect(*child, toScreen, clip, contents);
    }
}

} // namespace

ScreenContents inspectScreen(const Display& display) {
    ScreenContents contents;
    inspect(*display.core().root.node(), {}, display.screen().bounds(), contents);
    return contents;
}

} // namespace bm
