/// Which kinds the build catalogue lists for a tab, a filter or a search, and in which order.
#pragma once

#include "base/text_key.hpp"
#include "city/catalogue/building_kinds.hpp"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

class Catalogue;
struct BuildingSpec;
struct City;

/// Tabs 1 to 9 list one type each, and this one the premium buildings of any type.
inline constexpr int premiumTab = 10;
inline constexpr int catalogueTabs = premiumTab;
std::optional<BuildingType> getType(int tab);
std::optional<int> getCategory(BuildingType type);

// translatable
inline constexpr std::string_view allCategories = "all";

/// A search, `showNew` and `showFavourites` look through every tab, and the first of them that is set holds.
struct CatalogueQuery {
    int tab = 1;
    TextKey subCategory{allCategories};
    std::string search; ///< in lower case
    bool showNew = false;
    bool showFavourites = false;

    bool hideLocked = false;
    bool includeMoney = true;
    bool includeGold = true;
    std::array<bool, 4> sizes{true, true, true, true}; ///< entry 0 is 1 x 1

    bool isTabList() const { return search.empty() && !showNew && !showFavourites; }
    void includeEverySizeAndPrice();
};

/// A tab keeps the catalogue's order; any other list runs from the lowest unlock level to the highest.
std::vector<const BuildingSpec*> listCatalogue(const City& city, const CatalogueQuery& query);

/// "all" first. Empty for a tab that is not divided.
std::vector<TextKey> subCategoriesOf(int tab);
/// The English word for a tab.
std::string_view tabName(int tab);
/// The tab that lists the kind.
int tabOf(const BuildingSpec& kind);
bool isTallBuilding(const BuildingSpec& kind);

/// The kinds on offer from exactly that level, in catalogue order.
std::vector<const BuildingSpec*> buildingsUnlockedAt(const Catalogue& catalogue, int level);
/// The kinds that came with this version or with the player's level, and of which the player has none.
int countNewBuildings(const City& city, std::optional<int> tab = {});

} // namespace bm
