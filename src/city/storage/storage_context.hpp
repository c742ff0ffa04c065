/// What the parts of `CityStorage` share.
#pragma once

#include "city/online/online.hpp"
#include "city/storage/save_files.hpp"
#include "city/storage/storage_listener.hpp"
#include "city/world/city.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {

struct DeviceFacts;

struct StorageContext {
    StorageContext(City&, Online&, Files&, Language&);

    /// Adds a translated line to the activity log.
    void logActivity(const std::string& message);
    /// Back to what the settings say: saves are blocked only for looking at a customer's city.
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
    /// The city has never been uploaded, and the server has not said in this run what it holds under its id. That may
    /// be the only good copy of an earlier city whose files were lost, so an upload asks first.
    bool isServerCopyUnseen = false;
    /// A damaged file could not be set aside, so saves are blocked to keep it; the player has yet to be told.
    bool isDamageInPlace = false;

private:
    Scope scope_;
};

} // namespace bm
