/// The river tool, and the texture tool with its row of swatches.
#pragma once

#include "city/actions/ground_editing.hpp"
#include "view/scene/tools/map_tool.hpp"

namespace bm {

class Group;

class WaterTool : public EditTool {
public:
    explicit WaterTool(SceneContext& scene);

private:
    EditSession& session() override { return editing_; }

    WaterEditing editing_;
};

class TextureTool : public EditTool {
public:
    explicit TextureTool(SceneContext& scene);

private:
    EditSession& session() override { return painting_; }
    void addSwatches(const Group& bar);

    TexturePainting painting_;
};

} // namespace bm
