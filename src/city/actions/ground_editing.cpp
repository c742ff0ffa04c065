#include "city/actions/ground_editing.hpp"

#include "city/simulation/rebuilds.hpp"
#include "city/world/city.hpp"
#include "city/world/water.hpp"

#include <cmath>

namespace bm {

WaterEditing::WaterEditing(City& city) : EditSession(city, {Tool::Water}) {
    city.traffic->disableBoats();
}

EditSession::Anchor WaterEditing::apply(TilePos at) {
    const std::optional<TileRect> block = blockTo(at);
    if (!block || !city_.gameStats.settings.texturingMode) {
        toggle(at);
        return at;
    }
    if (isTooLarge(*block, at)) return anchor();
    fill(*block);
    return {};
}

bool WaterEditing::isOpenGround(TilePos at) const {
    return !city_.map.isTileLocked(at) && !city_.map[at].hasSurfaceTransport() && !city_.map.isTileBuiltOn(at);
}

void WaterEditing::toggle(TilePos at) {
    if (!isOpenGround(at)) return refuse(at, "can't add water here");
    addingWater_ = addWater(city_, at);
    smoothShade(at);
    redrawWater(city_, at);
}

void WaterEditing::fill(TileRect block) {
    for (const TilePos at : block) {
        const Tile& tile = city_.map[at];
        const bool wouldDrownTree = addingWater_ && tile.building;
        if (at != anchor() && isOpenGround(at) && tile.isWater != addingWater_ && !wouldDrownTree) addWater(city_, at);
    }
    const TileRect inside = block.grownBy(-1);
    for (const TilePos at : block) {
        if (!inside.contains(at)) redrawWater(city_, at);
    }
    for (const TilePos at : block) {
        if (!city_.map.isTileLocked(at)) smoothShade(at);
        city_.listener->groundChanged(at);
    }
    addingWater_ = false;
}

/// The tile itself weighs a quarter, its sides an eighth each and its corners a sixteenth.
void WaterEditing::smoothShade(TilePos at) {
    double mean = 0;
    for (const TilePos nearby : tilesAround(at, 1)) {
        const int distance = std::abs(nearby.x - at.x) + std::abs(nearby.y - at.y);
        mean += city_.map[nearby].noise / (4 << distance);
    }
    recordMove(city_, at, {.added = false});
    city_.map.edit(at).noise = std::floor(mean * 100) / 100;
}

bool WaterEditing::keep() {
    // A tile that was first recorded for its shade alone counts if it was flooded later.
    const auto isPlaced = [this](const Move& move) {
        return move.added || (!move.restore.isWater && city_.map[move.at].isWater);
    };
    city_.gameStats.counters.totalWaterPlaced += std::ranges::count_if(city_.uiMoves.entries(), isPlaced);
    if (city_.uiMoves.empty()) return false;

    rebuildTransportation(city_);
    return true;
}

void WaterEditing::tidyUp(bool) {
    city_.traffic->enableBoats();
}

TexturePainting::TexturePainting(City& city, int groundType) : EditSession(city, {Tool::Texture, groundType}) {}

int TexturePainting::groundType() const {
    return city_.screen.uiMode.piece;
}

void TexturePainting::choose(int groundType) {
    city_.screen.uiMode.piece = groundType;
    forgetAnchor();
}

EditSession::Anchor TexturePainting::apply(TilePos at) {
    const auto isPainted = [this](TilePos tile) { return city_.map[tile].groundType == groundType(); };
    const std::optional<TileRect> block = blockTo(at);
    if (!block || !city_.gameStats.settings.texturingMode) {
        if (isPainted(at)) {
            unpaint(at);
        } else {
            paint(at);
        }
        return at;
    }

    if (isTooLarge(*block, at)) return anchor();
    for (const TilePos tile : *block) {
        if (tile != anchor() && !city_.map.isTileLocked(tile) && !isPainted(tile)) paint(tile);
    }
    return {};
}

void TexturePainting::paint(TilePos at) {
    painted_[at] = city_.map[at].groundType;
    setGround(at, groundType(), {.added = true});
}

void TexturePainting::unpaint(TilePos at) {
    const auto before = painted_.extract(at);
    if (before || groundType() != 0) setGround(at, before ? before.mapped() : 0, {.added = false});
}

void TexturePainting::setGround(TilePos at, int groundType, MoveNote note) {
    recordMove(city_, at, note);
    city_.map.edit(at).groundType = static_cast<std::uint8_t>(groundType);
    city_.listener->groundChanged(at);
}

bool TexturePainting::keep() {
    city_.gameStats.counters.totalTexturesChanged += countAdded();
    return false;
}

} // namespace bm
