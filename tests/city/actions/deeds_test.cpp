#include "city/state/deeds.hpp"

#include "city/actions/building_placement.hpp"
#include "city/actions/building_removal.hpp"
#include "city/actions/building_rename.hpp"
#include "city/actions/bulldozing.hpp"
#include "city/actions/daily_bonus.hpp"
#include "city/actions/exchange.hpp"
#include "city/actions/fire_fighting.hpp"
#include "city/actions/gifts.hpp"
#include "city/actions/ground_editing.hpp"
#include "city/actions/presents.hpp"
#include "city/actions/transport_drawing.hpp"
#include "city/actions/warehouse_stock.hpp"
#include "support/test_city.hpp"

#include <functional>
#include <gtest/gtest.h>

namespace bm {
namespace {

/// What does not count is lost as soon as the city was also open on another computer.
struct DeedsTest : TestCity, testing::Test {
    template <class Tool>
    void tapAndCommit() {
        Tool tool(city);
        tool.tap(origin);
        tool.commit();
    }
};

TEST_F(DeedsTest, CountWhateverThePlayerChanges) {
    build("c1", origin);
    const TilePos anchors[] = {origin};
    const PlacementOrder stored{.spec = &catalogue.at("c1"), .warehouse = WarehouseSource{}};
    const std::pair<std::string_view, std::function<void()>> changes[] = {
        {"stores a building", [&] { storeBuildings(city, anchors); }},
        {"buys room for more", [&] { buyWarehouseSpace(city); }},
        {"puts it back", [&] { beginPlacement(city, stored, origin), commitPlacement(city, stored, {}); }},
        {"puts out a fire elsewhere", [&] { extinguishFire(city, origin); }},
        {"renames a kind", [&] { renameBuilding(city, *stored.spec, "The Corner Shop"); }},
        {"deletes it", [&] { deleteBuildings(city, anchors); }},
        {"clears a lone road", [&] { drawPieces(Network::Road, {"6"}), tapAndCommit<Bulldozing>(); }},
        {"fills in a pond", [&] { map.edit(origin).isWater = true, tapAndCommit<WaterEditing>(); }},
        {"exchanges gold", [&] { applyExchange(gameStats, exchangeOffer(city, Currency::Money).quote(1)); }},
        {"wins a prize",
         [&] {
             payPrize(gameStats, {Currency::Gold, 5});
         }},
        {"secures the city", [&] { secureCity(gameStats, "ann@example.org"); }},
        {"collects a credit", [&] { payCredit(gameStats, Currency::Gold, 5); }},
        {"opens a present", [&] { openPresent(city); }},
        {"hits a balloon", [&] { collectBalloon(gameStats); }},
    };
    for (const auto& [name, change] : changes) {
        const std::int64_t before = countDeeds(gameStats);
        change();
        EXPECT_GT(countDeeds(gameStats), before) << "the player " << name;
    }
}

TEST_F(DeedsTest, CountARoadOnceHoweverLongItIs) {
    const auto use = [this](EditSession&& tool) {
        tool.tap(at(1, 0));
        tool.tap(at(7, 0));
        tool.commit();
        return countDeeds(gameStats);
    };
    const std::int64_t before = countDeeds(gameStats);
    EXPECT_EQ(use(TransportDrawing(city, Network::Road, 5)), before + 1);
    EXPECT_EQ(use(Bulldozing(city)), before + 2);
    draw({"rrrrrrrrr", "r..r...r."});
    EXPECT_EQ(use(Bulldozing(city)), before + 3) << "one that others join";
}

} // namespace
} // namespace bm
