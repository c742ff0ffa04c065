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

// translatable
constexpr std::array<Achievement, achievementCount> titles{
    title(houseBuilder, "house builder", "build <> residential buildings", {10, 20, 50, 100, 250}, usual),
    title(entrepreneur, "entrepreneur", "build <> commercial buildings", {10, 20, 50, 100, 250}, usual),
    title(industrialMagnate, "industrial magnate", "build <> industrial buildings", {10, 20, 50, 100, 250}, usual),
    title(communitySpirit, "community spirit", "build <> community buildings", {10, 20, 50, 100, 250}, usual),
    title(communityProvider, "community provider", "build <> utility buildings", {10, 20, 50, 100, 250}, usual),
    title(logistician, "logistician", "build <> transport buildings", {10, 20, 50, 100, 250}, usual),
    title(natureLover, "nature lover", "place <> decorations", {25, 100, 250, 500, 1000}, modest),
    title(roadWorker, "road worker", "lay <> road tiles", {100, 250, 500, 1000, 2500}, modest),
    title(trackLayer, "track layer", "lay <> hyperloop tiles", {25, 100, 250, 500, 1000}, modest),
    title(subwayOperator, "subway operator", "lay <> subway tiles", {25, 100, 250, 500, 1000}, modest),
    title(relocator, "relocator", "move <> buildings", {10, 25, 50, 100, 250}, modest),
    title(demolisher, "demolisher", "demolish <> buildings", {10, 50, 100, 250, 500}, modest),
    title(improver, "improver", "buy <> upgrades", {10, 50, 150, 500, 1000}, modest),
    title(masterUpgrader, "master upgrader", "upgrade <> buildings to level 10", {1, 5, 15, 50, 100}, usual),
    title(storageDepot, "storage depot", "expand the warehouse to <> slots", {25, 50, 100, 150, 200}, usual),
    title(cityBuilder, "city builder", "house <> residents", {2500, 10'000, 25'000, 50'000, 100'000}, modest),
    title(cityEmployer, "city employer", "provide <> jobs", {2500, 10'000, 25'000, 50'000, 100'000}, modest),
    title(developer, "developer", "spend $<> on residential buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(commercialBaron, "commercial baron", "spend $<> on commercial buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(captainOfIndustry, "captain of industry", "spend $<> on industrial buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(communityFocused, "community focused", "spend $<> on community buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(transitManager, "transit manager", "spend $<> on transport buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(ecologist, "ecologist", "spend $<> on decorations", {250'000, 1'000'000, 5'000'000, 20'000'000, 50'000'000},
          modest),
    title(powerMad, "power mad", "produce <> units of power", {1000, 5000, 15'000, 50'000, 150'000}, modest),
    title(waterProvider, "water provider", "produce <> units of water", {750, 3500, 10'000, 35'000, 100'000}, modest),
    title(horticulturist, "horticulturist", "produce <> units of food", {600, 2500, 7500, 25'000, 75'000}, modest),
    title(trashCollector, "trash collector", "process <> units of trash", {500, 2000, 6000, 20'000, 60'000}, modest),
    title(cleanAir, "clean air", "raise the city's ecology to <>", {25'000, 40'000, 75'000, 150'000, 300'000}, usual),
    title(taxInspector, "tax inspector", "collect from commercial buildings <> times",
          {100, 1000, 5000, 25'000, 100'000}, modest),
    title(taxCollector, "tax collector", "collect from industrial buildings <> times",
          {100, 1000, 5000, 25'000, 100'000}, modest),
    title(taxMinister, "tax minister", "collect from transport buildings <> times", {50, 250, 1000, 5000, 20'000},
          modest),
    title(cityInvestor, "city investor", "spend $<> in all",
          {5'000'000, 25'000'000, 100'000'000, 500'000'000, 2'000'000'000}, usual),
    title(cityBanker, "city banker", "have $<> in the bank",
          {5'000'000, 10'000'000, 25'000'000, 100'000'000, 500'000'000}, usual),
    title(bigSpender, "big spender", "spend <> gold", {25, 75, 150, 300, 500}, modest),
    title(prospector, "prospector", "have <> gold in the bank", {100, 200, 350, 500, 1000}, usual),
    title(socialButterfly, "social butterfly", "visit <> cities", {1, 10, 25, 100, 250}, modest),
    title(attentiveHost, "attentive host", "play for <> hours", {1, 5, 24, 100, 250}, usual),
    title(goldMiner, "gold miner", "collect <> gold from buildings", {1, 10, 50, 150, 500}, usual),
    title(landOwner, "land owner", "buy <> areas of land", {3, 10, 25, 50, 100}, modest),
    title(cutTheRibbon, "cut the ribbon", "unlock <> buildings ahead of their level", {1, 5, 10, 25, 50}, modest),
    title(cityTycoon, "city tycoon", "spend <> gold", {750, 1000, 1500, 2500, 5000}, grand),
    title(firefighter, "firefighter", "put out <> fires in other cities", {5, 25, 100, 500, 1000}, modest),
    title(networker, "networker", "like <> cities", {1, 10, 25, 100, 250}, modest),
    title(masterCityBuilder, "master city builder", "house <> residents",
          {200'000, 350'000, 500'000, 1'000'000, 2'000'000}, grand),
    title(masterEmployer, "master employer", "provide <> jobs", {200'000, 350'000, 500'000, 1'000'000, 2'000'000},
          grand),
    title(masterImprover, "master improver", "upgrade <> buildings to level 10", {150, 250, 500, 750, 1000}, grand),
    title(landProprietor, "land proprietor", "buy <> areas of land", {200, 400, 750, 1100, 1500}, grand),
    title(landscaper, "landscaper", "move <> buildings", {500, 750, 1000, 1500, 2500}, grand),
    title(beTheBoss, "be the boss", "build <> commercial buildings", {350, 500, 750, 1000, 1500}, grand),
    title(masterDeveloper, "master developer", "build <> residential buildings", {350, 500, 750, 1000, 1500}, grand),
    title(industrialMogul, "industrial mogul", "build <> industrial buildings", {350, 500, 650, 800, 1000}, grand),
    title(transportation, "transportation", "build <> transport buildings", {350, 500, 650, 800, 1000}, grand),
    title(conservationist, "conservationist", "place <> decorations", {2000, 3500, 5000, 7500, 10'000}, usual),
    title(powerSeller, "power seller", "sell <> units of power", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(waterSeller, "water seller", "sell <> units of water", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(foodSeller, "food seller", "sell <> units of food", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(trashSeller, "trash seller", "sell <> units of trash", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(powerBuyer, "power buyer", "buy <> units of power", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(waterBuyer, "water buyer", "buy <> units of water", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(foodBuyer, "food buyer", "buy <> units of food", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(trashBuyer, "trash buyer", "buy <> units of trash", {5000, 50'000, 250'000, 1'000'000, 5'000'000}, modest),
    title(riverMaster, "river master", "place <> water tiles", {25, 100, 250, 1000, 2500}, modest),
    title(masterfulHost, "masterful host", "complete <>% of the achievements", {20, 40, 60, 80, 100}, golden),
    title(gardener, "gardener", "change the ground of <> tiles", {50, 250, 1000, 2500, 5000}, modest),
    title(teamBuilder, "team builder", "build <> sports buildings", {3, 10, 25, 50, 100}, usual),
    title(teamManager, "team manager", "spend $<> on sports buildings",
          {1'000'000, 5'000'000, 25'000'000, 100'000'000, 500'000'000}, modest),
    title(teamTreasurer, "team treasurer", "collect from sports buildings <> times", {50, 250, 1000, 5000, 20'000},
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
