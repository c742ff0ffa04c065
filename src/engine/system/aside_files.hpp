/// The names under which damaged documents are kept: "config.bad", then "config.2.bad" and so on.
#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

class Files;

/// The first ending that each of these documents can take without replacing anything but an identical copy of itself.
/// Documents that belong together so get the same number. Nothing when the disk does not say which names are free.
std::optional<std::string> asideEnding(const Files& files, std::initializer_list<std::string_view> names);

} // namespace bm
