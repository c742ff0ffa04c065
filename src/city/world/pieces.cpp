/*
 * Answers from constant tables which piece numbers belong to a network, and which are open towards
 * a tile from a given side. The same number can recur in several networks, so it has a meaning
 * only together with its network. Highways are pieces of the road network, but they join by lists
 * of their own.
 */
#include "city/world/pieces.hpp"

#include <iterator>

namespace bm {
namespace {

/// For each side, the pieces that are open towards a tile when its neighbour on that side holds them.
struct ConnectionLists {
    // Named for where the neighbour lies, not for where its piece opens. The curve 7 joins up and
    // left, so it is in `down` and `right`: a neighbour below must open upwards to meet the tile.
    PieceSet up, down, left, right;

    constexpr const PieceSet& on(Side side) const {
        if (isAlongY(side)) return side == Side::Up ? up : down;
        return side == Side::Left ? left : right;
    }
};

struct NetworkPieces {
    PieceSet all;
    ConnectionLists connectionLists;
};

// In the order of `Network`.
constexpr NetworkPieces networkPieces[] = {
    {"0-110, 140-161",
     {.up = "1-5, 9, 10, 12-16, 19-22, 24-38, 41, 42, 44-48, 51-54, 56-66, 68-70, 72-75, 93, 99, 142, 145, 150, 158",
      .down = "1-5, 7, 8, 11, 12, 14, 17-24, 26-40, 43, 44, 46, 49-56, 58-68, 70-72, 74, 77, 91, 101, 140, 145, 152, "
              "160",
      .left = "1-4, 6, 8, 9, 11-13, 15-18, 21-25, 27-38, 40, 41, 43-45, 47-50, 53-57, 59-69, 71-73, 78, 92, 102, 141, "
              "144, 153, 161",
      .right = "1-4, 6, 7, 10, 11, 13-20, 23, 25-39, 42, 43, 45-52, 55, 57-67, 69-71, 73, 74, 76, 94, 104, 143, 144, "
               "151, 159"}},
    {"0-37",
     {.up = "1-5, 9, 10, 12-16, 19-25, 28-30, 36",
      .down = "1-5, 7, 8, 11, 12, 14, 17-27, 30, 32, 36",
      .left = "1-4, 6, 8, 9, 11-13, 15-18, 21-25, 27, 28, 33, 37",
      .right = "1-4, 6, 7, 10, 11, 13-20, 23-26, 29, 33, 35, 37"}},
    {"0-33",
     {.up = "1-5, 9, 10, 12-16, 19-25, 28, 29, 32",
      .down = "1-5, 7, 8, 11, 12, 14, 17-27, 30",
      .left = "1-4, 6, 8, 9, 11-13, 15-18, 21-25, 27, 28, 31",
      .right = "1-4, 6, 7, 10, 11, 13-20, 23-26, 29, 33"}},
    {"0, 111-139",
     {.up = "113, 115, 119, 120, 122-124, 126-128, 130-139",
      .down = "111, 115, 117, 118, 121, 122, 124-126, 128-130, 132-139",
      .left = "112, 116, 118, 119, 121-123, 125-127, 129-131, 133-139",
      .right = "114, 116, 117, 120, 121, 123-125, 127-129, 131-139"}},
    {"0-29",
     {.up = "1-5, 9, 10, 12-16, 19-25, 28, 29",
      .down = "1-5, 7, 8, 11, 12, 14, 17-27",
      .left = "1-4, 6, 8, 9, 11-13, 15-18, 21-25, 27, 28",
      .right = "1-4, 6, 7, 10, 11, 13-20, 23-26, 29"}},
};
// Catches a missing row, but not rows in the wrong order.
static_assert(std::size(networkPieces) == allNetworks.size());

// A piece can be in these lists and in the road's under different sides: 140 is under `left` and
// `right` here, and under `down` there.
constexpr ConnectionLists highwayConnectionLists = {
    .up = "77, 79, 83, 84, 86-90, 97, 105, 141, 143, 144, 146-149, 151-153, 155-157, 159-161",
    .down = "75, 79, 81, 82, 85, 86, 88-90, 95, 107, 141, 143, 144, 146-151, 153-155, 157-159, 161",
    .left = "76, 80, 82, 83, 85-87, 89, 90, 96, 108, 140, 142, 145-152, 154-156, 158-160",
    .right = "78, 80, 81, 84, 85, 87-90, 98, 110, 140, 142, 145-150, 152-154, 156-158, 160, 161",
};

const NetworkPieces& piecesOf(Network network) {
    return networkPieces[static_cast<int>(network)];
}

} // namespace

bool isPieceOf(Network network, Piece piece) {
    // Also true of 0, which is in every network's set.
    return piecesOf(network).all.contains(piece);
}

bool connectsFrom(Network network, Side side, Piece neighbourPiece) {
    // False for 0, which is in none of the lists, so a neighbour without the network does not
    // connect.
    return piecesOf(network).connectionLists.on(side).contains(neighbourPiece);
}

bool highwayConnectsFrom(Side side, Piece neighbourPiece) {
    return highwayConnectionLists.on(side).contains(neighbourPiece);
}

} // namespace bm
