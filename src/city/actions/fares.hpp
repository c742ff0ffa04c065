/// What the vehicles earn when they arrive.
#pragma once

#include "base/tile_pos.hpp"

#include <optional>

namespace bm {

struct City;

enum class Earner { Car, Bus, Train, Subway, Ship, Aeroplane, Drone, Count };

class Fares {
public:
    /// Returns the money paid. There is none in a visited city, nor where `Feedback::isShowing` is false.
    std::optional<int> collect(City& city, TilePos at, Earner vehicle);

private:
    std::optional<int> rewardMultiple_; ///< Fixed by the level at the run's first fare.
};

} // namespace bm
