/// The nine tabs of the statistics. Each draws the city as it is now into an empty page.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"

namespace bm::stats {

void drawOverviewTab(const StatsContext& context, const Group& page, bool openAtHappiness);
void drawAnalyticsTab(const StatsContext& context, const Group& page);
void drawFinanceTab(const StatsContext& context, const Group& page);
void drawCoverageTab(const StatsContext& context, const Group& page);
void drawEcologyTab(const StatsContext& context, const Group& page);
void drawTradingTab(const StatsContext& context, const Group& page);
void drawUsageTab(const StatsContext& context, const Group& page);
void drawTransportTab(const StatsContext& context, const Group& page);
void drawSixtyDaysTab(const StatsContext& context, const Group& page);

} // namespace bm::stats
