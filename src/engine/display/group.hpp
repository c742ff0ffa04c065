/// Groups: the branches of the display list, and the makers of all that is in it.
#pragma once

#include "engine/display/emitter.hpp"
#include "engine/display/label.hpp"
#include "engine/display/shape.hpp"

#include <string_view>
#include <vector>

namespace bm {

/// Children are drawn in order, the last on top. A hidden group costs nothing, however much it holds.
/// Adding to a dead group gives a dead handle.
class Group : public DisplayObject {
public:
    using DisplayObject::DisplayObject;

    Group addGroup(Vec2 at = {}) const;
    /// A group that shows only what lies in a box of that size around its origin.
    Group addContainer(Vec2 at, Vec2 size) const;
    Shape addRect(const RectOptions& options) const;
    Shape addCircle(const CircleOptions& options) const;
    Shape addPolygon(PolygonOptions options) const;
    /// An open line through points given in this group's coordinates. `setColor` recolours it.
    Shape addLine(std::vector<Vec2> points, const Stroke& stroke) const;
    /// The empty picture gives an image that draws nothing.
    Image addImage(const Picture& picture, const ImageOptions& options = {}) const;
    /// The sprite is made stopped.
    Sprite addSprite(const Sheet& sheet, SpriteSequence sequence, const ImageOptions& options = {}) const;
    Label addLabel(LabelOptions options) const;
    /// From a packaged file such as "effects/fire.json". A file that cannot be read is an error.
    Emitter addEmitter(std::string_view file, Emitter::State state = Emitter::State::Playing) const;

    /// Moves an object here, on top, in constant time. It keeps its coordinates.
    void insert(const DisplayObject& child) const;
    /// Likewise, with `index` children below it.
    void insertAt(int index, const DisplayObject& child) const;
    /// Likewise, above the last child whose z is not greater: this keeps a sorted group sorted.
    void insertByZ(const DisplayObject& child) const;
    /// Stable, and quick if little is out of order.
    void sortByZ() const;
    /// Removes every child.
    void clear() const;

    int childCount() const;
    /// From the bottom up.
    std::vector<DisplayObject> children() const;
    /// The handle as a group; dead if the object is not one.
    static Group from(const DisplayObject& object);
};

} // namespace bm
