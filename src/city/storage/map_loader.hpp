/// Decides which map to show: the device's, the server's, a new one, or another player's.
#pragma once

#include "city/storage/city_saver.hpp"
#include "city/storage/map_builder.hpp"

#include <functional>
#include <optional>
#include <string>

namespace bm {

class MapLoader {
public:
    MapLoader(StorageContext& context, CitySaver& saver, MapBuilder& builder)
        : context_(context), saver_(saver), builder_(builder) {}

    void getMyMap();
    void getMap(Owner, const std::string& cityId, std::function<void(bool)> onDone);

private:
    /// Why the server gave no map.
    enum class Miss { Offline, Failed, NoMap };

    void readLocalMap();
    void takeReply(ServerReply);
    void playDownloadedMap(const MapRecord&);
    void goOnWithoutServer(Miss);
    bool isCityLost(Miss) const;
    void loseCity(Miss);
    void tellOfDamage();
    void play(const MapRecord&);
    void spawnNewMap();

    StorageContext& context_;
    CitySaver& saver_;
    MapBuilder& builder_;
    /// The device's map, kept off the grid until it is certain to be the one played, so that no save can upload it.
    std::optional<MapRecord> localMap_;
};

} // namespace bm
