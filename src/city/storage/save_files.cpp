#include "city/storage/save_files.hpp"

#include "base/log.hpp"
#include "city/state/config_record.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/files.hpp"

namespace bm {
namespace {

std::string asideName(std::string_view name) {
    return std::string(name) + ".bad";
}

std::string temporaryName(std::string_view name) {
    return std::string(name) + "tmp";
}

} // namespace

bool SaveFiles::exists(std::string_view name) const {
    return files_.exists(Folder::Documents, name);
}

void SaveFiles::save(CityRecords records) {
    cancelWrite();
    pending_ = Write{.plain = std::move(records)};
    loop_.onFrame(pendingScope_, [this] {
        advance(*pending_);
        if (pending_->isOver()) cancelWrite();
    });
}

bool SaveFiles::saveImmediate(CityRecords records) {
    cancelWrite();
    Write write{.plain = std::move(records), .isImmediate = true};
    while (!write.isOver()) advance(write);
    return write.step == Write::Step::Done;
}

bool SaveFiles::setAside(std::string_view name) {
    logLine("file is corrupt: {} is kept as {}", name, asideName(name));
    return files_.rename(Folder::Documents, name, asideName(name));
}

bool SaveFiles::keepCopy(std::string_view name) {
    const std::optional<std::string> bytes = files_.read(Folder::Documents, name);
    return bytes && files_.replace(Folder::Documents, asideName(name), *bytes);
}

std::optional<std::string> SaveFiles::newestText(std::string_view name) const {
    if (name == mapFile && unwrittenMap_) return unwrittenMap_;
    if (name == configFile && isHalfRenamed()) return decrypted(temporaryName(configFile));
    return decrypted(name);
}

std::optional<std::string> SaveFiles::decrypted(std::string_view name) const {
    const std::optional<std::string> fileText = files_.read(Folder::Documents, name);
    return fileText ? cipher_.decrypt(*fileText) : std::nullopt;
}

/// The map's temporary file is made first, and only its rename takes it away.
bool SaveFiles::isHalfRenamed() const {
    if (exists(temporaryName(mapFile))) return false;
    const std::optional<std::string> config = decrypted(temporaryName(configFile));
    return config && ConfigRecord::parse(*config);
}

/// Says whether the two files now go together.
bool SaveFiles::finishRenaming() {
    if (!isHalfRenamed()) return true;
    return !gates_.savesBlocked && files_.rename(Folder::Documents, temporaryName(configFile), configFile);
}

void SaveFiles::advance(Write& write) {
    using Step = Write::Step;
    if (gates_.savesBlocked) {
        write.step = Step::Failed;
    } else if (takeStep(write)) {
        write.step = static_cast<Step>(static_cast<int>(write.step) + 1);
        if (write.step == Step::Done) unwrittenMap_.reset();
    } else {
        write.step = Step::Failed;
        unwrittenMap_ = std::move(write.plain.map);
    }
}

bool SaveFiles::takeStep(Write& write) {
    using Step = Write::Step;
    switch (write.step) {
    case Step::Encrypt: return encrypt(write);
    case Step::WriteMap:
        if (!finishRenaming()) return fail(write, fmt::format("warning: rename failed - {}", configFile));
        return writeTemporary(write, mapFile, write.encrypted.map);
    case Step::WriteConfig: return writeTemporary(write, configFile, write.encrypted.config);
    default: return putInPlace(write, mapFile) && putInPlace(write, configFile);
    }
}

bool SaveFiles::encrypt(Write& write) {
    std::optional<std::string> config = cipher_.encrypt(write.plain.config);
    std::optional<std::string> map = cipher_.encrypt(write.plain.map);
    if (!config || !map)
        return fail(write, fmt::format("warning: encryption failed for {}", map ? configFile : mapFile));
    write.encrypted = {std::move(*config), std::move(*map)};
    return true;
}

bool SaveFiles::writeTemporary(const Write& write, std::string_view name, std::string_view fileText) {
    if (files_.write(Folder::Documents, temporaryName(name), fileText)) return true;
    return fail(write, write.isImmediate ? fmt::format("warning: could not open temp file for {}", name)
                                         : fmt::format("warning: cannot write temp file - {}", name));
}

bool SaveFiles::putInPlace(const Write& write, std::string_view name) {
    if (!files_.rename(Folder::Documents, temporaryName(name), name)) {
        return fail(write, fmt::format("warning: rename failed - {}", name));
    }
    logLine("{} {}", write.isImmediate ? "save!" : "save", name);
    return true;
}

/// Always false, for a step to return.
bool SaveFiles::fail(const Write& write, const std::string& warning) {
    writeLogLine(warning);
    if (write.isImmediate) warned.emit(warning);
    return false;
}

void SaveFiles::finishWrite() {
    while (pending_ && !pending_->isOver()) advance(*pending_);
    cancelWrite();
}

void SaveFiles::cancelWrite() {
    pendingScope_.reset();
    pending_.reset();
}

} // namespace bm
