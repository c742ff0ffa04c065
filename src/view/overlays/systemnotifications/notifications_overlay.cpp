#include "view/overlays/systemnotifications/notifications_overlay.hpp"

#include "base/text.hpp"
#include "city/online/online.hpp"
#include "city/storage/city_storage.hpp"
#include "city/world/city.hpp"
#include "engine/system/device.hpp"
#include "view/overlays/shared/card_parts.hpp"
#include "view/overlays/systemnotifications/notification_rules.hpp"
#include "view/scene/controls/resource_icons.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/screens.hpp"

namespace bm {
namespace {

constexpr double leastRowHeight = 125;
constexpr double statusRowHeight = 60;
constexpr double rowGap = 10;
/// What a row needs beyond the height of its text.
constexpr double headerRoom = 80;
constexpr double margin = 45;
constexpr double iconRoom = 105;
constexpr double buttonRoom = 195;

} // namespace

NotificationsOverlay::NotificationsOverlay(const SceneSetup& setup) : Overlay(setup), scene_(cityScene(ui)) {
    addShell({.heading = ui.translate("notifications"), .folderPanel = false});
    const Screen& screen = ui.screen();
    const Rect list{screen.left, 55, screen.right(), screen.height - 20};
    table_ = TableView(root, list.centre(), list.size());
    table_.onScroll([this](ScrollEvent) { // This list stops dead at its ends.
        if (table_.offset() > 0 || table_.offset() < table_.endOffset()) table_.scrollTo(table_.offset());
    });

    addHelpRows();
    addStatusRow(ui.translate("loading, please wait..."));
    scene_.online.log.getSystemNotifications(scope, {[this](const std::vector<SystemNotification>& notifications) {
                                                         removeStatusRow();
                                                         for (const auto& each : notifications) addServerRow(each);
                                                     },
                                                     [this] {
                                                         removeStatusRow();
                                                         addStatusRow(ui.translate("no connection"));
                                                     }});
}

void NotificationsOverlay::addHelpRows() {
    const auto openSettings = [this] { handOver(screens::Settings{}); };
    addToList({{.header = ui.translate("Need help?"),
                .text = ui.translate("Need help with your game? Tap here to contact our support team."),
                .imageurl = "buttoncontactsupport"},
               [this] { scene_.online.support.show(); }});
    addToList({{.header = ui.translate("Keep your progress safe"),
                .text = ui.translate("Connect an email to protect your city. If you lose or reset your device, your "
                                     "progress is safe. Tap here to secure."),
                .imageurl = "buttonsecure"},
               openSettings});
    addToList({{.header = ui.translate("Switching devices?"),
                .text = ui.translate("Secure with email on this device, install the game on your new one, connect the "
                                     "same account, and sync your city."),
                .imageurl = "buttontransfer"},
               openSettings});
}

void NotificationsOverlay::addStatusRow(const std::string& text) {
    table_.addRow(statusRowHeight, [this, text](Group row) {
        addText(ui, row, {.text = text, .at = Vec2{table_.width(), statusRowHeight} / 2, .size = 18, .width = 600});
    });
}

void NotificationsOverlay::removeStatusRow() {
    table_.deleteRow(table_.rowCount() - 1);
}

void NotificationsOverlay::addServerRow(const SystemNotification& notification) {
    Row row{.notification = notification, .reward = rewardOf(notification, scene_.city.catalogue)};
    if (!row.reward && !notification.imageurl.empty() && !notification.url.empty()) {
        row.onTap = [this, url = notification.url] { ui.device.openUrl(url); };
    }
    addToList(row);
    std::int64_t& lastSeen = ui.gameStats.account.lastNotificationID;
    lastSeen = std::max(lastSeen, notification.id);
}

void NotificationsOverlay::addToList(const Row& row) {
    const Label ruler = addText(ui, ui.display.offstage(), bodyText(row));
    const double height = std::max(ruler.height() + headerRoom, leastRowHeight);
    ruler.remove();
    table_.addRow(height, [this, row, height](Group parent) { buildRow(parent, row, height); });
}

void NotificationsOverlay::buildRow(const Group& parent, const Row& row, double height) {
    const double width = table_.width();
    const Vec2 middle{width / 2, (height - rowGap) / 2};
    addFadedBar(parent, {.at = middle, .size = {width, height - rowGap}, .color = uiColour3, .alpha = 0.85});

    const Group icon = parent.addGroup({margin + 40, middle.y});
    if (row.reward) {
        addRewardIcon(icon, *row.reward, height);
    } else if (!row.notification.imageurl.empty()) {
        ui.assets.getImage(icon, notificationIcon(row.notification.imageurl), {.size = Vec2{60, 60}});
    }

    const TextOptions body = bodyText(row);
    addText(ui, parent,
            {.text = lowerCase(row.notification.header),
             .at = {body.at.x, 31},
             .size = 28,
             .color = uiColour2,
             .width = body.width,
             .align = Align::Left,
             .font = Font::Heading,
             .oneLine = true,
             .height = 44});
    addText(ui, parent, body);

    if (row.onTap) onClick(parent, row.onTap);
    if (!canCollect(row)) return;
    newButton(
        ui, parent,
        {.text = ui.translate("COLLECT"), .at = {width - margin - 85, middle.y}, .size = {170, 42}, .isPurchase = true})
        .onRelease([this, row] { collect(row); });
}

void NotificationsOverlay::addRewardIcon(const Group& icon, const OverlayResult& reward, double rowHeight) const {
    if (const auto* credit = std::get_if<results::Credit>(&reward)) {
        ui.assets.getImage(icon, currencyIcon(credit->whichOne), {.size = Vec2{65, 65}});
        return;
    }
    const BuildingSpec& kind = scene_.city.catalogue.at(std::get<results::BuildingFromNotification>(reward).building);
    addFittedBuilding(scene_.art, icon, Rect::around({}, {80, rowHeight - 2 * rowGap}), kind, {.noEmitter = true});
}

TextOptions NotificationsOverlay::bodyText(const Row& row) const {
    const bool hasIcon = row.reward || !row.notification.imageurl.empty();
    const double left = margin + (hasIcon ? iconRoom : 0);
    return {.text = lowerCase(row.notification.text),
            .at = {left, 54},
            .size = 18,
            .color = uiColour1,
            .width = table_.width() - left - margin - (canCollect(row) ? buttonRoom : 0),
            .align = Align::Left,
            .anchor = TextAnchor::Top};
}

bool NotificationsOverlay::canCollect(const Row& row) const {
    return row.reward && !ui.gameStats.account.notificationsCollected.contains(std::to_string(row.notification.id));
}

void NotificationsOverlay::collect(const Row& row) {
    if (!canCollect(row)) return;
    // The city scene saves this note together with the payment. A building counts as collected once it stands.
    if (std::holds_alternative<results::Credit>(*row.reward)) {
        ui.gameStats.account.notificationsCollected.add(std::to_string(row.notification.id));
    }
    close(*row.reward);
}

} // namespace bm
