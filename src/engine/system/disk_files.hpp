/// The game's files on a real disk.
#pragma once

#include "engine/system/files.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct DiskFolders {
    std::vector<std::string> resources; ///< searched in order
    std::string documents;
    std::string temporary;
    std::string pictures;
};

/// Where the resources lie, found from the running program: in an installed game or in the build tree.
std::vector<std::string> findResourceFolders();

/// Folders that all lie within `documents`, resources aside.
DiskFolders foldersWithin(const std::string& documents);

/// The user's usual folders; `documents` is used in place of the usual one unless it is empty.
DiskFolders desktopFolders(const std::string& documents);

/// A name that could lead out of its folder names no file: its path is empty and every operation on it fails.
class DiskFiles final : public Files {
public:
    /// Makes the documents and temporary folders, private to the user. Throws `CannotUseFolder` if it cannot.
    explicit DiskFiles(DiskFolders folders);

    std::string path(Folder folder, std::string_view name) const override;
    FilePresence find(Folder folder, std::string_view name) const override;
    std::optional<std::string> read(Folder folder, std::string_view name) const override;
    FileResult write(Folder folder, std::string_view name, std::string_view bytes) override;
    FileResult rename(Folder folder, std::string_view from, std::string_view to) override;
    bool remove(Folder folder, std::string_view name) override;
    bool allowsBackgroundWork() const override { return true; }

private:
    std::string findResource(std::string_view name) const;

    DiskFolders folders_;
};

} // namespace bm
