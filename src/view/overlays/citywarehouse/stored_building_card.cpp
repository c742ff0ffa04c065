#include "view/overlays/citywarehouse/stored_building_card.hpp"

#include "city/actions/warehouse_stock.hpp"
#include "city/catalogue/building_spec.hpp"
#include "city/simulation/building_figures.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/removal_question.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr Vec2 cardSize{640, 320};
constexpr Rect stageArea{-308, -98, -58, 148};
constexpr Rect pictureArea{-280, -88, -86, 138};
constexpr Rect factsArea{-46, -98, 308, 92};
constexpr Vec2 buttonSize{172, 42};
constexpr double buttonsY = 127;
constexpr double fadeMs = 50;

// translatable
Facts factsOf(const Ui& ui, const BuildingSpec& kind, int level) {
    const Building building{.spec = &kind, .upgrade = level};
    Facts facts{{"type", ui.translate(toText(kind.type))},
                {"value", valueText(ui, storedValue(kind, level))},
                {"upgrade", upgradeText(ui, level)}};
    if (kind.residential > 0) facts.push_back({"residents", ui.comma_value(upgraded(building, kind.residential))});
    if (kind.jobs > 0) facts.push_back({"employs", ui.comma_value(upgraded(building, kind.jobs))});
    facts.push_back({"size", sizeText(kind.size)});
    return facts;
}

} // namespace

Group showStoredBuildingCard(SceneContext& scene, const Group& view, const StoredCopy& copy,
                             const StoredCardActions& actions) {
    Ui& ui = scene.ui;
    const BuildingSpec& kind = *copy.kind;
    Group card = view.addGroup(ui.screen().centre());
    const auto dismiss = [card] { card.fadeAway(fadeMs); };
    createScreenLock(ui, card, 0.4, dismiss);
    onClick(addCardFrame(ui, card, cardSize, dismiss), dismiss);
    addCardTitle(ui, card, cardSize, ui.translate(kind.nameKey()));
    addPictureStage(ui, card, stageArea, kind);
    addFittedBuilding(scene.art, card, pictureArea, kind, {.withTransport = true});
    addFactTable(ui, card, factsArea, factsOf(ui, kind, copy.level));

    const auto remove = [card, remove = actions.remove] {
        card.remove();
        remove();
    };
    newButton(ui, card,
              {.text = ui.translate("DELETE"), .at = {factsArea.xMin + buttonSize.x / 2, buttonsY}, .size = buttonSize})
        .onRelease([&ui, &kind, card, remove] { confirmRemoval(ui, card, kind, remove); })
        .ignoreSlowDoubleClick();
    newButton(ui, card,
              {.text = ui.translate("BUILD"),
               .at = {factsArea.xMax - buttonSize.x / 2, buttonsY},
               .size = buttonSize,
               .isPurchase = true})
        .onRelease(actions.build);

    card.setAlpha(0);
    card.fadeIn(fadeMs);
    return card;
}

} // namespace bm
