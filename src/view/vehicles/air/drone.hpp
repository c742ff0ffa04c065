/// A drone: it bobs on its pad, flies a loop, lands, pays, and rests again.
#pragma once

#include "view/vehicles/free_mover.hpp"
#include "view/vehicles/vehicle_sprite.hpp"

#include <cstdint>
#include <functional>
#include <vector>

namespace bm {

struct DronePad {
    Vec2 at; ///< In map units.
    int heading = 1;
};

/// The drones that a port is given after an edit hover a little higher than those that it starts with.
enum class Hover : std::uint8_t { Low, High };

std::vector<DronePad> dronePads(const Port& port, Hover hover);

class Drone : public FreeMover {
public:
    Drone(const TrafficContext& traffic, const Port& port, const DronePad& pad);
    ~Drone() override { shadow_.remove(); }

    const Port& port() const { return port_; }

private:
    void face(int heading) override;
    void sortOntoPort();
    void rest();
    void wobble(double by);
    void takeOff();
    void fly();
    void land();
    /// Up or down, in a time of its own choosing, which it returns.
    double changeHeight(double y, double scale, std::function<void()> then) const;

    Port port_;
    DronePad pad_;
    int msPerUnit_;
    double flightHeight_;
    Livery livery_;
    Image drone_;
    Image shadow_;
    Task following_;
};

} // namespace bm
