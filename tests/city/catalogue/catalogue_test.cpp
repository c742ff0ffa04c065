#include "city/catalogue/catalogue.hpp"

#include <gmock/gmock.h>

#include <utility>

namespace bm {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

std::string row(const std::string& name, const std::string& type, const std::string& keys) {
    return R"({"name": ")" + name + R"(", "type": ")" + type +
           R"(", "displayName": "Some House", "width": 200, "height": 100, )" + keys + "}";
}

BuildingSpec normalised(const std::string& name, const std::string& type, const std::string& keys) {
    return Catalogue::parse("[" + row(name, type, keys) + "]").at(name);
}

TEST(Catalogue, DerivesFiguresFromPriceAndType) {
    const struct {
        const char *name, *type, *keys;
        int xp, pollution, happiness;
        EnumArray<Resource, int> resources;
    } cases[] = {
        {"r1", "residential", R"("price": 10000)", 30, 3, -5, {-4, -3, -2, -2}},
        {"r8", "residential", R"("price": 10000, "gold": 10)", 300, 3, -5, {-4, -3, -2, -2}},
        {"c1", "commercial", R"("price": 9000, "xp": 1, "pollution": 0, "happiness": 7)", 1, 0, 7, {-3, -2, -2, -2}},
        {"d1", "decorations", R"("price": 5000, "happiness": 1, "power": -9)", 15, -25, 25, {0, 0, 0, 0}},
        {"u1", "utilities", R"("price": 50000, "power": 90)", 165, 50, -25, {90, -12, -8, -7}},
        // The name alone makes a utility a tip, which pollutes four times as much.
        {"u2", "utilities", R"("price": 50000, "displayName": "trash")", 165, 200, -25, {-17, -12, -8, -7}},
        {"u3", "utilities", R"("price": 3000, "gold": 5, "displayName": "trash")", 100, 4, -2, {-1, -1, -1, -1}},
        {"g1", "sports", R"("price": 3000)", 10, 1, 30, {-1, -1, -1, -1}},
        {"k1", "community", R"("price": 3000, "gold": 20)", 100, 1, 2000, {-1, -1, -1, -1}},
        {"m3", "transport", R"("price": 9000)", 30, 0, -5, {-3, 0, 0, 0}},
        {"m16", "transport", R"("price": 9000, "jobs": 5)", 30, -350, 1000, {-3, -2, -2, -2}},
        {"rw1", "transport", R"("price": 9000, "isRunway": true)", 30, 2, -5, {0, 0, 0, 0}},
        {"a1", "arcologies", R"("price": 18000)", 60, 10, -9, {-15, -14, -13, -12}},
        {"pr1", "community", R"("unlock": 0)", 0, -1500, 50'000, {-150, -125, -100, -75}},
        {"pr2", "decorations", R"("unlock": 0)", 0, -50'000, 1500, {0, 0, 0, 0}},
        {"i1", "industrial", R"("price": 21000, "isSpecial": true, "food": 52)", 70, 2, -4, {-2, -1, 10, -1}},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        const BuildingSpec spec = normalised(expected.name, expected.type, expected.keys);
        EXPECT_EQ(spec.xp, expected.xp);
        EXPECT_EQ(spec.pollution, expected.pollution);
        EXPECT_EQ(spec.happiness, expected.happiness);
        EXPECT_EQ(spec.resources.values, expected.resources.values);
    }
}

TEST(Catalogue, GoldRowsCostHalfTheirGoldAndNoMoney) {
    for (auto [packaged, cost] : {std::pair{10, 5}, {15, 10}, {25, 15}, {4, 0}}) {
        const BuildingSpec spec = normalised("r8", "residential", R"("price": 1, "gold": )" + std::to_string(packaged));
        EXPECT_EQ(spec.gold, cost);
        EXPECT_EQ(spec.price, 0);
    }
    EXPECT_EQ(normalised("i1", "industrial", R"("price": 1, "yield": 500, "yieldGold": 2, "timeToYield": 9)").yield, 0);
}

TEST(Catalogue, FootprintFollowsWidth) {
    for (auto [width, size] : {std::pair{80, 1}, {250, 2}, {500, 4}}) {
        EXPECT_EQ(normalised("r1", "residential", R"("price": 1, "width": )" + std::to_string(width)).size, size);
    }
}

TEST(Catalogue, RefusesABrokenRowByNameAndKey) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("price": "dear")", "price"},    {R"("price": -1)", "price"},           {R"("price": 1e300)", "price"},
        {R"("jobs": 1.5)", "jobs"},         {R"("yield": 5)", "timeToYield"},      {R"("type": "castle")", "type"},
        {R"("needsRoad": 1)", "needsRoad"}, {R"("needsRaod": true)", "needsRaod"}, {R"("height": 0)", "height"},
        {R"("name": "r1")", "name"},        {R"("name": "r,2")", "name"},
    };
    for (const auto& [keys, key] : cases) {
        const std::string text =
            "[" + row("r1", "residential", R"("price": 1)") + "," + row("r2", "residential", keys) + "]";
        EXPECT_THAT([&] { Catalogue::parse(text); },
                    ThrowsMessage<CatalogueError>(AllOf(HasSubstr("row 2"), HasSubstr('"' + std::string(key) + '"'))));
    }
    for (const char* text : {"", "[", "[]", "{}", "[7]", R"([{"name": "r1"}])"}) {
        EXPECT_THROW(Catalogue::parse(text), CatalogueError) << text;
    }
}

TEST(Catalogue, RowsKeepTheirAddressThroughMovesAndRenames) {
    Catalogue first = Catalogue::parse("[" + row("r1", "residential", R"("price": 1)") + "]");
    const BuildingSpec* house = first.getBuilding("r1");
    Catalogue catalogue = std::move(first);
    EXPECT_EQ(catalogue.getBuilding("r1"), house);
    EXPECT_EQ(catalogue.getBuilding(""), nullptr);
    EXPECT_EQ(catalogue.getPngInfo("r2").height, 50);

    catalogue.rename("r1", "Home");
    catalogue.rename("r2", "Nowhere");
    EXPECT_EQ(house->displayName, "Home");
    catalogue.restoreNames();
    EXPECT_EQ(house->displayName, "some house");
}

} // namespace
} // namespace bm
