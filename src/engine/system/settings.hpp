/// How this copy of the game is set up: addresses, the save files' pass phrase and the ids of outside services.
/// (What the player chooses on the settings screen is saved with the city.)
#pragma once

#include <string>
#include <vector>

namespace bm {

class Files;

/// The accounts with outside services. The desktop uses none of them.
struct ServiceIds {
    std::string storeAppId;
    std::string adMobUnitGoogle;
    std::string adMobUnitIos;
    std::string unityGameGoogle;
    std::string unityGameIos;
    std::vector<std::string> unityPlacements; ///< five, from the highest price tier to the lowest
    std::string vungleApp;
    std::string vunglePlacement;
    std::string googleClientIos;
    std::string googleClientAndroid;
    std::string attributionKey;
    std::string analyticsUrl;
};

struct Settings {
    std::string serverBaseUrl;  ///< the city server's script folder, ending in "/"
    std::string websiteBaseUrl; ///< ends in "/"
    std::string flagGalleryUrl; ///< the page that the card of a flag links to
    std::string passPhrase;
    /// The city ids for which the console log stays on after start-up.
    std::vector<std::string> developerDeviceIds;
    ServiceIds services;

    /// Errors are shown, the log stays on and the splash is short.
    bool debug = false;
    /// Every save and upload is refused, so that a customer's city can be looked at without harm.
    bool customerDebug = false;
    bool fps = false;     ///< with `debug`: show the frame rate
    bool profile = false; ///< with `debug`: show the profiling panel
};

/// What the command line says; an empty text leaves the setting alone.
struct SettingsOverrides {
    std::string server;
    std::string website;
    bool debug = false;
};

/// The packaged "data/settings.json", overridden by the player's own "settings.json" and then by the command line.
/// Throws `CannotPlay` when any of them is bad.
Settings loadSettings(const Files& files, const SettingsOverrides& overrides = {});

} // namespace bm
