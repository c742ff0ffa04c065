#include "app/start_up.hpp"

#include "base/log.hpp"
#include "city/state/game_stats.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/display/window.hpp"
#include "engine/system/device.hpp"
#include "engine/system/settings.hpp"
#include "view/render/map_art.hpp"
#include "view/render/warmup.hpp"
#include "view/ui/kit.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

constexpr double splashFadeMs = 500;
constexpr double splashMs = 5000;
constexpr double debugSplashMs = 1000;

constexpr int minTextureSize = 4096;
constexpr int minAndroidVersion = 8;

/// A version that does not begin with a number is given the benefit of the doubt.
bool isOldAndroid(const DeviceFacts& facts) {
    if (!facts.isAndroid) return false;
    const std::string& version = facts.platformVersion;
    const std::optional<int> major = parseInt(version.substr(0, version.find_first_not_of("0123456789")));
    if (major) logLine("android version is {}", *major);
    return major && *major < minAndroidVersion;
}

} // namespace

StartUp::StartUp(Ui& ui, MapArt& art, const Settings& settings, CityStorage& storage)
    : ui_(ui), art_(art), settings_(settings), storage_(storage) {
    const Catalogue& catalogue = art.city.catalogue;
    const bool canLoad = !isOldAndroid(ui.device.facts()) && !catalogue.buildings().empty() &&
                         ui.display.window().maxTextureSize() >= minTextureSize;
    showSplash(canLoad ? "QUORVEL GAME STUDIOS" : "GAME CANNOT LOAD");
    if (!canLoad) return;

    writeLogLine(catalogue.summary());
    ui.loop.after(scope_, splashFadeMs, [this] { loadSavedGame(); });
}

StartUp::~StartUp() {
    if (hasSilencedLog_) setLogEnabled(true);
}

void StartUp::showSplash(std::string caption) {
    splash_ = ui_.display.stage().addGroup(ui_.screen().centre());
    createScreenLock(ui_, splash_).setColor(black);

    const Group mark = splash_.addGroup();
    logo_ = mark.addImage(ui_.display.textures().picture("images/logo.png"), {.scale = 0.6});
    addText(ui_, mark, {.text = std::move(caption), .at = {0, 200}, .size = 28, .width = 900, .font = Font::Light});
    mark.setAlpha(0);
    mark.fadeIn(splashFadeMs);
}

void StartUp::loadSavedGame() {
    ui_.loop.after(scope_, settings_.debug ? debugSplashMs : splashMs, [this] { endSplash(); });
    ui_.assets.init();
    cityPicture_ = ui_.display.textures().picture("images/loading.jpg");
    cityPicture_.preload();
    preloadCommonArt(art_);
    ui_.sfx.init();
    storage_.getData();
    precompileToolEffects(ui_.display);
}

void StartUp::endSplash() {
    announceBuild();
    if (ui_.gameStats.tutorial.firstLoad) {
        showTerms();
    } else {
        showLoadingScreen();
    }
}

/// The last that the console hears, unless a developer is listening.
void StartUp::announceBuild() {
    const std::string& cityId = ui_.gameStats.identity.deviceID;
    logLine("using _deviceID = {}", cityId);
    logLine("{} build = {}  {} running on {}", settings_.debug ? "debug" : "production", buildNumber, buildCode,
            ui_.device.facts().platformName);

    const std::vector<std::string>& developers = settings_.developerDeviceIds;
    hasSilencedLog_ = !settings_.debug && std::find(developers.begin(), developers.end(), cityId) == developers.end();
    if (hasSilencedLog_) setLogEnabled(false);

    const Gates& gates = ui_.gameStats.gates;
    logLine("playing {}", gates.gameOnline && !gates.savesBlocked ? "online" : "offline");
}

void StartUp::showTerms() {
    logo_.fadeOut(200); // or it would peep out from behind the panel
    // A glimpse of the city to come, behind the studio's name.
    const Image glimpse = addCityPainting(ui_, logo_.parent());
    glimpse.toBack();
    glimpse.setAlpha(0);
    glimpse.tweenTo({.alpha = 0.4}, {.time = 500});

    const Popup terms(ui_, {.size = {500, 200}, .dim = 0, .hasCloseIcon = false});
    const auto addLine = [&](std::string text, double y, double size, double height, double stretch) {
        addText(ui_, terms,
                {.text = std::move(text),
                 .at = {0, y},
                 .size = size,
                 .color = uiColour3,
                 .width = 420,
                 .font = Font::Heading,
                 .height = height,
                 .stretch = stretch});
    };
    addLine(ui_.translate("IMPORTANT"), -65, 32, 50, 1.5);
    addLine(ui_.translate("By choosing accept, I agree with the Terms of Use and Privacy Policy"), 10, 26, 110, 0.8);

    terms.addButton(ui_.translate("SHOW ME"), -120)
        .onRelease([this] { ui_.device.openUrl(settings_.websiteBaseUrl + "privacy.htm"); })
        .setGrayscale();
    terms.addPurchaseButton(ui_.translate("ACCEPT"), 120).onRelease([this, terms] {
        constexpr double fadeMs = 200;
        if (terms.close({}, fadeMs)) ui_.loop.after(scope_, fadeMs + 100, [this] { showLoadingScreen(); });
    });
}

void StartUp::showLoadingScreen() {
    ui_.loadingScreen.showPicture(ui_.translate("downloading data, please wait..."));
    splash_.tweenTo({.alpha = 0}, {.time = splashFadeMs, .delay = 100});
    ui_.loop.after(scope_, 100 + splashFadeMs, [this] {
        splash_.remove();
        cityPicture_ = {};
        ui_.scenes.gotoScene(screens::Level::name);
    });
}

} // namespace bm
