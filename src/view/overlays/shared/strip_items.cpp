#include "view/overlays/shared/strip_items.hpp"

#include "city/catalogue/building_spec.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/render/card_pictures.hpp"
#include "view/render/map_art.hpp"
#include "view/ui/kit.hpp"

namespace bm {
namespace {

constexpr double liftToDragOut = 20;

/// Tells a tap on a picture from a pull upwards. The strip itself takes over a pull sideways.
struct PictureTouch {
    Group item;
    Group picture;
    StripBuildingOptions options;

    bool operator()(const Touch& touch) const {
        if (touch.began()) item.takeFocus(touch);
        if (!item.hasFocus(touch)) return false;

        const double lift = options.onDraggedOut ? std::max(touch.start.y - touch.at.y, 0.0) : 0;
        const bool isDraggedOut = touch.moved() && lift > liftToDragOut;
        if (!touch.isOver() && !isDraggedOut) {
            picture.setY(-lift);
            return true;
        }
        item.releaseFocus(touch);
        picture.setY(0);
        if (isDraggedOut) options.onDraggedOut(touch.at);
        if (touch.ended()) options.onChosen();
        return true;
    }
};

std::string_view productIcon(const BuildingSpec& kind) {
    if (kind.yieldGold > 0) return "gold";
    const std::optional<Resource> product = firstProduct(kind);
    return product ? resourceIcons[*product] : "";
}

} // namespace

void addStripBuilding(MapArt& art, const Group& item, const BuildingSpec& kind, StripBuildingOptions options) {
    const Ui& ui = art.ui;
    const Group picture = item.addGroup();
    picture.setScale(options.scale);
    const BuildingImage image =
        getBuildingImage(art, picture, kind, {.withTransport = true, .emitterScale = options.scale});
    const Vec2 size = Vec2{1.0 * kind.width, image.scaledHeight} * options.scale;

    if (const std::string_view icon = productIcon(kind); !icon.empty()) {
        ui.assets.getImage(item, icon, {.at = {16 - size.x / 2, -12}, .size = Vec2{26, 26}});
    }
    addStripName(ui, item, ui.translate(kind.nameKey()), size.x);

    if (!options.onChosen) return;
    addStripTouchArea(item, size, kind.name);
    // On the whole item, so that its price, padlock and badge answer too.
    item.onTouch(PictureTouch{item, picture, std::move(options)});
    item.hearClickAfterClosing();
}

void addStripName(const Ui& ui, const Group& item, std::string text, double width) {
    addText(ui, item,
            {.text = std::move(text), .at = {0, 21}, .size = 14, .color = uiColour1, .width = width, .height = 34});
}

void addStripNote(const Ui& ui, const Group& item, std::string text, const Color& color) {
    addText(ui, item,
            {.text = std::move(text),
             .at = {0, 49},
             .size = 15,
             .color = color,
             .width = 100,
             .font = Font::Bold,
             .oneLine = true});
}

Shape addStripTouchArea(const Group& item, Vec2 pictureSize, std::string_view name) {
    constexpr double labelsHeight = 58;
    Shape area = addTouchArea(item, {0, labelsHeight}, pictureSize + Vec2{0, labelsHeight + 10});
    area.setAnchor(anchors::bottom);
    area.setName(name);
    return area;
}

} // namespace bm
