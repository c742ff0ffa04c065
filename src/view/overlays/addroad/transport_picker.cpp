#include "view/overlays/addroad/transport_picker.hpp"

#include "city/state/game_stats.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

using Kind = results::AddRoad::Kind;

// translatable
constexpr EnumArray<Kind, std::string_view> cardIds{"road", "highway", "overpass", "path", "hyperloop", "subway"};
constexpr Vec2 panelSize{880, 250};
constexpr Vec2 cardSize{134, 156};
constexpr double cardPitch = 142;
constexpr double bandY = 22;

} // namespace

TransportPicker::TransportPicker(const SceneSetup& setup) : Overlay(setup) {
    const bool isTutorial = ui.gameStats.tutorial.firstLoad;
    const Shape lock = createScreenLock(ui, root, 0);
    if (!isTutorial) onClick(lock, [this] { close(); });

    const Group panel = view.addGroup(ui.screen().centre());
    addCardFrame(ui, panel, panelSize, [this] { close(); });
    addCardTitle(ui, panel, panelSize, ui.translate("transport"));
    panel.addRect({.at = {0, bandY}, .size = {panelSize.x - 2, cardSize.y + 20}})
        .setRepeatingPicture(ui.display.textures().repeatingPicture("images/assets/addroad/bg.png"), {64, 64});

    for (const Kind kind : enumValues<Kind>()) {
        const Group card = addCard(panel, kind, !isTutorial || kind == Kind::Road);
        if (isTutorial && kind == Kind::Road) addSpotlight(card.toScreen({}));
    }
}

Group TransportPicker::addCard(const Group& panel, Kind kind, bool isOnOffer) {
    const std::string id(cardIds[kind]);
    const double placeFromMiddle = static_cast<int>(kind) - (cardIds.size() - 1) / 2.0;
    Group card = panel.addGroup({placeFromMiddle * cardPitch, bandY});

    const Shape plate = addWell(card, {}, cardSize);
    plate.setName(id);
    const Image picture = card.addImage(ui.display.textures().picture("images/assets/addroad/" + id + ".png"),
                                        {.at = {0, -16}, .size = Vec2{130, 110}});
    addText(ui, card, {.text = ui.translate(id), .at = {0, 56}, .size = 19, .width = cardSize.x - 12, .oneLine = true});

    if (isOnOffer) {
        onTileClick(plate, [this, kind] { close(results::AddRoad{kind}); });
    } else {
        picture.setEffect("grayscale");
        card.setAlpha(0.5);
    }
    return card;
}

void TransportPicker::addSpotlight(Vec2 screenPoint) const {
    constexpr double side = 5000; // covers a window of any shape
    const Shape shade = view.addRect({.at = screenPoint, .size = {side, side}, .color = black, .alpha = 0.5});
    const double perScreen = Screen::reference.y / side;
    shade.setEffect("iris", {{"centreX", 0.5},
                             {"centreY", 0.5},
                             {"aspectRatio", 1},
                             {"smoothness", 0.02 * perScreen},
                             {"aperture", perScreen}});
    shade.tweenEffect("aperture", 0.25 * perScreen, {.time = 250});
}

} // namespace bm
