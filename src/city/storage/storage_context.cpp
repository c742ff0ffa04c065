#include "city/storage/storage_context.hpp"

#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"

namespace bm {

StorageContext::StorageContext(City& city, Online& online, Files& files, Language& language)
    : city(city), stats(city.gameStats), online(online), files(files), language(language),
      loop(online.link.context.loop), device(online.link.context.device.facts()),
      saveFiles(files, loop, stats.gates, online.link.context.settings.passPhrase) {
    stats.identity.deviceID = device.deviceId;
    liftSaveBlock();
    saveFiles.warned.connect(scope_, [&online](const std::string& warning) { online.log.logEvent(warning); });
}

void StorageContext::logActivity(const std::string& message) {
    stats.messageLog.logMessage(message, loop.clock().unixSeconds());
}

void StorageContext::liftSaveBlock() {
    stats.gates.savesBlocked = online.link.context.settings.customerDebug;
}

} // namespace bm
