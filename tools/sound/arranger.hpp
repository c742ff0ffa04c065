/// Works a tune out into the notes that each player plays.
#pragma once

#include "tunes.hpp"

#include <map>
#include <vector>

namespace bm::sound {

enum class Player { Lead, Second, Chords, Bass, Pad, Drums };

struct Note {
    double start; ///< In seconds, like the length.
    double length;
    int key;
    int velocity;
};

using Score = std::map<Player, std::vector<Note>>;

/// Throws if the tune's notation is faulty.
Score arrange(const Tune& tune);

} // namespace bm::sound
