/// The saved form of a map: a JSON array of columns, each an array of tile records.
#pragma once

#include "city/world/tile.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace bm {

struct City;

class MapRecord {
public:
    /// Nothing unless the text is a non-empty array of equally long, non-empty arrays.
    static std::optional<MapRecord> parse(std::string_view json);

    /// Replaces the whole map. A smaller record is surrounded by sea, and a larger one loses its edges.
    void fill(City&) const;
    /// Replaces the tiles in the middle of the map, and no others.
    void placeInMiddle(City&) const;

private:
    TileRect placeOnMap() const;

    int columns_ = 0;
    int rows_ = 0;
    std::vector<std::string> tiles_; ///< Column after column.
};

/// Writes the map on show as a record, a few columns at a time.
class MapEncoder {
public:
    void encodeColumns(const City&, int count);
    bool isDone() const { return nextColumn_ > maxTilesX; }
    std::string takeText() { return std::move(text_); }

private:
    std::string text_;
    int nextColumn_ = 1;
};

} // namespace bm
