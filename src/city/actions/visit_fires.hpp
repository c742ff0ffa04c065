/// The fires that break out in another player's city, for the visitor to put out.
#pragma once

namespace bm {

struct City;

inline constexpr int maxFiresPerDay = 100;

/// Sets up to five buildings alight, unless the player has put out enough for one day.
void startFiresInCityBeingVisited(City& city);

} // namespace bm
