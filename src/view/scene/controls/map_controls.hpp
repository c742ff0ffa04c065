/// The one set of controls that floats on the map: a building's pop-up, or the buttons around a placement.
#pragma once

#include "base/tile_pos.hpp"
#include "engine/display/group.hpp"

#include <functional>
#include <string_view>
#include <vector>

namespace bm {

enum class HudIcon;
struct SceneContext;

class MapControls {
public:
    explicit MapControls(SceneContext& scene);
    /// What hangs on the group's `onRemoved` runs now, while there is still a map to undo it on.
    ~MapControls() { close(); }

    /// Replaces those on show by an empty group, whose origin is the centre of that tile.
    /// What must be undone when they go is best hung on the group's `onRemoved`.
    Group open(TilePos at);
    void close();
    /// Dead while none are open.
    const Group& group() const { return group_; }

    /// Keeps a child of the group at that offset, and at its size on the screen, however the camera zooms.
    /// It sets the child's scale, so wrap in a group what has a scale of its own.
    void pin(const DisplayObject& child, Vec2 offset);
    /// A pinned round button with one of the HUD's icons. Without an action it only shields the map.
    Image addButton(std::string_view name, HudIcon icon, Vec2 offset, std::function<void()> action);

private:
    struct Pinned {
        DisplayObject object;
        Vec2 offset;
    };

    void place(const Pinned& pinned) const;

    SceneContext& scene_;
    Group group_;
    std::vector<Pinned> pinned_;
    Scope scope_;
};

} // namespace bm
