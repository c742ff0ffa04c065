#include "view/overlays/citystats/tabs/air_row.hpp"

#include "view/overlays/citystats/building_list_popup.hpp"

namespace bm::stats {

TableRow airTableRow(const StatsContext& context, const std::string& name, const AirRow& row) {
    const CellWriter write(context.ui.language);
    return {{{name}, write.number(row.number), write.balance(-row.pollution), write.balance(row.ecology)}};
}

std::function<void()> airListOpener(const StatsContext& context, const std::string& name, const AirRow& row) {
    if (!row.affectsAir()) return {};
    return [&context, name, list = row.buildings] {
        showBandedBuildingList(context, name, pollutionBands(context.ui.language, list), {BarStyle::Kind::TwoSided});
    };
}

} // namespace bm::stats
