/// How the ecology and transport tables begin a row.
#pragma once

#include "view/overlays/citystats/figures/ecology.hpp"
#include "view/overlays/citystats/stats_context.hpp"
#include "view/overlays/citystats/table.hpp"

#include <functional>
#include <string>

namespace bm::stats {

/// The name, number, pollution and ecology.
TableRow airTableRow(const StatsContext& context, const std::string& name, const AirRow& row);
/// What a tap on the row does: it lists the buildings. Nothing, if they do not affect the air.
std::function<void()> airListOpener(const StatsContext& context, const std::string& name, const AirRow& row);

} // namespace bm::stats
