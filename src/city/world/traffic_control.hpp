/// All that the rules, the tools and the loader ask of the things that move about the city.
#pragma once

#include "base/tile_pos.hpp"

namespace bm {

/// "Enable" makes a kind of traffic and "disable" destroys it; "stop" hides and pauses it for the length of an edit
/// and "start" resumes it on the changed map. Nothing is made or resumed while animations are switched off.
struct TrafficControl {
    virtual ~TrafficControl() = default;

    virtual void enableAllAnimations() {}
    virtual void disableAllAnimations() {}
    /// All stands still while the game is put away; resuming moves only what moved before.
    virtual void suspend() {}
    virtual void resume() {}

    /// The weather has been switched on, or off.
    virtual void addClouds() {}
    virtual void removeClouds() {}

    /// The transport marks of the tile statistics are new: subway, trains, pedestrians and cars follow, in that order.
    virtual void updateMap() {}

    /// The pedestrians start and stop with the cars.
    virtual void startCars() {}
    virtual void stopCars() {}

    virtual void startPeople() {}
    virtual void stopPeople() {}

    virtual void startTrains() {}
    virtual void stopTrains() {}

    /// Its trains run even when all else has been disabled.
    virtual void enableSubway() {}
    virtual void disableSubway() {}

    /// The speedboats of every marina and the ships of every port.
    virtual void enableBoats() {}
    /// The speedboats alone; ships under way sail on.
    virtual void enableSpeedboats() {}
    /// Those of the one port anchored here.
    virtual void enableBoatsAt(TilePos) {}
    virtual void disableBoats() {}

    // Each brings its vehicles in line with the ports or runways now on the map.
    virtual void checkBoats() {}
    virtual void checkAeroplanes() {}
    virtual void checkDrones() {}
};

} // namespace bm
