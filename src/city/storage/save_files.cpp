#include "city/storage/save_files.hpp"

#include "base/log.hpp"
#include "city/state/gates.hpp"
#include "engine/system/aside_files.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/files.hpp"

#include <chrono>

namespace bm {
namespace {

constexpr int readAttempts = 3;
constexpr double retryDelayMs = 60'000;

} // namespace

SaveFiles::SaveFiles(Files& files, EventLoop& loop, const Gates& gates, std::string_view passPhrase)
    : files_(files), loop_(loop), gates_(gates), pair_(files, passPhrase) {
    loop.on(FramePhase::Poll, scope_, [this] {
        if (write_.valid() && write_.wait_for(std::chrono::seconds(0)) == std::future_status::ready) endWrite();
    });
}

SaveFiles::~SaveFiles() {
    failed.clear();
    loop_.protect([this] { waitForWrites(); });
}

FileState SaveFiles::read(std::string_view name, const Decoder& decode) {
    waitForWrites();
    if (name == mapFile && unwritten_ && decode(unwritten_->map)) return FileState::Sound;

    FileState state = FileState::Unreadable;
    for (int attempt = 0; attempt < readAttempts; ++attempt) {
        state = tryToRead(name, decode);
        if (state == FileState::Sound || state == FileState::Missing) break;
    }
    if (state == FileState::Sound && !gates_.savesBlocked) pair_.finishRenaming(); // or else the next save does
    return state;
}

FileState SaveFiles::tryToRead(std::string_view name, const Decoder& decode) const {
    const std::optional<std::string> currentName = pair_.currentName(name);
    if (!currentName) return FileState::Unreadable;
    if (isMissing(*currentName)) return FileState::Missing;
    const std::optional<std::string> fileText = files_.read(Folder::Documents, *currentName);
    if (!fileText) return FileState::Unreadable;
    return decode(pair_.decrypt(*fileText).value_or("")) ? FileState::Sound : FileState::Damaged;
}

bool SaveFiles::isMissing(std::string_view name) const {
    return files_.find(Folder::Documents, name) == FilePresence::Missing;
}

bool SaveFiles::setMapAside() {
    const std::optional<std::string> ending = asideEnding(files_, {mapFile});
    return ending && moveAside(mapFile, *ending);
}

bool SaveFiles::setConfigAside() {
    const std::optional<std::string> ending = asideEnding(files_, {configFile, mapFile});
    return ending && (isMissing(mapFile) || copyAside(mapFile, *ending)) &&
           (isMissing(configFile) || moveAside(configFile, *ending));
}

bool SaveFiles::moveAside(std::string_view name, const std::string& ending) {
    if (gates_.savesBlocked) return false;
    const std::string aside = std::string(name) + ending;
    const FileResult moved = files_.rename(Folder::Documents, name, aside);
    logLine("file is corrupt: {} {}", name, moved ? "is kept as " + aside : "cannot be set aside - " + moved.reason());
    return static_cast<bool>(moved);
}

bool SaveFiles::copyAside(std::string_view name, const std::string& ending) {
    const std::string aside = std::string(name) + ending;
    if (files_.find(Folder::Documents, aside) == FilePresence::Present) return true;
    const std::optional<std::string> bytes = files_.read(Folder::Documents, name);
    if (!bytes || gates_.savesBlocked) return false;
    const FileResult copied = files_.replace(Folder::Documents, aside, *bytes);
    if (!copied) logLine("warning: cannot write {} - {}", aside, copied.reason());
    return static_cast<bool>(copied);
}

void SaveFiles::save(CityRecords records) {
    if (gates_.savesBlocked) return;
    // The map that a configuration is to join may itself still wait for the disk.
    if (records.map.empty() && unwritten_) records.map = std::move(unwritten_->map);
    unwritten_ = std::move(records);
    isWriteOutdated_ = true;
    if (!write_.valid()) startWrite();
    // A suspended game may be ended without another word.
    if (loop_.isSuspended() || !files_.allowsBackgroundWork()) waitForWrites();
}

SaveFailure SaveFiles::finishSaving() {
    tryAgain();
    waitForWrites();
    return failure_;
}

void SaveFiles::startWrite() {
    write_ = std::async(std::launch::async, &SavePair::replace, &pair_, *unwritten_);
    isWriteOutdated_ = false;
}

/// Waits for the write if need be, and starts the next.
void SaveFiles::endWrite() {
    failure_ = write_.get();
    if (isWriteOutdated_) {
        startWrite();
    } else if (!failure_) {
        unwritten_.reset();
    }
    if (!failure_) return logLine("save {} and {}", mapFile, configFile);

    const std::string warning = "warning: " + *failure_;
    writeLogLine(warning);
    if (nextTry_.active()) return;
    nextTry_ = loop_.after(scope_, retryDelayMs, [this] { tryAgain(); });
    failed.emit(warning);
}

void SaveFiles::waitForWrites() {
    while (write_.valid()) endWrite();
}

void SaveFiles::tryAgain() {
    if (unwritten_ && !write_.valid()) save(*unwritten_);
}

} // namespace bm
