/// Pills at the top right of a page, which divide it into sub-pages.
#pragma once

#include "view/ui/kit.hpp"

#include <string>
#include <vector>

namespace bm {

/// The height of the band at the top of a page that holds its title and sub-tabs.
inline constexpr double topBandHeight = 56;

struct SubTab {
    std::string label; ///< already translated
    TabPages::Builder build;
};

/// The sub-pages have the page's origin, its top left corner.
TabPages addSubTabs(const Ui& ui, const Group& page, double pageWidth, const std::vector<SubTab>& list,
                    int selected = 0);

} // namespace bm
