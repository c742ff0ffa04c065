/// A test city whose clock runs on virtual time, and a record of all that it tells the screen.
#pragma once

#include "base/log.hpp"
#include "city/simulation/simulation.hpp"
#include "support/test_city.hpp"
#include "support/test_gates.hpp"
#include "support/test_system.hpp"

#include <gtest/gtest.h>

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace bm {

/// The game's own rows, and a few with round figures that no change of balance will touch.
inline Catalogue testCatalogue() {
    using enum BuildingType;
    const Catalogue packaged = TestCity::packagedCatalogue();
    std::vector<BuildingSpec> rows(packaged.buildings().begin(), packaged.buildings().end());
    rows.insert(
        rows.end(),
        {
            {.name = "home", .type = Residential, .price = 1000, .residential = 100, .happiness = -10},
            {.name = "estate", .type = Residential, .size = 2, .residential = 100},
            {.name = "shop", .type = Commercial, .jobs = 80, .timeToYield = 100, .yield = 10'000},
            {.name = "casino", .type = Commercial, .jobs = 80, .timeToYield = 100, .yieldGold = 3},
            {.name = "mill", .type = Industrial, .gold = 2, .jobs = 50, .pollution = 40},
            {.name = "garden", .type = Decorations, .pollution = -10, .happiness = 50},
            {.name = "generator", .type = Utilities, .resources = {25, 5, 0, 0}},
            {.name = "consumer", .type = Residential, .residential = 10, .resources = {-10, 0, 0, 0}},
            {.name = "police", .type = Community, .cityService = CityService::Police, .radius = 3, .needsRoad = true},
            {.name = "rescue", .type = Community, .cityService = CityService::Emergency, .radius = 2},
        });
    return Catalogue(std::move(rows));
}

struct RunningCity : testing::Test, TestSystem, TestCity, SimulationListener {
    RunningCity() : TestCity(testCatalogue()) {
        setLogEnabled(false);
        gameStats.settings.cityAdvisor = false;
        simulation.attach(scope, *this);
    }

    void TearDown() override { EXPECT_EQ(loop.errorCount(), expectedErrors); }

    void recalculate() {
        rebuildWholeMap(city);
        recalculateAtOnce(city);
    }

    void startPlay() {
        TestGates::startPlay(gameStats.gates);
        simulation.startClock();
    }

    /// One frame for each, which is enough for the clock but leaves the income sweep far behind.
    void passSeconds(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            clock.advance(1000);
            loop.runFrame();
        }
    }

    std::vector<std::string> messageTexts() const {
        std::vector<std::string> texts;
        for (const GameMessage& message : messages) texts.push_back(message.text);
        return texts;
    }

    bool canOverlay() const override { return isOverlayGateOpen; }
    void showMessage(const GameMessage& message) override { messages.push_back(message); }
    void levelProgressChanged(double fraction) override { levelProgress = fraction; }
    void advisorWarningChanged(bool warns) override { advisorWarns = warns; }
    void firstCollectionEnded() override { ++firstCollections; }
    void askForRating() override { ++ratingRequests; }
    void fullRecalculationBegan() override { loadingBar = 0; }
    void fullRecalculationProgressed(double fraction) override { loadingBar = fraction; }
    void fullRecalculationEnded() override { loadingBar.reset(); }

    Simulation simulation{city, loop};
    CityTotals& totals = gameStats.totals;
    Wallet& wallet = gameStats.wallet;

    bool isOverlayGateOpen = true;
    int expectedErrors = 0;
    std::vector<GameMessage> messages;
    double levelProgress = 0;
    bool advisorWarns = false;
    int firstCollections = 0;
    int ratingRequests = 0;
    std::optional<double> loadingBar;
};

} // namespace bm
