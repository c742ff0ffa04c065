/// What each of the road sheet's 161 pieces is, and the shape of its carriageway.
#pragma once

#include "families/networks/track.hpp"

#include <array>
#include <optional>

namespace bm::baker {

constexpr int roadPieces = 161;
constexpr double roadHalfWidth = 2.75, highwayHalfWidth = 4.3;
constexpr double roundaboutRadius = 4.25, islandRadius = 1.5;
/// 12.5 screen units.
constexpr double overpassHeight = 25 / pixelsPerMetreUp;

enum class Arm { None, Road, Highway };

/// What sets a junction apart from the others with the same arms.
enum class Dressing {
    GiveWay,
    Zebras,
    Bare,
    YellowBox,
    Bricks,
    CycleLanes,
    Arrows,
    PaintedDot,
    Scramble,
    Rosette,
    Rainbow,
    Roundabout,
};

enum class Structure { Ground, Tunnel, Bridge, BridgeEnd, Overpass, Ramp };

struct RoadPlan {
    std::array<Arm, sideCount> arms{};
    Dressing dressing = Dressing::GiveWay;
    Structure structure = Structure::Ground;
    /// Bit n is set where the corner between side n and the next is cut by a diagonal.
    int diagonals = 0;
    /// Quarter turns from the first piece of its shape. This is also a tunnel's open side, a ramp's high side, and the
    /// side on which a bridge's end meets the shore.
    int turn = 0;

    bool isOpen(int side) const { return arms[side % sideCount] != Arm::None; }
    bool isHighway() const;
    double halfWidth(int side) const;
    /// 0 if the road with right of way runs along y, 1 if along x.
    int mainSide() const;
    /// The one line of a piece with fewer than three arms.
    std::optional<Track> track() const;
    /// How far a point lies outside the carriageway; negative on it.
    double distance(Vec3 point) const;
    /// The radius of the kerb between an open side and the next.
    double cornerRadius(int side) const;
};

RoadPlan roadPlanOf(int piece);

} // namespace bm::baker
