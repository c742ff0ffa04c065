/// A train, and what sets the railway's apart from the subway's.
#pragma once

#include "view/vehicles/vehicle.hpp"
#include "view/vehicles/vehicle_sprite.hpp"

#include <cstdint>
#include <deque>
#include <optional>
#include <vector>

namespace bm {

enum class Railway : std::uint8_t { Surface, Subway };

struct Train : Vehicle {
    /// Somewhere that the engine has been.
    struct TrailRecord {
        Vec2 at;
        const PathPoint* point = nullptr;
    };
    struct Carriage {
        VehicleSprite sprite;
        Vec2 at;
    };

    VehicleSprite engine;
    std::vector<Carriage> carriages;
    std::deque<TrailRecord> trail; ///< One for each update, the newest first. The carriages follow it.

    int canStop = 0;                        ///< The tiles left before it may stop at a station.
    std::optional<int> pause;               ///< It waits behind another.
    std::optional<int> doNotCollisionCheck; ///< The others drive through it.

    bool isInTunnel() const { return point < 1; }

    void hide() {
        engine.hide();
        for (Carriage& carriage : carriages) carriage.sprite.hide();
    }
};

} // namespace bm
