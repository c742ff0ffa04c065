/// What must hold whenever the game has come to rest, however the player got it there.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

class Audio;
class DisplayObject;
class Driver;
class Group;

struct Invariant {
    std::string_view name;
    /// Says what is amiss, or nothing. It only looks, so the game goes on as it would have.
    std::string (*findBreach)(Driver&);
};

std::span<const Invariant> invariants();

/// The alpha with which it is drawn, given all that it lies in.
double opacityOf(const DisplayObject& object);
bool showsAnything(const Group& layer);
/// The names of the pieces of music that sound.
std::vector<std::string> tracksPlaying(const Audio& audio);

} // namespace bm
