/// What the running city has to tell the screen, and the two things that it asks of it.
#pragma once

#include "city/simulation/game_message.hpp"
#include "city/simulation/rewards.hpp"

namespace bm {

/// The state has already changed when a call arrives, and every reward has been credited. Within one second of the
/// clock the calls come in the order in which they stand here.
struct SimulationListener {
    virtual ~SimulationListener() = default;

    /// A second of game time has passed, whatever is on show: the time for countdowns and the free-gold button.
    virtual void ticked() {}
    /// A second in which the player's own city runs: the time for the counters and the warehouse badge.
    virtual void liveTicked() {}

    /// False while anything lies over the city. A level waits for it to go.
    virtual bool canOverlay() const { return true; }
    /// Empty the ring, show the level and, outside the tutorial, its popup.
    virtual void levelGained(const LevelReward&) {}
    /// The way through the level, from 0 to 1.
    virtual void levelProgressChanged(double) {}
    /// `totals.demand` is new.
    virtual void demandChanged() {}
    /// Its message has been sent. Flying coins and fireworks are left to do.
    virtual void achievementPaid(const AchievementReward&) {}
    /// A live second with no overlay up and no tool in hand: the time to test the connection.
    virtual void idleTicked() {}

    /// For the message bar, which also writes it to the activity log if it asks for that.
    virtual void showMessage(const GameMessage&) {}
    /// A pleased player has not rated the game yet.
    virtual void askForRating() {}
    /// Everything earned while the game was closed has been collected: the time to save and upload.
    virtual void firstCollectionEnded() {}

    /// After every recalculation: whether the advisor has something to warn of.
    virtual void advisorWarningChanged(bool) {}
    /// At its end: the time to bring in line what follows from the city.
    virtual void cityRecalculated() {}

    // The loading bar of a full recalculation.
    virtual void fullRecalculationBegan() {}
    virtual void fullRecalculationProgressed(double /*fraction*/) {}
    virtual void fullRecalculationEnded() {}
};

} // namespace bm
