/// How the player is told of the device that holds a newer save.
#pragma once

#include <string>
#include <string_view>

namespace bm {

/// "iPad", "Android 13" and the like; empty for a computer.
std::string deviceFamily(std::string_view model);

/// "Sat Dec 26 10:48:22 2026" becomes "26 dec 2026, 10:48". Anything else comes back as it is.
std::string friendlyDate(std::string_view date, std::string_view language);

} // namespace bm
