/// The dialog in which the player sets how much of a resource to sell, and how much to buy.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"

namespace bm::stats {

void showTradeDialog(const StatsContext& context, Resource resource);

} // namespace bm::stats
