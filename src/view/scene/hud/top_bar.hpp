/// The level ring, the demand bars, the city's figures and the purse, along the top of the screen.
#pragma once

#include "city/storage/storage_listener.hpp"
#include "view/render/progress_ring.hpp"
#include "view/scene/controls/scene_widgets.hpp"
#include "view/ui/widgets/text.hpp"

#include <array>
#include <cstdint>

namespace bm {

struct SceneContext;

class TopBar {
public:
    explicit TopBar(SceneContext& scene);

    const Group& group() const { return group_; }

    /// Once a live second: money, gold and population count towards their values.
    void updateFigures();
    /// Eases the ring to that share of the level.
    void showLevelProgress(double progress, double ms = 1000) const;
    void showDemand() const;
    void showSaveIcon(SaveIcon icon) const;
    /// Adds to the badge on the ring; 0 hides it.
    void showNewVisits(std::int64_t count);

    /// The last level is a star.
    void showLevel() const;
    /// Writes the figures at once, as when their separators have changed.
    void rewriteFigures();

    /// Keeps the two ends at the screen's edges.
    void followScreen() const;

private:
    void addLevelRing();
    void addDemandPlate();
    void addMoneyPlate();
    void countTo(const NumberText& text, std::int64_t value) const;

    SceneContext& scene_;
    Group group_;
    Group left_;
    Group right_;

    ProgressRing ring_;
    NumberText level_;
    Image star_;
    CountBadge visitsBadge_;
    std::int64_t newVisits_ = 0;

    std::array<Shape, 3> demandBars_;
    NumberText population_;
    NumberText happiness_;
    NumberText gold_;
    NumberText money_;
    Image saveIcon_;
    Image uploadIcon_;
    Scope counting_;
};

} // namespace bm
