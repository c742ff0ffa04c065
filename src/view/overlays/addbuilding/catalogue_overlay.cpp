#include "view/overlays/addbuilding/catalogue_overlay.hpp"

#include "base/text.hpp"
#include "city/actions/building_placement.hpp"
#include "city/actions/building_unlock.hpp"
#include "city/world/city.hpp"
#include "city/world/prices.hpp"
#include "view/overlays/addbuilding/catalogue_card.hpp"
#include "view/overlays/shared/building_facts.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/overlays/shared/strip_items.hpp"
#include "view/render/map_art.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/text_entry.hpp"
#include "view/ui/figure_texts.hpp"
#include "view/ui/widgets/choice_menu.hpp"

#include <algorithm>

namespace bm {
namespace {

constexpr double subCategoryMenuMs = 5000;

struct TutorialTask {
    int step;
    BuildingType type;
    std::string_view instruction;
};

// translatable
constexpr TutorialTask tutorialTasks[] = {
    {3, BuildingType::Residential, "your first task is to boost population, so build a house"},
    {6, BuildingType::Commercial, "your next task is to build a business to provide jobs"},
    {12, BuildingType::Decorations, "add some decorations to boost happiness"},
};

CatalogueQuery recall(const ScreenMemory& memory) {
    const BuildingMenu& menu = memory.buildingMenu;
    CatalogueQuery query{.tab = menu.lastMenu.value_or(1),
                         .search = menu.lastSearch,
                         .showNew = menu.showNew,
                         .showFavourites = menu.showFavourites,
                         .hideLocked = menu.hideLocked,
                         .includeMoney = menu.includeMoney,
                         .includeGold = menu.includeGold,
                         .sizes = memory.buildingSizes};
    for (const TextKey& name : subCategoriesOf(query.tab)) {
        if (query.isTabList() && name.text == menu.lastMenuCategory) query.subCategory = name;
    }
    if (std::ranges::count(query.sizes, true) == 0) query.sizes.fill(true);
    return query;
}

/// Only a tab's own list changes the sub-category that is remembered.
void remember(BuildingMenu& menu, const CatalogueQuery& query) {
    menu = {.lastMenu = query.isTabList() ? std::optional(query.tab) : std::nullopt,
            .lastMenuCategory = query.isTabList() ? std::string(query.subCategory.text) : menu.lastMenuCategory,
            .lastSearch = query.search,
            .showNew = query.showNew,
            .showFavourites = query.showFavourites,
            .hideLocked = query.hideLocked,
            .includeMoney = query.includeMoney,
            .includeGold = query.includeGold};
}

/// Large buildings are shown only a little larger than small ones, except that arcologies tower on their own tab.
double listScale(const BuildingSpec& kind, const CatalogueQuery& query) {
    constexpr double tallestPicture = 400;
    const bool isArcologyList = query.search.empty() && getType(query.tab) == BuildingType::Arcologies;
    const double width = 120 + (kind.size - 2) * 20;
    const double scale = kind.size == 1 ? 1 : isArcologyList ? 0.55 : width / kind.width;
    return std::min(scale, tallestPicture / kind.height);
}

std::string priceLabel(const Ui& ui, const BuildPrice& cost) {
    if (cost.isGold) return goldText(ui.language, cost.price);
    return cost.price == 0 ? ui.translate("free") : moneyText(ui.language, cost.price);
}

} // namespace

CatalogueOverlay::CatalogueOverlay(const SceneSetup& setup, const screens::AddBuilding& request)
    : Overlay(setup), scene_(cityScene(ui)), isTutorial_(ui.gameStats.tutorial.firstLoad), strip_(ui, root),
      cardLayer_(root.addGroup()), tabLayer_(root.addGroup()), filters_(ui, root, query_, [this] { refreshList(); }) {
    addStripTopBar(ui, root);
    isTutorial_ ? openForTutorial() : openOn(request);
}

void CatalogueOverlay::exitScene() {
    if (!isTutorial_) {
        ui.memory.buildingSizes = query_.sizes;
        ui.memory.buildingMenu.lastMenuX = strip_.offset();
    }
    scene_.art.textureBuffer.releaseTextures();
}

void CatalogueOverlay::openForTutorial() {
    strip_.setChevronsShown(false);
    for (const TutorialTask& task : tutorialTasks) {
        if (task.step != ui.gameStats.tutorial.step) continue;
        query_.tab = getCategory(task.type).value_or(1);
        addText(ui, root,
                {.text = ui.translate(task.instruction),
                 .at = {headingPosition.x, stripTopBarHeight / 2},
                 .size = 24,
                 .width = Screen::reference.x - 40,
                 .oneLine = true});
    }
    buildList();
}

void CatalogueOverlay::openOn(const screens::AddBuilding& request) {
    const ScreenMemory& memory = ui.memory;
    const BuildingSpec* target = scene_.city.catalogue.getBuilding(trim(request.building.value_or("")));
    double offset = 0;
    if (request.building) {
        query_.tab = target ? tabOf(*target) : memory.buildingMenu.lastMenu.value_or(1);
    } else if (request.fixit) {
        query_.tab = getCategory(BuildingType::Utilities).value_or(1);
        query_.subCategory = toText(*request.fixit);
    } else {
        query_ = recall(memory);
        offset = memory.buildingMenu.lastMenuX;
    }

    addTopControls();
    tabs_ = CatalogueTabs(scene_, tabLayer_, [this](int tab) { chooseTab(tab); });
    buildList(offset);

    if (const auto found = std::ranges::find(entries_, target); found != entries_.end()) {
        const auto entry = static_cast<std::size_t>(found - entries_.begin());
        strip_.scrollToItem(entry, 0);
        showBuildingCard(entry);
    } else if (query_.isTabList()) {
        showSubCategories();
    }
}

void CatalogueOverlay::addTopControls() {
    const Vec2 closeAt = closeButtonPosition(ui.screen());
    const Vec2 filterAt{Screen::reference.x - closeAt.x, closeAt.y};
    addCloseButton();
    addIconButton(ui, root, "filter", {.at = filterAt}, [this] { showFilters(); });
    addIconButton(ui, root, "searchsmall", {.at = filterAt + Vec2{85, 0}}, [this] { openSearch(); });
    count_ = addText(ui, root,
                     {.at = closeAt - Vec2{52, 0},
                      .size = 15,
                      .color = uiColour2,
                      .width = 110,
                      .align = Align::Right,
                      .oneLine = true});
}

// The list.

void CatalogueOverlay::buildList(double offset) {
    closeBuildingCard();
    scene_.art.textureBuffer.releaseTextures();
    entries_ = listCatalogue(scene_.city, query_);

    std::vector<StripItem> items;
    for (std::size_t entry = 0; entry < entries_.size(); ++entry) {
        const double scale = listScale(*entries_[entry], query_);
        items.push_back({entries_[entry]->width * scale + stripItemGap,
                         [this, entry, scale](const Group& item) { drawItem(item, entry, scale); }});
    }
    strip_.show(std::move(items), offset);
    if (isTutorial_) return;

    BuildingMenu& remembered = ui.memory.buildingMenu;
    remember(remembered, query_);
    setHeading(heading(), 520);
    count_.setText(entries_.empty() ? "" : buildingCountText(ui, entries_.size()));
    tabs_.underline(query_.isTabList() ? std::optional(query_.tab) : std::nullopt);
    if (!query_.isTabList()) subCategoryMenu_.remove();

    if (entries_.empty()) {
        addNothingFoundNotice(ui, root).moveBy({0, 60});
        query_.search.clear();
        remembered.lastSearch.clear();
        // The player may have filtered everything away without knowing how to undo it.
        if (!filters_.hasBeenShown()) ui.loop.after(scope, 200, [this] { showFilters(); });
    }
}

void CatalogueOverlay::refreshList() {
    strip_.slide([this] { buildList(); });
}

std::string CatalogueOverlay::heading() const {
    if (!query_.search.empty()) return ui.translate("search");
    if (query_.showNew) return ui.translate("new");
    if (query_.showFavourites) return ui.translate("my favourites");
    if (query_.subCategory.text != allCategories) return ui.translate(query_.subCategory);

    const std::string name = ui.translate(tabName(query_.tab));
    const bool isLockedTab = query_.tab == premiumTab && !ui.gameStats.progress.premiumBuildings;
    return isLockedTab ? name + " - " + ui.translate("unlock once then free forever") : name;
}

void CatalogueOverlay::drawItem(const Group& item, std::size_t entry, double scale) {
    const BuildingSpec& kind = *entries_[entry];
    const bool isUnlocked = isUnlockedBuilding(ui.gameStats, kind);
    const bool isAffordable = canAffordAnother(scene_.city, kind);

    StripBuildingOptions options{.scale = scale};
    if (isUnlocked || !isTutorial_) options.onChosen = [this, entry] { showBuildingCard(entry); };
    if (isUnlocked && isAffordable && !isTutorial_) {
        options.onDraggedOut = [this, &kind](Vec2 at) {
            close(results::PlaceBuilding{kind.name, at}, OverlayRemoval::Delayed);
        };
    }
    addStripBuilding(scene_.art, item, kind, std::move(options));
    addStripNote(ui, item, priceLabel(ui, getBuildPrice(scene_.city, kind)), isAffordable ? uiColour2 : warningRed);
    if (!isUnlocked) addPadlock(ui, item, {kind.width * scale / 2 - 18, -19}, kind, 0.65);
}

// Narrowing it.

void CatalogueOverlay::chooseTab(int tab) {
    const bool isOnShow = tab == query_.tab && query_.isTabList() && !entries_.empty();
    if (!isOnShow) {
        query_.tab = tab;
        query_.subCategory = allCategories;
        query_.search.clear();
        query_.showNew = query_.showFavourites = false;
        tabs_.underline(tab);
        refreshList();
    }
    showSubCategories();
}

void CatalogueOverlay::showSubCategories() {
    subCategoryMenu_.remove();
    const std::vector<TextKey> names = subCategoriesOf(query_.tab);
    if (names.empty()) return;

    ChoiceMenuOptions options{.isModal = true, .canChooseAgain = false, .takesEscape = false};
    for (const TextKey& name : names) {
        if (name.text == query_.subCategory.text) options.chosen = static_cast<int>(options.choices.size());
        const auto resource = kindFromText<Resource>(name.text);
        const bool hasIcon = resource && getType(query_.tab) == BuildingType::Utilities;
        options.choices.push_back({ui.translate(name), hasIcon ? resourceIcons[*resource] : ""});
    }
    subCategoryMenu_ = showChoiceMenu(ui, tabLayer_, tabs_.below(query_.tab), options, [this, names](int chosen) {
        query_.subCategory = names[chosen];
        refreshList();
    });
    subCategoryMenu_.after(subCategoryMenuMs, [menu = subCategoryMenu_] { menu.fadeAway(500); });
}

void CatalogueOverlay::showFilters() {
    subCategoryMenu_.remove();
    filters_.show();
}

void CatalogueOverlay::openSearch() {
    filters_.hide();
    showTextEntry(ui, scope, {.title = "search", .button = "SEARCH", .text = query_.search},
                  [this](const std::string& text, bool) {
                      if (text.empty()) return;
                      query_ = {.tab = query_.tab, .search = text};
                      refreshList();
                  });
}

// The card.

void CatalogueOverlay::showBuildingCard(std::size_t entry) {
    subCategoryMenu_.remove();
    tabLayer_.setVisible(false);
    strip_.setChevronsShown(false);
    cardLayer_.clear();

    createScreenLock(ui, cardLayer_, 0, [this] { closeBuildingCard(); });
    const auto onUnlocked = [this, entry] {
        strip_.redraw();
        showBuildingCard(entry);
    };
    addCatalogueCard(scene_, cardLayer_, strip_.reveal(entry), *entries_[entry],
                     {.finish = [this](const OverlayResult& result) { close(result); },
                      .openExchange = [this](Currency lacking) { handOver(screens::CityExchange{lacking}); },
                      .showInWarehouse = [this, entry] { handOver(screens::CityWarehouse{entries_[entry]->name}); },
                      .dismiss = [this] { closeBuildingCard(); },
                      .renamed = [this] { strip_.redraw(); },
                      .unlocked = onUnlocked});
    if (!isTutorial_) addCardChevrons(entry);
}

void CatalogueOverlay::addCardChevrons(std::size_t entry) {
    using Direction = ChevronOptions::Direction;
    const auto addChevron = [this](Direction direction, std::size_t neighbour) {
        onClick(addEdgeChevron(ui, cardLayer_, direction), [this, neighbour] { showBuildingCard(neighbour); });
    };
    if (entry > 0) addChevron(Direction::Left, entry - 1);
    if (entry + 1 < entries_.size()) addChevron(Direction::Right, entry + 1);
}

void CatalogueOverlay::closeBuildingCard() {
    if (cardLayer_.childCount() == 0) return;
    cardLayer_.clear();
    tabLayer_.setVisible(true);
    strip_.setChevronsShown(!isTutorial_);
}

} // namespace bm
