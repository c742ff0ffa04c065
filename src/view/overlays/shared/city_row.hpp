/// One city in a list of cities, as the leaderboards and the lists of visitors show it.
#pragma once

#include "engine/display/group.hpp"

#include <functional>
#include <string>
#include <vector>

namespace bm {

struct LeaderboardEntry;
struct Ui;

inline constexpr double cityRowHeight = 52;

struct CityRowOptions {
    int index = 0; ///< its place in the list, from 0
    double width = 0;
    double endRoom = 0; ///< left free at the right end, for an icon of the caller's
    std::string name;
    std::string value;
    std::function<void()> onVisit;
};

bool isOwnCity(const Ui& ui, const LeaderboardEntry& city);
/// Calls each city that came without a name a new one.
void nameTheNameless(const Ui& ui, std::vector<LeaderboardEntry>& cities);

/// `parent` is a table's row. The result's origin is the middle of its left edge.
/// The player's own city is highlighted, and has no button.
Group addCityRow(const Ui& ui, const Group& parent, const LeaderboardEntry& city, const CityRowOptions& options);

} // namespace bm
