#include "support/test_city.hpp"
#include "view/overlays/cityadvisor/building_warnings.hpp"
#include "view/overlays/cityadvisor/history_rows.hpp"
#include "view/overlays/cityadvisor/kind_lists.hpp"

#include <gmock/gmock.h>

namespace bm {
namespace {

using testing::ElementsAre;

constexpr std::int64_t hour = 3600;
constexpr std::int64_t now = 1000 * hour;

/// One line a row, with "--" for a divider.
std::vector<std::string> written(const std::vector<HistoryRow>& rows) {
    std::vector<std::string> lines;
    for (const HistoryRow& row : rows) {
        lines.push_back((row.divider ? "--" : "") + row.time + "|" + row.message + "|" + row.cost);
    }
    return lines;
}

class AdvisorLists : public testing::Test, protected TestCity {
protected:
    auto activity(const std::vector<ActivityLogEntry>& log) { return written(listActivity(log, now, city.language)); }
    auto history(const std::vector<BuildingHistoryEntry>& entries) {
        return written(listBuildingHistory(entries, now, catalogue, city.language));
    }

    Building& buildSupplied(std::string_view name, int column) {
        Building& building = build(name, at(3 * column, 2));
        building.hasRoad = true;
        for (const Resource resource : allResources) building.has[resource] = true;
        return building;
    }
};

TEST_F(AdvisorLists, TheActivityLogPartsThisRunFromTheSavedGame) {
    EXPECT_THAT(
        activity({{"a"}, {"b"}, {"c", now - 50 * hour}, {"wait...", now}, {"d", now - hour}, {"e", now + 9999}}),
        ElementsAre("recently|e|", "1 hour ago|d|", "50 hours ago|c|", "--|b|", "|a|"));
    EXPECT_THAT(activity({{"a"}, {"b"}}), ElementsAre("|b|", "|a|"));
    EXPECT_THAT(activity({{"a"}, {"wait..."}, {"c", now}}), ElementsAre("recently|c|", "|a|"));
}

TEST_F(AdvisorLists, TheBuildingHistoryIsWordedAndGroupedByDay) {
    EXPECT_THAT(history({{"r1", 500, 0, now + 60},
                         {"no such kind", 1, 0, now},
                         {"-i9", 0, 0, now - 23 * hour},
                         {"i9", 500, 7, now - 24 * hour},
                         {"forest", 20, 0, now - 47 * hour},
                         {"r1", 0, 0, now - 48 * hour}}),
                ElementsAre("recently|small house was built|$500", "23 hours ago|brickworks were deleted|",
                            "--1 day ago|brickworks were built|7 gold", "1 day ago|forest was built|$20",
                            "--2 days ago|small house was built|free"));

    const BuildingHistoryEntry old{"-r1", 0, 0, now - 48 * hour};
    EXPECT_THAT(history({old, old}),
                ElementsAre("2 days ago|small house was deleted|", "--2 days ago|small house was deleted|"));
}

TEST_F(AdvisorLists, WarningsPutUtilitiesFirstAndThenThoseThatLackMost) {
    using enum WarningCode;
    buildSupplied("r1", 1).has[Resource::Power] = false;
    buildSupplied("r1", 2).hasRoad = false;
    buildSupplied("r57", 3).has[Resource::Water] = false;
    buildSupplied("up1", 4).hasRoad = false;
    buildSupplied("r1", 5);
    build("r1", at(18, 2)).activeBuilding = true;

    const std::vector<WarningEntry> entries = listWarnings(map);
    const auto entry = [&](int column, auto... codes) {
        return testing::FieldsAre(testing::_, at(3 * column, 2), ElementsAre(codes...));
    };
    ASSERT_THAT(entries, ElementsAre(entry(4, Road), entry(3, NearWater, Water), entry(2, Road), entry(1, Power)));
    EXPECT_EQ(entries[0].tone(), AdviceTone::Red);
    EXPECT_EQ(entries[1].tone(), AdviceTone::Orange);
    EXPECT_EQ(entries[3].tone(), AdviceTone::Plain);
    EXPECT_EQ(entries[1].text(city.language), "building must be placed near water, building has no water");
}

TEST_F(AdvisorLists, AKindIsInOneListOrTheOther) {
    for (const char* name : {"up1", "r2", "r1", "t45"}) map.buildingsPlaced.add(catalogue.at(name));
    const auto group = [&](BuildingType type, auto... names) {
        return testing::FieldsAre(type, ElementsAre(&catalogue.at(names)...));
    };
    EXPECT_THAT(listKinds(city, KindList::InCity, {}),
                ElementsAre(group(BuildingType::Residential, "r1", "r2"), group(BuildingType::Utilities, "up1")));

    const std::vector<KindGroup> missing = listKinds(city, KindList::NotInCity, BuildingType::Utilities);
    ASSERT_EQ(missing.size(), 1);
    EXPECT_THAT(missing[0].kinds, testing::Not(testing::Contains(&catalogue.at("up1"))));
    EXPECT_TRUE(std::ranges::is_sorted(missing[0].kinds, {}, &BuildingSpec::unlock));
}

} // namespace
} // namespace bm
