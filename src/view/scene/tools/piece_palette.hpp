/// The row of pieces along the foot of the screen, with the eraser at its left and a large view of the chosen piece.
#pragma once

#include "engine/display/scroll_view.hpp"
#include "view/scene/tools/transport_kinds.hpp"

#include <functional>

namespace bm {

class ToolBanner;
struct SceneContext;

/// It lives in the banner's groups, and is laid out anew when the screen changes its size.
class PiecePalette {
public:
    PiecePalette(SceneContext& scene, const ToolBanner& banner, TransportKit kit, std::function<void(Piece)> onChosen);

    /// Moves the marker and shows the preview, without calling back.
    void select(Piece piece);
    Piece selected() const { return selected_; }

private:
    void build();
    Group addIcon(const Group& parent, Piece piece, Vec2 at);
    void addChevron(int direction, double x);
    void scrollPage(int direction, bool toTheEnd) const;
    void placeMarker() const;
    void showPiecePreview();

    SceneContext& scene_;
    TransportKit kit_;
    std::function<void(Piece)> onChosen_;
    Piece selected_;
    Group bar_;
    Group preview_;
    Group eraser_;
    ScrollView strip_;
    double stripWidth_ = 0;
    Shape marker_;
};

} // namespace bm
