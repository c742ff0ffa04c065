/// Writing the city to the device and sending it to the server.
#pragma once

#include "city/storage/city_storage.hpp"
#include "city/storage/map_record.hpp"
#include "city/storage/storage_context.hpp"

namespace bm {

class CitySaver {
public:
    explicit CitySaver(StorageContext& context) : context_(context) {}

    void saveData();
    /// `onDone` may be empty.
    void saveMap(SaveOptions, std::function<void()> onDone);

    /// The configuration no longer goes with the map on disk, so it must not be written by itself: a kill would leave
    /// the two paired. It is held until it is released, or until `writeMapThenConfig` has written the map.
    void holdConfig() { isConfigHeld_ = true; }
    void releaseConfig() { isConfigHeld_ = false; }
    void writeMapThenConfig();

    /// Replaces another city's files, so that no moment pairs one city's configuration with the other's map.
    void replaceCityOnDisk();

    /// Ends every save that is encoding, writing or uploading.
    void cancelAll();

private:
    /// A save that takes a few columns each frame.
    struct SlicedSave {
        MapEncoder encoder;
        int mapGeneration = 0;
        bool upload = false;
    };

    bool isOwnCityInPlay() const;
    bool accepts(SaveOptions) const;
    bool writeConfig();
    std::string encodeWholeMap() const;
    void encodeSlice();
    void stopSlices();
    void uploadIfWanted(bool wanted, std::string_view mapRecord, std::function<void()> onDone);
    void complete(const std::function<void()>& onDone);

    StorageContext& context_;
    std::string configRecord_; ///< The last one made; an upload sends it.
    bool isConfigHeld_ = false;
    std::optional<SlicedSave> sliced_;
    int uploadsUnderWay_ = 0;
    Scope slices_;
    Scope uploads_;
};

} // namespace bm
