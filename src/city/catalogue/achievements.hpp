/// The achievement titles, each with the target and the reward of its five stars.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

namespace bm {

/// Saved games hold one digit per title in this order: add at the end, never reorder.
enum class AchievementId : std::uint8_t {
    houseBuilder,
    entrepreneur,
    industrialMagnate,
    communitySpirit,
    communityProvider,
    logistician,
    natureLover,
    roadWorker,
    trackLayer,
    subwayOperator,
    relocator,
    demolisher,
    improver,
    masterUpgrader,
    storageDepot,
    cityBuilder,
    cityEmployer,
    developer,
    commercialBaron,
    captainOfIndustry,
    communityFocused,
    transitManager,
    ecologist,
    powerMad,
    waterProvider,
    horticulturist,
    trashCollector,
    cleanAir,
    taxInspector,
    taxCollector,
    taxMinister,
    cityInvestor,
    cityBanker,
    bigSpender,
    prospector,
    socialButterfly,
    attentiveHost,
    goldMiner,
    landOwner,
    cutTheRibbon,
    cityTycoon,
    firefighter,
    networker,
    masterCityBuilder,
    masterEmployer,
    masterImprover,
    landProprietor,
    landscaper,
    beTheBoss,
    masterDeveloper,
    industrialMogul,
    transportation,
    conservationist,
    powerSeller,
    waterSeller,
    foodSeller,
    trashSeller,
    powerBuyer,
    waterBuyer,
    foodBuyer,
    trashBuyer,
    riverMaster,
    masterfulHost,
    gardener,
    teamBuilder,
    teamManager,
    teamTreasurer,
    count
};

inline constexpr std::size_t achievementCount = static_cast<std::size_t>(AchievementId::count);
inline constexpr int starsPerAchievement = 5;

/// A star pays money or gold, never both.
struct AchievementStar {
    std::int64_t target = 0;
    std::int64_t money = 0;
    int gold = 0;
};

struct Achievement {
    AchievementId id;
    std::string_view title;                                 ///< English: "house builder".
    std::string_view message;                               ///< English, with one "<>" for the target.
    std::array<AchievementStar, starsPerAchievement> stars; ///< Star n is entry n - 1.
};

/// Every title, in the order of `AchievementId`.
std::span<const Achievement> achievements();
const Achievement& achievement(AchievementId id);

} // namespace bm
