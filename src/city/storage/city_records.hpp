/// The running city as a save writes it.
#pragma once

#include "city/storage/map_record.hpp"
#include "city/storage/save_pair.hpp"

#include <optional>

namespace bm {

struct GameStats;
struct StorageContext;

/// The map on show is the player's own and whole, and the tutorial is over.
bool isOwnCityInPlay(const GameStats&);

/// The rest of the map, and the configuration as it is at this moment.
CityRecords encodeCity(const StorageContext&, MapEncoder begun = {});

/// During a visit: the configuration, and the own map as it was saved on leaving home. Nothing if that cannot be read.
std::optional<CityRecords> encodeFromVisit(StorageContext&);

/// Writes the configuration, with the map if that is the player's own. Does nothing during the tutorial or a change of
/// map.
void saveConfig(StorageContext&);

} // namespace bm
