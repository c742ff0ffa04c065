/// Every achievement, with the stars earned so far. Their rewards are paid by the simulation, not here.
#pragma once

#include "engine/display/table_view.hpp"
#include "view/ui/scenes/overlay.hpp"

namespace bm {

struct City;

class AchievementsOverlay : public Overlay {
public:
    AchievementsOverlay(const SceneSetup& setup, City& city);

private:
    void addOrderSwitch();
    void showList();

    TableView table_;
    Image orderArrow_;
};

} // namespace bm
