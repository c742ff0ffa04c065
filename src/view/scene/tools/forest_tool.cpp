#include "view/scene/tools/forest_tool.hpp"

#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/scene_context.hpp"
#include "view/scene/tools/tool_banner.hpp"
#include "view/scene/tools/tools.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

// translatable
constexpr std::string_view densityNames[PlayerSettings::forestModes] = {"low", "medium", "high", "random"};
constexpr Vec2 boxSize{150, 34};
constexpr double rowHeight = 40;

std::string densityName(const Ui& ui, int forestMode) {
    return ui.translate(densityNames[std::clamp(forestMode, 1, PlayerSettings::forestModes) - 1]);
}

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
    const std::string cost = scene_.ui.comma_value(static_cast<double>(planting_.cost()));
    scene_.tools->banner()->showCost(cost.empty() ? "" : "$" + cost, planting_.isAffordable() ? uiColour1 : warningRed);
    setGreyed(yesButton_, !planting_.canCommit());
    setGreyed(regenerateButton_, !planting_.canRegenerate() || isRegrowing_);
}

void ForestTool::finish(bool wasKept) {
    if (!wasKept || planting_.cost() == 0) return;
    scene_.online.log.logBuilding("forest", static_cast<double>(planting_.cost()), 0);
}

void ForestTool::addDensityBox(const Group& parent) {
    const Ui& ui = scene_.ui;
    const Group box = parent.addGroup({64 + boxSize.x / 2, 0});
    box.setName("density");
    addPanel(box, {.size = boxSize, .color = uiColour3});
    density_ = addText(ui, box,
                       {.text = densityName(ui, scene_.gameStats.settings.forestMode),
                        .at = {12 - boxSize.x / 2, 0},
                        .size = 18,
                        .color = uiColour1,
                        .width = boxSize.x - 50,
                        .align = Align::Left,
                        .font = Font::Heading,
                        .oneLine = true});
    ui.assets.getImage(box, "dropdownarrow", {.at = {boxSize.x / 2 - 20, 0}, .scale = 0.6});
    onClick(box, [this, box] { openDensityList(box); });
}

void ForestTool::openDensityList(const Group& box) {
    const Ui& ui = scene_.ui;
    // In screen coordinates, which the lock needs.
    const Group list = box.parent().addGroup(box.parent().toLocal({}));
    const auto closeList = [list] { list.fadeAway(50); };
    createScreenLock(ui, list, 0, closeList);

    const Group rows = list.addGroup(box.toScreen({0, ToolBanner::height / 2 + 4}));
    const double height = rowHeight * PlayerSettings::forestModes;
    addPanel(rows, {.at = {0, height / 2}, .size = {boxSize.x, height}, .color = uiColour3});

    int& forestMode = scene_.gameStats.settings.forestMode;
    for (int mode = 1; mode <= PlayerSettings::forestModes; ++mode) {
        const Checkbox row(ui, rows,
                           {.text = densityName(ui, mode),
                            .at = {26 - boxSize.x / 2, (mode - 0.5) * rowHeight},
                            .checked = mode == forestMode,
                            .textWidth = boxSize.x - 56});
        row.onToggle([this, &forestMode, row, mode, closeList](bool) {
            forestMode = mode;
            row.setChecked(true);
            density_.setText(densityName(scene_.ui, mode));
            closeList();
        });
    }
    list.setAlpha(0);
    list.fadeIn(100);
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
    regenerateButton_.after(1000.0 + std::ssize(trees) / 2, [this] {
        isRegrowing_ = false;
        show();
    });
    show();
}

} // namespace bm
