/// Aeroplanes: those that pass over the city, and those that land in it.
#pragma once

#include "view/vehicles/air/low_flight_depth.hpp"
#include "view/vehicles/free_mover.hpp"
#include "view/vehicles/particle_trail.hpp"
#include "view/vehicles/vehicle_sprite.hpp"

#include <set>

namespace bm {

/// The plane, its contrail and its shadow.
class Aeroplane : public FreeMover {
protected:
    Aeroplane(const TrafficContext& traffic, const Livery& livery);

    void face(int frame) override;
    /// Fades in at cruising height above that point.
    void appearAt(Vec2 point);
    /// The time to fly one tile, which is another on every flight.
    double drawPace() const { return traffic_.random.between(500, 700); }

    Livery livery_;
    Image shadow_;
    Group aloft_; ///< Its y is the plane's height.
    Image plane_;
    ParticleTrail contrail_;

private:
    Livery shadowLivery_;
};

/// Crosses the map, and then comes in again from somewhere else.
class OverflyingPlane : public Aeroplane {
public:
    explicit OverflyingPlane(const TrafficContext& traffic);

private:
    void fly();
};

/// Lands, pays, waits and leaves, and then comes in to any runway that is free.
class RunwayPlane : public Aeroplane {
public:
    /// It claims the runway in `basesInUse`, which all of them share, and waits `delayMs` before each approach.
    RunwayPlane(const TrafficContext& traffic, std::set<TilePos>& basesInUse, const Runway& runway, double delayMs);
    ~RunwayPlane() override { release(); }

    /// The centre of its runway.
    TilePos base() const { return runway_.centre; }
    /// It found no free runway, and is no more.
    bool isGone() const { return !graphic_.alive(); }

private:
    void approach(const Runway& runway);
    void release();

    void flyIn();
    void descend();
    void rollOut();
    void park();
    void takeOff();
    void climb();
    void flyOut();
    void chooseNextRunway();

    Side heading() const;
    /// On the runway's axis, so many tiles beyond its centre in the direction of flight.
    Vec2 pointAt(int tilesAlong) const;
    /// From the runway's centre to where planes come from, or go to, beyond the edge of the map.
    int tilesToSky(Side side) const;
    /// From the runway's centre to the start of the descent or the end of the climb.
    int glidePath() const;
    double timeToLand() const;
    double timeToTaxi() const;
    double bank() const;

    void moveTo(Vec2 point, double time, Easing easing, void (RunwayPlane::*next)());
    void tweenPictures(const TweenGoal& goal, const Timing& timing) const;
    void flyAmongBuildings();

    std::set<TilePos>& basesInUse_;
    Runway runway_;
    bool holdsRunway_ = false;
    double delayMs_;
    double timeToFlyOneTile_ = 0;
    LowFlightDepth depth_;
    Task sorting_;
};

} // namespace bm
