/// The advisor's four pages, and what they share. A page's origin is its top left corner.
#pragma once

#include "engine/display/table_view.hpp"
#include "view/overlays/cityadvisor/advice.hpp"
#include "view/ui/theme.hpp"

#include <optional>
#include <string>

namespace bm {

class Overlay;
struct BuildingSpec;
struct SceneContext;

/// It lasts for one showing of the overlay.
struct AdvisorContext {
    SceneContext& scene;
    Overlay& overlay;
    Group root;
    Vec2 pageSize;

    std::optional<BuildingType> categoryFilter; ///< absent for all
    bool cardGate = true;                       ///< closed while a touch may be meant for the category menu
};

/// The red is lightened, to be read on slate.
inline constexpr EnumArray<AdviceTone, Color> toneColors{uiColour1, warningOrange, mix(warningRed, white, 0.22)};

inline constexpr double listMargin = 20;

void buildAdvisorTab(AdvisorContext& context, const Group& page, const Advice& advice);
void buildHistoryTab(AdvisorContext& context, const Group& page);
/// Empties the page first.
void buildBuildingsTab(AdvisorContext& context, const Group& page);
void buildWarningsTab(AdvisorContext& context, const Group& page);

/// A list under its heading, from `left` to `right` and down to the foot of the page, into which it fades.
TableView addHeadedList(const AdvisorContext& context, const Group& page, std::string heading, double left,
                        double right, double headingWidth = 400);
/// The same across the whole page.
TableView addHeadedList(const AdvisorContext& context, const Group& page, std::string heading);

/// A building without its particles, fitted into a box.
Group addThumbnail(const AdvisorContext& context, const Group& parent, const Rect& box, const BuildingSpec& kind);

} // namespace bm
