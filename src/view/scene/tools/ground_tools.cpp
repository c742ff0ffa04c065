#include "view/scene/tools/ground_tools.hpp"

#include "city/state/game_stats.hpp"
#include "view/render/card_pictures.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double swatchPitch = 92;

void addBlockSwitch(SceneContext& scene, const ToolBanner& banner, EditSession& session) {
    banner.addSwitch(scene.ui.translate("block mode"), scene.gameStats.settings.texturingMode,
                     [&session] { session.forgetAnchor(); });
}

double swatchX(int groundType) {
    return (groundType - maxGroundTextures / 2.0) * swatchPitch;
}

} // namespace

WaterTool::WaterTool(SceneContext& scene) : EditTool(scene), editing_(scene.city) {
    addBlockSwitch(scene, openBar(), editing_);
    scene.tools->showGrid(0.15);
    scene.map.setBuildingTransparency(0.3);
}

TextureTool::TextureTool(SceneContext& scene)
    : EditTool(scene), painting_(scene.city, scene.ui.memory.lastTextureSelected) {
    const ToolBanner& banner = openBar();
    addBlockSwitch(scene, banner, painting_);
    banner.shadeBottom();
    addSwatches(banner.bottom());
    scene.tools->showGrid(0.2);
    scene.map.setBuildingTransparency(0.4, true);
}

void TextureTool::addSwatches(const Group& bar) {
    const Shape marker = addChoiceMarker(bar);
    marker.setPosition({swatchX(painting_.groundType()), -14});

    for (int type = 0; type <= maxGroundTextures; ++type) {
        const Group swatch = bar.addGroup({swatchX(type), -46});
        swatch.setName("texture" + std::to_string(type));
        addTouchArea(swatch, {}, {swatchPitch, 84});
        drawGroundPolygon(scene_.art, swatch, 1, type).setScale(0.86);
        onClick(swatch, [this, marker, type] {
            painting_.choose(type);
            scene_.ui.memory.lastTextureSelected = type;
            marker.tweenTo({.x = swatchX(type)}, {.time = 100, .easing = easing::outQuad});
        });
    }
}

} // namespace bm
