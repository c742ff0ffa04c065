/// A plain player of a new city, without a window, to try the game's balance on its real rules.
#pragma once

#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "support/test_system.hpp"

#include <cstdint>
#include <functional>
#include <optional>

namespace bm {

/// It builds whatever the city is short of, always the best value for money, and buys land when there is no room.
/// It never upgrades, trades, spends gold or takes a daily bonus, so a keen player is somewhat quicker.
class ScriptedPlayer {
public:
    static constexpr int secondsPerTurn = 20;

    /// Starts where the tutorial would have been skipped.
    explicit ScriptedPlayer(std::uint64_t seed = 1);

    void playMinutes(int minutes);
    /// Leaves the game running, and does nothing.
    void waitMinutes(int minutes) { system_.runFor(minutes * 60'000.0); }

    const GameStats& gameStats() const { return gameStats_; }
    double incomePerMinute() const;

private:
    /// How much of what is wanted a kind gives; 0 or less for none.
    using Benefit = std::function<double(const BuildingSpec&)>;

    void takeTurn();
    Benefit mostWanted() const;
    const BuildingSpec* bestBuy(const Benefit& benefit) const;
    std::optional<TilePos> findSite(const BuildingSpec& kind) const;
    void build(const BuildingSpec& kind, TilePos anchor);
    double landPrice() const;
    void expand();
    void layStreets();

    TestSystem system_;
    Language language_;
    Random random_;
    Catalogue catalogue_ = loadCatalogue(system_.files);
    GameStats gameStats_;
    City city_{catalogue_, gameStats_, language_, random_};
    Simulation simulation_{city_, system_.loop};
    Online online_{
        {gameStats_, system_.loop, system_.http, system_.device, system_.settings}, system_.services, language_};
    CityStorage storage_{city_, simulation_, online_, system_.files, language_};
};

} // namespace bm
