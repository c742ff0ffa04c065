/// Every achievement, with the stars earned so far. Their rewards are paid by the simulation, not here.
#pragma once

#include "engine/display/table_view.hpp"
#include "view/ui/scenes/overlay.hpp"

namespace bm {

class AchievementsOverlay : public Overlay {
public:
    explicit AchievementsOverlay(const SceneSetup& setup);

private:
    void addOrderSwitch();
    void showList();

    TableView table_;
    Image orderArrow_;
};

} // namespace bm
