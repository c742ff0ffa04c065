/// How the ecology and transport tables begin a row.
#pragma once

#include "view/overlays/citystats/figures/ecology.hpp"
#include "view/overlays/citystats/stats_context.hpp"
#include "view/overlays/citystats/table.hpp"

namespace bm::stats {

/// The name, number, pollution and ecology. If it has a list and affects the air, a tap shows its buildings.
TableRow airTableRow(const StatsContext& context, const std::string& name, const AirRow& row, bool hasList);

} // namespace bm::stats
