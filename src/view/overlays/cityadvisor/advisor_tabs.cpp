#include "view/overlays/cityadvisor/advisor_tabs.hpp"

#include "view/overlays/shared/card_parts.hpp"
#include "view/overlays/shared/list_parts.hpp"
#include "view/overlays/shared/sub_tabs.hpp"
#include "view/scene/core/scene_context.hpp"

namespace bm {
namespace {

/// Keeps a list off the panel's frame.
constexpr double frameWidth = 6;

} // namespace

TableView addHeadedList(const AdvisorContext& context, const Group& page, std::string heading, double left,
                        double right, double headingWidth) {
    addSectionHeading(context.scene.ui, page, std::move(heading), {left, topBandHeight / 2 + 2}, headingWidth);
    const Rect area{left, topBandHeight, right, context.pageSize.y - frameWidth};
    TableView table(page, area.centre(), area.size());
    addBottomFade(page, area);
    return table;
}

TableView addHeadedList(const AdvisorContext& context, const Group& page, std::string heading) {
    return addHeadedList(context, page, std::move(heading), listMargin, context.pageSize.x - listMargin);
}

Group addThumbnail(const AdvisorContext& context, const Group& parent, const Rect& box, const BuildingSpec& kind) {
    return addFittedBuilding(context.scene.art, parent, box, kind, {.noEmitter = true});
}

} // namespace bm
