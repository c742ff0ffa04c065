#include "view/vehicles/air/flight_plans.hpp"

#include "base/coordinates.hpp"
#include "base/random.hpp"

namespace bm {
namespace {

constexpr int skyMargin = 10;
constexpr TileRect sky{{-skyMargin, -skyMargin}, {maxTilesX + skyMargin, maxTilesY + skyMargin}};
constexpr double hoverMs = 2000;

/// Either wanders from side to side, or circles one way.
class Steering {
public:
    explicit Steering(Random& random) : random_(random) {
        if (random.oneIn(2)) circling_ = eitherWay();
    }

    int after(int heading) { return turnedBy(heading, circling_ != 0 ? circling_ : eitherWay()); }

private:
    int eitherWay() { return random_.oneIn(2) ? -1 : 1; }

    Random& random_;
    int circling_ = 0;
};

struct Entry {
    TilePos tile;
    int heading = 1;
};

Entry drawEntry(Random& random) {
    constexpr int inset = 20;
    switch (random.between(1, 4)) {
    case 1: return {{sky.first.x, random.between(inset, maxTilesY - inset)}, 9};
    case 2: return {{random.between(inset / 2, maxTilesX - inset), sky.first.y}, 13};
    case 3: return {{sky.last.x, random.between(inset, maxTilesY - inset)}, 1};
    default: return {{random.between(inset, maxTilesX - inset), sky.last.y}, 5};
    }
}

/// The shorter way round; half a turn does not pass from 16 to 1.
void turnOnTheSpot(std::vector<TravelLeg>& legs, int heading, double msPerHeading) {
    constexpr int half = headingCount / 2;
    const int difference = heading - legs.back().heading;
    const int step = (difference >= 1 && difference <= half) || difference < -half ? 1 : -1;
    while (legs.back().heading != heading) {
        legs.push_back({legs.back().to, msPerHeading, turnedBy(legs.back().heading, step)});
    }
}

} // namespace

Overflight planOverflight(Random& random, double timeToFlyOneTile) {
    constexpr int firstLegUnits = 20;
    const Entry entry = drawEntry(random);
    const double msPerUnit = 3 * timeToFlyOneTile;
    Steering steering(random);

    Overflight flight{.start = gridToScreenXY(entry.tile)};
    flight.legs.push_back(flightLeg(flight.start, entry.heading, firstLegUnits, msPerUnit));
    while (sky.contains(worldXYToGrid(flight.legs.back().to))) {
        const TravelLeg last = flight.legs.back();
        const int heading = steering.after(last.heading);
        flight.legs.push_back(flightLeg(last.to, heading, 2 * random.between(1, 10), msPerUnit));
    }
    return flight;
}

std::vector<TravelLeg> planDroneFlight(Random& random, Vec2 start, int heading, int msPerUnit) {
    const int legCount = random.between(5, 12);
    const int msPerHeading = msPerUnit / 100;
    Steering steering(random);

    std::vector<TravelLeg> wayOut{flightLeg(start, heading, 1, msPerUnit)};
    while (std::ssize(wayOut) < legCount) {
        const int next = steering.after(wayOut.back().heading);
        wayOut.push_back(flightLeg(wayOut.back().to, next, random.between(2, 4), msPerUnit));
    }

    std::vector<TravelLeg> legs = wayOut;
    const Vec2 farthest = wayOut.back().to;
    legs.push_back({farthest, hoverMs, wayOut.back().heading});
    turnOnTheSpot(legs, reverseOf(heading), msPerHeading);
    for (const TravelLeg& leg : wayOut) legs.push_back({start + (farthest - leg.to), leg.time, reverseOf(leg.heading)});
    turnOnTheSpot(legs, heading, msPerHeading);
    return legs;
}

} // namespace bm
