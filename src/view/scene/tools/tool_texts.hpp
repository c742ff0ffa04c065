/// What the banner and its help popup say about each tool.
#pragma once

#include "city/world/screen_state.hpp"

#include <string_view>

namespace bm {

/// English keys.
struct ToolTexts {
    std::string_view heading;
    std::string_view help;
};

/// Empty for a tool that has no banner.
ToolTexts textsOf(Tool tool);

} // namespace bm
