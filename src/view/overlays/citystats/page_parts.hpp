/// The pieces that several tabs have in common: titles, the room for a table, and small pop-ups.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"
#include "view/overlays/shared/sub_tabs.hpp"

#include <string>
#include <vector>

namespace bm::stats {

Label addTitle(const Ui& ui, const Group& page, std::string text, Vec2 at, double width, Align align = Align::Left);

/// All of the page inside its frame.
Rect wholePage(const StatsContext& context);
/// For a table on the left of the page, and the pie beside it.
Rect tableBesidePie(const StatsContext& context);
Vec2 pieBesideTable(const StatsContext& context);

/// A building, as large as fits the box, standing on the middle of the box's bottom edge.
Group addBuildingPicture(MapArt& art, const Group& parent, const BuildingSpec& kind, Vec2 foot, Vec2 box);

/// A dark pop-up with a "CLOSE" button, which a touch anywhere else closes too.
Popup showExplanation(const StatsContext& context, std::string title, Vec2 size);

struct Bullet {
    std::string text;
    Color color = uiColour1;
};

/// An explanation that is a list of points.
void showBullets(const StatsContext& context, std::string title, double width, const std::vector<Bullet>& bullets);

} // namespace bm::stats
