/// What saving and loading have to show the player. The city scene implements it.
#pragma once

#include <string_view>

namespace bm {

enum class SaveIcon { None, Saving, Uploading };

enum class MapArrival {
    Loaded, ///< From the device or the server, or newly made.
    Reset,
    TakenOver, ///< Level, money and settings are another city's now.
};

struct StorageListener {
    virtual ~StorageListener() = default;

    virtual void showSaveIcon(SaveIcon) {}
    /// The disk refuses the city. Comes again once a minute while that lasts.
    virtual void showSaveFailure() {}
    /// Replaces the status line of the loading screen, if one is up. The text is translated.
    virtual void showLoadingStatus(std::string_view /*text*/) {}

    /// The city, or the server's newer copy of it, could not be loaded. To be shown once play has started.
    /// If the server is known to have had the city, saving is off until a reset, and the next start may bring it back.
    virtual void showNoCityWarning(bool /*mayComeBack*/) {}
    /// In its place, when a file that could not be loaded is still where it was.
    virtual void showUnreadableSaveNotice() {}
    /// The city was saved by a newer build, and saving is off. To be shown once per run, as soon as the scene can.
    /// A configuration that is read before the scene exists is known by its `identity.currentVersion`.
    virtual void showOldVersionNotice() {}
    /// The server turns out to hold a copy that is further on. Saving is off, and the next start restores that copy.
    virtual void showNewerSaveNotice(std::string_view /*device*/, std::string_view /*date*/, int /*level*/) {}

    /// The time to put up a loading screen that says "calculating, please wait..." and to fade map and bars out.
    virtual void resetBegan() {}
    /// Both records of the other city have come: the time to fade the map out.
    virtual void takeoverBegan() {}
    /// The own city is as it was, and a message box says why: remove the card and let play go on.
    virtual void takeoverFailed() {}

    /// The player's own map is built and recalculated: start play.
    virtual void mapReady(MapArrival) {}
};

} // namespace bm
