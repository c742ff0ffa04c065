#include "view/overlays/citystats/tabs/air_row.hpp"

#include "view/overlays/citystats/building_list_popup.hpp"

namespace bm::stats {

TableRow airTableRow(const StatsContext& context, const std::string& name, const AirRow& row, bool hasList) {
    const CellWriter write(context.ui.language);
    TableRow shown{{{name}, write.number(row.number), write.balance(-row.pollution), write.balance(row.ecology)}};
    if (hasList && row.affectsAir()) {
        shown.onTap = [&context, name, list = row.buildings] {
            showBandedBuildingList(context, name, pollutionBands(context.ui.language, list),
                                   {BarStyle::Kind::TwoSided});
        };
    }
    return shown;
}

} // namespace bm::stats
