#include "city/storage/city_saver.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/state/config_record.hpp"
#include "engine/system/device.hpp"

namespace bm {
namespace {

constexpr int columnsPerFrame = 5;
constexpr int secondsBetweenSaves = 30;

} // namespace

void CitySaver::saveData() {
    if (isOwnCityInPlay()) writeConfig();
}

void CitySaver::saveMap(SaveOptions options, std::function<void()> onDone) {
    if (!accepts(options)) {
        if (onDone) onDone();
        return;
    }
    Gates& gates = context_.stats.gates;
    gates.saving = true;
    context_.listener->showSaveIcon(SaveIcon::Saving);

    // An older save that went on would finish later, and put its older columns over these.
    const bool upload = options.upload || (sliced_ && sliced_->upload);
    stopSlices();
    if (!gates.mapIsWhole) {
        writeConfig();
        return complete(onDone);
    }
    context_.saveFiles.cancelWrite();
    if (isConfigHeld_) writeMapThenConfig();
    writeConfig();

    if (options.immediate || onDone) {
        const std::string mapRecord = encodeWholeMap();
        context_.saveFiles.saveImmediate(mapFile, mapRecord);
        uploadIfWanted(upload, mapRecord, std::move(onDone));
    } else {
        sliced_ = {.mapGeneration = context_.city.map.generation(), .upload = upload};
        context_.loop.onFrame(slices_, [this] { encodeSlice(); });
    }
}

void CitySaver::writeMapThenConfig() {
    if (!isOwnCityInPlay() || !context_.saveFiles.saveImmediate(mapFile, encodeWholeMap())) return;
    releaseConfig();
    writeConfig();
}

void CitySaver::replaceCityOnDisk() {
    if (context_.stats.gates.savesBlocked) return;
    releaseConfig();
    context_.saveFiles.remove(mapFile);
    if (context_.saveFiles.exists(mapFile)) {
        holdConfig();
        writeMapThenConfig();
    } else if (writeConfig()) {
        context_.saveFiles.saveImmediate(mapFile, encodeWholeMap());
    }
}

void CitySaver::cancelAll() {
    stopSlices();
    context_.saveFiles.cancelWrite();
    uploads_.reset();
    uploadsUnderWay_ = 0;
    complete({});
}

bool CitySaver::isOwnCityInPlay() const {
    return context_.stats.gates.myMap && !context_.stats.tutorial.firstLoad;
}

bool CitySaver::accepts(SaveOptions options) const {
    const GameStats& stats = context_.stats;
    const std::int64_t sinceUpload = stats.gameTime - stats.lastOnlineSaveTime;
    if (!stats.gates.myMap) {
        logLine("no save as not our map");
    } else if (stats.tutorial.firstLoad) {
        logLine("no save as in intro");
    } else if (stats.gates.saving && !options.upload && !options.supersede) {
        logLine("no save as already saving");
    } else if (sinceUpload < secondsBetweenSaves && !options.immediate) {
        logLine("no save as last online save was {}s ago", sinceUpload);
    } else {
        return true;
    }
    return false;
}

bool CitySaver::writeConfig() {
    // Play goes on from the figure that is saved, or the server's copy could seem to be ahead of this one.
    double& xp = context_.stats.progress.xp;
    xp = std::max(roundHalfUp(xp), 0.0);

    configRecord_ = writeConfigRecord(context_.stats, originOf(context_.device), context_.loop.clock());
    return !isConfigHeld_ && context_.saveFiles.saveImmediate(configFile, configRecord_);
}

std::string CitySaver::encodeWholeMap() const {
    MapEncoder encoder;
    encoder.encodeColumns(context_.city, maxTilesX);
    return encoder.takeText();
}

void CitySaver::encodeSlice() {
    if (context_.city.map.generation() != sliced_->mapGeneration || !context_.stats.gates.myMap) {
        stopSlices();
        return complete({});
    }
    if (!sliced_->encoder.isDone()) return sliced_->encoder.encodeColumns(context_.city, columnsPerFrame);

    const bool upload = sliced_->upload;
    const std::string mapRecord = sliced_->encoder.takeText();
    stopSlices();
    context_.saveFiles.save(mapFile, mapRecord);
    uploadIfWanted(upload, mapRecord, {});
}

void CitySaver::stopSlices() {
    slices_.reset();
    sliced_.reset();
}

void CitySaver::uploadIfWanted(bool wanted, std::string_view mapRecord, std::function<void()> onDone) {
    GameStats& stats = context_.stats;
    const bool mayUpload = stats.gates.gameOnline && !stats.gates.savesBlocked && !context_.mayOverwriteServerCopy;
    if (!wanted || !mayUpload) return complete(onDone);

    context_.listener->showSaveIcon(SaveIcon::Uploading);
    ++uploadsUnderWay_;
    const bool hadInternetSave = stats.account.hasInternetSave;
    context_.online.cloud.upload(uploads_, configRecord_, mapRecord, [this, hadInternetSave, onDone] {
        --uploadsUnderWay_;
        // This flag is what keeps a later start from uploading a new map over the server's, so it cannot wait.
        if (context_.stats.account.hasInternetSave && !hadInternetSave) saveData();
        complete(onDone);
    });
}

void CitySaver::complete(const std::function<void()>& onDone) {
    if (!sliced_ && uploadsUnderWay_ == 0) {
        context_.stats.gates.saving = false;
        context_.listener->showSaveIcon(SaveIcon::None);
    }
    if (onDone) onDone();
}

} // namespace bm
