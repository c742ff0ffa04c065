/// The two tools with which the player marks buildings: to delete them, or to store them in the warehouse.
#pragma once

#include "city/world/screen_state.hpp"
#include "view/render/tile_looks.hpp"
#include "view/scene/tools/map_tool.hpp"

#include <span>
#include <vector>

namespace bm {

/// A mark is an entry in the move cache. Nothing on the map changes before the confirm.
class MarkingTool : public MapTool {
public:
    bool tapBuilding(TilePos anchor) override;
    void confirm() override;
    void cancel() override;

protected:
    MarkingTool(SceneContext& scene, Tool tool, Tint tint, TilePos first);

    /// Called with at least one building marked.
    virtual void act(const std::vector<TilePos>& anchors) = 0;

    std::vector<TilePos> marked() const;

private:
    void toggleMark(TilePos anchor);

    Tint tint_;
};

class DeleteTool : public MarkingTool {
public:
    DeleteTool(SceneContext& scene, TilePos first) : MarkingTool(scene, Tool::Remove, Tint::Red, first) {}

private:
    void act(const std::vector<TilePos>& anchors) override;
};

class StoreTool : public MarkingTool {
public:
    StoreTool(SceneContext& scene, TilePos first) : MarkingTool(scene, Tool::Warehouse, Tint::Orange, first) {}

private:
    void act(const std::vector<TilePos>& anchors) override;
};

/// Deletes them without a question, closes any tool and saves.
void deleteSelectedBuildings(SceneContext& scene, std::span<const TilePos> anchors);

} // namespace bm
