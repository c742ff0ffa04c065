#include "city/online/server_log.hpp"

#include "city/online/form.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/device.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {

void ServerLog::logEvent(std::string_view event) {
    const std::string device = getDeviceModel(link_.context.device.facts());
    link_.send({.script = "logevent.php", .body = Form().add("device", device).add("event", event)});
}

void ServerLog::logError(std::string_view error) {
    link_.send({.script = "logerror.php",
                .body = Form().add("errortext", error).add("ver", buildNumber),
                .evenOffline = true});
}

void ServerLog::logBuilding(std::string_view building, double money, double gold) {
    link_.send(
        {.script = "logbuilding.php",
         .query = Form().add("did", link_.cityId()).add("building", building).add("money", money).add("gold", gold)});
}

void ServerLog::getBuildingHistory(Owner owner, OnReply<std::vector<BuildingHistoryEntry>> onRows) {
    const auto read = [&clock = link_.context.loop.clock()](std::string_view body) {
        return readBuildingHistory(body, clock);
    };
    link_.ask(owner, {.script = "getbuildinghistory.php"}, read, std::move(onRows));
}

void ServerLog::getSystemNotifications(Owner owner, OnReply<std::vector<SystemNotification>> onRows) {
    link_.ask(
        owner,
        {.script = "getsystemnotifications.php", .query = Form().add("lan", link_.context.stats.settings.language)},
        readNotifications, std::move(onRows));
}

} // namespace bm
