/// The wording of the city's past: the activity log, and the buildings that were built and deleted. Newest first.
#pragma once

#include "city/online/replies.hpp"
#include "city/state/activity_log.hpp"

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace bm {

class Catalogue;
class Language;
struct BuildingSpec;

/// Its texts are already translated.
struct HistoryRow {
    std::string message;
    std::string time;
    bool divider = false; ///< a line above it

    // Of the building history only.
    const BuildingSpec* image = nullptr;
    std::string cost;
    bool isDelete = false;
    bool opensCard = false;
};

/// A divider parts this run's messages from those that came with the saved game. `now` is the device clock.
std::vector<HistoryRow> listActivity(std::span<const ActivityLogEntry> log, std::int64_t now, const Language& language);

/// Dividers part the days. Kinds that the catalogue does not hold are left out.
std::vector<HistoryRow> listBuildingHistory(std::span<const BuildingHistoryEntry> entries, std::int64_t now,
                                            const Catalogue& catalogue, const Language& language);

} // namespace bm
