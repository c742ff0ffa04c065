#include "city/storage/config_loader.hpp"

#include "base/log.hpp"
#include "city/state/fresh_start.hpp"
#include "engine/system/device.hpp"

#include <algorithm>

namespace bm {

void ConfigLoader::getData() {
    GameStats& stats = context_.stats;
    Online& online = context_.online;
    online.link.testConnection();
    answersDue_ = 2;
    online.cloud.getTime(scope_, [this] {
        // Until now the device's clock, which may be wrong, has dated the first gifts.
        if (context_.stats.tutorial.firstLoad) startGifts(context_.stats);
        noteAnswer();
    });
    loadLocal();

    if (!online.link.isOnline()) {
        if (stats.progress.xp == 0) {
            context_.logActivity(
                context_.language.translate("could not restore city configuration from internet, device is offline"));
        }
        stats.gates.gotData.set(true);
        return;
    }
    logLine("load data... refresh");
    judge_.compare(scope_, [this](const ServerCopyAnswer& answer, CopyIs copy) {
        noteAnswer();
        if (!answer.isConclusive && context_.stats.progress.xp == 0) {
            context_.logActivity(context_.language.translate("could not restore city configuration from internet"));
        }
        if (!answer.config) return logLine("load data... no internet response");
        logLine("local xp = {}, internet xp = {}", context_.stats.progress.xp, answer.config->number("xp").value_or(0));
        if (copy != CopyIs::Behind) restore(*answer.config);
        logLine("load data... loaded");
    });
}

/// Play waits for the server's time too: by a wrong clock everything would seem due, or nothing.
void ConfigLoader::noteAnswer() {
    if (--answersDue_ == 0) context_.stats.gates.gotData.set(true);
}

void ConfigLoader::apply(const ConfigRecord& record) {
    GameStats& stats = context_.stats;
    record.applyTo(stats, {.deviceTime = context_.loop.clock().unixSeconds(), .language = systemLanguage()});
    adoptLanguage();

    Catalogue& catalogue = context_.city.catalogue;
    catalogue.restoreNames();
    for (const auto& [building, name] : stats.progress.buildingNames) catalogue.rename(building, name);

    const double savedVersion = stats.identity.currentVersion;
    logLine("currentVersion = {}, startVersion = {}", savedVersion, stats.identity.startVersion);
    logLine("has Internet Save {}", stats.account.hasInternetSave);
    if (savedVersion < runningVersion()) {
        context_.online.log.logEvent(
            fmt::format("game was updated from {} to {}", numberText(savedVersion), buildNumber));
    } else if (savedVersion > runningVersion()) {
        // This build would drop the buildings that it does not know.
        context_.blockSaves(SaveBlock::UntilTakeover);
        context_.listener->showOldVersionNotice();
    }
}

void ConfigLoader::loadLocal() {
    const auto [record, state] = context_.saveFiles.load<ConfigRecord>(configFile);
    if (record) {
        takeCityId(*record);
        apply(*record);
        logLine("local load device id {}", context_.stats.identity.deviceID);
        return;
    }
    context_.isCityDamaged = state == FileState::Damaged;
    // Any map is copied as well, since a new game's padlocks will replace buildings on it.
    if (state == FileState::Unreadable || !context_.saveFiles.setConfigAside()) {
        context_.blockSaves(SaveBlock::UntilRestart);
    }
    startNewGame();
}

void ConfigLoader::startNewGame() {
    logLine("New install");
    context_.online.log.logEvent("New install");
    setUpNewGame(context_.stats, context_.loop.clock());
    context_.stats.settings.language = systemLanguage();
    adoptLanguage();
}

void ConfigLoader::takeCityId(const ConfigRecord& record) {
    if (const auto id = record.text("deviceID"); id && isValidCityId(*id)) context_.stats.identity.deviceID = *id;
}

void ConfigLoader::restore(const ConfigRecord& record) {
    ServerLog& log = context_.online.log;
    const bool hadNothing = context_.stats.progress.xp == 0;
    if (hadNothing) log.logEvent("local config was nil, restoring from internet");
    if (const std::string device = record.text("device").value_or(""); device != getDeviceModel(context_.device)) {
        log.logEvent(fmt::format("last device was '{}'", device));
    }
    if (const double version = record.number("currentVersion").value_or(0); version != runningVersion()) {
        log.logEvent(fmt::format("current build is {} but data is {}", buildNumber, numberText(version)));
    }

    context_.isRestoring = true;
    context_.isCityDamaged = false;
    takeCityId(record);
    logLine("internet load device id {}", context_.stats.identity.deviceID);
    apply(record);
    if (hadNothing) {
        context_.logActivity(
            context_.language.translate("city configuration could not be loaded, restored from internet"));
    }
}

std::string ConfigLoader::systemLanguage() const {
    return languageForPreference(preferredLanguage(context_.device));
}

/// Also names a city that has no name, in that language.
void ConfigLoader::adoptLanguage() {
    GameStats& stats = context_.stats;
    // The code becomes part of a file's name, and the record may have come from anywhere.
    if (std::ranges::count(supportedLanguages, stats.settings.language) == 0)
        stats.settings.language = systemLanguage();
    context_.language.setLanguage(stats.settings.language);
    if (stats.identity.cityName.empty()) stats.identity.cityName = context_.language.translate("New City");
}

} // namespace bm
