/// The rates by which the city as a whole is judged. The recalculation goes by them, and the screens explain them.
#pragma once

namespace bm {

// What a tile of each adds to the city's totals.
inline constexpr double waterEcology = 20;
inline constexpr double trackEcology = 10; ///< of a railway or a subway
inline constexpr double roadPollution = 5;

/// Neither happiness nor income rises above this, where 1 is the normal.
inline constexpr double bestFactor = 1.5;

// Where the advisor starts to warn.
inline constexpr double worryingPollutionRatio = 1.3;
inline constexpr double worryingImbalancePercent = 10;
inline constexpr double worryingFactor = 0.8; ///< of happiness or income
/// A resource runs low when less than this share of the supply is spare.
inline constexpr double safeMargin = 0.1;

/// Public transport replaces at most this share of the cars.
inline constexpr double maxPublicTransportShare = 0.3;

} // namespace bm
