/// Real files whose operations a test can make fail.
#pragma once

#include "engine/system/disk_files.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <utility>

namespace bm {

enum class FileStep { Find, Read, Write, Rename, Remove };

class FaultyFiles final : public Files {
public:
    explicit FaultyFiles(DiskFolders folders) : disk_(std::move(folders)) {}

    /// Asked before each operation; true fails it. A failed write leaves half the file behind, as a full disk does.
    std::function<bool(FileStep step, std::string_view name)> failIf;
    /// Lets the game run on during a save, as on the desktop. `failIf` is then asked from two threads at once.
    bool isInBackground = false;
    /// Changes to the disk then succeed without being made.
    bool isPretending = false;

    static bool isChange(FileStep step) { return step != FileStep::Find && step != FileStep::Read; }

    /// Lets `steps` more changes to the disk succeed and fails every one after them, as if the game had died there.
    void dieAfter(int steps) {
        failIf = [steps](FileStep step, std::string_view) mutable { return isChange(step) && steps-- <= 0; };
    }

    std::string path(Folder folder, std::string_view name) const override { return disk_.path(folder, name); }
    FilePresence find(Folder folder, std::string_view name) const override {
        return fails(FileStep::Find, name) ? FilePresence::Unknown : disk_.find(folder, name);
    }

    std::optional<std::string> read(Folder folder, std::string_view name) const override {
        return fails(FileStep::Read, name) ? std::nullopt : disk_.read(folder, name);
    }
    FileResult write(Folder folder, std::string_view name, std::string_view bytes) override {
        if (isPretending) return {};
        if (!fails(FileStep::Write, name)) return disk_.write(folder, name, bytes);
        const FileResult half = disk_.write(folder, name, bytes.substr(0, bytes.size() / 2));
        return half ? FileResult{make_error_code(std::errc::no_space_on_device)} : half;
    }
    FileResult rename(Folder folder, std::string_view from, std::string_view to) override {
        if (isPretending) return {};
        if (fails(FileStep::Rename, from)) return {make_error_code(std::errc::permission_denied)};
        return disk_.rename(folder, from, to);
    }
    bool remove(Folder folder, std::string_view name) override {
        return isPretending || (!fails(FileStep::Remove, name) && disk_.remove(folder, name));
    }
    bool allowsBackgroundWork() const override { return isInBackground; }

private:
    bool fails(FileStep step, std::string_view name) const { return failIf && failIf(step, name); }

    DiskFiles disk_;
};

} // namespace bm
