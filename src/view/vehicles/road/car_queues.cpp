#include "view/vehicles/road/car_queues.hpp"

#include "view/vehicles/countdown.hpp"

namespace bm {
namespace {

/// The point ahead of a car at which it feels for others, by heading.
constexpr Vec2 probeOffsets[headingCount] = {
    {-24, -12}, {-12, -20}, {0, -21}, {12, -20}, {24, -12}, {28, -10}, {30, 0},  {28, 10},
    {24, 12},   {12, 20},   {0, 21},  {-12, 20}, {-24, 12}, {-28, 10}, {-30, 0}, {-28, -10},
};
constexpr double smallProbeScale = 0.4;
constexpr double largeProbeScale = 0.5;
constexpr double obstacleReach = 4;

/// Where two lanes merge into one, each must mind the other.
bool sharesLane(const Car& car, const Car& other) {
    return !car.lane || car.lane == other.lane || transitions.contains(car.piece);
}

} // namespace

const Car* CarQueues::findObstacle(const Car& car) const {
    if (!car.sprite.isShown()) return nullptr;

    const int frame = car.pathPoint().frame;
    const Vec2 probe = car.at + probeOffsets[frame - 1] * (car.isLarge() ? largeProbeScale : smallProbeScale);
    const auto isInTheWay = [&](const Car& other) {
        return &other != &car && touches(probe, other.at, obstacleReach) && !other.doNotCollisionCheck &&
               sharesLane(car, other);
    };

    for (const Car* other : buckets_[car.tile]) {
        if (other->roadType == car.roadType && isInTheWay(*other)) return other;
    }
    const TilePos next = clampToMap(car.nextTile());
    if (next == car.tile) return nullptr;

    // At the foot of a ramp, the car ahead is on the other layer already.
    for (const Car* other : buckets_[next]) {
        if (isInTheWay(*other) && (other->roadType == car.roadType || other->pathPoint().frame == frame)) return other;
    }
    return nullptr;
}

} // namespace bm
