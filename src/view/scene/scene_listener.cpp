#include "view/scene/scene_listener.hpp"

#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/services.hpp"
#include "engine/system/settings.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/cities/version_notices.hpp"
#include "view/scene/controls/camera_control.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/scene/hud/hud.hpp"
#include "view/scene/rewards/level_up_popup.hpp"
#include "view/scene/rewards/rewards.hpp"
#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/dialogs/rate_app_box.hpp"
#include "view/ui/fireworks.hpp"
#include "view/ui/ui.hpp"
#include "view/vehicles/traffic.hpp"

namespace bm {

namespace {

/// For the rules, which report it but cannot ask the display.
void noteTextureMemory(const SceneContext& scene) {
    scene.gameStats.view.textureMemoryBytes = static_cast<double>(scene.ui.display.textures().memoryUsed());
}

} // namespace

SceneListener::SceneListener(SceneContext& scene) : scene_(scene), weatherRoll_(scene) {
    scene.city.feedback.attach(scope_, *this);
    scene.simulation.attach(scope_, *this);
    scene.storage.attach(scope_, *this);
    scene.online.link.listener.attach(scope_, *this);
}

void SceneListener::play(Sound sound) {
    // A line or a block asks for its sound once for every tile, and a large city is paid within seconds.
    const int gap = sound == Sound::Collect ? EventLoop::framesPerSecond / 3 : 1;
    const std::int64_t frame = scene_.ui.loop.frameNumber();
    if (frame < nextFrame_[sound]) return;
    nextFrame_[sound] = frame + gap;
    scene_.ui.sfx.play(sound);
}

void SceneListener::animateText(TilePos tile, const std::string& text) {
    scene_.floatingTexts.animateText(tile, text);
}

bool SceneListener::isShowing(TilePos tile) const {
    return scene_.map.isVisible(tile);
}

void SceneListener::ticked() {
    scene_.hud->side.tick();
}

void SceneListener::liveTicked() {
    scene_.hud->top.updateFigures();
    scene_.hud->followCity();
}

bool SceneListener::canOverlay() const {
    return !scene_.ui.scenes.isCovered();
}

void SceneListener::levelGained(const LevelReward& reward) {
    scene_.hud->top.showLevelProgress(0, 0);
    scene_.hud->followCity();
    if (!scene_.gameStats.tutorial.firstLoad) showLevelUpReward(scene_, reward);
}

void SceneListener::levelProgressChanged(double progress) {
    scene_.hud->top.showLevelProgress(progress);
}

void SceneListener::demandChanged() {
    scene_.hud->top.showDemand();
}

void SceneListener::achievementPaid(const AchievementReward& reward) {
    scene_.rewards->achievementPaid(reward);
}

void SceneListener::idleTicked() {
    scene_.online.link.testConnection();
    noteTextureMemory(scene_);
    scene_.hud->bottom.updateLeaderboardButton();
}

void SceneListener::showMessage(const GameMessage& message) {
    scene_.messageBar->addMessage(message);
}

void SceneListener::askForRating() {
    ratePrompt_.cancel();
    // An achievement paid while the question is up asks for it again.
    if (scene_.gameStats.account.appRated) return;
    if (!scene_.isIdle()) {
        ratePrompt_ = scene_.ui.loop.after(scope_, 1000, [this] { askForRating(); });
        return;
    }
    const auto showReviewPrompt = [this] {
        ReviewPrompt& store = *scene_.outside.reviewPrompt;
        if (!store.requestInAppReview()) store.showRatePopup(scene_.settings.services.storeAppId);
    };
    rateAppBox(scene_.ui, scope_,
               {.resetTouch = [this] { scene_.cameraControl->resetTouch(); },
                .saveData = [this] { scene_.storage.saveData(); },
                .showSupportPage = [this] { scene_.online.support.show(); },
                .showReviewPrompt = showReviewPrompt});
}

void SceneListener::firstCollectionEnded() {
    scene_.storage.saveMap({.upload = true});
}

void SceneListener::advisorWarningChanged(bool isWarning) {
    scene_.hud->bottom.showCityAdvisorWarning(isWarning);
}

void SceneListener::cityRecalculated() {
    scene_.traffic->followCity();
}

void SceneListener::fullRecalculationBegan() {
    const Screen& screen = scene_.ui.display.screen();
    loadingBar_.remove();
    constexpr double margin = 50;
    const double width = screen.width - 2 * margin;
    loadingBar_ = LoadingBar(scene_.ui, scene_.ui.display.stage(), {.size = {width, 10}, .color = uiColour2});
    const auto followScreen = [bar = loadingBar_, width, &screen] {
        bar.setPosition({screen.left + margin, screen.bottom() - 60});
        bar.setScale((screen.width - 2 * margin) / width);
    };
    followScreen();
    scene_.ui.display.resized.connect(loadingBar_, followScreen);
    loadingBar_.setAlpha(0);
    loadingBar_.fadeIn(500);
}

void SceneListener::fullRecalculationProgressed(double fraction) {
    noteTextureMemory(scene_);
    if (loadingBar_) loadingBar_.setValue(fraction * 100);
}

void SceneListener::fullRecalculationEnded() {
    loadingBar_.cancelTweens();
    loadingBar_.fadeAway(500);
}

void SceneListener::showSaveIcon(SaveIcon icon) {
    scene_.hud->top.showSaveIcon(icon);
}

void SceneListener::showSaveFailure() {
    warn(scene_.ui.translate("your city could not be saved. is the disk full or read-only?"));
}

void SceneListener::warn(const std::string& text) const {
    scene_.messageBar->addMessage({.text = text, .durationMs = 10'000, .isLogged = false});
}

void SceneListener::showLoadingStatus(std::string_view text) {
    scene_.ui.loadingScreen.showLoadingStatus(std::string(text));
}

void SceneListener::showNoCityWarning(bool mayComeBack) {
    scene_.versionNotices->showNoCityWarning(mayComeBack);
}

void SceneListener::showUnreadableSaveNotice() {
    scene_.versionNotices->showUnreadableSaveNotice();
}

void SceneListener::showOldVersionNotice() {
    scene_.versionNotices->showOldVersionNotice();
}

void SceneListener::showNewerSaveNotice(std::string_view device, std::string_view date, int level) {
    scene_.versionNotices->showNewerSaveNotice(device, date, level);
}

void SceneListener::resetBegan() {
    scene_.ui.memory.buildingMenu = {};
    scene_.citySwitch->coverForReset();
}

void SceneListener::takeoverBegan() {
    scene_.citySwitch->fadeMapOut();
}

void SceneListener::takeoverFailed() {
    scene_.citySwitch->abandonAccountSync();
}

void SceneListener::mapReady(MapArrival arrival) {
    scene_.citySwitch->playGameNow(arrival);
    weatherRoll_.start();
}

void SceneListener::msgbox(std::string_view title, std::string_view text) {
    bm::msgbox(scene_.ui, title, text);
}

void SceneListener::showUploadFailure() {
    warn(scene_.ui.translate("could not connect to the internet"));
}

void SceneListener::showNewVisits(std::int64_t count) {
    scene_.hud->top.showNewVisits(count);
}

} // namespace bm
