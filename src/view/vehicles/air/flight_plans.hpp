/// The ways of what flies where it pleases.
#pragma once

#include "view/vehicles/headings.hpp"

#include <vector>

namespace bm {

class Random;

struct Overflight {
    Vec2 start;
    std::vector<TravelLeg> legs;
};

/// From beyond one edge of the map until it is beyond another, or the same.
Overflight planOverflight(Random& random, double timeToFlyOneTile);

/// Out, a hover, and the same legs turned half round: it ends where it began, on the same heading.
std::vector<TravelLeg> planDroneFlight(Random& random, Vec2 start, int heading, int msPerUnit);

} // namespace bm
