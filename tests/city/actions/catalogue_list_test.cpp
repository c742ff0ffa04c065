#include "city/actions/catalogue_list.hpp"

#include "city/actions/building_rename.hpp"
#include "city/actions/building_unlock.hpp"
#include "support/test_city.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using namespace testing;

struct CatalogueList : Test, TestCity {
    std::vector<std::string> codes(const CatalogueQuery& query) const {
        std::vector<std::string> names;
        for (const BuildingSpec* kind : listCatalogue(city, query)) names.push_back(kind->name);
        return names;
    }
};

TEST_F(CatalogueList, EveryKindOnOfferIsOnOneTabAndNoSubCategoryIsEmpty) {
    std::vector<std::string> listed;
    for (int tab = 1; tab <= catalogueTabs; ++tab) {
        for (const std::string& code : codes({.tab = tab})) listed.push_back(code);
        for (const TextKey& name : subCategoriesOf(tab)) {
            EXPECT_THAT(codes({.tab = tab, .subCategory = name}), Not(IsEmpty())) << name.text;
        }
    }
    std::vector<std::string> onOffer;
    for (const BuildingSpec& kind : catalogue.buildings()) {
        if (kind.display && !kind.isPadlock()) onOffer.push_back(kind.name);
    }
    std::ranges::sort(listed);
    std::ranges::sort(onOffer);
    EXPECT_EQ(listed, onOffer);
}

TEST_F(CatalogueList, FiltersNarrowATab) {
    EXPECT_THAT(codes({.includeMoney = false}), AllOf(Contains("r8"), Not(Contains("r1"))));
    EXPECT_THAT(codes({.includeGold = false}), AllOf(Contains("r1"), Not(Contains("r8"))));
    EXPECT_THAT(codes({.hideLocked = true}), AllOf(Contains("r1"), Not(Contains("r68"))));
    EXPECT_THAT(codes({.sizes = {true, false, false, false}}), AllOf(Contains("r15"), Not(Contains("r1"))));
    EXPECT_THAT(codes({.subCategory = "towers"}), AllOf(Contains("r68"), Not(Contains("r1"))));
}

TEST_F(CatalogueList, ASearchIsPlainTextAndRunsByUnlockLevel) {
    const auto towers = listCatalogue(city, {.search = "tower"});
    ASSERT_GT(towers.size(), 5U);
    EXPECT_TRUE(std::ranges::is_sorted(towers, {}, [](auto* kind) { return std::pair(kind->unlock, kind->index); }));
    EXPECT_THAT(codes({.search = "padlock"}), IsEmpty());

    renameBuilding(city, catalogue.at("r1"), "100% (mine)");
    EXPECT_THAT(codes({.search = "% ("}), ElementsAre("r1"));
    restoreBuildingName(city, catalogue.at("r1"));
    EXPECT_THAT(codes({.search = "% ("}), IsEmpty());
    EXPECT_THAT(gameStats.progress.buildingNames, IsEmpty());
}

TEST_F(CatalogueList, AKindIsNewsOnlyUntilThePlayerHasOne) {
    gameStats.identity.currentVersion = runningVersion();
    EXPECT_EQ(countNewBuildings(city, 1), 0);
    gameStats.progress.level = 25;
    const int news = countNewBuildings(city, 1);
    gameStats.warehouse.addBuildingToWarehouse("r68", 0);
    EXPECT_EQ(countNewBuildings(city, 1), news - 1);
}

TEST_F(CatalogueList, AnUnlockIsPaidForAndOpensThatKindAlone) {
    gameStats.progress.level = 0;
    EXPECT_EQ(unlockPrice(catalogue.at("r12"), Currency::Gold), 1);
    payForUnlock(gameStats, catalogue.at("r68"), Currency::Money);
    EXPECT_EQ(gameStats.wallet.getMoney(), Wallet::startMoney - 250'000);
    EXPECT_EQ(gameStats.counters.totalMoneySpentOnUnlocking, 250'000);
    EXPECT_TRUE(isUnlockedBuilding(gameStats, catalogue.at("r68")));
    gameStats.wallet.setGold(0);
    EXPECT_FALSE(payForUnlock(gameStats, catalogue.at("c163"), Currency::Gold));
    EXPECT_FALSE(isUnlockedBuilding(gameStats, catalogue.at("c163")));
    EXPECT_FALSE(isUnlockedBuilding(gameStats, catalogue.at("pr1")));
}

} // namespace
} // namespace bm
