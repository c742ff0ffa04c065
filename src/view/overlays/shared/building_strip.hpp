/// The row of pictures that scrolls along the bottom of the catalogue and the warehouse.
#pragma once

#include "engine/display/group.hpp"
#include "engine/display/scroll_view.hpp"
#include "view/ui/widgets/icons.hpp"

#include <cstddef>
#include <functional>
#include <vector>

namespace bm {

struct StripItem {
    double width = 0;
    /// The group's origin is the middle of the item's place, on the baseline.
    std::function<void(const Group&)> draw;
};

struct StripOptions {
    double shortestGlideMs = 250;
    double longestGlideMs = 4500;
    double slideOutMs = 150;
};

/// Only the items in and near the view exist as display objects, so a list may be of any length.
class BuildingStrip {
public:
    /// `root` is an overlay's. The strip dims the screen, and its chevrons turn the pages.
    BuildingStrip(const Ui& ui, const Group& root, const StripOptions& options = {});
    BuildingStrip(const BuildingStrip&) = delete;
    BuildingStrip& operator=(const BuildingStrip&) = delete;

    /// Offsets are 0 at the start and negative further on.
    void show(std::vector<StripItem> items, double offset = 0);
    /// Slides out, lets `refill` call `show`, and slides back in.
    void slide(std::function<void()> refill) const;
    /// For when what the items show has changed.
    void redraw();

    double offset() const { return scroll_.offset(); }
    void glideToEnd() const;
    /// Puts the item's middle that far from the left edge.
    void scrollToItem(std::size_t item, double inset) const;
    /// Scrolls no further than it must to bring the item well into view. Returns its middle, in the overlay's root.
    Vec2 reveal(std::size_t item) const;
    void setChevronsShown(bool shown) const { chevrons_.setVisible(shown); }

private:
    struct Place {
        StripItem item;
        double x = 0;
        Group drawn;
    };

    Group addPageChevron(ChevronOptions::Direction direction);
    void glide(double direction, bool allTheWay) const;
    void update();

    const Ui& ui_;
    StripOptions options_;
    std::vector<Place> places_;
    Group slider_;
    ScrollView scroll_;
    Group chevrons_;
    Group leftChevron_;
    Group rightChevron_;
    double chevronPressedMs_ = 0;
};

/// A chevron half way up the left or right edge of the screen, named "left" or "right".
Group addEdgeChevron(const Ui& ui, const Group& root, ChevronOptions::Direction direction);
/// The dark bar above a strip, for the heading and the close control.
void addStripTopBar(const Ui& ui, const Group& root);
inline constexpr double stripTopBarHeight = 46;

} // namespace bm
