#include "city/storage/save_files.hpp"

#include "base/log.hpp"
#include "city/state/run_state.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/files.hpp"

namespace bm {
namespace {

std::string asideName(std::string_view name) {
    return std::string(name) + ".bad";
}

} // namespace

bool SaveFiles::exists(std::string_view name) const {
    return files_.exists(Folder::Documents, name);
}

void SaveFiles::save(std::string_view name, std::string json) {
    cancelWrite();
    pending_ = Write{.name = std::string(name), .text = std::move(json)};
    loop_.onFrame(pendingScope_, [this] {
        advance(*pending_);
        if (pending_->isOver()) cancelWrite();
    });
}

bool SaveFiles::saveImmediate(std::string_view name, std::string json) {
    if (pending_ && pending_->name == name) cancelWrite();
    Write write{.name = std::string(name), .text = std::move(json), .isImmediate = true};
    while (!write.isOver()) advance(write);
    return write.step == Write::Step::Done;
}

void SaveFiles::cancelWrite() {
    pendingScope_.reset();
    pending_.reset();
}

void SaveFiles::remove(std::string_view name) {
    files_.remove(Folder::Documents, name);
}

bool SaveFiles::setAside(std::string_view name) {
    logLine("file is corrupt: {} is kept as {}", name, asideName(name));
    return files_.rename(Folder::Documents, name, asideName(name));
}

bool SaveFiles::keepCopy(std::string_view name) {
    const std::optional<std::string> bytes = files_.read(Folder::Documents, name);
    return bytes && files_.replace(Folder::Documents, asideName(name), *bytes);
}

std::optional<std::string> SaveFiles::read(std::string_view name) const {
    const std::optional<std::string> fileText = files_.read(Folder::Documents, name);
    return fileText ? cipher_.decrypt(*fileText) : std::nullopt;
}

void SaveFiles::advance(Write& write) {
    using Step = Write::Step;
    const std::string temporary = write.name + "tmp";
    if (gates_.savesBlocked) {
        write.step = Step::Failed;
    } else if (write.step == Step::Encrypt) {
        std::optional<std::string> fileText = cipher_.encrypt(write.text);
        if (!fileText) return fail(write, "warning: encryption failed for " + write.name);
        write.text = std::move(*fileText);
        write.step = Step::Write;
    } else if (write.step == Step::Write) {
        if (!files_.write(Folder::Documents, temporary, write.text)) {
            return fail(write, (write.isImmediate ? "warning: could not open temp file for "
                                                  : "warning: cannot write temp file - ") +
                                   write.name);
        }
        write.step = Step::Rename;
    } else {
        if (!files_.rename(Folder::Documents, temporary, write.name)) {
            return fail(write, "warning: rename failed - " + write.name);
        }
        logLine("{} {}", write.isImmediate ? "save!" : "save", write.name);
        write.step = Step::Done;
    }
}

void SaveFiles::fail(Write& write, const std::string& warning) {
    write.step = Write::Step::Failed;
    writeLogLine(warning);
    if (write.isImmediate) warned.emit(warning);
}

void SaveFiles::finishWrite() {
    while (pending_ && !pending_->isOver()) advance(*pending_);
    cancelWrite();
}

} // namespace bm
