/// The logs that the city server keeps of a city, and the news that it hands out.
#pragma once

#include "city/online/replies.hpp"
#include "city/online/server_link.hpp"

#include <string_view>
#include <vector>

namespace bm {

/// Nothing logged waits for an answer, or is held back while offline.
class ServerLog {
public:
    explicit ServerLog(ServerLink& link) : link_(link) {}

    void logEvent(std::string_view event);
    /// Sent even while offline.
    void logError(std::string_view error);
    /// A removal is "-" and the building's code; planted trees are "forest".
    void logBuilding(std::string_view building, double money, double gold);

    void getBuildingHistory(Owner, OnReply<std::vector<BuildingHistoryEntry>> onRows);
    void getSystemNotifications(Owner, OnReply<std::vector<SystemNotification>> onRows);

private:
    ServerLink& link_;
};

} // namespace bm
