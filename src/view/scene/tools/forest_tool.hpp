/// The forest tool's bar: the density to plant, the cost so far, and a button to draw the trees anew.
#pragma once

#include "city/actions/forest_planting.hpp"
#include "engine/display/group.hpp"
#include "view/scene/tools/map_tool.hpp"

namespace bm {

class ForestTool : public EditTool {
public:
    explicit ForestTool(SceneContext& scene);

    void cancel() override;

private:
    EditSession& session() override { return planting_; }
    void show() override;
    void finish(bool wasKept) override;

    void addDensityBox(const Group& parent) const;
    void regenerate();

    ForestPlanting planting_;
    Image regenerateButton_;
    bool isRegrowing_ = false;
};

} // namespace bm
