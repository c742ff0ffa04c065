/*
 * Works out the ground plan from constants and the position alone, without looking at a map, so
 * whoever lays water, streets or buildings gets the same answer for a tile. The river and the
 * coast decide what is water. planBlocks then walks the street grid, keeps the dry blocks within
 * the city limits or on open ground, and gives each a zone.
 */
#include "support/metropolis/town_plan.hpp"

#include "base/coordinates.hpp"
#include "base/perlin_noise.hpp"
#include "support/metropolis.hpp"

#include <algorithm>
#include <cmath>
#include <span>

namespace bm::metropolis {
namespace {

constexpr TileRect industrialEstate{{150, 22}, {180, 84}};
constexpr TileRect utilityYards[] = {{{140, 7}, {175, 35}}, {{155, 154}, {180, 189}}, {{10, 21}, {30, 49}}};

bool isWithin(std::span<const TileRect> areas, TilePos at) {
    return std::any_of(areas.begin(), areas.end(), [at](TileRect area) { return area.contains(at); });
}

// One row wider every 45 columns: 4 at x = 0, 7 at x = 179.
int riverWidth(int x) {
    return 4 + x / 45;
}

// The last dry column of a row. Beyond the quay's rows the land gains half a tile per row until it
// meets a wavy limit: row 20 is 8 rows beyond, so its coast is at 180 + 4 = 184.
int coast(int y) {
    const int beyondQuay = std::max({quay.first.y - y, y - quay.last.y, 0});
    return quay.first.x + static_cast<int>(std::min(beyondQuay / 2.0, 6 + 4 * std::sin(y / 9.0)));
}

bool isDry(TileRect area) {
    for (const TilePos at : area) {
        if (isWater(at)) return false;
    }
    return true;
}

/// A square with round corners and a frayed edge.
bool isWithinCityLimits(TilePos at, double fraying) {
    // The fourth powers make the square: 80 tiles off along one axis is a reach of 80, and 80
    // along both is about 95, where a circle would give 113.
    const double reach = std::pow(std::pow(std::abs(at.x - 100), 4) + std::pow(std::abs(at.y - 100), 4), 0.25);
    return reach < 93 + 10 * fraying || industrialEstate.contains(at) || isWithin(utilityYards, at);
}

Zone zoneAt(TilePos at, double fraying) {
    // Comes first because a utility yard overlaps the industrial estate.
    if (isWithin(utilityYards, at)) return Zone::Utilities;
    if (industrialEstate.contains(at)) return Zone::Industry;

    const double distance = getRadius(downtown, at) + 12 * fraying;
    return distance < 21 ? Zone::Downtown : distance < 42 ? Zone::Midtown : Zone::Suburb;
}

} // namespace

int riverBank(int x) {
    return 124 + static_cast<int>(std::round(3.4 * std::sin(x / 17.0)));
}

bool isWater(TilePos at) {
    const int intoRiver = at.y - riverBank(at.x);
    return at.x > coast(at.y) || (intoRiver > 0 && intoRiver <= riverWidth(at.x));
}

bool isOpenGround(TilePos at) {
    return airfield.contains(at) || isWithin(parks, at);
}

std::vector<Block> planBlocks() {
    const PerlinNoise noise(7, {.wavelength = 24, .octaves = 2});
    std::vector<Block> blocks;
    for (int x = blockPitchX; x + blockPitchX <= quay.first.x; x += blockPitchX) {
        for (int y = blockPitchY; y + blockPitchY < maxTilesY; y += blockPitchY) {
            const TileRect withStreets{{x, y}, {x + blockPitchX, y + blockPitchY}};
            const TilePos middle{x + 2, y + 3};
            const double fraying = noise.at(x, y);
            const bool isBuiltUp = isWithinCityLimits(middle, fraying) || isOpenGround(middle);
            // The surrounding streets must be dry too, so no block touches the river, and bridges
            // have to span the gap.
            if (isBuiltUp && isDry(withStreets)) blocks.push_back({withStreets.grownBy(-1), zoneAt(middle, fraying)});
        }
    }
    return blocks;
}

} // namespace bm::metropolis
