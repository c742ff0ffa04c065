#include "view/scene/tools/forest_tool.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/choice_menu.hpp"

namespace bm {
namespace {

// translatable
constexpr std::string_view densityNames[PlayerSettings::forestModes] = {"low", "medium", "high", "random"};
constexpr Rect densityBox{64, -17, 214, 17};

} // namespace

ForestTool::ForestTool(SceneContext& scene) : EditTool(scene), planting_(scene.city) {
    ToolBanner& banner = openBar();
    regenerateButton_ = banner.addButton("refresh", "refresh", [this] { regenerate(); });
    addDensityBox(banner.left());
}

void ForestTool::cancel() {
    const bool hadPlanted = !scene_.city.uiMoves.empty();
    EditTool::cancel();
    if (hadPlanted) scene_.storage.saveMap();
}

void ForestTool::show() {
    const std::string cost = planting_.cost() > 0 ? moneyText(scene_.ui.language, planting_.cost()) : "";
    scene_.tools->banner()->showCost(cost, planting_.isAffordable() ? uiColour1 : warningRed);
    setGreyed(yesButton_, !planting_.canCommit());
    setGreyed(regenerateButton_, !planting_.canRegenerate() || isRegrowing_);
}

void ForestTool::finish(bool wasKept) {
    if (!wasKept || planting_.cost() == 0) return;
    scene_.online.log.logBuilding("forest", static_cast<double>(planting_.cost()), 0);
}

void ForestTool::addDensityBox(const Group& parent) const {
    int& forestMode = scene_.gameStats.settings.forestMode;
    ChoiceMenuOptions menu{.chosen = std::clamp(forestMode, 1, PlayerSettings::forestModes) - 1,
                           .isModal = true,
                           .actsOn = PressPhase::Release};
    for (const std::string_view name : densityNames) menu.choices.push_back({scene_.ui.translate(name)});
    addDropDown(scene_.ui, parent, densityBox, menu, [&forestMode](int chosen) {
        forestMode = chosen + 1;
    }).setName("density");
}

void ForestTool::regenerate() {
    const std::vector<Move>& trees = scene_.city.uiMoves.entries();
    if (trees.empty()) return;
    planting_.regenerate();

    scene_.map.preRender();
    for (const Move& tree : trees) {
        if (!scene_.map.isVisible(tree.at)) continue;
        const Image picture = scene_.map.buildingImage(tree.at);
        picture.setAlpha(0);
        picture.tweenTo({.alpha = 1}, {.time = 750, .easing = easing::inQuart});
    }

    isRegrowing_ = true;
    const std::ptrdiff_t regrowMs = 1000 + std::ssize(trees) / 2;
    regenerateButton_.after(static_cast<double>(regrowMs), [this] {
        isRegrowing_ = false;
        show();
    });
    show();
}

} // namespace bm
