#include "view/scene/popup/building_taps.hpp"

#include "base/numbers.hpp"
#include "city/actions/fire_fighting.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/scene_cities.hpp"
#include "view/scene/controls/map_controls.hpp"
#include "view/scene/heatmap/heat_map.hpp"
#include "view/scene/popup/building_popup.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/ui.hpp"
#include "view/ui/widgets/text.hpp"

namespace bm {

void showHeatValue(SceneCities& scene, BuildingPopup& popup, TilePos anchor) {
    popup.addInfoOverlay(anchor, BuildingPopup::Form::OutlineOnly);

    const HeatCell cell = scene.map.heatAt(anchor);
    if (!scene.gameStats.settings.advancedMode || !cell.addBar) return;
    if (!scene.heatMap->showsPercentages()) return;

    const double lift = (scene.city.map[anchor].building.size() - 1) * tileH / 2;
    const Group label = scene.layers.message.addGroup(gridToScreenXY(anchor) - Vec2{0, lift});
    label.addRect({.size = {70, 30}, .cornerRadius = 6, .color = Color::grey(0.3), .alpha = 0.9});
    const int percent = std::clamp(floorToInt(cell.value * 100), -100, 100);
    addText(scene.ui, label, {.text = percentText(percent), .size = 16});
    label.setScale(1 / scene.camera.zoom());
    label.setAlpha(0);
    label.fadeIn(100);
    scene.mapControls->group().onRemoved(label, [label] { label.remove(); });
}

void fightFire(SceneCities& scene, TilePos anchor) {
    const Ui& ui = scene.ui;
    const Income reward = extinguishFire(scene.city, anchor);
    scene.map.putOutFire(anchor);
    const std::string text = reward.gold > 0 ? currencyText(ui.language, reward.gold, Currency::Gold)
                                             : "$" + ui.comma_value(reward.money, Digits::Exact);
    scene.floatingTexts.animateText(clampToMap(anchor - TilePos{1, 1}), text, 1000);
}

} // namespace bm
