/*
 * Fills a `Settings` in layers: the packaged file, then the player's file if there is one, then
 * the command line, each overwriting only what it names. A table ties every accepted JSON key to
 * the member it fills, so that one loop serves texts, lists and switches alike. The two base
 * addresses are checked after all the layers, so a bad one is refused wherever it came from.
 * Failures leave as `CannotPlay`, worded by whose file is at fault.
 */
#include "engine/system/settings.hpp"

#include "engine/system/files.hpp"
#include "engine/system/json.hpp"
#include "engine/system/url.hpp"

#include <fmt/core.h>

#include <algorithm>
#include <variant>

namespace bm {
namespace {

constexpr std::string_view scriptFolder = "brindlemark3/php/";

// The target points into the `Settings` given to `fieldsOf`, so a field must not outlive it.
struct Field {
    std::string_view key;
    std::variant<std::string*, std::vector<std::string>*, bool*> target;
};

// A new setting needs a line here, since a key without one is refused as unknown.
std::vector<Field> fieldsOf(Settings& settings) {
    ServiceIds& ids = settings.services;
    return {
        {"serverBaseUrl", &settings.serverBaseUrl},
        {"websiteBaseUrl", &settings.websiteBaseUrl},
        {"flagGalleryUrl", &settings.flagGalleryUrl},
        {"passPhrase", &settings.passPhrase},
        {"developerDeviceIds", &settings.developerDeviceIds},
        {"debug", &settings.debug},
        {"customerDebug", &settings.customerDebug},
        {"fps", &settings.fps},
        {"profile", &settings.profile},
        {"storeAppId", &ids.storeAppId},
        {"adMobUnitGoogle", &ids.adMobUnitGoogle},
        {"adMobUnitIos", &ids.adMobUnitIos},
        {"unityGameGoogle", &ids.unityGameGoogle},
        {"unityGameIos", &ids.unityGameIos},
        {"unityPlacements", &ids.unityPlacements},
        {"vungleApp", &ids.vungleApp},
        {"vunglePlacement", &ids.vunglePlacement},
        {"googleClientIos", &ids.googleClientIos},
        {"googleClientAndroid", &ids.googleClientAndroid},
        {"attributionKey", &ids.attributionKey},
        {"analyticsUrl", &ids.analyticsUrl},
    };
}

CannotPlay badSettings(const std::string& reason) {
    return CannotPlay("there is a mistake in the game's settings.", reason);
}

void applyFile(Settings& settings, const Files& files, Folder folder, std::string_view name) {
    const auto complaint = [&](std::string_view what) {
        const std::string reason = fmt::format("{}: {}", files.path(folder, name), what);
        // The player can mend their own file, while a bad packaged one calls for a new install.
        if (folder == Folder::Documents) return badSettings(reason);
        return CannotPlay("some of the game's files are missing. please install it again.", reason);
    };
    const std::optional<std::string> text = files.read(folder, name);
    if (!text) throw complaint("cannot be read");
    const std::optional<Json> json = parseJson(*text);
    if (!json || !json->is_object()) throw complaint("is not a JSON object");

    const std::vector<Field> fields = fieldsOf(settings);
    // A key that the file leaves out keeps the value of the layer before.
    for (const auto& entry : json->items()) {
        const auto field = std::ranges::find(fields, entry.key(), &Field::key);
        if (field == fields.end()) throw complaint(fmt::format("there is no setting {}", jsonText(entry.key())));
        try {
            // The kind of pointer held picks the conversion: "fps": 1 meets a bool target and
            // throws `type_error`.
            std::visit([&](auto* target) { entry.value().get_to(*target); }, field->target);
        } catch (const Json::type_error&) {
            throw complaint(fmt::format("\"{}\" has the wrong type", field->key));
        }
    }
}

std::string checkedBaseUrl(std::string_view what, const std::string& address) {
    const std::optional<WebUrl> url = parseWebUrl(address);
    if (!url || !url->isSafeToRequest()) {
        throw badSettings(fmt::format("the {} address {} must begin with https:// (or http:// on this machine)", what,
                                      jsonText(address)));
    }
    // An address ending in "play" comes back ending in "play/", so that a path can be joined
    // straight on.
    return address.ends_with('/') ? address : address + '/';
}

} // namespace

Settings loadSettings(const Files& files, const SettingsOverrides& overrides) {
    constexpr std::string_view playersFile = "settings.json";
    Settings settings;
    applyFile(settings, files, Folder::Resources, "data/settings.json");
    // Only a missing file is passed over. One that is there but cannot be read goes on to
    // `applyFile`, which refuses it.
    if (files.find(Folder::Documents, playersFile) != FilePresence::Missing) {
        applyFile(settings, files, Folder::Documents, playersFile);
    }
    if (!overrides.server.empty()) settings.serverBaseUrl = overrides.server;
    if (!overrides.website.empty()) settings.websiteBaseUrl = overrides.website;
    // The command line can turn debugging on but not off, since false only means that it was not
    // asked for.
    if (overrides.debug) settings.debug = true;

    settings.websiteBaseUrl = checkedBaseUrl("website", settings.websiteBaseUrl);
    // This must come before the path is looked at: it proves that the address parses, so the
    // result below can be dereferenced, and it supplies the slash that the folder is joined to.
    settings.serverBaseUrl = checkedBaseUrl("server", settings.serverBaseUrl);
    // A bare host, as the city server prints it, means its usual script folder.
    if (parseWebUrl(settings.serverBaseUrl)->path == "/") settings.serverBaseUrl += scriptFolder;
    return settings;
}

} // namespace bm
