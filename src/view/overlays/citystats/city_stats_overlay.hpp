/// The city's statistics, in nine tabs. Only trading changes anything.
#pragma once

#include "view/overlays/citystats/stats_context.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <vector>

namespace bm {

struct SceneContext;

class CityStatsOverlay : public Overlay {
public:
    CityStatsOverlay(const SceneSetup& setup, const screens::CityStats& request);

private:
    std::vector<OverlayTab> listTabs(screens::CityStats::Show showWhat) const;
    void onTabShown(int tab);
    void confirmTrade(Resource resource, double selling, double buying);

    SceneContext& scene_;
    stats::StatsContext context_;
    bool isTradingStale_ = false; ///< It was drawn before the last trade had been worked into the totals.
};

} // namespace bm
