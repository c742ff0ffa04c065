/// The fixture of the tour of every overlay, tab, tool, popup and mini-game.
#pragma once

#include "play/tour.hpp"
#include "support/local_server.hpp"

#include <optional>
#include <string_view>

namespace bm {

/// A tour may set the stage by hand, but it reaches every screen as a player would.
class GrandTour : public Tour {
protected:
    /// Before the start.
    void goOnline();
    void startInTown(int level = 1);
    void startInMetropolis();

    /// Presses the control, which must lead back to the city.
    void leave(std::string_view control = "#close");
    void escapeToCity();
    /// Presses each in turn, and pictures what it shows under its own name.
    void visitTabs(Controls tabs);
    /// Lets that much time pass, for a screen that takes a while to settle.
    void pictureAfter(double ms, std::string_view name);

    /// Puts up a building for nothing.
    TilePos stand(std::string_view kind, TilePos near);
    TilePos findBuilding(std::string_view kind);
    /// Brings the tile to the middle of the screen, and taps it.
    void select(TilePos tile);

    std::optional<test::LocalServer> server;
};

} // namespace bm
