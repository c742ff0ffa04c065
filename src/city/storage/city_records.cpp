#include "city/storage/city_records.hpp"

#include "city/state/config_record.hpp"
#include "city/storage/storage_context.hpp"

#include <string>
#include <string_view>
#include <utility>

namespace bm {
namespace {

std::string encodeConfig(const StorageContext& context, const GameStats& stats) {
    return writeConfigRecord(stats, originOf(context.device), context.loop.clock());
}

/// A map that need not be taken apart.
struct MapText {
    static std::optional<MapText> parse(std::string_view json) {
        return MapRecord::parse(json) ? std::optional(MapText{std::string(json)}) : std::nullopt;
    }

    std::string json;
};

} // namespace

bool isOwnCityInPlay(const GameStats& stats) {
    return stats.gates.myMap && stats.gates.mapIsWhole && !stats.tutorial.firstLoad;
}

CityRecords encodeCity(const StorageContext& context, const GameStats& stats, MapEncoder begun) {
    begun.encodeColumns(context.city, maxTilesX);
    return {.config = encodeConfig(context, stats), .map = begun.takeText()};
}

std::optional<CityRecords> encodeFromVisit(StorageContext& context) {
    auto map = context.saveFiles.load<MapText>(mapFile).record;
    if (!map) return std::nullopt;
    return CityRecords{.config = encodeConfig(context, context.stats), .map = std::move(map->json)};
}

void saveConfig(StorageContext& context, const GameStats& stats) {
    if (isOwnCityInPlay(stats)) {
        context.saveFiles.save(encodeCity(context, stats));
    } else if (!stats.gates.myMap && !stats.tutorial.firstLoad) {
        // Leaving home has saved the own map, and nothing on a visit changes it.
        context.saveFiles.save({.config = encodeConfig(context, stats), .map = {}});
    }
}

} // namespace bm
