#include "view/scene/cities/city_link.hpp"

#include "city/actions/gifts.hpp"
#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "view/scene/cities/city_switch.hpp"
#include "view/scene/hud/message_bar.hpp"
#include "view/scene/scene_context.hpp"
#include "view/scene/tools/resource_icons.hpp"
#include "view/ui/dialogs/message_boxes.hpp"
#include "view/ui/scenes/overlay_result.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr int rewardMessageMs = 1000;

} // namespace

void CityLink::linkEmail(const std::string& address) {
    AccountLink& accounts = scene_.online.accounts;
    if (address == scene_.gameStats.account.email && !accounts.hasFailed) return;
    if (secureCity(scene_.gameStats, address)) isRewardUntold_ = true;
    scene_.storage.saveData();
    accounts.checkAndLoadASavedCity(scope_, LinkChannel::Email,
                                    [this](const LeaderboardEntry& found) { offerCity(found); });
}

void CityLink::announceReward() {
    if (!std::exchange(isRewardUntold_, false)) return;
    animateResourcesIcon(scene_, Currency::Gold, goldForSecuring);
    scene_.messageBar->addMessage(
        {.text = scene_.ui.translate("25 gold awarded for securing your city"), .durationMs = rewardMessageMs});
}

void CityLink::offerCity(const LeaderboardEntry& found) {
    const std::string question =
        scene_.ui.translate("you already have a level <> city called \"<>\". would you like to play with this city?",
                            found.level, found.name);
    yesNoBox(scene_.ui, scope_,
             {.title = "existing city found", .message = question, .showWarning = true, .isTranslated = true},
             [this, cityId = found.deviceID](YesNoAnswer answer) {
                 if (answer.yes) takeOver(cityId);
             });
}

void CityLink::takeOver(const std::string& cityId) {
    SceneManager& scenes = scene_.ui.scenes;
    const Gates& gates = scene_.gameStats.gates;
    // An overlay can be closed for the player, but not one that is still coming, nor a reward.
    const bool isStuck = scenes.isFrozen() && !scenes.getScene(scenes.activeScene());
    if (!gates.loaded || !gates.myMap || gates.minigameRunning || !scene_.city.screen.uiMode.isIdle() || isStuck) {
        scene_.online.accounts.hasFailed = true;
        return;
    }
    isRewardUntold_ = false; // The gold stays behind with the city that is given up.
    if (scenes.activeScene() == screens::CityMap::name) scenes.hideOverlay(results::CityMapClosed{});
    if (scenes.isOverlay()) return scenes.hideOverlay(results::Connect{LinkChannel::Email, cityId});
    scene_.citySwitch->startAccountSync(LinkChannel::Email, cityId);
}

} // namespace bm
