/// Real files whose operations a test can make fail.
#pragma once

#include "engine/system/disk_files.hpp"

#include <functional>

namespace bm {

enum class FileStep { Read, Write, Rename, Remove };

class FaultyFiles final : public Files {
public:
    explicit FaultyFiles(DiskFolders folders) : disk_(std::move(folders)) {}

    /// Asked before each operation; true fails it. A failed write leaves half the file behind, as a full disk does.
    std::function<bool(FileStep step, std::string_view name)> failIf;

    /// Lets `steps` more changes to the disk succeed and fails every one after them, as if the game had died there.
    void dieAfter(int steps) {
        failIf = [steps](FileStep step, std::string_view) mutable { return step != FileStep::Read && steps-- <= 0; };
    }

    std::string path(Folder folder, std::string_view name) const override { return disk_.path(folder, name); }
    bool exists(Folder folder, std::string_view name) const override { return disk_.exists(folder, name); }

    std::optional<std::string> read(Folder folder, std::string_view name) const override {
        return fails(FileStep::Read, name) ? std::nullopt : disk_.read(folder, name);
    }
    bool write(Folder folder, std::string_view name, std::string_view bytes) override {
        const bool failing = fails(FileStep::Write, name);
        return disk_.write(folder, name, failing ? bytes.substr(0, bytes.size() / 2) : bytes) && !failing;
    }
    bool rename(Folder folder, std::string_view from, std::string_view to) override {
        return !fails(FileStep::Rename, from) && disk_.rename(folder, from, to);
    }
    bool remove(Folder folder, std::string_view name) override {
        return !fails(FileStep::Remove, name) && disk_.remove(folder, name);
    }

private:
    bool fails(FileStep step, std::string_view name) const { return failIf && failIf(step, name); }

    DiskFiles disk_;
};

} // namespace bm
