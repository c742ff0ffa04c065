/// Which of the map's 5 x 5 squares of land the player owns.
#pragma once

#include <bitset>

namespace bm {

/// Areas count from 1 in both directions: area (1, 1) holds the tiles 1 to 5.
class UnlockedAreas {
public:
    static constexpr int tilesPerArea = 5;
    static constexpr int areasPerSide = 40;
    /// Open from the start: the 4 x 4 block around the middle of the map.
    static constexpr int startAreas = 16;
    static constexpr int maxCitySize = areasPerSide * areasPerSide - startAreas;

    /// The land of a new city.
    UnlockedAreas();
    static UnlockedAreas allLocked();

    /// The area's number along one axis, for a tile's coordinate from 1 to 200.
    static constexpr int areaOfTile(int coordinate) { return (coordinate + tilesPerArea - 1) / tilesPerArea; }

    /// Anything off the map is locked.
    bool isUnlocked(int areaX, int areaY) const;
    bool isTileUnlocked(int x, int y) const { return isUnlocked(areaOfTile(x), areaOfTile(y)); }
    void unlock(int areaX, int areaY);

    /// The areas open beyond those of the start.
    int countBought() const;

    bool operator==(const UnlockedAreas&) const = default;

private:
    std::bitset<areasPerSide * areasPerSide> open_;
};

} // namespace bm
