#include "city/catalogue/achievements.hpp"

namespace bm {
namespace {

struct Reward {
    std::int64_t money = 0;
    int gold = 0;
};
using Rewards = std::array<Reward, starsPerAchievement>;
using Targets = std::array<std::int64_t, starsPerAchievement>;

constexpr Rewards modest{{{25'000}, {75'000}, {200'000}, {500'000}, {0, 5}}};
constexpr Rewards usual{{{75'000}, {150'000}, {300'000}, {1'000'000}, {0, 5}}};
constexpr Rewards grand{{{1'000'000}, {2'000'000}, {3'500'000}, {5'000'000}, {0, 20}}};
constexpr Rewards golden{{{0, 5}, {0, 10}, {0, 15}, {0, 20}, {0, 25}}};

constexpr Achievement title(AchievementId id, std::string_view name, std::string_view message, const Targets& targets,
                            const Rewards& rewards) {
    Achievement made{id, name, message, {}};
    for (std::size_t i = 0; i < made.stars.size(); ++i) made.stars[i] = {targets[i], rewards[i].money, rewards[i].gold};
    return made;
}

using enum AchievementId;

// The messages have no singular, so a target is 1 only where it counts gold.
// translatable
constexpr std::array<Achievement, achievementCount> titles{
    title(HouseBuilder, "house builder", "build <> residential buildings", {10, 20, 50, 100, 250}, usual),
    title(Entrepreneur, "entrepreneur", "build <> commercial buildings", {10, 20, 50, 100, 250}, usual),
    title(IndustrialMagnate, "industrial magnate", "build <> industrial buildings", {10, 20, 50, 100, 250}, usual),
    title(CommunitySpirit, "community spirit", "build <> community buildings", {10, 20, 50, 100, 250}, usual),
    title(CommunityProvider, "community provider", "build <> utility buildings", {10, 20, 50, 100, 250}, usual),
    title(Logistician, "logistician", "build <> transport buildings", {10, 20, 50, 100, 250}, usual),
    title(NatureLover, "nature lover", "place <> decorations", {25, 100, 250, 500, 1000}, modest),
    title(RoadWorker, "road worker", "lay <> road tiles", {100, 250, 500, 1000, 2500}, modest),
    title(TrackLayer, "track layer", "lay <> hyperloop tiles", {25, 100, 250, 500, 1000}, modest),
    title(SubwayOperator, "subway operator", "lay <> subway tiles", {25, 100, 250, 500, 1000}, modest),
    title(Relocator, "relocator", "move <> buildings", {10, 25, 50, 100, 250}, modest),
    title(Demolisher, "demolisher", "demolish <> buildings", {10, 50, 100, 250, 500}, modest),
    title(Improver, "improver", "buy <> upgrades", {10, 50, 150, 500, 1000}, modest),
    title(MasterUpgrader, "master upgrader", "upgrade <> buildings to level 10", {2, 5, 15, 50, 100}, usual),
    title(StorageDepot, "storage depot", "expand the warehouse to <> slots", {25, 50, 100, 150, 200}, usual),
    title(CityBuilder, "city builder", "house <> residents", {2500, 10'000, 25'000, 50'000, 100'000}, modest),
    title(CityEmployer, "city employer", "provide <> jobs", {2500, 10'000, 25'000, 50'000, 100'000}, modest),
    title(Developer, "developer", "spend $<> on residential buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(CommercialBaron, "commercial baron", "spend $<> on commercial buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(CaptainOfIndustry, "captain of industry", "spend $<> on industrial buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(CommunityFocused, "community focused", "spend $<> on community buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(TransitManager, "transit manager", "spend $<> on transport buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(Ecologist, "ecologist", "spend $<> on decorations", {250'000, 1'000'000, 5'000'000, 20'000'000, 50'000'000},
          modest),
    title(PowerMad, "power mad", "produce <> units of power", {1000, 5000, 15'000, 50'000, 150'000}, modest),
    title(WaterProvider, "water provider", "produce <> units of water", {750, 3500, 10'000, 35'000, 100'000}, modest),
    title(Horticulturist, "horticulturist", "produce <> units of food", {600, 2500, 7500, 25'000, 75'000}, modest),
    title(TrashCollector, "trash collector", "process <> units of trash", {500, 2000, 6000, 20'000, 60'000}, modest),
    title(CleanAir, "clean air", "raise the city's ecology to <>", {40'000, 60'000, 100'000, 175'000, 300'000}, usual),
    title(TaxInspector, "tax inspector", "collect from commercial buildings <> times",
          {100, 1000, 5000, 25'000, 100'000}, modest),
    title(TaxCollector, "tax collector", "collect from industrial buildings <> times",
          {100, 1000, 5000, 25'000, 100'000}, modest),
    title(TaxMinister, "tax minister", "collect from transport buildings <> times", {50, 250, 1000, 5000, 20'000},
          modest),
    title(CityInvestor, "city investor", "spend $<> in all",
          {5'000'000, 25'000'000, 100'000'000, 500'000'000, 2'000'000'000}, usual),
    title(CityBanker, "city banker", "have $<> in the bank",
          {5'000'000, 10'000'000, 25'000'000, 100'000'000, 500'000'000}, usual),
    title(BigSpender, "big spender", "spend <> gold", {25, 75, 150, 300, 500}, modest),
    title(Prospector, "prospector", "have <> gold in the bank", {100, 200, 350, 500, 1000}, usual),
    title(SocialButterfly, "social butterfly", "visit <> cities", {2, 10, 25, 100, 250}, modest),
    title(AttentiveHost, "attentive host", "play for <> hours", {2, 5, 24, 100, 250}, usual),
    title(GoldMiner, "gold miner", "collect <> gold from buildings", {1, 10, 50, 150, 500}, usual),
    title(LandOwner, "land owner", "buy <> areas of land", {3, 10, 25, 50, 100}, modest),
    title(CutTheRibbon, "cut the ribbon", "unlock <> buildings ahead of their level", {2, 5, 10, 25, 50}, modest),
    title(CityTycoon, "city tycoon", "spend <> gold", {750, 1000, 1500, 2500, 5000}, grand),
    title(Firefighter, "firefighter", "put out <> fires in other cities", {5, 25, 100, 500, 1000}, modest),
    title(Networker, "networker", "like <> cities", {2, 10, 25, 100, 250}, modest),
    title(MasterCityBuilder, "master city builder", "house <> residents",
          {200'000, 350'000, 500'000, 1'000'000, 2'000'000}, grand),
    title(MasterEmployer, "master employer", "provide <> jobs", {200'000, 350'000, 500'000, 1'000'000, 2'000'000},
          grand),
    title(MasterImprover, "master improver", "upgrade <> buildings to level 10", {150, 250, 500, 750, 1000}, grand),
    title(LandProprietor, "land proprietor", "buy <> areas of land", {200, 400, 750, 1100, 1500}, grand),
    title(Landscaper, "landscaper", "move <> buildings", {500, 750, 1000, 1500, 2500}, grand),
    title(BeTheBoss, "be the boss", "build <> commercial buildings", {350, 500, 750, 1000, 1500}, grand),
    title(MasterDeveloper, "master developer", "build <> residential buildings", {350, 500, 750, 1000, 1500}, grand),
    title(IndustrialMogul, "industrial mogul", "build <> industrial buildings", {350, 500, 650, 800, 1000}, grand),
    title(Transportation, "transportation", "build <> transport buildings", {350, 500, 650, 800, 1000}, grand),
    title(Conservationist, "conservationist", "place <> decorations", {2000, 3500, 5000, 7500, 10'000}, usual),
    title(PowerSeller, "power seller", "sell <> units of power", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(WaterSeller, "water seller", "sell <> units of water", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(FoodSeller, "food seller", "sell <> units of food", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(TrashSeller, "trash seller", "sell <> units of trash", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(PowerBuyer, "power buyer", "buy <> units of power", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(WaterBuyer, "water buyer", "buy <> units of water", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(FoodBuyer, "food buyer", "buy <> units of food", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(TrashBuyer, "trash buyer", "buy <> units of trash", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(RiverMaster, "river master", "place <> water tiles", {25, 100, 250, 1000, 2500}, modest),
    title(MasterfulHost, "masterful host", "complete <>% of the achievements", {20, 40, 60, 80, 100}, golden),
    title(Gardener, "gardener", "change the ground of <> tiles", {50, 250, 1000, 2500, 5000}, modest),
    title(TeamBuilder, "team builder", "build <> sports buildings", {3, 10, 25, 50, 100}, usual),
    title(TeamManager, "team manager", "spend $<> on sports buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(TeamTreasurer, "team treasurer", "collect from sports buildings <> times", {50, 250, 1000, 5000, 20'000},
          modest),
};

} // namespace

std::span<const Achievement> achievements() {
    return titles;
}

const Achievement& achievement(AchievementId id) {
    return titles.at(static_cast<std::size_t>(id));
}

} // namespace bm
