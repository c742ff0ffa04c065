#include "city/actions/catalogue_list.hpp"

#include "base/text.hpp"
#include "base/utf8.hpp"
#include "city/actions/building_unlock.hpp"
#include "city/world/city.hpp"
#include "city/world/prices.hpp"

#include <algorithm>

namespace bm {
namespace {

using Kind = const BuildingSpec&;

constexpr std::array typesByTab{BuildingType::Residential, BuildingType::Commercial,  BuildingType::Industrial,
                                BuildingType::Community,   BuildingType::Sports,      BuildingType::Utilities,
                                BuildingType::Transport,   BuildingType::Decorations, BuildingType::Arcologies};

template <CityService service>
bool serves(Kind kind) {
    return kind.cityService && provides(*kind.cityService, service);
}

template <Resource resource>
bool produces(Kind kind) {
    return kind.produces(resource);
}

template <SearchTag tag>
bool isTagged(Kind kind) {
    return kind.search == tag;
}

bool isLowBuilding(Kind kind) {
    return !isTallBuilding(kind);
}

bool isPlainDecoration(Kind kind) {
    return !kind.isTree() && !kind.isLandscape() && kind.search != SearchTag::Flag;
}

struct SubCategory {
    BuildingType type;
    TextKey name;
    bool (*holds)(Kind);
};

// translatable
constexpr SubCategory subCategories[] = {
    {BuildingType::Residential, "houses", isLowBuilding},
    {BuildingType::Residential, "towers", isTallBuilding},
    {BuildingType::Commercial, "businesses", isLowBuilding},
    {BuildingType::Commercial, "towers", isTallBuilding},
    {BuildingType::Community, "police", serves<CityService::Police>},
    {BuildingType::Community, "fire", serves<CityService::Fire>},
    {BuildingType::Community, "health", serves<CityService::Health>},
    {BuildingType::Community, "education", serves<CityService::Education>},
    {BuildingType::Utilities, "power", produces<Resource::Power>},
    {BuildingType::Utilities, "water", produces<Resource::Water>},
    {BuildingType::Utilities, "food", produces<Resource::Food>},
    {BuildingType::Utilities, "trash", produces<Resource::Trash>},
    {BuildingType::Transport, "public transport", isTagged<SearchTag::PublicTransport>},
    {BuildingType::Transport, "air", isTagged<SearchTag::Air>},
    {BuildingType::Transport, TextKey{"water", "by boat"}, isTagged<SearchTag::Water>},
    {BuildingType::Decorations, "trees", [](Kind kind) { return kind.isTree(); }},
    {BuildingType::Decorations, "decorations", isPlainDecoration},
    {BuildingType::Decorations, "flags", isTagged<SearchTag::Flag>},
    {BuildingType::Decorations, "landscape", [](Kind kind) { return kind.isLandscape(); }},
};

bool isListed(Kind kind) {
    return kind.display && !kind.isPadlock();
}

bool isInSubCategory(Kind kind, std::string_view name) {
    if (kind.isPremium) return true;
    for (const SubCategory& category : subCategories) {
        if (category.type == kind.type && category.name.text == name) return category.holds(kind);
    }
    return true;
}

bool isAskedFor(const City& city, const CatalogueQuery& query, Kind kind) {
    const Progress& progress = city.gameStats.progress;
    if (!query.search.empty()) {
        return contains(utf8::lowerCase(city.language.translate(kind.nameKey())), query.search);
    }
    if (query.showNew) return kind.isNew || kind.unlock == progress.level;
    if (query.showFavourites) return progress.favouriteBuildings.contains(kind.name);
    return tabOf(kind) == query.tab && isInSubCategory(kind, query.subCategory.text);
}

bool passesFilters(const GameStats& gameStats, const CatalogueQuery& query, Kind kind) {
    if (!query.sizes.at(static_cast<std::size_t>(kind.size - 1))) return false;
    if (query.hideLocked && !isUnlockedBuilding(gameStats, kind)) return false;
    if (query.tab == premiumTab && query.search.empty()) return true;
    return (query.includeMoney || kind.price == 0) && (query.includeGold || kind.gold == 0);
}

} // namespace

std::optional<BuildingType> getType(int tab) {
    if (tab < 1 || tab > std::ssize(typesByTab)) return std::nullopt;
    return typesByTab[static_cast<std::size_t>(tab - 1)];
}

std::optional<int> getCategory(BuildingType type) {
    const auto found = std::find(typesByTab.begin(), typesByTab.end(), type);
    if (found == typesByTab.end()) return std::nullopt;
    return static_cast<int>(found - typesByTab.begin()) + 1;
}

void CatalogueQuery::includeEverySizeAndPrice() {
    sizes.fill(true);
    includeMoney = includeGold = true;
}

std::vector<const BuildingSpec*> listCatalogue(const City& city, const CatalogueQuery& query) {
    std::vector<const BuildingSpec*> list;
    for (Kind kind : city.catalogue.buildings()) {
        if (isListed(kind) && isAskedFor(city, query, kind) && passesFilters(city.gameStats, query, kind)) {
            list.push_back(&kind);
        }
    }
    if (!query.isTabList()) std::ranges::stable_sort(list, {}, &BuildingSpec::unlock);
    return list;
}

std::vector<TextKey> subCategoriesOf(int tab) {
    std::vector<TextKey> names;
    for (const SubCategory& category : subCategories) {
        if (category.type == getType(tab)) names.push_back(category.name);
    }
    if (!names.empty()) names.insert(names.begin(), allCategories);
    return names;
}

// translatable
std::string_view tabName(int tab) {
    const std::optional<BuildingType> type = getType(tab);
    return type ? toText(*type) : "premium";
}

int tabOf(const BuildingSpec& kind) {
    return kind.isPremium ? premiumTab : getCategory(kind.type).value_or(1);
}

bool isTallBuilding(const BuildingSpec& kind) {
    return kind.height >= (kind.size == 2 ? 175 : 200);
}

std::vector<const BuildingSpec*> buildingsUnlockedAt(const Catalogue& catalogue, int level) {
    std::vector<const BuildingSpec*> unlocked;
    for (Kind kind : catalogue.buildings()) {
        if (isListed(kind) && kind.unlock == level) unlocked.push_back(&kind);
    }
    return unlocked;
}

int countNewBuildings(const City& city, std::optional<int> tab) {
    const GameStats& gameStats = city.gameStats;
    const bool isNewVersion = gameStats.identity.currentVersion != runningVersion();
    const int level = gameStats.progress.level;

    const auto isNews = [&](Kind kind) {
        if (!isListed(kind) || (tab && tabOf(kind) != tab)) return false;
        if (!(isNewVersion && kind.isNew) && !(kind.unlock == level && level > 1)) return false;
        return copiesOwned(city, kind) == 0;
    };
    return static_cast<int>(std::ranges::count_if(city.catalogue.buildings(), isNews));
}

} // namespace bm
