/// The bulldozer on the screen: what it would clear pulses red.
#pragma once

#include "city/actions/bulldozing.hpp"
#include "view/scene/tools/map_tool.hpp"

#include <vector>

namespace bm {

class BulldozeTool : public EditTool {
public:
    explicit BulldozeTool(SceneContext& scene);

    void confirm() override;

private:
    EditSession& session() override { return bulldozing_; }
    void show() override;
    void finish(bool) override { hideHighlight(); }

    void hideHighlight();

    Bulldozing bulldozing_;
    std::vector<TilePos> reddened_;
};

} // namespace bm
