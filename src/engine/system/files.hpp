/// The game's files: packaged resources, the player's documents and temporary files.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace bm {

enum class Folder { Resources, Documents, Temporary, Pictures };

/// Names are relative to their folder, such as "images/ui.png". Each operation is one step that can fail, so that a
/// test can fail, or die at, any of them.
class Files {
public:
    virtual ~Files() = default;

    /// Where the file is, or would be, on disk.
    virtual std::string path(Folder folder, std::string_view name) const = 0;
    virtual bool exists(Folder folder, std::string_view name) const = 0;
    /// The whole file, or nothing if it cannot be read.
    virtual std::optional<std::string> read(Folder folder, std::string_view name) const = 0;

    /// Writes the whole file and flushes it to disk. False if any step of that failed.
    [[nodiscard]] virtual bool write(Folder folder, std::string_view name, std::string_view bytes) = 0;
    /// Renames in one step, over any file called `to`.
    [[nodiscard]] virtual bool rename(Folder folder, std::string_view from, std::string_view to) = 0;
    virtual bool remove(Folder folder, std::string_view name) = 0;

    std::string resourcePath(std::string_view name) const { return path(Folder::Resources, name); }

    /// Writes under the name + "tmp" and renames, so that a reader finds either the old file or the new one.
    [[nodiscard]] bool replace(Folder folder, std::string_view name, std::string_view bytes) {
        const std::string temporary = std::string(name) + "tmp";
        return write(folder, temporary, bytes) && rename(folder, temporary, name);
    }
};

} // namespace bm
