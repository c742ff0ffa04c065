/// A port's ship: it rests, sails out, comes home, pays, and rests again.
#pragma once

#include "view/vehicles/free_mover.hpp"
#include "view/vehicles/particle_trail.hpp"
#include "view/vehicles/vehicle_sprite.hpp"
#include "view/vehicles/water/voyage.hpp"

namespace bm {

class Ship : public FreeMover {
public:
    /// It waits `delayMs` before each voyage. One that cannot get out stays in port for good.
    Ship(const TrafficContext& traffic, const Port& port, const Berth& berth, double delayMs);

    const Port& port() const { return port_; }
    bool carriesPassengers() const { return berth_.kind == ShipKind::Ferry; }

private:
    void face(int heading) override { hull_.setPicture(livery_.facing(heading)); }
    void sailAfter(double ms);
    void sail();
    void dock();

    Port port_;
    Berth berth_;
    double delayMs_;
    Livery livery_;
    Image hull_;
    ParticleTrail wake_;
    Task underWay_;
};

} // namespace bm
