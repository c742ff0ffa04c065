/// What a piece is to those who travel over it: the sides on which it is open, and how they are joined.
#pragma once

#include "view/vehicles/routes/course.hpp"

#include <cstdint>
#include <functional>
#include <vector>

namespace bm {

enum class Arm : std::uint8_t { None, Plain, Highway };

struct PieceShape {
    enum class Form : std::uint8_t { Plain, Diagonal, Roundabout, Bridge, Tunnel, Ramp, Deck };

    EnumArray<Side, Arm> arms{};
    Form form = Form::Plain;
    Side raisedSide = Side::Up; ///< Of a ramp.

    bool isOpen(Side side) const { return arms[side] != Arm::None; }
    int armCount() const;
    bool isHighway() const;
    /// The turns that a vehicle arriving in that direction can take: straight on, right, left, or at a dead end back.
    std::vector<Turn> turnsFrom(Side entry) const;

    bool operator==(const PieceShape& other) const {
        return arms.values == other.arms.values && form == other.form && raisedSide == other.raisedSide;
    }
};

/// Overpass pieces may be asked for as road pieces.
PieceShape shapeOf(Network network, Piece piece);

/// Fills the table for the pieces from 1 to `last`, each at its number plus `offset`. Every shape is worked out once.
void definePieces(RouteTable& table, Network network, Piece last,
                  const std::function<RouteList(const PieceShape&, Side entry)>& routesOf, Piece offset = 0);

} // namespace bm
