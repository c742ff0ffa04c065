#include "view/scene/tools/eye_tool.hpp"

#include "city/world/city.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr std::array categories{BuildingType::Residential, BuildingType::Commercial, BuildingType::Industrial,
                                BuildingType::Community,   BuildingType::Sports,     BuildingType::Utilities,
                                BuildingType::Decorations, BuildingType::Transport,  BuildingType::Arcologies};

// The enhanced button's positions.
constexpr int off = 0;
constexpr int all = 1;
constexpr int firstCategory = 2;
constexpr int positions = firstCategory + categories.size();

constexpr double legendWidth = 160;
constexpr double rowHeight = 28;

Color swatchColor(BuildingType type) {
    return type == BuildingType::Arcologies ? Color{0.1, 0, 0.1} : eyeToolColor(type);
}

std::vector<BuildingType> categoriesOn(const CityMap& map) {
    EnumArray<BuildingType, bool> isPresent{};
    for (const TilePos at : mapTiles) {
        if (map[at].building) isPresent[map[at].building->type] = true;
    }
    std::vector<BuildingType> present;
    std::ranges::copy_if(categories, std::back_inserter(present), [&](BuildingType type) { return isPresent[type]; });
    return present;
}

} // namespace

void EyeTool::step() {
    if (!scene_.gameStats.settings.enhancedEyeTool) return updateEyeTool(!scene_.gameStats.view.eyeToolView, {});

    position_ = (position_ + 1) % positions;
    const bool isCategory = position_ >= firstCategory;
    updateEyeTool(position_ != off, isCategory ? std::optional(categories[position_ - firstCategory]) : std::nullopt);
}

void EyeTool::turnOff() {
    position_ = off;
    updateEyeTool(false, {});
}

void EyeTool::refresh() {
    updateEyeTool(scene_.gameStats.view.eyeToolView, scene_.gameStats.view.eyeToolCategory);
}

void EyeTool::updateEyeTool(bool view, std::optional<BuildingType> category) {
    scene_.gameStats.view.eyeToolView = view;
    scene_.gameStats.view.eyeToolCategory = category;

    // translatable
    const std::string_view label = category ? toText(*category) : position_ == all ? "all" : "";
    labelChanged.emit(scene_.ui.translate(label));

    legend_.remove();
    if (view && !category && scene_.gameStats.settings.eyeToolLegend) showEyeToolLegend();
}

void EyeTool::showEyeToolLegend() {
    const Ui& ui = scene_.ui;
    const std::vector<BuildingType> present = categoriesOn(scene_.city.map);
    const double height = static_cast<double>(present.size()) * rowHeight + 20;

    const Group legend = legend_ = bottomBar_.addGroup();
    legend.setName("eyeToolLegend");
    const auto followScreen = [legend, height, &screen = ui.screen()] {
        legend.setPosition({screen.left + 8, barLift - (screen.height + height) / 2});
    };
    followScreen();
    ui.display.resized.connect(legend, followScreen);
    legend
        .addRect({.size = {legendWidth, height},
                  .cornerRadius = 6,
                  .color = uiColour3,
                  .anchor = anchors::topLeft,
                  .alpha = 0.75})
        .swallowTouches();

    double y = 10 + rowHeight / 2;
    for (const BuildingType type : present) {
        const Group row = legend.addGroup({0, std::exchange(y, y + rowHeight)});
        addTouchArea(row, {legendWidth / 2, 0}, {legendWidth, rowHeight});
        row.addRect({.at = {20, 0}, .size = {16, 16}, .cornerRadius = 3, .color = swatchColor(type), .alpha = 0.8});
        addText(ui, row,
                {.text = ui.translate(toText(type)),
                 .at = {36, 0},
                 .size = 15,
                 .color = uiColour1,
                 .width = legendWidth - 62,
                 .align = Align::Left,
                 .oneLine = true});
        onClick(row, [this, type] { updateEyeTool(true, type); });
    }

    addIconButton(ui, legend, "close", {.at = {legendWidth - 15, 15}, .scale = 0.6}, [legend] {
        legend.tweenTo({.x = -200, .relative = true}, {.time = 100, .onComplete = [legend] { legend.remove(); }});
    });
    legend.setAlpha(0);
    legend.fadeIn(100);
}

} // namespace bm
