/// The game's files: packaged resources, the player's documents and temporary files.
#pragma once

#include "base/cannot_play.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <system_error>

namespace bm {

enum class Folder { Resources, Documents, Temporary, Pictures };

/// A disk that fails to answer has not said that a file is missing, and what is there must not be overwritten.
enum class FilePresence { Missing, Present, Unknown };

/// True when a change to the disk was made.
struct [[nodiscard]] FileResult {
    std::error_code error;

    explicit operator bool() const { return !error; }
    /// Why it was not, in the system's words.
    std::string reason() const { return error.message(); }
};

/// The game cannot start with its documents as they are.
struct CannotUseFolder : CannotPlay {
    explicit CannotUseFolder(const std::string& reason)
        : CannotPlay("the game cannot use its folder. is the disk full or read-only?", reason) {}
};

/// Names are relative to their folder, such as "images/ui.png". Each operation is one step that can fail, so that a
/// test can fail, or die at, any of them.
class Files {
public:
    virtual ~Files() = default;

    /// Where the file is, or would be, on disk.
    virtual std::string path(Folder folder, std::string_view name) const = 0;
    virtual FilePresence find(Folder folder, std::string_view name) const = 0;
    /// The whole file, or nothing if it cannot be read.
    virtual std::optional<std::string> read(Folder folder, std::string_view name) const = 0;

    /// Writes the whole file and flushes it to disk.
    virtual FileResult write(Folder folder, std::string_view name, std::string_view bytes) = 0;
    /// Renames in one step, over any file called `to`.
    virtual FileResult rename(Folder folder, std::string_view from, std::string_view to) = 0;
    virtual bool remove(Folder folder, std::string_view name) = 0;

    /// Whether the game may go on while another thread writes. A run that must be repeatable waits instead.
    virtual bool allowsBackgroundWork() const = 0;

    std::string resourcePath(std::string_view name) const { return path(Folder::Resources, name); }

    /// Writes under the name + "tmp" and renames, so that a reader finds either the old file or the new one.
    FileResult replace(Folder folder, std::string_view name, std::string_view bytes) {
        const std::string temporary = std::string(name) + "tmp";
        const FileResult written = write(folder, temporary, bytes);
        return written ? rename(folder, temporary, name) : written;
    }
};

} // namespace bm
