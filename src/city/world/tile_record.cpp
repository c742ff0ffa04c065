#include "city/world/tile_record.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/catalogue/catalogue.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>

namespace bm {
namespace {

enum class Field {
    Terrain,
    LayerFlags,
    Building,
    MirrorBuilding,
    Upgrade,
    TimeLastYield,
    IndexRoad,
    TimeLastXP,
    IndexRailway,
    IndexBridge,
    IndexOverpass,
    IndexSubway,
    GroundType,
    IndexPath,
    Count
};

/// Where a network is kept: its bit in the layer flags, and the field of its piece.
struct SavedLayer {
    Network network;
    int flag;
    Field field;
};

constexpr SavedLayer savedLayers[] = {
    {Network::Road, 1, Field::IndexRoad},         {Network::Railway, 4, Field::IndexRailway},
    {Network::Overpass, 8, Field::IndexOverpass}, {Network::Subway, 16, Field::IndexSubway},
    {Network::Path, 32, Field::IndexPath},
};
constexpr int waterFlag = 2;
constexpr int flagsLimit = 64;

// The terrain value is saved in hundredths. The two ranges differ, and saved cities rely on both.
constexpr int lowestWritten = 15;
constexpr int highestWritten = 60;
constexpr double lowestRead = 0.25;
constexpr double highestRead = 0.65;
constexpr double defaultTerrain = 50;

constexpr int maxBridge = 45;
/// Far beyond any real time, and small enough for sums and differences of times not to overflow.
constexpr double timeLimit = 1e15;

class RecordReader {
public:
    explicit RecordReader(std::string_view record) {
        for (std::string_view& field : fields_) {
            const std::size_t comma = record.find(',');
            field = record.substr(0, comma);
            if (comma == record.npos) break;
            record.remove_prefix(comma + 1);
        }
    }

    std::string_view text(Field field) const { return fields_[field]; }

    double number(Field field, double fallback = 0) const {
        return text(field).empty() ? fallback : parseNumber(text(field)).value_or(fallback);
    }

    /// Nothing for a number that is not whole or does not fit a byte.
    std::optional<std::uint8_t> byte(Field field) const {
        const double value = number(field);
        if (value < 0 || value > UINT8_MAX || value != std::floor(value)) return std::nullopt;
        return static_cast<std::uint8_t>(value);
    }

    /// 0 for anything but a whole number from 0 to `most`.
    std::uint8_t upTo(Field field, int most) const {
        const std::uint8_t value = byte(field).value_or(0);
        return value <= most ? value : 0;
    }

    std::int64_t time(Field field) const { return floorToInt64(mclamp(number(field), -timeLimit, timeLimit)); }

private:
    EnumArray<Field, std::string_view> fields_;
};

void readLayers(const RecordReader& record, Tile& tile) {
    const int flags = floorToInt(floorMod(record.number(Field::LayerFlags), flagsLimit));
    tile.isWater = (flags & waterFlag) != 0;
    for (const SavedLayer& saved : savedLayers) {
        const auto piece = record.byte(saved.field);
        if (piece && isPieceOf(saved.network, *piece)) tile.layers[saved.network] = {(flags & saved.flag) != 0, *piece};
    }
    tile.indexBridge = record.upTo(Field::IndexBridge, maxBridge);
}

const BuildingSpec* findKind(std::string_view name, const Catalogue& catalogue) {
    if (name.empty()) return nullptr;
    const BuildingSpec* spec = catalogue.getBuilding(name);
    if (!spec) logLine("ERROR: {} does not exist in the data file", name);
    return spec;
}

Building readBuilding(const RecordReader& record, const Catalogue& catalogue, std::int64_t gameTime) {
    Building building;
    building.spec = findKind(record.text(Field::Building), catalogue);
    if (!building) return building;

    building.mirrorBuilding = record.upTo(Field::MirrorBuilding, 1) == 1;
    building.upgrade = floorToInt(mclamp(record.number(Field::Upgrade), 0, maxUpgrade));
    building.timeLastYield = record.time(Field::TimeLastYield);
    building.timeLastXP = record.time(Field::TimeLastXP);

    building.canYield = building.timeLastYield != 0 || building.hasYield();
    if (building.timeLastYield == 0 && building.hasYield()) building.timeLastYield = gameTime - 1;
    if (building.timeLastXP == 0) building.timeLastXP = building.timeLastYield;
    return building;
}

/// Takes the fields in order, and writes a comma only once a later field turns out to need it.
class RecordWriter {
public:
    explicit RecordWriter(std::string& out) : out_(out) {}

    void text(Field field, std::string_view value) {
        out_.append(static_cast<std::size_t>(field) - static_cast<std::size_t>(last_), ',');
        out_ += value;
        last_ = field;
    }

    void number(Field field, std::int64_t value) {
        char digits[24];
        text(field, {digits, std::to_chars(std::begin(digits), std::end(digits), value).ptr});
    }

    void unlessZero(Field field, int value) {
        if (value != 0) number(field, value);
    }

private:
    std::string& out_;
    Field last_ = Field::Terrain;
};

int layerFlags(const Tile& tile) {
    int flags = tile.isWater ? waterFlag : 0;
    for (const SavedLayer& saved : savedLayers) flags += tile.has(saved.network) ? saved.flag : 0;
    return flags;
}

} // namespace

Tile readTileRecord(std::string_view text, const Catalogue& catalogue, std::int64_t gameTime) {
    const RecordReader record(text);
    Tile tile;
    tile.noise = mclamp(record.number(Field::Terrain, defaultTerrain) / 100, lowestRead, highestRead);
    tile.groundType = record.upTo(Field::GroundType, maxGroundTextures);
    readLayers(record, tile);
    tile.setBuilding(readBuilding(record, catalogue, gameTime));
    return tile;
}

void appendTileRecord(std::string& out, const Tile& tile) {
    const Building& building = tile.building;
    RecordWriter record(out);
    record.number(Field::Terrain, std::clamp(floorToInt(tile.noise * 100), lowestWritten, highestWritten));
    record.unlessZero(Field::LayerFlags, layerFlags(tile));
    if (building.isBuilt()) record.text(Field::Building, building.name());
    record.unlessZero(Field::MirrorBuilding, building.mirrorBuilding ? 1 : 0);
    record.unlessZero(Field::Upgrade, building.upgrade);
    if (building.hasYield()) record.number(Field::TimeLastYield, building.timeLastYield);
    record.unlessZero(Field::IndexRoad, tile.indexRoad());
    if (building.hasYield()) record.number(Field::TimeLastXP, building.timeLastXP);
    record.unlessZero(Field::IndexRailway, tile.indexRailway());
    record.unlessZero(Field::IndexBridge, tile.indexBridge);
    record.unlessZero(Field::IndexOverpass, tile.indexOverpass());
    record.unlessZero(Field::IndexSubway, tile.indexSubway());
    record.unlessZero(Field::GroundType, tile.groundType);
    record.unlessZero(Field::IndexPath, tile.indexPath());
}

std::string tileRecord(const Tile& tile) {
    std::string record;
    appendTileRecord(record, tile);
    return record;
}

} // namespace bm
