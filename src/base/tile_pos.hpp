/// A tile's place on the map, and rectangles of tiles to loop over.
#pragma once

#include <compare>

namespace bm {

/// The playable map runs from 1 to these; 0 and one past them are the border ring.
constexpr int maxTilesX = 200;
constexpr int maxTilesY = 200;

/// x grows towards the lower right of the screen, y towards the lower left.
struct TilePos {
    int x = 0;
    int y = 0;

    constexpr auto operator<=>(const TilePos&) const = default; // NOLINT(modernize-use-nullptr): the 0 is no pointer
    constexpr TilePos operator+(TilePos other) const { return {x + other.x, y + other.y}; }
    constexpr TilePos operator-(TilePos other) const { return {x - other.x, y - other.y}; }
    constexpr TilePos operator-() const { return {-x, -y}; }
    constexpr TilePos operator*(int factor) const { return {x * factor, y * factor}; }
    constexpr TilePos& operator+=(TilePos other) { return *this = *this + other; }
    constexpr TilePos& operator-=(TilePos other) { return *this = *this - other; }
};

/// The tiles from `first` to `last`, both included. A loop over it runs through y within each x.
struct TileRect {
    TilePos first;
    TilePos last;

    class Iterator {
    public:
        constexpr Iterator(TilePos at, int firstY, int lastY) : at_(at), firstY_(firstY), lastY_(lastY) {}
        constexpr TilePos operator*() const { return at_; }
        constexpr bool operator==(const Iterator& other) const { return at_ == other.at_; }
        constexpr Iterator& operator++() {
            at_ = at_.y < lastY_ ? TilePos{at_.x, at_.y + 1} : TilePos{at_.x + 1, firstY_};
            return *this;
        }

    private:
        TilePos at_;
        int firstY_;
        int lastY_;
    };

    constexpr bool operator==(const TileRect&) const = default;
    constexpr bool empty() const { return last.x < first.x || last.y < first.y; }
    constexpr int width() const { return last.x - first.x + 1; }
    constexpr int height() const { return last.y - first.y + 1; }
    constexpr bool contains(TilePos pos) const {
        return pos.x >= first.x && pos.x <= last.x && pos.y >= first.y && pos.y <= last.y;
    }
    constexpr TileRect grownBy(int margin) const {
        return {first - TilePos{margin, margin}, last + TilePos{margin, margin}};
    }
    /// The part that lies within `bounds`; empty when there is none.
    constexpr TileRect clippedTo(TileRect bounds) const {
        return {
            {first.x > bounds.first.x ? first.x : bounds.first.x, first.y > bounds.first.y ? first.y : bounds.first.y},
            {last.x < bounds.last.x ? last.x : bounds.last.x, last.y < bounds.last.y ? last.y : bounds.last.y}};
    }

    constexpr Iterator begin() const { return empty() ? end() : Iterator{first, first.y, last.y}; }
    constexpr Iterator end() const { return {{last.x + 1, first.y}, first.y, last.y}; }
};

/// The playable tiles.
constexpr TileRect mapTiles{{1, 1}, {maxTilesX, maxTilesY}};
/// The playable tiles and the border ring: every cell of a Grid.
constexpr TileRect gridTiles = mapTiles.grownBy(1);

constexpr bool isOnMap(TilePos pos) {
    return mapTiles.contains(pos);
}
constexpr bool isOnGrid(TilePos pos) {
    return gridTiles.contains(pos);
}

/// The playable tile nearest to `pos`.
constexpr TilePos clampToMap(TilePos pos) {
    constexpr auto clamp = [](int value, int most) { return value < 1 ? 1 : value > most ? most : value; };
    return {clamp(pos.x, maxTilesX), clamp(pos.y, maxTilesY)};
}

/// The square of tiles at most `radius` steps from `centre` on either axis.
constexpr TileRect tilesAround(TilePos centre, int radius) {
    return TileRect{centre, centre}.grownBy(radius);
}

} // namespace bm
