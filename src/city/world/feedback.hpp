/// What the rules have to say to the player's eyes and ears.
#pragma once

#include "base/tile_pos.hpp"

#include <string>

namespace bm {

/// The effect sounds. Each is the file "audio/<name>.mp3".
enum class Sound { Firework, Collect, Place, Build, Remove, Extinguish, Warning, Thunder, Count };

struct Feedback {
    virtual ~Feedback() = default;

    virtual void play(Sound) {}

    /// Lets a text, already translated, rise and fade over a tile.
    virtual void animateText(TilePos, const std::string& /*text*/) {}

    /// Whether the building anchored here is drawn and in view. Income is announced only where it can be seen.
    virtual bool isShowing(TilePos) const { return false; }
};

} // namespace bm
