/// Who is on which tile, so that a car need only look at its own and the next to see whether its way is free.
#pragma once

#include "base/grid.hpp"
#include "view/vehicles/road/car.hpp"

#include <vector>

namespace bm {

class CarQueues {
public:
    /// Both go by the car's tile: take it out before that changes.
    void add(const Car& car) { buckets_[car.tile].push_back(&car); }
    void remove(const Car& car) { std::erase(buckets_[car.tile], &car); }

    /// The car just ahead of this one, if it is too close to drive on. A hidden car is never held up.
    const Car* findObstacle(const Car& car) const;

private:
    Grid<std::vector<const Car*>> buckets_;
};

} // namespace bm
