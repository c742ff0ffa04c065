#include "view/scene/cities/city_link.hpp"

#include "city/actions/gifts.hpp"
#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/controls/message_bar.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr int rewardMessageMs = 1000;
constexpr double offerRetryMs = 1000;

} // namespace

void CityLink::linkEmail(const std::string& address, Aim aim) {
    const auto onBound = [this, address] {
        if (secureCity(scene_.gameStats, address)) isRewardUntold_ = true;
        // The next thing that the player does may be to take the city over on another device.
        scene_.storage.saveMap(saveAndUploadNow);
        if (!scene_.ui.scenes.isOverlay()) announceReward();
    };
    const auto onSearched = [this, aim](const std::optional<LeaderboardEntry>& found) {
        setLinking(false);
        if (found) return offerCity(*found);
        if (aim == Aim::Restore) msgbox(scene_.ui, "restore your city", "nothing found");
    };
    const auto onFailure = [this] {
        setLinking(false);
        scene_.online.link.showNoConnection();
    };
    offer_.cancel();
    setLinking(true);
    scene_.online.accounts.checkAndLoadASavedCity(scope_, LinkChannel::Email, address, onBound,
                                                  {onSearched, onFailure});
}

void CityLink::setLinking(bool isLinking) {
    isLinking_ = isLinking;
    changed.emit();
}

void CityLink::announceReward() {
    if (!std::exchange(isRewardUntold_, false)) return;
    animateResourcesIcon(scene_, Currency::Gold, goldForSecuring);
    scene_.messageBar->addMessage(
        {.text = scene_.ui.translate("25 gold awarded for securing your city"), .durationMs = rewardMessageMs});
}

void CityLink::offerCity(const LeaderboardEntry& found) {
    // With a tool in hand, on a visit or in a game the player could not have it.
    if (!canTakeOver()) {
        offer_ = scene_.ui.loop.after(scope_, offerRetryMs, [this, found] { offerCity(found); });
        return;
    }
    const std::string question =
        scene_.ui.translate("you already have a level <> city called \"<>\". would you like to play with this city?",
                            found.level, found.name);
    yesNoBox(scene_.ui, scope_,
             {.title = "existing city found", .message = question, .showWarning = true, .isTranslated = true},
             [this, found](YesNoAnswer answer) {
                 if (answer.yes) takeOver(found);
             });
}

bool CityLink::canTakeOver() const {
    const SceneManager& scenes = scene_.ui.scenes;
    const Gates& gates = scene_.gameStats.gates;
    // An overlay can be closed for the player, but not one that is still coming, nor a reward.
    const bool isStuck = scenes.isFrozen() && !scenes.getScene(scenes.activeScene());
    return gates.loaded && gates.myMap && !gates.minigameRunning && scene_.city.screen.uiMode.isIdle() && !isStuck;
}

void CityLink::takeOver(const LeaderboardEntry& found) {
    if (!canTakeOver()) return offerCity(found);
    SceneManager& scenes = scene_.ui.scenes;
    isRewardUntold_ = false; // The gold stays behind with the city that is given up.
    if (scenes.isOverlay()) return scenes.hideOverlay(results::Connect{LinkChannel::Email, found.deviceID});
    scene_.citySwitch->startAccountSync(LinkChannel::Email, found.deviceID);
}

} // namespace bm
