/// Cruises the speedboats over the water.
#pragma once

#include "view/vehicles/particle_trail.hpp"
#include "view/vehicles/traffic_manager.hpp"
#include "view/vehicles/vehicle_sprite.hpp"

#include <vector>

namespace bm {

struct Speedboat : Vehicle {
    VehicleSprite sprite;
    ParticleTrail wake; ///< Like the sprite, only while it is shown.
};

class BoatManager : public TrafficManager {
public:
    BoatManager(const TrafficContext& traffic, const std::vector<VehicleSpawn>& spawns);

    const Fleet<Speedboat>& boats() const { return boats_; }

private:
    Piece shapeAt(TilePos at) const { return traffic_.map.getTileStats(at).waterTile; }
    bool pickRoute(Speedboat& boat, TilePos tile, Side entry) const;
    bool putOn(Speedboat& boat, TilePos tile) const;
    void leaveTile(Speedboat& boat) const;

    void advance() override;
    void draw(Speedboat& boat) const;

    Fleet<Speedboat> boats_;
};

} // namespace bm
