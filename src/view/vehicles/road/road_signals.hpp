/// The traffic lights, and the tolls and fares. Both keep time in the cars' frames, and outlast any one set of cars.
#pragma once

#include "view/vehicles/road/car.hpp"
#include "view/vehicles/traffic_context.hpp"

#include <vector>

namespace bm {

/// All the lights of the city change together.
class TrafficLights {
public:
    explicit TrafficLights(const TrafficContext& traffic) : traffic_(traffic) {}

    /// Finds the lights anew, and gives the green to the traffic along x.
    void rebuild();
    void tick();

    /// For a car that arrives on the tile in that direction.
    bool isRed(TilePos at, Side entry) const;
    /// The frames until the lights have changed and the crossing on that tile has had time to clear.
    int waitAt(TilePos at) const;

    /// A highway's crossing takes this long to clear.
    static constexpr int longClearance = 120;

private:
    void show() const;

    const TrafficContext& traffic_;
    std::vector<TilePos> lights_;
    int counter_ = 0;
    bool isGreenAlongY_ = false;
};

class TollsAndFares {
public:
    explicit TollsAndFares(const TrafficContext& traffic) : traffic_(traffic) {}

    /// The car has come onto the tile.
    void charge(const Car& car, TilePos at);
    /// After a change to the map no toll rests.
    void openTolls() { restingTolls_.clear(); }
    /// Opens the tolls that have rested, and pays what is due.
    void tick();

private:
    struct RestingToll {
        TilePos at;
        int framesLeft = 0;
    };
    struct Reward {
        TilePos at;
        Earner kind;
        double dueMs = 0;
    };

    const TrafficContext& traffic_;
    std::vector<RestingToll> restingTolls_;
    std::vector<Reward> pending_;
};

struct RoadSignals {
    explicit RoadSignals(const TrafficContext& traffic) : lights(traffic), takings(traffic) {}

    TrafficLights lights;
    TollsAndFares takings;
};

} // namespace bm
