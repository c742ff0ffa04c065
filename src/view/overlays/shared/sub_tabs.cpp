#include "view/overlays/shared/sub_tabs.hpp"

namespace bm {

TabPages addSubTabs(const Ui& ui, const Group& page, double pageWidth, const std::vector<SubTab>& list, int selected) {
    constexpr double pillWidth = 140;
    constexpr double gap = 12;
    const double width = static_cast<double>(list.size()) * (pillWidth + gap) - gap;
    TabStripOptions strip{.at = {pageWidth - 18 - width / 2, topBandHeight / 2 + 3},
                          .width = width,
                          .height = 34,
                          .fontSize = 13,
                          .isTabStrip = false,
                          .gap = gap,
                          .selected = selected};

    TabPages subPages(page);
    for (const SubTab& tab : list) {
        strip.tabs.push_back({.text = tab.label});
        subPages.add(tab.build);
    }
    TabStrip(ui, page, strip).onSelect([subPages](int tab) { subPages.show(tab); });
    subPages.show(selected);
    return subPages;
}

} // namespace bm
