/// Drawing roads, highways, overpasses, paths, hyperloop or subway, with the palette and the guides.
#pragma once

#include "view/scene/tools/guide_view.hpp"
#include "view/scene/tools/map_tool.hpp"
#include "view/scene/tools/piece_palette.hpp"

namespace bm {

class TransportTool : public EditTool {
public:
    TransportTool(SceneContext& scene, TransportKit kit);

private:
    EditSession& session() override { return drawing_; }
    void show() override;
    void finish(bool wasKept) override;

    void choose(Piece piece);

    TransportDrawing drawing_;
    GuideView guides_;
    PiecePalette palette_;
};

} // namespace bm
