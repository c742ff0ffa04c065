#include "engine/system/aside_files.hpp"

#include "engine/system/files.hpp"

#include <fmt/core.h>

#include <algorithm>

namespace bm {

std::string asideEnding(const Files& files, std::initializer_list<std::string_view> names) {
    for (int number = 1;; ++number) {
        std::string ending = number == 1 ? ".bad" : fmt::format(".{}.bad", number);
        const auto isTaken = [&](std::string_view name) {
            const std::string aside = std::string(name) + ending;
            if (!files.exists(Folder::Documents, name) || !files.exists(Folder::Documents, aside)) return false;
            const std::optional<std::string> kept = files.read(Folder::Documents, aside);
            return !kept || kept != files.read(Folder::Documents, name);
        };
        if (std::ranges::none_of(names, isTaken)) return ending;
    }
}

} // namespace bm
