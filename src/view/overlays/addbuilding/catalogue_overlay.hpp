/// The build catalogue: every kind of building, by tab, filter or search, to choose one to place.
#pragma once

#include "city/actions/catalogue_list.hpp"
#include "view/overlays/addbuilding/catalogue_tabs.hpp"
#include "view/overlays/addbuilding/filter_panel.hpp"
#include "view/overlays/shared/building_strip.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <cstddef>
#include <string>
#include <vector>

namespace bm {

struct SceneContext;

class CatalogueOverlay : public Overlay {
public:
    CatalogueOverlay(const SceneSetup& setup, const screens::AddBuilding& request);

    void exitScene() override;

private:
    void openForTutorial();
    void openOn(const screens::AddBuilding& request);
    void addTopControls();

    // The list.
    void buildList(double offset = 0);
    void refreshList();
    std::string heading() const;
    void drawItem(const Group& item, std::size_t entry, double scale);

    // Narrowing it.
    void chooseTab(int tab);
    void showSubCategories();
    void showFilters();
    void openSearch();

    // The card.
    void showBuildingCard(std::size_t entry);
    void addCardChevrons(std::size_t entry);
    void closeBuildingCard();

    SceneContext& scene_;
    const bool isTutorial_;
    CatalogueQuery query_;
    std::vector<const BuildingSpec*> entries_;

    // From the bottom up.
    BuildingStrip strip_;
    Group cardLayer_;
    Group tabLayer_;
    Group subCategoryMenu_;
    CatalogueTabs tabs_;
    Label count_;
    FilterPanel filters_;
};

} // namespace bm
