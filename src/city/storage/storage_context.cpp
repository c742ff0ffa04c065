#include "city/storage/storage_context.hpp"

#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"

#include <algorithm>

namespace bm {

StorageContext::StorageContext(City& city, Online& online, Files& files, Language& language)
    : city(city), stats(city.gameStats), online(online), files(files), language(language),
      loop(online.link.context.loop), device(online.link.context.device.facts()),
      saveFiles(files, loop, stats.gates, online.link.context.settings.passPhrase) {
    stats.identity.deviceID = device.deviceId;
    setSaveBlock(SaveBlock::None);
    saveFiles.failed.connect(scope_, [this](const std::string& warning) {
        this->online.log.logEvent(warning);
        listener->showSaveFailure();
    });
}

void StorageContext::logActivity(const std::string& message) {
    stats.messageLog.logMessage(message, loop.clock().unixSeconds());
}

void StorageContext::blockSaves(SaveBlock block) {
    setSaveBlock(std::max(saveBlock_, block));
}

void StorageContext::liftSaveBlock(SaveBlock upTo) {
    if (saveBlock_ <= upTo) setSaveBlock(SaveBlock::None);
}

void StorageContext::setSaveBlock(SaveBlock block) {
    saveBlock_ = block;
    // A customer's city is only looked at.
    stats.gates.savesBlocked.set(block != SaveBlock::None || online.link.context.settings.customerDebug);
}

} // namespace bm
