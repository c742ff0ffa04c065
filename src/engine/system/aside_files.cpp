#include "engine/system/aside_files.hpp"

#include "engine/system/files.hpp"

#include <fmt/core.h>

#include <algorithm>

namespace bm {
namespace {

/// Whether the document would replace something other than a copy of itself.
FilePresence findOther(const Files& files, std::string_view name, const std::string& aside) {
    if (files.find(Folder::Documents, name) == FilePresence::Missing) return FilePresence::Missing;
    const FilePresence found = files.find(Folder::Documents, aside);
    if (found != FilePresence::Present) return found;
    const std::optional<std::string> kept = files.read(Folder::Documents, aside);
    return kept && kept == files.read(Folder::Documents, name) ? FilePresence::Missing : FilePresence::Present;
}

} // namespace

std::optional<std::string> asideEnding(const Files& files, std::initializer_list<std::string_view> names) {
    for (int number = 1;; ++number) {
        std::string ending = number == 1 ? ".bad" : fmt::format(".{}.bad", number);
        FilePresence worst = FilePresence::Missing;
        for (const std::string_view name : names)
            worst = std::max(worst, findOther(files, name, std::string(name) + ending));
        if (worst == FilePresence::Missing) return ending;
        if (worst == FilePresence::Unknown) return std::nullopt;
    }
}

} // namespace bm
