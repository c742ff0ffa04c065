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
    explicit BoatManager(const TrafficContext& traffic);

    /// Those of these marinas go, and the newcomers set out. The others cruise on.
    void changeShift(const std::vector<Duty>& gone, const std::vector<VehicleSpawn>& newcomers);

    const Fleet<Speedboat>& boats() const { return boats_; }

private:
    void add(const VehicleSpawn& spawn);
    Piece shapeAt(TilePos at) const { return traffic_.map.getTileStats(at).waterTile; }
    bool pickRoute(Speedboat& boat, TilePos tile, Side entry) const;
    bool putOn(Speedboat& boat, TilePos tile) const;
    void leaveTile(Speedboat& boat) const;

    void advance() override;
    void draw(Speedboat& boat) const;

    Fleet<Speedboat> boats_;
};

} // namespace bm
