#include "view/overlays/buildinginfo/building_info_overlay.hpp"

#include "city/actions/building_report.hpp"
#include "city/actions/upgrade.hpp"
#include "city/catalogue/products.hpp"
#include "city/simulation/building_search.hpp"
#include "city/simulation/rebuilds.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/overlays/buildinginfo/info_pages.hpp"
#include "view/overlays/buildinginfo/upgrade_panel.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/overlays/shared/kind_header.hpp"
#include "view/scene/controls/mini_games.hpp"
#include "view/scene/core/backdrop.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/tools/removal_question.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/widgets/card_frame.hpp"

#include <algorithm>
#include <stdexcept>

namespace bm {
namespace {

constexpr Vec2 cardSize{860, 380};
constexpr Rect stageArea{-418, -128, -118, 178};
constexpr Rect pictureArea{-388, -118, -148, 136};
constexpr Vec2 pagesCentre{156, 25};
/// Below the picture and the pages' first rows, which are the ones that say most.
constexpr double warningBarY = 112;
constexpr double countStripY = 158;
constexpr double actionRowY = cardSize.y / 2 + 34;
constexpr double actionPitch = 196;
/// The dust of an upgrade settles before the save takes its share of the frames.
constexpr double upgradeSaveDelayMs = 2000;

constexpr EnumArray<Need, std::string_view> needIcons{
    "popupnoroad", "popupnorail", "popupnofreshwater", "popupnopower", "popupnowater", "popupnofood", "popupnotrash"};

const BuildingSpec& kindOn(const CityMap& map, TilePos anchor) {
    if (!map[anchor].building) throw std::invalid_argument("there is no building to tell of");
    return *map[anchor].building.spec;
}

void addWarningIcons(const Ui& ui, const Group& parent, const std::vector<Need>& unmet, double x) {
    Vec2 at{x, stageArea.yMin + 26};
    for (const Need need : unmet) {
        ui.assets.getImage(parent, needIcons[need], {.at = at, .size = Vec2{40, 40}});
        at.y += 43;
    }
}

/// Nothing when it is road or rail access that is lacking.
std::optional<Resource> resourceFor(Need need) {
    for (const Resource resource : allResources) {
        if (needFor(resource) == need) return resource;
    }
    return {};
}

} // namespace

BuildingInfoOverlay::BuildingInfoOverlay(const SceneSetup& setup, const screens::BuildingInfo& request)
    : Overlay(setup), scene_(cityScene(ui)), anchor_(request.tile), kind_(kindOn(scene_.city.map, anchor_)) {
    createScreenLock(ui, root, 0);
    card_ = view.addGroup(ui.screen().centre() - Vec2{0, 22});
    addCardFrame(ui, card_, cardSize, [this] { close(); });
    addKindHeader(scene_, card_, cardSize, kind_);
    addPictureStage(ui, card_, stageArea, kind_);
    effects_ = card_.addGroup();
    content_ = card_.addGroup();

    addCountStrip();
    addWarehouseLink(ui, card_, {stageArea.xMax - 30, stageArea.yMin + 30}, kind_,
                     [this] { handOver(screens::CityWarehouse{.building = kind_.name}); });

    refreshBuildingInfo();
    if (request.mode == screens::BuildingInfo::Mode::Upgrade && upgradeButton_)
        openUpgradePanel(upgradeButton_, Copies::This);
}

/// Levels that were paid for are recalculated and saved, however the overlay ends.
void BuildingInfoOverlay::exitScene() {
    if (upgradedTiles_.empty()) return;
    City& city = scene_.city;
    for (const TilePos tile : upgradedTiles_) city.listener->animate(tile, TileEffect::Build, 0);
    ui.sfx.play(Sound::Build);
    rebuildTileStats(city);
    scene_.simulation.reCalculateStats();
    ui.loop.after(city.map.scope(), upgradeSaveDelayMs, [&storage = scene_.storage] { storage.saveMap(); });
}

const Building& BuildingInfoOverlay::building() const {
    return scene_.city.map[anchor_].building;
}

void BuildingInfoOverlay::addCountStrip() {
    const CityMap& map = scene_.city.map;
    if (map.buildingsPlaced[kind_] < 2) return;
    const Vec2 middle{stageArea.centre().x + (kind_.isCityService() ? 13 : 0), countStripY};
    addOwnedCount(scene_, card_, middle, kind_, uiColour6);
    addIconButton(ui, card_, "previous", {.at = middle - Vec2{108, 0}}, [this, &map] {
        browseTo(getPreviousBuilding(map, anchor_, kind_.name));
    }).countEveryClick();
    addIconButton(ui, card_, "next", {.at = middle + Vec2{108, 0}}, [this, &map] {
        browseTo(getNextBuilding(map, anchor_, kind_.name));
    }).countEveryClick();
}

void BuildingInfoOverlay::browseTo(std::optional<TilePos> anchor) {
    if (!anchor) return;
    anchor_ = *anchor;
    scene_.camera.centreOn(anchor_);
    scene_.backdrop->setScreenCapture();
    refreshBuildingInfo();
}

void BuildingInfoOverlay::refreshBuildingInfo() {
    const BuildingWarnings warnings = warningsOf(scene_.city, anchor_);

    content_.clear();

    addPicture(warnings);
    addWarningIcons(ui, content_, warnings.unmet, stageArea.xMin + (kind_.isCityService() ? 52 : 26));
    addInfoPages(scene_, content_.addGroup(pagesCentre), anchor_, warnings);
    if (!warnings.message.empty()) addWarningBar(ui, content_, {0, warningBarY}, cardSize.x + 12, warnings.message);
    addActionRow(warnings);
}

void BuildingInfoOverlay::addPicture(const BuildingWarnings& warnings) {
    if (warnings.isShortRunway) {
        content_.addImage(ui.display.textures().picture("images/assets/runway.png"), {.at = pictureArea.centre()});
        return;
    }
    addFittedBuilding(
        scene_.art, content_, pictureArea, kind_,
        {.mirror = building().mirrorBuilding, .textureName = scene_.map.textureReference(anchor_), .tile = anchor_});
}

// The buttons.

void BuildingInfoOverlay::addActionRow(const BuildingWarnings& warnings) {
    const CopyCount copies = getCountOfBuildings(scene_.city.map, kind_.name);
    const bool canUpgrade = !warnings.blocksUpgrades() && building().upgrade < maxUpgrade;
    const bool canUpgradeAll = !warnings.blocksUpgrades() && copies.placed - copies.fullyUpgraded > 1;

    std::vector<Action> actions;
    if (const std::optional<Action> side = sideAction(warnings)) actions.push_back(*side);
    const std::size_t upgradePlace = actions.size();
    if (canUpgrade) actions.push_back(upgradeAction(ui.translate("UPGRADE"), Copies::This));
    if (canUpgradeAll) actions.push_back(upgradeAction(ui.translate("UPGRADE ALL"), Copies::All));
    if (!canUpgrade && !canUpgradeAll) actions.push_back({ui.translate("CLOSE"), [this](const Button&) { close(); }});

    Vec2 at{-(static_cast<double>(actions.size()) - 1) * actionPitch / 2, actionRowY};
    for (std::size_t place = 0; place < actions.size(); ++place, at.x += actionPitch) {
        const Action& action = actions[place];
        const Button button =
            newButton(ui, content_, {.text = action.label, .at = at, .isPurchase = action.isPurchase});
        button.onRelease([button, act = action.act] { act(button); });
        if (action.isRemoval) button.ignoreSlowDoubleClick();
        if (canUpgrade && place == upgradePlace) upgradeButton_ = button;
    }
}

BuildingInfoOverlay::Action BuildingInfoOverlay::upgradeAction(std::string label, Copies copies) {
    const auto open = [this, copies](const Button& button) { openUpgradePanel(button, copies); };
    return {.label = std::move(label), .act = open, .isPurchase = true};
}

std::optional<BuildingInfoOverlay::Action> BuildingInfoOverlay::sideAction(const BuildingWarnings& warnings) {
    const auto leadingTo = [this](std::string label, auto screen) {
        return Action{std::move(label), [this, screen](const Button&) { handOver(screen); }};
    };

    if (warnings.fixable) {
        const std::string label = ui.translate("FIX IT");
        const std::optional<Resource> lacking = resourceFor(*warnings.fixable);
        return lacking ? leadingTo(label, screens::AddBuilding{.fixit = lacking})
                       : leadingTo(label, screens::AddRoad{});
    }
    if (!warnings.blocksUpgrades()) {
        if (firstProduct(kind_)) {
            return leadingTo(ui.translate("TRADING"), screens::CityStats{screens::CityStats::Show::Trading});
        }
        if (kind_.name == stockExchangeName) {
            return leadingTo(ui.translate("GET GOLD"), screens::CityExchange{Currency::Gold});
        }
    }
    if (ui.gameStats.view.eyeToolView) {
        const auto remove = [this](const Button&) {
            confirmRemoval(ui, scope, kind_, [this] { close(results::Delete{anchor_}); });
        };
        return Action{.label = ui.translate("DELETE"), .act = remove, .isRemoval = true};
    }
    if (holdsMiniGame(kind_.name)) {
        return Action{ui.translate("PLAY"), [this](const Button&) {
                          close();
                          enterMiniGame(scene_, kind_.name);
                      }};
    }
    return std::nullopt;
}

// Upgrading.

void BuildingInfoOverlay::openUpgradePanel(const Button& button, Copies copies) {
    const auto quote = [&](UpgradeTo to) {
        return copies == Copies::All ? quoteUpgradeAll(scene_.city, kind_, to) : quoteUpgrade(scene_.city, anchor_, to);
    };
    showUpgradePanel(scene_, card_,
                     {.pointsAt = button.position() - Vec2{0, 21},
                      .quotes = {quote(UpgradeTo::NextLevel), quote(UpgradeTo::Maximum)},
                      .onBuy = [this](const UpgradeQuote& chosen) { buy(chosen); },
                      .onTooDear = [this] { handOver(screens::CityExchange{}); }});
}

void BuildingInfoOverlay::buy(const UpgradeQuote& quote) {
    if (!applyUpgrade(scene_.city, quote)) return handOver(screens::CityExchange{});
    for (const TilePos tile : quote.tiles) {
        if (std::ranges::count(upgradedTiles_, tile) == 0) upgradedTiles_.push_back(tile);
    }
    if (building().upgrade < maxUpgrade) {
        refreshBuildingInfo();
        return playUpgradeEffect();
    }

    const std::string cost = quote.cost > 0 ? "-" + ui.comma_value(quote.cost) + ", " : "";
    close();
    scene_.floatingTexts.animateText(anchor_, cost + ui.comma_value(quote.xp) + ui.translate("xp"), 200);
}

void BuildingInfoOverlay::playUpgradeEffect() const {
    const Emitter sparkles = effects_.addEmitter("effects/upgradebuilding.json");
    sparkles.setPosition(pictureArea.centre() + Vec2{0, 25});
    sparkles.setAlpha(0);
    sparkles.fadeIn(2000);
    killEmitter(sparkles, 10'000);
}

} // namespace bm
