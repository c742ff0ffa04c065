/// The logs that the city server keeps of a city, and the news that it hands out.
#pragma once

#include "city/online/replies.hpp"
#include "city/online/server_link.hpp"

#include <functional>
#include <string_view>

namespace bm {

/// Nothing waits for an answer, and nothing is held back while offline.
class ServerLog {
public:
    explicit ServerLog(ServerLink& link) : link_(link) {}

    void logEvent(std::string_view event);
    /// Sent even while offline.
    void logError(std::string_view error);
    /// A removal is "-" and the building's code; planted trees are "forest".
    void logBuilding(std::string_view building, double money, double gold);

    /// Never answers while offline.
    void getBuildingHistory(Owner, std::function<void(Rows<BuildingHistoryEntry>)> onRows);
    /// Answers at once, with nothing, while offline.
    void getSystemNotifications(Owner, std::function<void(Rows<SystemNotification>)> onRows);

private:
    ServerLink& link_;
};

} // namespace bm
