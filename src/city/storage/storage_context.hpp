/// What the parts of `CityStorage` share.
#pragma once

#include "city/online/online.hpp"
#include "city/storage/save_files.hpp"
#include "city/storage/storage_listener.hpp"
#include "city/world/city.hpp"
#include "engine/system/event_loop.hpp"

#include <string>

namespace bm {

struct DeviceFacts;

/// Saving would overwrite a better copy of the city, so until then nothing is written or uploaded.
enum class SaveBlock {
    None,
    UntilReset,    ///< The city could not be loaded. A reset gives it up.
    UntilTakeover, ///< A newer build saved it, or another device has played further.
    UntilRestart,  ///< A file can be neither loaded nor set aside.
};

struct StorageContext {
    StorageContext(City&, Online&, Files&, Language&);

    /// Adds a translated line to the activity log.
    void logActivity(const std::string& message);

    /// Of several blocks the longest holds.
    void blockSaves(SaveBlock);
    /// The player has given up the city that any block up to this one guards.
    void liftSaveBlock(SaveBlock upTo);
    SaveBlock saveBlock() const { return saveBlock_; }
    bool mayUpload() const { return stats.gates.gameOnline && !stats.gates.savesBlocked; }

    /// The server's map is not waited for any longer.
    void endRestore() { isRestoring = false; }

    City& city;
    GameStats& stats;
    Online& online;
    Files& files;
    Language& language;
    EventLoop& loop;
    const DeviceFacts& device;

    SaveFiles saveFiles;
    ListenerSlot<StorageListener> listener;

    /// The configuration came from the server, and the map that goes with it is still there.
    bool isRestoring = false;
    /// A file did not decode, and the server has not made up for it. The player is yet to be told.
    bool isCityDamaged = false;

private:
    void setSaveBlock(SaveBlock);

    SaveBlock saveBlock_ = SaveBlock::None;
    Scope scope_;
};

} // namespace bm
