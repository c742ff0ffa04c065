#include "app/game.hpp"

#include "app/screen_list.hpp"
#include "base/log.hpp"
#include "engine/display/display.hpp"
#include "engine/system/device.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/files.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/city_scene.hpp"

namespace bm {
namespace {

/// A closed window stays open no longer than this. The city is on disk by then, even if the server has not answered.
constexpr double closeDeadlineMs = 3000;

Language::PoSource packagedTranslations(const Files& files) {
    return [&files](const std::string& code) {
        return files.read(Folder::Resources, "lang/" + code + ".po").value_or("");
    };
}

Catalogue catalogueOrNone(const Files& files) {
    try {
        return loadCatalogue(files);
    } catch (const CatalogueError& error) {
        logLine("{}", error.what());
        return Catalogue(std::vector<BuildingSpec>{});
    }
}

} // namespace

Game::Game(const Platform& host)
    : platform(host), random(host.seed), language(packagedTranslations(host.files)),
      catalogue(catalogueOrNone(host.files)), city(catalogue, gameStats, language, random), simulation(city, host.loop),
      online({gameStats, host.loop, host.http, host.device, host.settings}, host.services, language),
      storage(city, simulation, online, host.files, language),
      ui(host.display, host.audio, host.device, language, gameStats, random),
      art(ui, city), sceneServices{ui,     city, gameStats,  simulation,    storage,
                                   online, art,  host.files, host.services, host.settings},
      troubleReports_(ui, online.log, host.settings.debug), startUp_(ui, art, host.settings, storage) {
    const DeviceFacts& facts = platform.device.facts();
    logLine("_deviceID = {}", facts.deviceId);
    logLine("ui language {}", facts.uiLanguage);
    logLine("locale language {}", facts.localeLanguage);
    language.setLanguage(languageForPreference(preferredLanguage(facts)));

    platform.display.setBackground(Color::grey(0.1));
    platform.loop.closeRequested.connect(scope_, [this] { close(); });
    addScreens(*this);
}

Game::~Game() {
    ui.scenes.shutDown(); // The scenes refer to members that are declared after `ui`.
}

std::string Game::overlayName() const {
    return ui.scenes.activeScene();
}

MapProjection Game::mapProjection() const {
    if (const CityScene* scene = findCityScene(ui)) return scene->parts.camera.projection();
    return {.pan = platform.display.screen().centre()};
}

void Game::close() {
    if (std::exchange(isClosing_, true)) return;
    platform.loop.stayAwake();
    platform.loop.after(scope_, closeDeadlineMs, [this] { platform.loop.quit(); });
    saveAndQuit();
}

void Game::saveAndQuit() {
    CityScene* scene = findCityScene(ui);
    scene ? scene->saveAndClose() : platform.loop.quit();
}

} // namespace bm
