/// The city's statistics, in nine tabs. Only trading changes anything.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {

class CityStorage;
class Simulation;

class CityStatsOverlay : public Overlay {
public:
    CityStatsOverlay(const SceneSetup& setup, const screens::CityStats& request, City& city, MapArt& art,
                     Simulation& simulation, CityStorage& storage);

private:
    std::vector<OverlayTab> tabList(bool openAtHappiness) const;
    void confirmTrade(Resource resource, double selling, double buying);

    Simulation& simulation_;
    CityStorage& storage_;
    stats::StatsContext context_;
};

} // namespace bm
