/*
 * Creates nodes inside a group, and moves, sorts and lists its children. The add methods make a
 * node, copy the options onto it and wrap it in a handle; if no node could be made, the handle is
 * empty. Moves first detach the child from its old parent and then link it before a chosen
 * sibling, or at the end when that sibling is null. The order of the linked list is what the index
 * and z methods work on.
 */
#include "engine/display/group.hpp"

#include "engine/display/display_core.hpp"
#include "engine/display/nodes/emitter_node.hpp"
#include "engine/display/nodes/label_node.hpp"
#include "engine/display/nodes/shape_node.hpp"

namespace bm {

namespace {

/// A shape with the options that all kinds share.
template <typename Options>
std::shared_ptr<ShapeNode> addFilledShape(const Group& group, const Options& options) {
    auto shape = addNode<ShapeNode>(group, options.at);
    if (!shape) return nullptr;
    shape->color = options.color;
    shape->alpha = options.alpha;
    // Details are made on demand, so a plain shape without gradient or stroke goes without them.
    if (options.gradient) shape->ensureDetails().gradient = options.gradient;
    if (options.stroke.width > 0) shape->ensureDetails().stroke = options.stroke;
    return shape;
}

/// Takes a child from its parent, ready to be linked into the group. Nulls if either is dead, or the move would make
/// a group hold itself.
std::pair<GroupNode*, Node*> prepareMove(const Group& to, const DisplayObject& object) {
    GroupNode* group = nodeAs<GroupNode>(to);
    Node* child = object.node();
    if (!group || !child || !child->parent) return {};
    // Starts at the group itself, so putting a group into itself is refused as well as putting it
    // into one of its descendants.
    for (const Node* ancestor = group; ancestor; ancestor = ancestor->parent)
        if (ancestor == child) return {};
    // Once detached, the child belongs to no list, so the caller must link it. Checks come first,
    // so a refused move changes nothing.
    child->parent->unlink(*child);
    return {group, child};
}

} // namespace

Group Group::addGroup(Vec2 at) const {
    return Group(addNode<GroupNode>(*this, at));
}

Group Group::addContainer(Vec2 at, Vec2 size) const {
    Group container = addGroup(at);
    // The clip belongs to the group's style, which a plain group is not given here.
    if (container) container.node()->ensureStyle().clip = Rect::around({}, size);
    return container;
}

Shape Group::addRect(const RectOptions& options) const {
    auto shape = addFilledShape(*this, options);
    if (!shape) return {};
    shape->size = options.size;
    shape->anchor = options.anchor;
    if (options.cornerRadius > 0) shape->ensureDetails().cornerRadius = options.cornerRadius;
    return Shape(shape);
}

Shape Group::addCircle(const CircleOptions& options) const {
    auto shape = addFilledShape(*this, options);
    if (!shape) return {};
    shape->size = {2 * options.radius, 2 * options.radius};
    // As round as it can be, at whatever size it is given later.
    shape->ensureDetails().cornerRadius = HUGE_VAL;
    return Shape(shape);
}

Shape Group::addPolygon(PolygonOptions options) const {
    auto shape = addFilledShape(*this, options);
    if (!shape) return {};
    shape->ensureDetails().form = ShapeDetails::Form::Polygon;
    // The details exist by now, made on the line above, so they are used directly.
    shape->details->points = std::move(options.points);
    return Shape(shape);
}

// A line is a polygon with another form. Its form can be changed afterwards because addPolygon has
// made the details; the stroke's colour also serves as the shape's own.
Shape Group::addLine(std::vector<Vec2> points, const Stroke& stroke) const {
    Shape line = addPolygon({.points = std::move(points), .color = stroke.color, .stroke = stroke});
    if (line) nodeAs<ShapeNode>(line)->details->form = ShapeDetails::Form::Line;
    return line;
}

Image Group::addImage(const Picture& picture, const ImageOptions& options) const {
    auto image = addNode<ShapeNode>(*this, options.at);
    if (!image) return {};
    image->isImage = true;
    image->picture = picture;
    // Without a given size the picture's own is used, and the scale is kept apart from it.
    image->size = options.size ? *options.size : picture.size();
    image->scale = {options.scale, options.scale};
    image->color = options.color;
    image->anchor = options.anchor;
    image->alpha = options.alpha;
    return Image(image);
}

Sprite Group::addSprite(const Sheet& sheet, SpriteSequence sequence, const ImageOptions& options) const {
    // Starts as an image with an empty picture, to share the handling of options; showing the
    // current frame then supplies what the sheet has.
    ShapeNode* shape = nodeAs<ShapeNode>(addImage({}, options));
    if (!shape) return {};
    // A size in the options is kept; otherwise the sprite is marked as taking its natural size.
    shape->sprite = std::make_unique<SpriteState>(
        SpriteState{.sheet = sheet, .sequence = std::move(sequence), .hasNaturalSize = !options.size});
    shape->showCurrentFrame();
    return Sprite(shape->self);
}

Label Group::addLabel(LabelOptions options) const {
    auto label = addNode<LabelNode>(*this, options.at);
    if (!label) return {};
    label->block = {std::move(options.text), options.font, options.size, options.wrapWidth, options.align};
    label->color = options.color;
    label->anchor = options.anchor;
    label->alpha = options.alpha;
    return Label(label);
}

Emitter Group::addEmitter(std::string_view file, Emitter::State state) const {
    // The core is reached through the node, so a dead group must be turned away before the file is
    // loaded.
    if (!alive()) return {};
    const EmitterSettings& settings = node()->core->emitterFiles.load(file);
    auto emitterNode = addNode<EmitterNode>(*this, settings.position);
    emitterNode->settings = settings;
    Emitter emitter(emitterNode);
    // Started last, when the settings are in place.
    if (state == Emitter::State::Playing) emitter.start();
    return emitter;
}

void Group::insert(const DisplayObject& object) const {
    if (const auto [group, child] = prepareMove(*this, object); group) group->link(*child, nullptr);
}

// The index counts the children without the moved one, as it has been detached by then. Moving a
// to 2 in a, b, c, d gives b, c, a, d. An index of zero or less puts it first, and one past the
// end puts it last.
void Group::insertAt(int index, const DisplayObject& object) const {
    const auto [group, child] = prepareMove(*this, object);
    if (!group) return;
    Node* above = group->first;
    for (; above && index > 0; --index) above = above->next;
    group->link(*child, above);
}

// Expects the group to be sorted by z already. The walk goes back from the end past greater
// values, so the child lands after its equals: a 2 put among 1, 2, 2, 5 goes just before the 5.
void Group::insertByZ(const DisplayObject& object) const {
    const auto [group, child] = prepareMove(*this, object);
    if (!group) return;
    Node* above = nullptr;
    for (Node* other = group->last; other && other->z > child->z; other = other->previous) above = other;
    group->link(*child, above);
}

// Sorts in place by relinking as few children as a sorted beginning allows, and keeps the order of
// equals. With 1, 3, 5, 2, 4 the first three stay; 2 is linked before 3, and 4 before 5.
void Group::sortByZ() const {
    GroupNode* group = nodeAs<GroupNode>(*this);
    if (!group) return;
    // The z values and nodes are copied out first, so relinking does not disturb the search.
    std::vector<std::pair<double, Node*>> order;
    order.reserve(static_cast<std::size_t>(group->count));
    for (Node* child = group->first; child; child = child->next) order.emplace_back(child->z, child);

    // Newcomers stand at the end of a sorted group, and only they need move.
    const auto lower = [](const auto& a, const auto& b) { return a.first < b.first; };
    const auto newcomers = std::is_sorted_until(order.begin(), order.end(), lower);
    // Newcomers must be in order among themselves, because several may be linked before the same
    // sibling, one after another.
    std::stable_sort(newcomers, order.end(), lower);
    for (const auto& newcomer : std::span(newcomers, order.end())) {
        // The search covers just the part that stayed. Finding the first greater value puts a
        // newcomer after its equals; reaching the end of that part means the end of the group.
        const auto above = std::upper_bound(order.begin(), newcomers, newcomer, lower);
        group->unlink(*newcomer.second);
        group->link(*newcomer.second, above == newcomers ? nullptr : above->second);
    }
}

void Group::clear() const {
    // Walks a separate list of handles, so removing a child does not break the loop.
    for (const DisplayObject& child : children()) child.remove();
}

int Group::childCount() const {
    const GroupNode* group = nodeAs<GroupNode>(*this);
    return group ? group->count : 0;
}

// A snapshot in list order; later changes to the group do not show in it. A dead group gives an
// empty list.
std::vector<DisplayObject> Group::children() const {
    std::vector<DisplayObject> result;
    if (const GroupNode* group = nodeAs<GroupNode>(*this))
        for (const Node* child = group->first; child; child = child->next) result.emplace_back(child->self);
    return result;
}

// Gives an empty handle if the object is dead or is no group.
Group Group::from(const DisplayObject& object) {
    const GroupNode* group = nodeAs<GroupNode>(object);
    return group ? Group(group->self) : Group();
}

} // namespace bm
