/// A city without a window, drawn from text pictures, for any suite that links `city_world`.
#pragma once

#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "city/world/map_rebuild.hpp"
#include "city/world/networks.hpp"
#include "city/world/tile_record.hpp"
#include "support/all_land.hpp"
#include "support/faulty_files.hpp"
#include "support/temp_dir.hpp"
#include "support/test_gates.hpp"

#include <cstddef>
#include <ostream>
#include <sstream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace bm {

/// One text per row: x grows to the right and y downwards.
using TextPicture = std::vector<std::string>;

inline std::ostream& operator<<(std::ostream& out, TilePos at) {
    return out << '(' << at.x << ", " << at.y << ')';
}

/// Notes down what the player would have seen and heard, with the whole map in view.
struct RecordedFeedback : Feedback {
    std::vector<Sound> sounds;
    std::vector<std::pair<TilePos, std::string>> texts;

    void play(Sound sound) override { sounds.push_back(sound); }
    void animateText(TilePos at, const std::string& text) override { texts.emplace_back(at, text); }
    bool isShowing(TilePos) const override { return true; }
};

/// A loaded city, past its tutorial, on bare land that is all the player's.
struct TestCity {
    /// With the game's real buildings, unless given others.
    explicit TestCity(Catalogue buildings = packagedCatalogue()) : catalogue(std::move(buildings)) {
        gameStats.gameTime = 1'000'000;
        TestGates::set(gameStats.gates.loaded, true);
        gameStats.tutorial.firstLoad = false;
        gameStats.progress.unlockedAreas = allLand();
        rebuildIsTileLocked(city);
        city.feedback.attach(scope, feedback);
    }

    static Catalogue packagedCatalogue() {
        const TempDir documents;
        return loadCatalogue(FaultyFiles(foldersWithin(documents.path())));
    }

    /// The tile in that column and row of a picture, counted from 0.
    TilePos at(int column, int row) const { return origin + TilePos{column, row}; }

    /// Draws over the map and joins each network up as a finished edit would, which removes lone tiles.
    ///   ~ water   T tree   # locked   r road   H highway   o overpass   p path   = railway   s subway
    /// Any other character leaves its tile alone.
    void draw(const TextPicture& picture) {
        for (std::size_t row = 0; row < picture.size(); ++row) {
            for (std::size_t column = 0; column < picture[row].size(); ++column) {
                drawTile(at(static_cast<int>(column), static_cast<int>(row)), picture[row][column]);
            }
        }
        rebuildBuildings(city);
        for (const Network network : allNetworks) checkNetwork(city, network);
    }

    /// Writes exact pieces, and joins nothing up: {". 93 .", "6 11 6"}.
    void drawPieces(Network network, const TextPicture& picture) {
        TilePos next = origin;
        for (const std::string& row : picture) {
            std::istringstream words(row);
            for (std::string word; words >> word; ++next.x) {
                if (word != ".") map.edit(next).setPiece(network, std::stoi(word));
            }
            next = {origin.x, next.y + 1};
        }
    }

    /// The pieces of a network in the form that `drawPieces` takes.
    TextPicture pieces(Network network, int columns, int rows) const {
        TextPicture picture(static_cast<std::size_t>(rows));
        for (const TilePos cell : TileRect{{0, 0}, {columns - 1, rows - 1}}) {
            const Piece piece = map[origin + cell].piece(network);
            std::string& row = picture[static_cast<std::size_t>(cell.y)];
            row += (cell.x > 0 ? " " : "") + (piece == 0 ? "." : std::to_string(piece));
        }
        return picture;
    }

    /// Anchors a building wherever it is told to, and marks its footprint.
    Building& build(std::string_view name, TilePos anchor, int upgrade = 0) {
        putBuilding(city, anchor, catalogue.at(name), upgrade);
        rebuildBuildings(city);
        return map.edit(anchor).building;
    }

    void beginSession(Tool tool, int piece = 0) {
        city.screen.uiMode = {tool, piece};
        city.uiMoves.clear();
    }

    std::vector<std::string> records(TileRect area = mapTiles) const {
        std::vector<std::string> all;
        for (const TilePos tile : area) all.push_back(tileRecord(map[tile]));
        return all;
    }

    Catalogue catalogue;
    GameStats gameStats;
    Language language;
    Random random;
    City city{catalogue, gameStats, language, random};
    CityMap& map = city.map;
    RecordedFeedback feedback;
    Scope scope;
    TilePos origin{95, 95}; ///< Where pictures have their top left corner.

private:
    void drawTile(TilePos where, char symbol) {
        // Each network starts from a piece that connects on every side.
        Tile& tile = map.edit(where);
        switch (symbol) {
        case '~': tile.isWater = true; break;
        case 'T': putBuilding(city, where, catalogue.at("t1")); break;
        case '#': map.editTileStats(where).isLocked = true; break;
        case 'r': tile.setPiece(Network::Road, deadEnds.first); break;
        case 'H': tile.setPiece(Network::Road, highwayDeadEnds.first); break;
        case 'o': tile.setPiece(Network::Overpass, 139); break;
        case 'p': tile.setPiece(Network::Path, deadEnds.first); break;
        case '=': tile.setPiece(Network::Railway, deadEnds.first); break;
        case 's': tile.setPiece(Network::Subway, deadEnds.first); break;
        default: break;
        }
    }
};

} // namespace bm
