#include "view/overlays/cityadvisor/building_card.hpp"

#include "base/text.hpp"
#include "city/actions/catalogue_list.hpp"
#include "city/world/city.hpp"
#include "city/world/prices.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

constexpr Vec2 cardSize{670, 320};
constexpr Rect pictureArea{-310, -100, -30, 125};
constexpr Rect factsArea{0, -85, 310, 115};

// translatable
Fact priceFact(const SceneContext& scene, const BuildingSpec& kind, const std::string& cost) {
    const Ui& ui = scene.ui;
    const Progress& progress = scene.gameStats.progress;
    if (kind.unlock > progress.level && !progress.unlockedBuildings.contains(kind.name)) {
        return {"unlock", ui.translate("level <>", kind.unlock)};
    }
    if (!cost.empty()) return {"price", cost};

    const BuildPrice price = getBuildPrice(scene.city, kind);
    if (price.isGold) return {"price", ui.translate("<> gold", price.price)};
    return {"price", price.isPremium ? ui.translate("free") : moneyText(ui.language, price.price)};
}

// translatable
Facts factsAbout(const SceneContext& scene, const BuildingSpec& kind, const std::string& cost) {
    const Ui& ui = scene.ui;
    Facts facts{priceFact(scene, kind, cost), {"type", ui.translate(toText(kind.type))}};
    if (kind.residential > 0) facts.push_back({"residents", ui.comma_value(kind.residential)});
    if (kind.jobs > 0) {
        facts.push_back({"employs", ui.comma_value(kind.jobs)});
        if (kind.type == BuildingType::Arcologies) facts.push_back({"", ui.translate(toText(kind.employment))});
    }
    facts.push_back({"size", sizeText(kind.size)});
    return facts;
}

/// On the map if it stands there, and otherwise in the catalogue.
void showMe(const AdvisorContext& context, const BuildingSpec& kind) {
    SceneContext& scene = context.scene;
    if (scene.city.map.buildingsPlaced[kind] > 0) return context.overlay.close(results::GotoBuilding{kind.name});

    scene.ui.memory.buildingMenu = {.lastMenu = kind.isPremium ? premiumTab : getCategory(kind.type)};
    context.overlay.handOver(screens::AddBuilding{.building = kind.name});
}

void showBuildingCard(const AdvisorContext& context, const BuildingSpec& kind, const std::string& cost) {
    Ui& ui = context.scene.ui;
    const Popup card(ui, {.title = lowerCase(ui.translate(kind.nameKey())),
                          .size = cardSize,
                          .dim = 0.4,
                          .closesFromOutside = true,
                          .parent = context.root,
                          .isDark = true});
    addFittedBuilding(context.scene.art, card, pictureArea, kind);
    addFactTable(ui, card, factsArea, factsAbout(context.scene, kind, cost));
    onClick(addTouchArea(card, {}, cardSize), [card] { card.close(); });
    card.addButton(ui.translate("SHOW ME")).onRelease([&context, &kind] { showMe(context, kind); });
}

} // namespace

void addCardLink(AdvisorContext& context, const Group& parent, const Rect& area, const BuildingSpec& kind,
                 std::string cost) {
    const Shape link = addTouchArea(parent, area.centre(), area.size());
    link.setName(kind.name);
    link.hearClickAfterClosing();
    onClick(link, [&context, &kind, cost = std::move(cost)] {
        if (context.cardGate) showBuildingCard(context, kind, cost);
    });
}

} // namespace bm
