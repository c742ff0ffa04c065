/// Plays tunes on the General MIDI sound font.
#pragma once

#include "tunes.hpp"
#include "wave.hpp"

namespace bm::sound {

/// The whole band, mixed, at no particular loudness.
Wave record(const Tune& tune);

} // namespace bm::sound
