#include "city/storage/map_record.hpp"

#include "city/world/city.hpp"
#include "city/world/tile_record.hpp"
#include "engine/system/json.hpp"

namespace bm {
namespace {

/// Tools change the live tiles before the player has confirmed or paid. A save holds the tile without that.
void appendConfirmedTile(std::string& text, const City& city, TilePos at) {
    const ScreenState& screen = city.screen;
    const bool isEditing = !screen.uiMode.isIdle() && screen.uiMode.tool != Tool::Heatmap;
    const bool isSessionOpen = isEditing && !city.uiMoves.isSettled();
    const Move* move = isSessionOpen ? city.uiMoves.find(at) : nullptr;
    if (move) return appendTileRecord(text, move->restore);
    if (!screen.uiMoveObject || screen.uiMoveObject->start != at) return appendTileRecord(text, city.map[at]);

    Tile tile = city.map[at];
    if (screen.uiMode.tool == Tool::Building) tile.setBuilding({});
    if (screen.uiMode.tool == Tool::Move) tile.building.mirrorBuilding = screen.uiMoveObject->startMirrorBuilding;
    appendTileRecord(text, tile);
}

} // namespace

std::optional<MapRecord> MapRecord::parse(std::string_view json) {
    std::optional<Json> columns = parseJson(json);
    if (!columns || !columns->is_array() || columns->empty()) return std::nullopt;

    MapRecord record;
    record.columns_ = static_cast<int>(columns->size());
    record.rows_ = static_cast<int>(columns->front().size());
    for (Json& column : *columns) {
        if (!column.is_array() || column.empty() || std::ssize(column) != record.rows_) return std::nullopt;
        for (Json& tile : column.get_ref<Json::array_t&>()) {
            record.tiles_.push_back(tile.is_string() ? std::move(tile.get_ref<std::string&>())
                                                     : std::string(blankTileRecord));
        }
    }
    return record;
}

void MapRecord::fill(City& city) const {
    if (placeOnMap() != mapTiles) {
        for (TilePos at : mapTiles) city.map.edit(at) = CityMap::openWater;
    }
    placeInMiddle(city);
}

void MapRecord::placeInMiddle(City& city) const {
    const TileRect place = placeOnMap();
    for (TilePos at : place.clippedTo(mapTiles)) {
        const TilePos offset = at - place.first;
        const std::string& tile = tiles_[static_cast<std::size_t>(offset.x) * rows_ + offset.y];
        city.map.edit(at) = readTileRecord(tile, city.catalogue, city.gameStats.gameTime);
    }
}

TileRect MapRecord::placeOnMap() const {
    const TilePos first{(maxTilesX - columns_) / 2 + 1, (maxTilesY - rows_) / 2 + 1};
    return {first, first + TilePos{columns_ - 1, rows_ - 1}};
}

// A tile record holds only digits, commas and a building's code, so nothing needs escaping.
void MapEncoder::encodeColumns(const City& city, int count) {
    for (; count > 0 && !isDone(); --count, ++nextColumn_) {
        text_ += nextColumn_ == 1 ? "[[\"" : ",[\"";
        for (int y = 1; y <= maxTilesY; ++y) {
            appendConfirmedTile(text_, city, {nextColumn_, y});
            text_ += y < maxTilesY ? "\",\"" : "\"]";
        }
        if (nextColumn_ == maxTilesX) text_ += ']';
    }
}

} // namespace bm
