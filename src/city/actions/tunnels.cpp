#include "city/actions/tunnels.hpp"

#include "city/world/city_map.hpp"

#include <fmt/format.h>
#include <map>

namespace bm {
namespace {

char tubeOf(Piece exit) {
    return highwayExits.contains(exit) ? 'd' : 's';
}

TunnelPiece exitPiece(TilePos at, char tube, Side runs) {
    return {.at = at, .shape = fmt::format("{}{}", tube, static_cast<int>(runs) + 1), .isExit = true};
}

std::string stretchShape(char tube, Side runs) {
    return {tube, isAlongY(runs) ? '5' : '6'};
}

std::string crossed(const std::string& first, const std::string& second) {
    const bool areParallelStretches = first[1] == second[1];
    const bool isStretch = first.size() == 2 && first[1] != '7';
    if (areParallelStretches || !isStretch) return first;
    if (first[0] == second[0]) return {first[0], '7'};
    return first[0] == 'd' ? first + second : second + first;
}

/// The first exit in that direction that faces back, unless another tunnel starts before it.
std::optional<TilePos> findPartner(const CityMap& map, Network network, TilePos exit, Side runs) {
    for (TilePos at = neighbour(exit, runs); isOnMap(at); at = neighbour(at, runs)) {
        const std::optional<Side> direction = tunnelDirection(network, map[at].piece(network));
        if (direction == runs) break;
        if (direction == opposite(runs)) return at;
    }
    return {};
}

} // namespace

std::optional<Piece> matchingExit(Network network, Piece piece) {
    const auto exits = exitsLike(network, piece);
    return exits ? std::optional(exits->towards(opposite(*exits->sideOf(piece)))) : std::nullopt;
}

std::vector<TunnelPiece> findTunnelGuide(const CityMap& map, Network network, Piece exit, TilePos from) {
    const std::optional<Side> runs = tunnelDirection(network, exit);
    if (!runs) return {};

    std::vector pieces{exitPiece(from, tubeOf(exit), *runs)};
    for (int step = 1; isOnMap(neighbour(from, *runs, step)); ++step) {
        const TilePos at = neighbour(from, *runs, step);
        if (map[at].piece(network) == matchingExit(network, exit)) {
            pieces.push_back(exitPiece(at, tubeOf(exit), opposite(*runs)));
            break;
        }
        pieces.push_back({.at = at, .shape = stretchShape(tubeOf(exit), *runs), .step = step});
    }
    return pieces;
}

std::vector<TunnelPiece> findTunnels(const CityMap& map, TunnelView view) {
    std::vector<TunnelPiece> pieces;
    std::map<TilePos, std::string> stretches;

    const auto trace = [&](Network network, TilePos start) {
        const Piece exit = map[start].piece(network);
        const std::optional<Side> runs = tunnelDirection(network, exit);
        if (runs != Side::Down && runs != Side::Right) return; // Each tunnel is traced from one end only.
        const std::optional<TilePos> end = findPartner(map, network, start, *runs);
        if (!end) return;

        const char tube = tubeOf(map[*end].piece(network));
        pieces.push_back(exitPiece(start, tube, *runs));
        pieces.push_back(exitPiece(*end, view == TunnelView::Subway ? tube : tubeOf(exit), opposite(*runs)));
        for (TilePos at = neighbour(start, *runs); at != *end; at = neighbour(at, *runs)) {
            const std::string shape = stretchShape(tube, *runs);
            const auto [place, isNew] = stretches.try_emplace(at, shape);
            if (!isNew) place->second = crossed(place->second, shape);
        }
    };

    for (const TilePos at : mapTiles) {
        if (!map[at].isTunnelExit() || (view == TunnelView::Subway && map.isTileLocked(at))) continue;
        trace(Network::Road, at);
        trace(Network::Railway, at);
    }
    for (const auto& [at, shape] : stretches) pieces.push_back({.at = at, .shape = shape});
    return pieces;
}

} // namespace bm
