/// The nine tabs of the statistics. Each draws the city as it is now into an empty page.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"

namespace bm::stats {

void buildOverviewTab(const StatsContext& context, const Group& page, bool openAtHappiness);
void buildAnalyticsTab(const StatsContext& context, const Group& page);
void buildFinanceTab(const StatsContext& context, const Group& page);
void buildCoverageTab(const StatsContext& context, const Group& page);
void buildEcologyTab(const StatsContext& context, const Group& page);
void buildTradingTab(const StatsContext& context, const Group& page);
void buildUsageTab(const StatsContext& context, const Group& page);
void buildTransportTab(const StatsContext& context, const Group& page);
void buildSixtyDaysTab(const StatsContext& context, const Group& page);

} // namespace bm::stats
