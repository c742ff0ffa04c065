#include "city/storage/map_loader.hpp"

#include "base/text.hpp"

#include <utility>

namespace bm {
namespace {

/// Long enough for a new status line to be drawn before the work begins.
constexpr double statusDelayMs = 150;
constexpr double newMapDelayMs = 1000;

} // namespace

void MapLoader::getMyMap() {
    builder_.clearFor(Whose::Own);
    readLocalMap();

    if (localMap_ && !context_.isRestoring) {
        play(*localMap_);
    } else if (context_.online.link.isOnline()) {
        context_.online.cloud.fetchMap(builder_.mapScope(), context_.stats.identity.deviceID,
                                       [this](ServerReply reply) { takeReply(reply); });
    } else {
        goOnWithoutServer(Miss::Offline);
    }
}

void MapLoader::getMap(Owner owner, const std::string& cityId, std::function<void(bool)> onDone) {
    if (!context_.online.link.isOnline()) return;
    builder_.takeOutOfPlay();
    context_.online.cloud.fetchMap(builder_.mapScope(), cityId, [this, owner, cityId, onDone](ServerReply reply) {
        if (!owner.alive()) return;
        const std::optional<MapRecord> record = MapRecord::parse(reply.value_or(""));
        if (record) {
            builder_.clearFor(Whose::Visited);
            builder_.buildFrom(*record);
            context_.online.community.visitMap(cityId);
        }
        onDone(record.has_value());
    });
}

void MapLoader::readLocalMap() {
    auto [record, state] = context_.saveFiles.load<MapRecord>(mapFile);
    localMap_ = std::move(record);
    context_.isCityDamaged |= state == FileState::Damaged;
    if (state == FileState::Unreadable || (state == FileState::Damaged && !context_.saveFiles.setMapAside())) {
        context_.blockSaves(SaveBlock::UntilRestart);
    }
    if (context_.saveBlock() == SaveBlock::UntilRestart) context_.listener->showUnreadableSaveNotice();
}

void MapLoader::takeReply(ServerReply reply) {
    if (reply && trimmedView(*reply).empty()) return goOnWithoutServer(Miss::NoMap);
    const std::optional<MapRecord> record = MapRecord::parse(reply.value_or(""));
    if (!record) return goOnWithoutServer(Miss::Failed);
    playDownloadedMap(*record);
}

void MapLoader::playDownloadedMap(const MapRecord& record) {
    if (!localMap_) {
        context_.online.log.logEvent("local data was nil, restoring from internet");
        context_.logActivity(context_.language.translate("city map could not be loaded, restored from internet"));
    }
    context_.endRestore();
    context_.isCityDamaged = false;
    context_.stats.account.hasInternetSave = true;
    play(record);
    saver_.saveData();
}

void MapLoader::goOnWithoutServer(Miss miss) {
    if (localMap_) {
        // After a restore the device's map is the older one, and must not be uploaded over the server's.
        miss == Miss::NoMap ? context_.endRestore() : loseCity(miss);
        return play(*localMap_);
    }
    if (isCityLost(miss)) loseCity(miss);
    if (!context_.stats.tutorial.firstLoad) {
        const Language& language = context_.language;
        context_.logActivity(miss == Miss::Offline
                                 ? language.translate("could not restore city map from internet, device is offline")
                                 : language.translate("could not restore city map from internet, no save found"));
    }
    context_.endRestore();
    spawnNewMap();
}

/// Whether the server is known to have had the city, which a new map must then not replace.
bool MapLoader::isCityLost(Miss miss) const {
    return context_.stats.account.hasInternetSave || (context_.isRestoring && miss != Miss::NoMap);
}

void MapLoader::loseCity(Miss miss) {
    context_.blockSaves(SaveBlock::UntilReset);
    if (context_.saveBlock() == SaveBlock::UntilRestart) return;
    context_.listener->showNoCityWarning(miss != Miss::NoMap);
}

/// A block of saving has a notice of its own.
void MapLoader::tellOfDamage() {
    const bool isUntold = std::exchange(context_.isCityDamaged, false) && !context_.stats.gates.savesBlocked;
    if (isUntold) context_.listener->showNoCityWarning(false);
}

void MapLoader::play(const MapRecord& record) {
    tellOfDamage();
    builder_.buildFrom(record);
    localMap_.reset();
    context_.listener->showLoadingStatus(context_.language.translate("welcome back. preparing your city..."));
    context_.loop.after(builder_.mapScope(), statusDelayMs, [this] { builder_.startPlay(MapArrival::Loaded); });
}

void MapLoader::spawnNewMap() {
    tellOfDamage();
    context_.listener->showLoadingStatus(context_.language.translate("configuring dynamic landscape..."));
    context_.loop.after(builder_.mapScope(), statusDelayMs + newMapDelayMs, [this] {
        builder_.buildFirstMap();
        builder_.startPlay(MapArrival::Loaded);
    });
}

} // namespace bm
