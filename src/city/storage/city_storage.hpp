/// Keeps the player's city: saves and loads it, restores it from the server, and swaps it for a visit, a takeover or a
/// reset. No kill, full disk or bad reply costs more than the last unsaved edits.
#pragma once

#include "city/online/account_link.hpp"
#include "city/state/fresh_start.hpp"
#include "city/storage/storage_listener.hpp"
#include "city/world/terrain/new_map.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

class Files;
class Language;
class Simulation;
struct Online;

struct SaveOptions {
    bool upload = false;    ///< Also send the city to the server.
    bool immediate = false; ///< Take the city as it is now, and not over the next frames.
    bool supersede = false; ///< Take the place of a save that is under way, where another would be refused.
};

/// What a placement, and leaving the game, ask for.
inline constexpr SaveOptions saveAndUploadNow{.upload = true, .immediate = true};
/// The way home reloads the map from the device, so whatever is not written by then is lost.
inline constexpr SaveOptions saveBeforeVisit{.immediate = true, .supersede = true};

class CityStorage {
public:
    /// Gives the city the device's id. Everything passed in must outlive the storage.
    CityStorage(City&, Simulation&, Online&, Files&, Language&);
    ~CityStorage();

    void attach(Owner, StorageListener&);

    /// Once, at start-up: tests the connection, sets the game time, and reads the configuration or sets up a new game.
    /// A server copy that is further on replaces it. `gates.gotData` tells when all that is done.
    void getData();

    /// Replaces the map on show by the player's own: from the device, else from the server, else a new one.
    /// Always ends in `mapReady`.
    void getMyMap();

    /// Saves the player's own city for the last time before a visit. `getMyMap` is the way back.
    void leaveHome();
    /// Shows another player's city, and logs the visit. After a failure the map is as it was, but `gates.loaded` is
    /// false. Does nothing while offline. The caller runs the recalculation.
    void getMap(Owner, const std::string& cityId, std::function<void(bool isOnShow)> onDone);

    /// The scene starts play on the map in the grid, own or visited: it is `gates.loaded` from now on.
    void putMapInPlay();

    /// Saves the configuration at once, and with it the map that it describes. No icon is shown and nothing is
    /// uploaded. During a visit the configuration joins the map that was saved on leaving home. Does nothing during the
    /// tutorial or a change of map.
    void saveData();

    /// Saves configuration and map; a tool session's unconfirmed edits are left out. During a visit the map
    /// is the one that was saved on leaving home. Refused during the tutorial and while saves are blocked; while
    /// another is being written, which then includes what this was for, unless it uploads or supersedes; and an upload
    /// within 30 seconds of the last, unless it is immediate.
    void saveMap(SaveOptions = {});
    /// As above, but always immediate. `onDone` follows the upload's answer, and a refusal too.
    void saveMap(SaveOptions, Owner, std::function<void()> onDone);
    /// The disk is written while the game goes on. This waits for it, and gives the reason if the last save is not
    /// there.
    [[nodiscard]] std::optional<std::string> finishSaving();
    /// For a game that was away: if another device has played further, blocks saves and has the listener say so.
    void checkServerCopy();
    /// For a window that stays open, once a minute: saves and uploads the city if the server has not taken all that was
    /// done in it, or else does the same. Only what a player has done there counts.
    void watchServerCopy();

    /// Gives up this city for another one on the server. Ends in `mapReady` or `takeoverFailed`.
    void syncToExistingMap(const std::string& cityId, LinkChannel);

    /// Starts the city over on a new landscape. The game state is reset before this returns; `mapReady` follows.
    void resetMyMap(ResetMode, LandscapeChoice);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

} // namespace bm
