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
    saveFiles.failed.connect(scope_, [this](const std::string& warning) {
        this->online.log.logEvent(warning);
        listener->showSaveFailure();
    });
}

void StorageContext::logActivity(const std::string& message) {
    stats.messageLog.logMessage(message, loop.clock().unixSeconds());
}

void StorageContext::blockSaves() {
    stats.gates.savesBlocked.set(true);
}

void StorageContext::yieldToNewerSave(std::string_view lastDevice, std::string_view date, int level) {
    blockSaves();
    listener->showNewerSaveNotice(lastDevice, date, level);
}

void StorageContext::leaveFilesAlone() {
    areFilesLeftAlone = true;
    blockSaves();
}

void StorageContext::liftSaveBlock() {
    stats.gates.savesBlocked.set(areFilesLeftAlone || online.link.context.settings.customerDebug);
}

} // namespace bm
