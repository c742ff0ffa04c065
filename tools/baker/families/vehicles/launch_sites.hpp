/// Where the game shows rockets and balloons, for their frames and for the pads that they stand on.
#pragma once

#include "core/canvas.hpp"
#include "families/vehicles/rockets.hpp"

namespace bm::baker {

struct Rocket {
    const char* code; ///< of its launch pad, and the name of its frame
    void (*build)(Model&);
    double right, down; ///< the centre of its frame, in screen units from the centre of the pad's front tile
};

constexpr Rocket rockets[] = {
    {"m65", moonRocket, -0.25, -139.5}, {"m66", shuttle, -1, -133}, {"m67", starship, -1, -133.5}};
/// The ground under the rocket, in the same units.
constexpr double launchPointDown = -50;

struct Balloon {
    const char* frame;
    Hex first, second;
    double right, down; ///< the centre of its frame at the balloon port
};

constexpr Balloon balloons[] = {{"balloon1", 0xe03a2e, 0xf7c83a, -2.25, -120.25},
                                {"balloon3", 0x2a84d8, 0xf6f6f2, -78.5, -84.25}};
/// Screen units from the centre of a balloon's frame down to the ground.
constexpr double balloonDrop = 25;

} // namespace bm::baker
