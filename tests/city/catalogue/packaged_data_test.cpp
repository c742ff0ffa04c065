// Holds the data that ships to what the rest of the game takes for granted.
#include "base/text.hpp"
#include "city/catalogue/bonus_buildings.hpp"
#include "city/catalogue/catalogue.hpp"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>
#include <functional>
#include <sstream>

namespace bm {
namespace {

using enum BuildingType;
using Spec = const BuildingSpec&;
using Rule = std::function<bool(Spec)>;

std::string resourceText(std::string_view name) {
    std::ostringstream text;
    text << std::ifstream(BRINDLEMARK_RESOURCES "/" + std::string(name)).rdbuf();
    return text.str();
}

class PackagedData : public testing::Test {
protected:
    /// `codes` are parted by blanks; "m3-8" stands for m3 to m8.
    void expectAll(const std::string& codes, const Rule& rule) const {
        std::istringstream words(codes);
        for (std::string word; words >> word;) {
            const std::size_t dash = word.find('-');
            if (dash == std::string::npos) {
                EXPECT_TRUE(rule(catalogue.at(word))) << word;
                continue;
            }
            const std::string prefix = word.substr(0, word.find_first_of("0123456789"));
            for (int number = numberInName(word.substr(0, dash)); number <= numberInName(word.substr(dash)); ++number) {
                expectAll(prefix + std::to_string(number), rule);
            }
        }
    }

    auto countOf(const Rule& rule) const {
        return std::ranges::count_if(catalogue.buildings(), [&](Spec spec) { return spec.display && rule(spec); });
    }

    const Catalogue catalogue = Catalogue::parse(resourceText(Catalogue::resourceName));
};

TEST_F(PackagedData, EveryRowIsSound) {
    ASSERT_EQ(catalogue.buildings().front().name, padlockName);
    for (Spec spec : catalogue.buildings().subspan(1)) {
        SCOPED_TRACE(spec.name);
        EXPECT_NE(spec.type, Admin);
        EXPECT_EQ(spec.width, 100 * spec.size);
        EXPECT_GE(spec.height, 50 * spec.size);
        EXPECT_EQ(spec.price > 0 || spec.gold > 0, !spec.isPremium);
        EXPECT_NE(spec.name.find_first_of("0123456789"), std::string::npos);
        EXPECT_EQ(spec.isDecoration(), spec.type == Decorations && !spec.isPremium);
        EXPECT_EQ(spec.isFlag(), spec.search == SearchTag::Flag);
        EXPECT_EQ(spec.onRoad, spec.roadPiece > 0);
        EXPECT_EQ(spec.transport.has_value(), spec.transportModifier > 0);
        EXPECT_TRUE(!spec.cityService || (spec.radius >= spec.size + 2 && spec.radius <= 20));
        EXPECT_TRUE(spec.happiness > 0 || (spec.type != Decorations && spec.type != Community));
        EXPECT_TRUE(spec.yield == 0 || spec.yield >= 0.75 * spec.timeToYield) << "too much is lost to rounding";
        EXPECT_TRUE(spec.yieldGold == 0 || spec.jobs > 0);
        EXPECT_EQ(std::ranges::count_if(spec.resources, [](int amount) { return amount > 0; }), spec.type == Utilities);
        EXPECT_EQ(spec.emitter == "geyser" || spec.emitter == "volcano",
                  isOneOf(spec.name, {"l7", "l12", "l22", "l240"}));
    }
}

TEST_F(PackagedData, HoldsEveryCodeThatTheGameRefersTo) {
    expectAll("r1-13 r180", [](Spec spec) { return spec.type == Residential && spec.size == 2; });
    expectAll("r1-13", [](Spec spec) { return spec.height == (numberInName(spec.name) < 9 ? 100 : 101); });
    expectAll("c166 c184", [](Spec spec) { return spec.type == Commercial && spec.jobs > 0 && spec.display; });
    expectAll("i96 csp7 g111 d6 a7 pr1 up4 uw1 uf5 ut4 up12-13 d38 d0 d00 i111 i145-149 l241",
              [](Spec spec) { return spec.display; });
    expectAll("m1-14 m123-133 m135-141 d132-141", [](Spec spec) { return spec.onRoad && spec.size == 1; });
    expectAll("m9-12 m125-126 m129-130 m133 m139",
              [](Spec spec) { return spec.roadPiece == 79 || spec.roadPiece == 80; });
    expectAll("m15-17", [](Spec spec) { return spec.transport == TransportKind::Train; });
    expectAll("m62-64", [](Spec spec) { return spec.hasSubway; });
    expectAll("m18-23 i150-152", [](Spec spec) { return spec.transport == TransportKind::Drone && spec.size >= 2; });
    expectAll("i150 m26 m65-68 m74-75 m92-95 m104-105", [](Spec spec) { return spec.size == 3; });
    expectAll("m69-71 m73", [](Spec spec) { return spec.size == 2; });
    expectAll("rw1-19 rw37-40", [](Spec spec) { return spec.isRunway && spec.transport == TransportKind::Airports; });
    expectAll("m72 rw20-21 rw41 rw43 rw55-80 rw83-84 df1", [](Spec spec) { return spec.size == 1; });
    expectAll("t1-60 t75-76 t79-80 t83-84 t86 t88 t93-97 t101-110 t131-147 tp1-29",
              [](Spec spec) { return spec.size == 1 && spec.price > 0; });
    // The wild trees set the scale of happiness: about 10,000 on a new map.
    expectAll("t1-30 t101-110", [](Spec spec) { return spec.happiness == 1; });

    for (const BonusPool& pool : bonusBuildings()) {
        for (std::string_view name : pool) EXPECT_TRUE(catalogue.at(name).display) << name;
    }
}

TEST_F(PackagedData, TheTipKeepsTheNameThatMakesItPollute) {
    EXPECT_EQ(catalogue.at("ut1").displayName, "trash") << "any other name cuts its pollution to a quarter";
}

TEST_F(PackagedData, FillsEveryShelfOfTheBuildMenu) {
    for (BuildingType type : {Residential, Commercial, Industrial, Community, Decorations}) {
        EXPECT_GT(countOf([&](Spec spec) { return spec.type == type && spec.unlock <= 1 && spec.price > 0; }), 1);
    }
    for (BuildingType type : {Commercial, Industrial, Transport, Sports}) {
        EXPECT_GT(countOf([&](Spec spec) { return spec.type == type && spec.yield > 0; }), 0) << toText(type);
    }
    for (Resource resource : allResources) {
        EXPECT_GE(countOf([&](Spec spec) { return spec.produces(resource); }), 7);
        EXPECT_GT(countOf([&](Spec spec) { return spec.produces(resource) && spec.unlock == 0 && spec.price > 0; }), 0);
    }
    for (CityService service : enumValues<CityService>()) {
        EXPECT_GT(countOf([&](Spec spec) { return spec.cityService == service; }), 0) << toText(service);
    }
    for (SearchTag tag : enumValues<SearchTag>()) {
        EXPECT_GT(countOf([&](Spec spec) { return spec.search == tag; }), 0) << toText(tag);
    }
    for (int level = 1; level <= 70; ++level) {
        EXPECT_GT(countOf([&](Spec spec) { return spec.unlock == level; }), 0) << "nothing new at level " << level;
    }
    EXPECT_GT(countOf([](Spec spec) { return spec.yieldGold > 0; }), 0);
}

TEST_F(PackagedData, StartCityMatchesItsCountersAndSuppliesTheTutorial) {
    const auto columns = nlohmann::json::parse(resourceText("data/startcity.json"));
    ASSERT_EQ(columns.size(), 20u);

    EnumArray<BuildingType, int> buildings;
    EnumArray<Resource, int> spare;
    int roads = 0;
    for (const auto& column : columns) {
        ASSERT_EQ(column.size(), 20u);
        for (const auto& record : column) {
            const std::string padded = record.get<std::string>() + ",,";
            const auto fields = split(padded, ",");
            roads += fields[1] == "1";
            if (fields[2].empty() || isBuildingATree(fields[2])) continue;
            Spec spec = catalogue.at(fields[2]);
            ++buildings[spec.type];
            for (Resource resource : allResources) spare[resource] += spec.resources[resource];
        }
    }
    EXPECT_EQ(roads, 24);
    EXPECT_EQ(buildings.values, (std::array{0, 1, 1, 0, 1, 0, 4, 0, 1, 0}));
    for (Resource resource : allResources) EXPECT_GT(spare[resource], -10 * catalogue.at("r12").resources[resource]);
}

} // namespace
} // namespace bm
