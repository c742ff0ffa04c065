/// What the parts of `CityStorage` share.
#pragma once

#include "city/online/online.hpp"
#include "city/storage/save_files.hpp"
#include "city/storage/storage_listener.hpp"
#include "city/world/city.hpp"
#include "engine/system/event_loop.hpp"

#include <string>
#include <string_view>

namespace bm {

struct DeviceFacts;

struct StorageContext {
    StorageContext(City&, Online&, Files&, Language&);

    /// Adds a translated line to the activity log.
    void logActivity(const std::string& message);

    /// Nothing is written or uploaded for the rest of the run, as that would overwrite a better copy of the city.
    void blockSaves();
    /// Blocks saves, and tells the player of the copy that is further on.
    void yieldToNewerSave(std::string_view lastDevice, std::string_view date, int level);
    /// Blocks saves for the sake of a file that can be neither loaded nor set aside.
    void leaveFilesAlone();
    /// Saves stay blocked only for such a file, or for looking at a customer's city.
    void liftSaveBlock();

    City& city;
    GameStats& stats;
    Online& online;
    Files& files;
    Language& language;
    EventLoop& loop;
    const DeviceFacts& device;

    SaveFiles saveFiles;
    ListenerSlot<StorageListener> listener;

    /// The configuration came from the server in this run.
    bool wasConfigRestored = false;
    /// The server's map is the one that goes with the configuration.
    bool needsMyMapRefresh = false;
    /// The server has not said in this run what it holds under the city's id. That may be another device's progress, or
    /// the only good copy of a city whose files were lost, so an upload asks first.
    bool isServerCopyUnseen = true;
    bool areFilesLeftAlone = false;

private:
    Scope scope_;
};

} // namespace bm
