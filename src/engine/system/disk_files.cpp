#include "engine/system/disk_files.hpp"

#include "base/log.hpp"
#include "base/text.hpp"
#include "engine/system/file_descriptor.hpp"

#include <fmt/core.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

namespace bm {
namespace {

namespace fs = std::filesystem;

bool staysInFolder(std::string_view name) {
    if (name.starts_with('/') || name.find('\0') != std::string_view::npos) return false;
    for (const std::string_view step : splitViews(name, "/")) {
        if (step == "..") return false;
    }
    return true;
}

FilePresence findFile(const std::string& path) {
    if (::access(path.c_str(), F_OK) == 0) return FilePresence::Present;
    return errno == ENOENT || errno == ENOTDIR ? FilePresence::Missing : FilePresence::Unknown;
}

FileResult failure(int number) {
    return {std::error_code(number, std::generic_category())};
}

/// A missing file is for the caller to judge; any other reason would be lost if it were not told here.
std::nullopt_t failToRead(const std::string& path, int number) {
    if (number != ENOENT) logLine("warning: cannot read {} - {}", path, failure(number).reason());
    return std::nullopt;
}

std::optional<std::string> readFile(const std::string& path) {
    const FileDescriptor file(path, O_RDONLY);
    if (!file.isOpen()) return failToRead(path, errno);
    std::string bytes;
    char block[1 << 16];
    while (true) {
        const ssize_t count = ::read(file.number(), block, sizeof block);
        if (count == 0) return bytes;
        if (count > 0) bytes.append(block, count);
        if (count < 0 && errno != EINTR) return failToRead(path, errno);
    }
}

FileResult writeFile(const std::string& path, std::string_view bytes) {
    const FileDescriptor file(path, O_WRONLY | O_CREAT | O_TRUNC);
    if (!file.isOpen()) return failure(errno);
    while (!bytes.empty()) {
        const ssize_t count = ::write(file.number(), bytes.data(), bytes.size());
        if (count >= 0) bytes.remove_prefix(count);
        if (count < 0 && errno != EINTR) return failure(errno);
    }
    return ::fsync(file.number()) == 0 ? FileResult{} : failure(errno);
}

/// Makes a rename outlast a power cut. Not every file system can, so a failure is not an error.
void flushFolderOf(const std::string& path) {
    const FileDescriptor folder(fs::path(path).parent_path(), O_RDONLY | O_DIRECTORY);
    if (folder.isOpen()) ::fsync(folder.number());
}

void makePrivateFolder(const std::string& path) {
    std::error_code error;
    if (fs::create_directories(path, error)) fs::permissions(path, fs::perms::owner_all, error);
    if (error) throw CannotUseFolder(fmt::format("cannot make the folder {}: {}", path, error.message()));
}

std::string homeFolder() {
    const char* home = std::getenv("HOME");
    return home && *home ? home : ".";
}

/// The folder that an XDG variable names, or its usual place in the home folder.
std::string xdgFolder(const char* variable, std::string_view usual) {
    const char* value = std::getenv(variable);
    return value && *value == '/' ? value : fmt::format("{}/{}", homeFolder(), usual);
}

/// The pictures folder has a name in the user's language, which the desktop notes in "user-dirs.dirs".
std::string picturesFolder() {
    const std::string userDirs = readFile(xdgFolder("XDG_CONFIG_HOME", ".config") + "/user-dirs.dirs").value_or("");
    for (const std::string_view line : splitViews(userDirs, "\n")) {
        const std::vector<std::string_view> parts = splitViews(line, "\"");
        if (parts.size() == 3 && parts[0] == "XDG_PICTURES_DIR=") return replaceAll(parts[1], "$HOME", homeFolder());
    }
    return xdgFolder("XDG_PICTURES_DIR", "Pictures");
}

} // namespace

std::vector<std::string> findResourceFolders() {
    const fs::path prefix = fs::read_symlink("/proc/self/exe").parent_path().parent_path();
    // A build tree has a link to the checkout's resources, and a folder of those made during the build.
    const fs::path checkedIn = prefix / "source-resources";
    if (fs::is_symlink(checkedIn)) return {checkedIn, prefix / "resources"};
    return {prefix / "share/games/brindlemark"};
}

DiskFolders foldersWithin(const std::string& documents) {
    return {findResourceFolders(), documents, documents + "/temporary", documents + "/pictures"};
}

DiskFolders desktopFolders(const std::string& documents) {
    DiskFolders folders =
        foldersWithin(documents.empty() ? xdgFolder("XDG_DATA_HOME", ".local/share") + "/brindlemark" : documents);
    folders.pictures = picturesFolder();
    return folders;
}

DiskFiles::DiskFiles(DiskFolders folders) : folders_(std::move(folders)) {
    makePrivateFolder(folders_.documents);
    makePrivateFolder(folders_.temporary);
}

std::string DiskFiles::findResource(std::string_view name) const {
    std::string candidate;
    for (const std::string& folder : folders_.resources) {
        candidate = fmt::format("{}/{}", folder, name);
        if (findFile(candidate) == FilePresence::Present) break;
    }
    return candidate;
}

std::string DiskFiles::path(Folder folder, std::string_view name) const {
    if (!staysInFolder(name)) return {};
    switch (folder) {
    case Folder::Resources: return findResource(name);
    case Folder::Documents: return fmt::format("{}/{}", folders_.documents, name);
    case Folder::Temporary: return fmt::format("{}/{}", folders_.temporary, name);
    case Folder::Pictures: return fmt::format("{}/{}", folders_.pictures, name);
    }
    return {};
}

FilePresence DiskFiles::find(Folder folder, std::string_view name) const {
    return findFile(path(folder, name));
}

std::optional<std::string> DiskFiles::read(Folder folder, std::string_view name) const {
    return readFile(path(folder, name));
}

FileResult DiskFiles::write(Folder folder, std::string_view name, std::string_view bytes) {
    if (folder == Folder::Resources) return failure(EROFS);
    const fs::path file = path(folder, name);
    std::error_code ignored; // a folder that could not be made fails the write
    fs::create_directories(file.parent_path(), ignored);
    return writeFile(file, bytes);
}

FileResult DiskFiles::rename(Folder folder, std::string_view from, std::string_view to) {
    if (folder == Folder::Resources) return failure(EROFS);
    const std::string target = path(folder, to);
    if (std::rename(path(folder, from).c_str(), target.c_str()) != 0) return failure(errno);
    flushFolderOf(target);
    return {};
}

bool DiskFiles::remove(Folder folder, std::string_view name) {
    return folder != Folder::Resources && ::unlink(path(folder, name).c_str()) == 0;
}

} // namespace bm
