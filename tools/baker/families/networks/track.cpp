/*
 * Turns piece numbers into the tracks that cross a tile, and converts between points and places
 * beside a track. The formulas assume a track that enters from the upper side: placeOf turns the
 * point that way first and pointAt turns its result back, so one formula per form serves four
 * directions. layoutOf picks the tracks, nearest measures against them, and sweep draws along one
 * of them through line and pointAt.
 */
#include "families/networks/track.hpp"

#include <cstddef>

namespace bm::baker {
namespace {

using enum Track::Form;

constexpr Vec3 bendCentre{halfTile, -halfTile};
constexpr int stepsPerTile = 16;

/// The closed side of each T from 11 to 22.
constexpr int closedSides[] = {2, 3, 0, 1, 0, 0, 2, 2, 1, 1, 3, 3};

// Piece 11 has side 2 closed, so its stem is 0 and its straight runs from 3 to 1; with turnouts,
// the bends lead from 3 to 0 and from 0 to 1. From 15 on, odd pieces are variant 1 and even ones
// 2.
Layout tee(int piece, Junctions junctions) {
    const int closed = closedSides[piece - 11], stem = turned(closed, 2);
    Layout layout{{{turned(closed, 1), Straight}}, piece < 15 ? 0 : 2 - piece % 2};
    if (junctions == Junctions::Turnouts)
        layout.tracks.insert(layout.tracks.end(), {{turned(closed, 1), Bend}, {stem, Bend}});
    else
        layout.tracks.push_back({stem, Stub});
    return layout;
}

} // namespace

Vec3 seenFrom(int side, Vec3 point) {
    for (int i = 0; i < side; ++i) point = {point.y, -point.x, point.z};
    return point;
}

Vec3 placedAt(int side, Vec3 point) {
    return seenFrom((sideCount - side) % sideCount, point);
}

TrackPlace Track::placeOf(Vec3 point) const {
    const auto [x, y, z] = seenFrom(from, point);
    switch (form) {
    case Stub: return y > 0 ? TrackPlace{halfTile, std::hypot(x, y)} : TrackPlace{y + halfTile, x};
    case Straight: return {y + halfTile, x};
    case Diagonal: return {x + y + halfTile, x - y - halfTile};
    default: {
        const Vec3 spoke = Vec3{x, y} - bendCentre;
        // The angle is 0 on the upper edge and a quarter turn on the right one; across grows
        // towards the corner.
        return {std::atan2(spoke.y, -spoke.x) / (pi / 2) * tileMetres, halfTile - length(spoke)};
    }
    }
}

Vec3 Track::pointAt(TrackPlace place, double z) const {
    const auto [along, across] = place;
    const double share = along / tileMetres;
    switch (form) {
    case Bend: return placedAt(from, bendCentre + polar(halfTile - across, 180 - 90 * share, z));
    // Both ends lie on the tile's edges: at share 0, an across of 1 gives (1, -5), which placeOf
    // reads as 1 again.
    case Diagonal: return placedAt(from, mix(Vec3{across, -halfTile, z}, Vec3{halfTile, -across, z}, share));
    default: return placedAt(from, {across, along - halfTile, z});
    }
}

Points Track::line(double across, double z, double first, double last) const {
    Points points;
    for (int i = 0; i <= stepsPerTile; ++i)
        points.push_back(pointAt({mix(first, last, double(i) / stepsPerTile), across}, z));
    return points;
}

TrackPlace Layout::nearest(Vec3 point) const {
    TrackPlace best{0, 1e9};
    for (const Track& track : tracks)
        if (const TrackPlace place = track.placeOf(point); std::abs(place.across) < std::abs(best.across)) best = place;
    // The strict test keeps the earlier track on a tie. Without tracks, across stays 1e9.
    return best;
}

Layout layoutOf(int piece, Junctions junctions) {
    if (piece <= 4) return {{{piece - 1, Stub}}};
    if (piece <= 6) return {{{piece - 5, Straight}}};
    if (piece <= 10) return {{{turned(piece - 7, 3), Bend}}};
    if (piece <= 22) return tee(piece, junctions);
    if (piece >= 26) return {{{turned(piece - 26, 3), Diagonal}}};
    // Pieces 23 to 25 are left here, as variants 0 to 2.
    Layout crossing{{{0, Straight}, {1, Straight}}, piece - 23};
    if (junctions == Junctions::Turnouts)
        for (int side = 0; side < sideCount; ++side) crossing.tracks.push_back({side, Bend});
    return crossing;
}

void sweep(Model& model, const Track& track, const Points& section, const Material& material, double from, double to) {
    // Each span of the section is a skin of its own, so that the edges between them stay sharp.
    for (std::size_t i = 1; i < section.size(); ++i)
        openLoft(model,
                 {track.line(section[i - 1].x, section[i - 1].z, from, to),
                  track.line(section[i].x, section[i].z, from, to)},
                 material);
}

} // namespace bm::baker
