#include "view/overlays/shared/card_parts.hpp"

#include "city/world/city.hpp"
#include "city/world/prices.hpp"
#include "view/render/map_art.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

void addServiceRibbon(const Ui& ui, const Group& card, const Rect& area, CityService service) {
    constexpr double width = 26;
    const Group ribbon = card.addGroup({area.xMin + width / 2, area.centre().y});
    const Color color = serviceColors[service];
    ribbon.addRect(
        {.size = {width, area.height()}, .cornerRadius = 7, .gradient = Gradient{color, mix(color, uiColour3, 0.8)}});
    addText(ui, ribbon, {.text = ui.translate(toText(service)), .size = 17, .width = area.height(), .oneLine = true})
        .setRotation(-90);
}

} // namespace

void addPictureStage(const Ui& ui, const Group& card, const Rect& area, const BuildingSpec& kind) {
    card.addRect({.at = area.centre(),
                  .size = area.size(),
                  .cornerRadius = 7,
                  .gradient = Gradient{Color::hex(0x5B7C94), Color::hex(0x2B3840)}});
    if (kind.isCityService()) addServiceRibbon(ui, card, area, *kind.cityService);
}

Group addFittedBuilding(MapArt& art, const Group& parent, const Rect& area, const BuildingSpec& kind,
                        BuildingImageOptions options) {
    constexpr double largestScale = 1.8;
    const double height = kind.height * art.city.gameStats.settings.yScaleOffset;
    const double scale = std::min({area.width() / kind.width, area.height() / height, largestScale});

    Group picture = parent.addGroup(area.centre() + Vec2{0, height * scale / 2});
    picture.setScale({options.mirror ? -scale : scale, scale});
    options.emitterScale = scale;
    getBuildingImage(art, picture, kind, options);
    return picture;
}

void addOwnedCount(SceneContext& scene, const Group& parent, Vec2 at, const BuildingSpec& kind, const Color& color) {
    addText(scene.ui, parent,
            {.text = scene.ui.translate("you have <> of these", scene.city.map.buildingsPlaced[kind]),
             .at = at,
             .size = 15,
             .color = isBadForRanking(scene.city, kind) ? warningRed : color,
             .width = 170,
             .oneLine = true});
}

void addWarehouseLink(const Ui& ui, const Group& parent, Vec2 at, const BuildingSpec& kind,
                      std::function<void()> onChosen) {
    const int stored = ui.gameStats.warehouse.getCountOfBuilding(kind.name);
    if (stored == 0) return;
    addIconButton(ui, parent, "warehouse", {.at = at}, std::move(onChosen));
    addBadge(ui, parent, at + Vec2{14, -14}, stored, warningRed);
}

void addPadlock(const Ui& ui, const Group& parent, Vec2 at, const BuildingSpec& kind, double scale) {
    const Group padlock = parent.addGroup(at);
    padlock.setScale(scale);
    ui.assets.getImage(padlock, "padlock");
    if (kind.isPremium) return;
    addText(ui, padlock,
            {.text = std::to_string(kind.unlock),
             .at = {0, 9},
             .size = 21,
             .width = 36,
             .font = Font::Bold,
             .oneLine = true});
}

} // namespace bm
