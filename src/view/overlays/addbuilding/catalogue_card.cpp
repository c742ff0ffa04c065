#include "view/overlays/addbuilding/catalogue_card.hpp"

#include "city/actions/building_placement.hpp"
#include "city/actions/building_unlock.hpp"
#include "city/simulation/building_figures.hpp"
#include "city/world/city.hpp"
#include "city/world/prices.hpp"
#include "view/overlays/addbuilding/unlock_panel.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/overlays/shared/kind_header.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/widgets/card_frame.hpp"

namespace bm {
namespace {

constexpr Vec2 cardSize{680, 350};
constexpr Rect stageArea{-328, -115, -78, 68};
constexpr Rect factsArea{-66, -115, 328, 68};
constexpr double statisticsY = 95;
constexpr double footY = 144;
constexpr Vec2 buttonSize{160, 42};
constexpr Vec2 mainButtonAt{246, footY};

std::string peopleText(const Ui& ui, int people) {
    return ui.comma_value(people) + "  (" + ui.translate("max") + " " + ui.comma_value(peopleAtBest(people)) + ")";
}

// translatable
Facts priceFacts(const SceneContext& scene, const BuildingSpec& kind) {
    const Ui& ui = scene.ui;
    const Wallet& wallet = scene.gameStats.wallet;
    const BuildPrice cost = getBuildPrice(scene.city, kind);
    if (cost.isPremium) {
        const bool isUnlocked = isUnlockedBuilding(scene.gameStats, kind);
        return {{"price", ui.translate("free") + (isUnlocked ? "" : " " + ui.translate("(after unlock)"))}};
    }
    if (cost.isGold) {
        return {{"you have", fundsText(ui.language, wallet.getGold(), Currency::Gold)},
                {"price", ui.translate("<> gold", cost.price)}};
    }
    return {{"you have", fundsText(ui.language, wallet.getMoney(), Currency::Money)},
            {"price", moneyText(ui.language, cost.price)}};
}

// translatable
Facts factsOf(const SceneContext& scene, const BuildingSpec& kind) {
    const Ui& ui = scene.ui;
    Facts facts = priceFacts(scene, kind);
    if (kind.residential > 0) facts.push_back({"residents", peopleText(ui, kind.residential)});
    if (kind.jobs > 0) {
        facts.push_back({"employs", peopleText(ui, kind.jobs)});
        if (kind.type == BuildingType::Arcologies) facts.push_back({"", ui.translate(toText(kind.employment))});
    }
    if (kind.yieldGold > 0) {
        const std::string period = ui.language.convert_minutes(kind.timeToYield);
        facts.push_back({"income", ui.translate("<> gold every <>", kind.yieldGold, period)});
        facts.push_back({"stores (when offline)", goldText(ui.language, kind.yieldGold)});
    } else if (kind.yield > 0) {
        appendMoneyIncomeFacts(ui, facts, kind, kind.yield);
    }
    facts.push_back({"type", typeText(ui, kind)});
    if (const auto product = firstProduct(kind); product && kind.type == BuildingType::Utilities) {
        facts.push_back({"provides", resourceText(ui.language, kind.resources[*product], *product)});
    }
    appendServiceFacts(ui, facts, kind, kind.radius);
    return facts;
}

void addStatistics(const Ui& ui, const Group& card, const BuildingSpec& kind) {
    const Group band = card.addGroup({0, statisticsY});
    addWell(band, {}, {cardSize.x - 24, 38});
    const auto addWord = [&](std::string text, double x, const Color& color) {
        const Label word = addText(
            ui, band,
            {.text = std::move(text), .at = {x, 0}, .size = 15, .color = color, .width = 0, .align = Align::Left});
        return x + word.textWidth();
    };
    double x = addWord(ui.translate("xp"), stageArea.xMin + 12, uiColour2);
    x = addWord(countText(ui.language, kind.xp), x + 6, uiColour1);
    ui.assets.getImage(band, "size", {.at = {x + 30, 0}, .scale = 0.8, .color = uiColour2});
    x = addWord(sizeText(kind.size), x + 50, uiColour1);

    RuntimeFigures figures{.happiness = 1.0 * kind.happiness, .pollution = 1.0 * kind.pollution};
    for (const Resource resource : allResources) figures.resources[resource] = kind.resources[resource];
    const double rightEnd = factsArea.xMax - 12;
    addResourceLine(ui, band, {rightEnd, 0}, rightEnd - x, figures, ZeroHappiness::Shown);
}

void addNotes(const Ui& ui, const Group& card, const BuildingSpec& kind) {
    constexpr double lineHeight = 23;
    std::vector<std::pair<std::string_view, std::string>> notes;
    if (kind.gold > 0 || kind.isPremium)
        notes.emplace_back("freeupgrades", ui.translate("this building has free upgrades"));
    if (const std::string_view note = placementNote(kind); !note.empty())
        notes.emplace_back("warning", ui.translate(note));

    Vec2 at{stageArea.xMin + 14, footY - (static_cast<double>(notes.size()) - 1) * lineHeight / 2};
    for (const auto& [icon, text] : notes) {
        ui.assets.getImage(card, icon, {.at = at, .size = Vec2{20, 20}});
        addText(ui, card,
                {.text = text,
                 .at = at + Vec2{17, 0},
                 .size = 15,
                 .color = uiColour6,
                 .width = 280,
                 .align = Align::Left,
                 .oneLine = true});
        at.y += lineHeight;
    }
}

void addNewMark(const Ui& ui, const Group& card) {
    const Group mark = card.addGroup({stageArea.xMax - 24, stageArea.yMin + 24});
    mark.setRotation(15);
    ui.assets.getImage(mark, "newbuilding");
    addText(ui, mark, {.text = ui.translate("new"), .size = 14, .width = 38, .font = Font::Bold, .oneLine = true});
}

void addPicture(SceneContext& scene, const Group& card, const BuildingSpec& kind, const CatalogueCardActions& actions) {
    Ui& ui = scene.ui;
    const bool isOwned = scene.city.map.buildingsPlaced[kind] > 0;
    addPictureStage(ui, card, stageArea, kind);
    addFittedBuilding(
        scene.art, card,
        {stageArea.xMin + 28, stageArea.yMin + 6, stageArea.xMax - 28, stageArea.yMax - (isOwned ? 26 : 8)}, kind,
        {.withTransport = true});

    const Vec2 corner{stageArea.xMax - 26, stageArea.yMax - 26};
    if (isOwned) {
        addOwnedCount(scene, card, {stageArea.centre().x, stageArea.yMax - 13}, kind, uiColour2);
    } else if (!isUnlockedBuilding(scene.gameStats, kind) && kind.unlock > 0) {
        addPadlock(ui, card, corner, kind, 0.8);
    }
    addWarehouseLink(ui, card, corner - Vec2{0, 46}, kind, actions.showInWarehouse);
    if (kind.isNew && !isOwned && scene.gameStats.identity.startVersion < runningVersion()) {
        addNewMark(ui, card);
    }
}

void addButtons(SceneContext& scene, const Group& card, const BuildingSpec& kind, const CatalogueCardActions& actions) {
    const Ui& ui = scene.ui;
    const auto addExit = [&](ButtonOptions button, const OverlayResult& result) {
        button.size = buttonSize;
        newButton(ui, card, button).onRelease([finish = actions.finish, result] { finish(result); });
    };

    if (!isUnlockedBuilding(scene.gameStats, kind)) {
        const Vec2 previewAt = mainButtonAt - Vec2{kind.isPremium ? 0 : buttonSize.x + 10, 0};
        addExit({.text = ui.translate("PREVIEW"), .at = previewAt}, results::Preview{kind.name});
        if (kind.isPremium) return;
        newButton(ui, card,
                  {.text = ui.translate("UNLOCK"), .at = mainButtonAt, .size = buttonSize, .isPurchase = true})
            .onRelease([&scene, &kind, card, actions] { showUnlockPanel(scene, card, cardSize, kind, actions); });
    } else if (canAffordAnother(scene.city, kind)) {
        addExit({.text = ui.translate("BUILD"), .at = mainButtonAt, .isPurchase = true},
                results::PlaceBuilding{kind.name});
    } else {
        const bool isGold = getBuildPrice(scene.city, kind).isGold;
        const std::string label = isGold ? ui.translate("GET GOLD") : ui.translate("GET MONEY");
        newButton(ui, card, {.text = label, .at = mainButtonAt, .size = buttonSize})
            .onRelease([open = actions.openExchange, isGold] { open(isGold ? Currency::Gold : Currency::Money); });
    }
}

} // namespace

void addCatalogueCard(SceneContext& scene, const Group& parent, Vec2 item, const BuildingSpec& kind,
                      const CatalogueCardActions& actions) {
    constexpr double aboveBaseline = 70;
    constexpr double sideMargin = cardSize.x / 2 + 56;
    const Ui& ui = scene.ui;
    const double x = mclamp(item.x, ui.screen().left + sideMargin, ui.screen().right() - sideMargin);
    const Group card = parent.addGroup({x, item.y - aboveBaseline - cardSize.y / 2});

    onClick(addCardFrame(ui, card, cardSize, actions.dismiss), actions.dismiss);
    addCardPointer(card, cardSize, item.x - x);
    addKindHeader(scene, card, cardSize, kind, actions.renamed);
    addPicture(scene, card, kind, actions);
    addFactTable(ui, card, factsArea, factsOf(scene, kind));
    addStatistics(ui, card, kind);
    addNotes(ui, card, kind);
    addButtons(scene, card, kind, actions);
}

} // namespace bm
