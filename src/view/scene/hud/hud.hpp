/// The controls that stand over the map: the top bar, the bottom bar with its menus, and the reward buttons.
#pragma once

#include "view/scene/hud/bottom_bar.hpp"
#include "view/scene/hud/side_column.hpp"
#include "view/scene/hud/top_bar.hpp"
#include "view/scene/hud/visiting_bar.hpp"

namespace bm {

class Hud {
public:
    explicit Hud(SceneContext& scene);

    /// At once without a time. A fade under way is called off.
    void fadeBottomBar(double alpha, double ms = 0);

    /// Shows whatever follows from the city and its level: stars, badges, and the buttons that come and go.
    void followCity();
    /// Writes the figures and the eye tool's label anew.
    void updateOnLanguageChange();

    /// Slides both bars off the screen, and leaves a control that brings them back.
    void slideAway();

    // The bottom bar comes first, so that the top bar is drawn over it.
    BottomBar bottom;
    SideColumn side;
    TopBar top;

private:
    void makeWay(double ms);
    void comeBack(double ms);
    void fadeTopBar(double alpha, double ms);
    void slideBack();
    void followScreen() const;
    double topY() const;
    double bottomY() const;

    SceneContext& scene_;
    VisitingBar visitingBar_;
    Group corner_;         ///< It fades with the top bar.
    Group restoreControl_; ///< There, in the corner, while the bars are away.
    Scope slide_;
    Scope scope_;
};

} // namespace bm
