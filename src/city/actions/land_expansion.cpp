#include "city/actions/land_expansion.hpp"

#include "city/simulation/achievement_evaluation.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"

namespace bm {
namespace {

constexpr int side = UnlockedAreas::tilesPerArea;
constexpr std::int64_t expansionCost = 100'000;
constexpr TileRect allAreas{{1, 1}, {UnlockedAreas::areasPerSide, UnlockedAreas::areasPerSide}};

bool isForSale(const GameStats& gameStats, LandArea area) {
    return allAreas.contains({area.x, area.y}) && !gameStats.progress.unlockedAreas.isUnlocked(area.x, area.y);
}

} // namespace

LandArea LandArea::of(TilePos tile) {
    return {UnlockedAreas::areaOfTile(tile.x), UnlockedAreas::areaOfTile(tile.y)};
}

TileRect LandArea::tiles() const {
    return tilesAround(middle(), side / 2);
}

TilePos LandArea::middle() const {
    return {x * side - side / 2, y * side - side / 2};
}

bool canAffordLand(const GameStats& gameStats, std::int64_t price) {
    return gameStats.wallet.getMoney() > price;
}

LandQuote quoteLand(const GameStats& gameStats, LandArea area) {
    const std::int64_t areasBought = gameStats.progress.unlockedAreas.countBought();
    const std::int64_t price = expansionCost + areasBought * expansionCost / 10;
    return {.area = area, .price = price, .isAffordable = canAffordLand(gameStats, price)};
}

bool unlockLand(City& city, LandArea area) {
    if (!isForSale(city.gameStats, area)) return false;

    city.gameStats.progress.unlockedAreas.unlock(area.x, area.y);
    if (city.map[area.padlock()].building.isPadlock()) removeBuilding(city, area.padlock());
    for (const TilePos at : area.tiles()) {
        city.map.editTileStats(at).isLocked = false;
        city.listener->animate(at, TileEffect::Unlock, 0);
    }
    recalculateAchievements(city);
    return true;
}

bool buyLand(City& city, const LandQuote& quote) {
    if (!canAffordLand(city.gameStats, quote.price) || !isForSale(city.gameStats, quote.area)) return false;

    city.gameStats.wallet.add(Currency::Money, -quote.price);
    city.gameStats.counters.totalMoneySpent += quote.price;
    return unlockLand(city, quote.area);
}

} // namespace bm
