#include "view/scene/tools/bulldoze_tool.hpp"

#include "city/world/city.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/highlights.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr Color dimRed{0.5, 0, 0, 0.6};
constexpr Color brightRed{0.9, 0.25, 0.25, 0.8};
constexpr double pulseMs = 2000;

} // namespace

BulldozeTool::BulldozeTool(SceneContext& scene) : EditTool(scene), bulldozing_(scene.city) {
    openBar();
}

void BulldozeTool::confirm() {
    if (const auto& selection = bulldozing_.selection(); selection && !bulldozing_.hasWork()) {
        const Vec2 middle = (gridToScreenXY(selection->first) + gridToScreenXY(selection->last)) / 2;
        scene_.floatingTexts.animateTextAt(middle, scene_.ui.translate("nothing selected"));
    }
    EditTool::confirm();
}

void BulldozeTool::show() {
    hideHighlight();
    const Group highlight = scene_.layers.deleteHighlight.addGroup();
    std::vector<Image> diamonds;
    for (const BulldozeMark& mark : bulldozing_.marks()) {
        diamonds.push_back(addTileImage(scene_.ui, highlight, "heatmap", mark.at, dimRed));
        const Tile& tile = scene_.city.map[mark.at];
        if (!canBulldoze(tile)) continue;
        if (isFreeTree(tile.building)) scene_.map.addTint(mark.at, Tint::Red);
        scene_.map.markTransport(mark.at, true);
        reddened_.push_back(mark.at);
    }
    highlight.animate({.time = pulseMs, .easing = easing::continuousLoop, .iterations = forever},
                      [diamonds = std::move(diamonds)](double share) {
                          for (const Image& diamond : diamonds) diamond.setColor(mix(dimRed, brightRed, share));
                      });
}

void BulldozeTool::hideHighlight() {
    scene_.layers.deleteHighlight.clear();
    for (const TilePos at : std::exchange(reddened_, {})) {
        scene_.map.addTint(at, Tint::Clear);
        scene_.map.markTransport(at, false);
    }
}

} // namespace bm
