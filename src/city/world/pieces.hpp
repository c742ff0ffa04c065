/// The vocabulary that the five networks share: sides, piece numbers and what the numbers stand for.
/// A piece's number is also its frame in its network's sheet, and it is saved, so no number may ever change.
#pragma once

#include "base/tile_pos.hpp"

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string_view>

namespace bm {

/// The transport layers of a tile. Highways are road pieces; the player knows the railway as the "hyperloop".
enum class Network : std::uint8_t { Road, Path, Railway, Overpass, Subway, Count };

inline constexpr std::array allNetworks{Network::Road, Network::Path, Network::Railway, Network::Overpass,
                                        Network::Subway};

/// Clockwise, the order in which pieces are numbered. Up is towards y - 1 and left towards x - 1.
enum class Side : std::uint8_t { Up, Right, Down, Left, Count };

inline constexpr std::array allSides{Side::Up, Side::Right, Side::Down, Side::Left};

constexpr Side clockwise(Side side) {
    return static_cast<Side>((static_cast<int>(side) + 1) % 4);
}

constexpr Side opposite(Side side) {
    return clockwise(clockwise(side));
}

constexpr bool isAlongY(Side side) {
    return side == Side::Up || side == Side::Down;
}

constexpr TilePos neighbour(TilePos at, Side side, int distance = 1) {
    const int step = side == Side::Up || side == Side::Left ? -distance : distance;
    return isAlongY(side) ? TilePos{at.x, at.y + step} : TilePos{at.x + step, at.y};
}

/// The number of a piece; 0 is none.
using Piece = int;

/// A constant set of pieces, written as one would in a table: "1-5, 9, 10".
class PieceSet {
public:
    constexpr PieceSet() = default;

    consteval PieceSet(const char* list) {
        for (std::string_view rest = list; !rest.empty();) {
            const Piece first = takeNumber(rest);
            const Piece last = rest.starts_with('-') ? takeNumber(rest) : first;
            for (Piece piece = first; piece <= last; ++piece) words_[word(piece)] |= bit(piece);
        }
    }

    constexpr bool contains(Piece piece) const {
        return piece >= 0 && word(piece) < words_.size() && (words_[word(piece)] & bit(piece)) != 0;
    }

private:
    static constexpr std::size_t word(Piece piece) { return static_cast<std::size_t>(piece) / 64; }
    static constexpr std::uint64_t bit(Piece piece) { return std::uint64_t{1} << (piece % 64); }

    static constexpr Piece takeNumber(std::string_view& text) {
        constexpr std::string_view digits = "0123456789";
        text.remove_prefix(text.find_first_of(digits));
        Piece number = 0;
        for (; !text.empty() && digits.find(text.front()) != digits.npos; text.remove_prefix(1)) {
            number = number * 10 + (text.front() - '0');
        }
        return number;
    }

    std::array<std::uint64_t, 3> words_{};
};

/// Four consecutive pieces that are one shape turned up, right, down and left.
struct TurnedPieces {
    Piece first;

    constexpr Piece towards(Side side) const { return first + static_cast<int>(side); }
    constexpr bool contains(Piece piece) const { return piece >= first && piece < first + 4; }

    /// The side that the piece is turned to, if it is one of the four.
    constexpr std::optional<Side> sideOf(Piece piece) const {
        return contains(piece) ? std::optional(static_cast<Side>(piece - first)) : std::nullopt;
    }
};

/// Two consecutive pieces that are one shape laid along y and along x.
struct StraightPieces {
    Piece alongY;

    constexpr Piece along(Side side) const { return isAlongY(side) ? alongY : alongY + 1; }
};

inline constexpr TurnedPieces deadEnds{1};           ///< Turned to the side on which the line leaves.
inline constexpr TurnedPieces railwayExits{30};      ///< Turned to the side on which the track is above ground.
inline constexpr TurnedPieces transitions{75};       ///< Highway on the side turned to, plain road opposite.
inline constexpr TurnedPieces roadExits{91};         ///< Turned to the side on which the road is above ground.
inline constexpr TurnedPieces highwayExits{95};      ///< Likewise.
inline constexpr TurnedPieces ramps{111};            ///< Raised on the side turned to, at road level opposite.
inline constexpr TurnedPieces highwaySideRoads{140}; ///< A straight highway, joined by a road on the side turned to.
inline constexpr TurnedPieces highwayDeadEnds{146};

inline constexpr StraightPieces straights{5};
inline constexpr StraightPieces shortFootbridges{36}; ///< One tile long, and so not a span.
inline constexpr StraightPieces highwayStraights{79};

/// For a plain dead end or straight, one of the two sides along which it runs.
constexpr std::optional<Side> axisOf(Piece piece) {
    if (piece == straights.along(Side::Up)) return Side::Up;
    if (piece == straights.along(Side::Left)) return Side::Left;
    return deadEnds.sideOf(piece);
}

/// The four tunnel exits that the piece is one of, if it is a tunnel exit of that network.
constexpr std::optional<TurnedPieces> exitsLike(Network network, Piece piece) {
    if (network == Network::Railway && railwayExits.contains(piece)) return railwayExits;
    if (network == Network::Road && roadExits.contains(piece)) return roadExits;
    if (network == Network::Road && highwayExits.contains(piece)) return highwayExits;
    return std::nullopt;
}

/// The side towards which the piece leads underground, if it is a tunnel exit of that network.
constexpr std::optional<Side> tunnelDirection(Network network, Piece piece) {
    const auto exits = exitsLike(network, piece);
    return exits ? std::optional(opposite(*exits->sideOf(piece))) : std::nullopt;
}

/// An overpass piece is the plain piece of the same shape plus this.
inline constexpr Piece overpassOffset = 110;

/// The pieces of a bridge: three along y, then three along x, each three starting at the larger coordinate.
struct SpanPieces {
    Piece first;

    constexpr Piece middle(Side side) const { return first + (isAlongY(side) ? 1 : 4); }

    /// The end of the span that meets the shore on this side.
    constexpr Piece endTowards(Side side) const {
        return middle(side) + (side == Side::Down || side == Side::Right ? -1 : 1);
    }

    constexpr bool runsAlong(Side side, Piece piece) const {
        return piece >= middle(side) - 1 && piece <= middle(side) + 1;
    }
};

inline constexpr SpanPieces footbridgeSpans{30};
inline constexpr SpanPieces roadSpans{99};
inline constexpr SpanPieces highwaySpans{105};

/// An `indexBridge` of this or more is drawn with decorative art, whose frames count from 1.
inline constexpr int firstSpanArt = 7;

inline constexpr PieceSet plainRoadPieces = "1-74";
inline constexpr PieceSet highwayPieces = "75-90, 95-98, 105-110, 140-161";
inline constexpr PieceSet carSpawnPieces = "5-32, 39-74, 79-88, 99-139";
inline constexpr PieceSet trafficLightPieces = "33-36, 90";

/// Track at which a train can stop: straights and T-junctions, by the way in which they run.
inline constexpr PieceSet platformTrackAlongY = "5, 12, 14, 19-22";
inline constexpr PieceSet platformTrackAlongX = "6, 11, 13, 15-18";

constexpr bool isHighway(Piece piece) {
    return highwayPieces.contains(piece);
}

/// Whether the number is one of the network's pieces, or 0.
bool isPieceOf(Network network, Piece piece);

/// Whether a neighbour on that side which holds the piece is open towards us. For `Network::Road` this is about
/// plain roads. A dead end counts on every side, so that it can grow in any direction.
bool connectsFrom(Network network, Side side, Piece neighbourPiece);
bool highwayConnectsFrom(Side side, Piece neighbourPiece);

} // namespace bm
