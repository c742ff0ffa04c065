/// The centre lines that cross a tile. Points are measured from the tile's centre.
#pragma once

#include "core/painting.hpp"
#include "kit/solids.hpp"

#include <cmath>
#include <vector>

namespace bm::baker {

constexpr double halfTile = tileMetres / 2;
constexpr const char* texturesFolder = "images/assets/textures/";

/// Sides are counted clockwise: 0 up (-y), 1 right (+x), 2 down (+y), 3 left (-x).
constexpr int sideCount = 4;
constexpr int turned(int side, int quarters) {
    return (side + quarters) % sideCount;
}

/// The point as it would lie if the tile were turned until `side` is up.
Vec3 seenFrom(int side, Vec3 point);
/// The reverse of `seenFrom`.
Vec3 placedAt(int side, Vec3 point);

/// A place beside a track. `along` runs from 0 to 10 over the tile, whatever the track's true length.
struct TrackPlace {
    double along, across;
};

struct Track {
    /// A bend and a diagonal lead to the next side clockwise; a stub ends at the centre.
    enum class Form { Stub, Straight, Bend, Diagonal };

    int from;
    Form form;

    /// Every form has the same cross-section at the tile's edge, so a diagonal is narrower than its `across` says.
    TrackPlace placeOf(Vec3 point) const;
    Vec3 pointAt(TrackPlace place, double z = 0) const;
    /// The line at a fixed distance from the centre line.
    Points line(double across, double z = 0, double from = 0, double to = tileMetres) const;
    double end() const { return form == Form::Stub ? halfTile : tileMetres; }
};

/// Which of a piece's look-alikes it is (0 for the plain one), and its tracks.
struct Layout {
    std::vector<Track> tracks;
    int variant = 0;

    /// Where the point lies beside the nearest track.
    TrackPlace nearest(Vec3 point) const;
    double distance(Vec3 point) const { return std::abs(nearest(point).across); }
    bool isJunction() const { return tracks.size() > 1; }
};

/// Whether the arms of a junction meet at right angles, or have a bend between each two.
enum class Junctions { Square, Turnouts };

constexpr int layoutPieces = 29;
/// Pieces 1 to 29, which paths, the hyperloop and the subway share.
Layout layoutOf(int piece, Junctions junctions);

/// Pulls a cross-section, given as (across, 0, z), along a track.
void sweep(Model& model, const Track& track, const Points& section, const Material& material, double from, double to);

} // namespace bm::baker
