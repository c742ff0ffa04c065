#include "city/storage/city_saver.hpp"

#include "base/log.hpp"
#include "city/state/deeds.hpp"

#include <utility>

namespace bm {
namespace {

constexpr int columnsPerFrame = 5;
constexpr int secondsBetweenUploads = 30;

} // namespace

void CitySaver::saveData() {
    ++savesAsked_;
    restartSlices();
    saveConfig(context_);
}

void CitySaver::saveMap(SaveOptions options, std::function<void()> onDone) {
    ++savesAsked_;
    restartSlices();
    if (!accepts(options)) {
        if (!context_.stats.gates.myMap) return saveFromVisit(options, std::move(onDone));
        if (onDone) onDone();
        return;
    }
    context_.stats.gates.saving.set(true);
    context_.listener->showSaveIcon(SaveIcon::Saving);

    // An older save that went on would finish later, and put its older columns over these.
    const bool wantsUpload = options.upload || (sliced_ && sliced_->upload);
    stopSlices();
    if (options.immediate || onDone) {
        const CityRecords records = encodeCity(context_);
        context_.saveFiles.save(records);
        wantsUpload ? upload(records, std::move(onDone)) : complete(onDone);
    } else {
        sliced_ = {.mapGeneration = context_.city.map.generation(), .upload = wantsUpload};
        context_.loop.onFrame(slices_, [this] { encodeSlice(); });
    }
}

/// What was earned there could otherwise outweigh, at the next start, what is played on another device until then.
void CitySaver::saveFromVisit(SaveOptions options, std::function<void()> onDone) {
    // Reads the map before the save, or the game would stand still until that is on the disk.
    const auto records = options.upload && context_.mayUpload() ? encodeFromVisit(context_) : std::nullopt;
    saveData();
    if (records) return upload(*records, std::move(onDone));
    if (onDone) onDone();
}

void CitySaver::sendOff(std::function<void(bool isSafe)> onDone) {
    const GameStats& stats = context_.stats;
    if (!isOwnCityInPlay(stats) || stats.gates.savesBlocked) return onDone(true);
    judge_.compare(uploads_, [this, onDone](const ServerCopyAnswer& answer, CopyIs copy) {
        if (!answer.isConclusive || copy != CopyIs::Behind) return onDone(answer.isConclusive);
        send(encodeCity(context_), onDone);
    });
}

void CitySaver::cancelAll() {
    stopSlices();
    uploads_.reset();
    uploadsUnderWay_ = 0;
    complete({});
}

void CitySaver::startAfresh() {
    context_.stats.gates.saving.set(false);
}

bool CitySaver::accepts(SaveOptions options) const {
    const GameStats& stats = context_.stats;
    const std::int64_t sinceUpload = stats.gameTime - stats.lastOnlineSaveTime;
    if (!stats.gates.myMap) {
        logLine("no save of the map as it is not ours");
    } else if (stats.tutorial.firstLoad) {
        logLine("no save as in intro");
    } else if (!stats.gates.mapIsWhole) {
        logLine("no save as the map is not built");
    } else if (stats.gates.savesBlocked) {
        logLine("no save as a better copy of the city would be lost");
    } else if (sliced_ && !options.upload && !options.supersede) {
        logLine("no save as already saving");
    } else if (options.upload && !options.immediate && sinceUpload < secondsBetweenUploads) {
        logLine("no save as last online save was {}s ago", sinceUpload);
    } else {
        return true;
    }
    return false;
}

void CitySaver::encodeSlice() {
    if (context_.city.map.generation() != sliced_->mapGeneration || !isOwnCityInPlay(context_.stats)) {
        stopSlices();
        return complete({});
    }
    if (!sliced_->encoder.isDone()) return sliced_->encoder.encodeColumns(context_.city, columnsPerFrame);

    const bool wantsUpload = sliced_->upload;
    const CityRecords records = encodeCity(context_, std::move(sliced_->encoder));
    stopSlices();
    context_.saveFiles.save(records);
    wantsUpload ? upload(records, {}) : complete({});
}

/// Whoever asks for a save has changed the city, perhaps in the columns that are already encoded.
void CitySaver::restartSlices() {
    if (sliced_) sliced_->encoder = {};
}

void CitySaver::stopSlices() {
    slices_.reset();
    sliced_.reset();
}

std::int64_t CitySaver::countEdits() const {
    return countDeeds(context_.stats) + savesAsked_;
}

void CitySaver::upload(const CityRecords& records, std::function<void()> onDone) {
    if (!context_.mayUpload()) return complete(onDone);
    context_.listener->showSaveIcon(SaveIcon::Uploading);
    ++uploadsUnderWay_;
    const std::int64_t edits = countEdits();
    const auto finish = [this, edits, onDone = std::move(onDone)](bool isStored) {
        --uploadsUnderWay_;
        editsStored_ = isStored ? std::optional(edits) : std::nullopt;
        complete(onDone);
    };
    const int number = ++uploadsBegun_;
    judge_.weigh(uploads_, [this, records, finish, number](const ServerCopyAnswer& answer, CopyIs copy) {
        if (number != uploadsBegun_) return finish(false); // or it could arrive after the newer one
        if (answer.isConclusive && copy == CopyIs::Behind && context_.mayUpload()) return send(records, finish);
        if (!answer.isConclusive) context_.online.cloud.noteFailure();
        finish(copy == CopyIs::Richer);
    });
}

void CitySaver::checkServerCopy() {
    if (context_.mayUpload() && !context_.isRestoring) judge_.weigh(uploads_);
}

void CitySaver::watchServerCopy() {
    // While a city is being loaded, its figures are not worked out yet.
    if (!context_.stats.gates.loaded || context_.stats.tutorial.firstLoad || !context_.mayUpload()) return;
    // Another would make it give way, and whoever waits for it, such as a window that is closing, would wait no longer.
    if (uploadsUnderWay_ > 0) return;
    // What was upgraded, drawn or cleared asks for no upload of its own, and one that was asked for may have failed.
    if (editsStored_ != countEdits()) return saveMap(saveAndUploadNow, {});
    judge_.weigh(uploads_);
}

void CitySaver::send(const CityRecords& records, std::function<void(bool isStored)> onDone) {
    const bool hadInternetSave = context_.stats.account.hasInternetSave;
    context_.online.cloud.upload(uploads_, records.config, records.map, [this, hadInternetSave, onDone](bool isStored) {
        // This flag is what keeps a later start from uploading a new map over the server's, so it cannot wait.
        if (context_.stats.account.hasInternetSave && !hadInternetSave) saveConfig(context_);
        onDone(isStored);
    });
}

void CitySaver::complete(const std::function<void()>& onDone) {
    if (!sliced_) {
        const bool isUploading = uploadsUnderWay_ > 0;
        context_.stats.gates.saving.set(isUploading);
        context_.listener->showSaveIcon(isUploading ? SaveIcon::Uploading : SaveIcon::None);
    }
    if (onDone) onDone();
}

} // namespace bm
