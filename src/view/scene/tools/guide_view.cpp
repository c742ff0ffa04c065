#include "view/scene/tools/guide_view.hpp"

#include "city/world/city.hpp"
#include "view/render/card_pictures.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr Color spanOrange{0.8, 0.4, 0};

} // namespace

void GuideView::show(const TransportDrawing& drawing) {
    clear();
    network_ = drawing.network();
    waiting_ = drawing.guides();
    waitingTunnel_ = drawing.tunnelGuide();
    scene_.layers.tunnelHighlight.setAlpha(1);
    drawWhatIsInView();
}

void GuideView::clear() {
    waiting_.clear();
    waitingTunnel_.clear();
    scene_.layers.landHighlight.clear();
    scene_.layers.tunnelHighlight.clear();
    for (const TilePos at : std::exchange(hiddenTrees_, {})) scene_.map.setBuildingFill(at, std::nullopt);
}

void GuideView::drawWhatIsInView() {
    const auto drawIfInView = [this](const auto& piece) {
        if (!scene_.map.isVisible(piece.at)) return false;
        draw(piece);
        return true;
    };
    if (std::erase_if(waiting_, drawIfInView) > 0) scene_.layers.landHighlight.sortByZ();
    std::erase_if(waitingTunnel_, drawIfInView);
}

void GuideView::draw(const GuidePiece& guide) {
    const TransportImage ghost =
        getTransportImage(scene_.art, scene_.layers.landHighlight, network_, guide.piece, PieceBase::Highlight);
    ghost.group.setPosition(gridToScreenXY(guide.at));
    ghost.group.setZ(ghost.group.y());
    for (const DisplayObject& part : ghost.group.children()) part.setAlpha(0.5);
    ghost.base.setAlpha(0.3);
    addStepNumber(ghost.group, {}, guide.step, guide.isSpan);

    if (network_ == Network::Subway) {
        ghost.piece.moveBy({0, subwayOffsetY});
    } else if (scene_.city.map[guide.at].building.isTree()) {
        scene_.map.setBuildingFill(guide.at, 0);
        hiddenTrees_.push_back(guide.at);
    }
}

void GuideView::draw(const TunnelPiece& piece) const {
    const Image image = addTunnelHighlight(scene_, piece);
    if (!piece.isExit) addStepNumber(image.parent(), image.position(), piece.step, false);
}

void GuideView::addStepNumber(const Group& parent, Vec2 tileCentre, int step, bool isSpan) const {
    const Vec2 at = tileCentre + Vec2{0, 7};
    parent.addRect({.at = at, .size = {step < 100 ? 20.0 : 26.0, 15}, .cornerRadius = 7.5, .alpha = 0.75});
    parent.addLabel({.text = std::to_string(step),
                     .at = at,
                     .size = 12,
                     .font = Font::Bold,
                     .color = isSpan ? spanOrange : Color::grey(0.2)});
}

} // namespace bm
