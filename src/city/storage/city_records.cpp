#include "city/storage/city_records.hpp"

#include "base/numbers.hpp"
#include "city/state/config_record.hpp"
#include "city/storage/storage_context.hpp"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

namespace bm {
namespace {

std::string encodeConfig(const StorageContext& context) {
    // Play goes on from the figure that is saved, or the server's copy could seem to be ahead of this one.
    double& xp = context.stats.progress.xp;
    xp = std::max(roundHalfUp(xp), 0.0);
    return writeConfigRecord(context.stats, originOf(context.device), context.loop.clock());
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

CityRecords encodeCity(const StorageContext& context, MapEncoder begun) {
    begun.encodeColumns(context.city, maxTilesX);
    return {.config = encodeConfig(context), .map = begun.takeText()};
}

std::optional<CityRecords> encodeFromVisit(StorageContext& context) {
    auto map = context.saveFiles.load<MapText>(mapFile).record;
    if (!map) return std::nullopt;
    return CityRecords{.config = encodeConfig(context), .map = std::move(map->json)};
}

void saveConfig(StorageContext& context) {
    const GameStats& stats = context.stats;
    if (isOwnCityInPlay(stats)) {
        context.saveFiles.save(encodeCity(context));
    } else if (!stats.gates.myMap && !stats.tutorial.firstLoad) {
        // Leaving home has saved the own map, and nothing on a visit changes it.
        context.saveFiles.save({.config = encodeConfig(context), .map = {}});
    }
}

} // namespace bm
