#include "city/actions/fares.hpp"
#include "city/world/city.hpp"
#include "support/test_gates.hpp"
#include "support/test_ui.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/floating_texts.hpp"

#include <gtest/gtest.h>

namespace bm {
namespace {

struct Floating : testing::Test, TestUi, Feedback {
    static constexpr TilePos seen{104, 100};

    Floating() { city.feedback.attach(layer, *this); }
    bool isShowing(TilePos tile) const override { return tile == seen; }

    std::int64_t earnings(TilePos tile, Earner vehicle) {
        const std::int64_t before = gameStats.wallet.getMoney();
        if (const std::optional<int> fare = fares.collect(city, tile, vehicle)) texts.showFare(*fare, tile);
        return gameStats.wallet.getMoney() - before;
    }

    Catalogue catalogue{std::vector<BuildingSpec>{}};
    City city{catalogue, gameStats, language, random};
    Group layer = stage.addGroup();
    FloatingTexts texts{ui, layer};
    Fares fares;
};

TEST_F(Floating, RewardsArePaidInSightAtHomeAndFixedByTheFirst) {
    gameStats.progress.level = 49;
    EXPECT_EQ(earnings({1, 1}, Earner::Ship), 0);
    EXPECT_EQ(earnings(seen, Earner::Ship), 500);
    EXPECT_TRUE(shows("$500"));
    gameStats.progress.level = 250;
    EXPECT_EQ(earnings(seen, Earner::Drone), 10);
    TestGates::set(gameStats.gates.myMap, false);
    EXPECT_EQ(earnings(seen, Earner::Ship), 0);
}

TEST_F(Floating, LabelsAreLimitedAndRemadeAfterTheLayerIsCleared) {
    for (int i = 0; i < 210; ++i) earnings(seen, Earner::Car);
    EXPECT_EQ(layer.childCount(), 200);
    layer.clear();
    earnings(seen, Earner::Train);
    EXPECT_TRUE(shows("$20"));
    runFor(2100);
    earnings(seen, Earner::Train);
    EXPECT_EQ(layer.childCount(), 1);
}

TEST_F(Floating, FireworksWaitForTheTutorialAndLeaveNothingBehind) {
    addFireworks(ui, 25, layer);
    EXPECT_EQ(layer.childCount(), 0);
    gameStats.tutorial.firstLoad = false;
    addFireworks(ui, 25, layer);
    addFireworks(ui, 10, layer);
    EXPECT_EQ(layer.childCount(), 2);
    runFor(8100);
    EXPECT_EQ(layer.childCount(), 0);
    EXPECT_EQ(loop.errorCount(), 0);
}

} // namespace
} // namespace bm
