/// The card on which the advisor introduces a kind of building, and offers to show it.
#pragma once

#include "view/overlays/cityadvisor/advisor_tabs.hpp"

#include <string>

namespace bm {

/// An unseen area, named after the kind, that opens its card. A `cost` is shown in place of the present price.
void addCardLink(AdvisorContext& context, const Group& parent, const Rect& area, const BuildingSpec& kind,
                 std::string cost = {});

} // namespace bm
