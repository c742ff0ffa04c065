/// Writing the city to the device and sending it to the server.
#pragma once

#include "city/storage/city_records.hpp"
#include "city/storage/city_storage.hpp"
#include "city/storage/copy_judge.hpp"
#include "city/storage/storage_context.hpp"

#include <cstdint>
#include <functional>
#include <optional>

namespace bm {

class CitySaver {
public:
    CitySaver(StorageContext& context, CopyJudge& judge) : context_(context), judge_(judge) {}

    void saveData();
    /// `onDone` may be empty.
    void saveMap(SaveOptions, std::function<void()> onDone);

    /// Another device may have played on: weighs the server's copy, as every upload does.
    void checkServerCopy();
    /// For a window that stays open meanwhile, so that whoever comes back to it is told before playing on in vain. What
    /// was done in it since the last upload is uploaded instead.
    void watchServerCopy();

    /// Uploads a city that is about to be given up, since the server's copy will be the only one. `isSafe` tells
    /// whether the server has all that is worth keeping.
    void sendOff(std::function<void(bool isSafe)> onDone);

    /// Ends every save that is encoding or uploading.
    void cancelAll();
    /// An upload from before a change of map may wait long for its answer. It holds up nothing on the new map.
    void startAfresh();

private:
    /// A save that takes a few columns each frame.
    struct SlicedSave {
        MapEncoder encoder;
        int mapGeneration = 0;
        bool upload = false;
    };

    bool accepts(SaveOptions) const;
    void saveFromVisit(SaveOptions, std::function<void()> onDone);
    void encodeSlice();
    void restartSlices();
    void stopSlices();

    /// Grows with whatever the server should have. Some edits are no deed, and some deeds are not saved at once.
    std::int64_t countEdits() const;
    void upload(const CityRecords&, std::function<void()> onDone);
    void send(const CityRecords&, std::function<void(bool isStored)> onDone);
    void complete(const std::function<void()>& onDone);

    StorageContext& context_;
    CopyJudge& judge_;
    std::optional<SlicedSave> sliced_;
    int uploadsUnderWay_ = 0;
    int uploadsBegun_ = 0;
    int savesAsked_ = 0; ///< Refused ones too.
    /// The count of edits in the city that the server took last; nothing if the last upload failed.
    std::optional<std::int64_t> editsStored_;
    Scope slices_;
    Scope uploads_;
};

} // namespace bm
