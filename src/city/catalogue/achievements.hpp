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
    HouseBuilder,
    Entrepreneur,
    IndustrialMagnate,
    CommunitySpirit,
    CommunityProvider,
    Logistician,
    NatureLover,
    RoadWorker,
    TrackLayer,
    SubwayOperator,
    Relocator,
    Demolisher,
    Improver,
    MasterUpgrader,
    StorageDepot,
    CityBuilder,
    CityEmployer,
    Developer,
    CommercialBaron,
    CaptainOfIndustry,
    CommunityFocused,
    TransitManager,
    Ecologist,
    PowerMad,
    WaterProvider,
    Horticulturist,
    TrashCollector,
    CleanAir,
    TaxInspector,
    TaxCollector,
    TaxMinister,
    CityInvestor,
    CityBanker,
    BigSpender,
    Prospector,
    SocialButterfly,
    AttentiveHost,
    GoldMiner,
    LandOwner,
    CutTheRibbon,
    CityTycoon,
    Firefighter,
    Networker,
    MasterCityBuilder,
    MasterEmployer,
    MasterImprover,
    LandProprietor,
    Landscaper,
    BeTheBoss,
    MasterDeveloper,
    IndustrialMogul,
    Transportation,
    Conservationist,
    PowerSeller,
    WaterSeller,
    FoodSeller,
    TrashSeller,
    PowerBuyer,
    WaterBuyer,
    FoodBuyer,
    TrashBuyer,
    RiverMaster,
    MasterfulHost,
    Gardener,
    TeamBuilder,
    TeamManager,
    TeamTreasurer,
    Count
};

inline constexpr std::size_t achievementCount = static_cast<std::size_t>(AchievementId::Count);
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
