#include "engine/system/aside_files.hpp"

#include "engine/system/files.hpp"

#include <fmt/core.h>

#include <algorithm>

namespace bm {
namespace {

/// Whether the document would replace something other than a copy of itself.
Presence findOther(const Files& files, std::string_view name, const std::string& aside) {
    if (files.find(Folder::Documents, name) == Presence::Missing) return Presence::Missing;
    const Presence found = files.find(Folder::Documents, aside);
    if (found != Presence::Present) return found;
    const std::optional<std::string> kept = files.read(Folder::Documents, aside);
    return kept && kept == files.read(Folder::Documents, name) ? Presence::Missing : Presence::Present;
}

} // namespace

std::optional<std::string> asideEnding(const Files& files, std::initializer_list<std::string_view> names) {
    for (int number = 1;; ++number) {
        std::string ending = number == 1 ? ".bad" : fmt::format(".{}.bad", number);
        Presence worst = Presence::Missing;
        for (const std::string_view name : names)
            worst = std::max(worst, findOther(files, name, std::string(name) + ending));
        if (worst == Presence::Missing) return ending;
        if (worst == Presence::Unknown) return std::nullopt;
    }
}

} // namespace bm
