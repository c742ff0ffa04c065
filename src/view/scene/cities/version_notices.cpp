#include "view/scene/cities/version_notices.hpp"

#include "base/text.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/device.hpp"
#include "view/scene/cities/other_device.hpp"
#include "view/scene/controls/help_pages.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/kit.hpp"

#include <fmt/format.h>

namespace bm {
namespace {

constexpr double pauseMs = 500;

/// A red-framed panel of bad news.
void showTrouble(Ui& ui, const std::string& title, const std::vector<std::string>& paragraphs, double width = 600) {
    const Vec2 size{width, 250};
    const Popup popup(ui, {.title = title, .size = size, .titleColor = {0.8, 0.2, 0.2}});
    popup.addRect({.size = size, .cornerRadius = 10, .color = transparent, .stroke = {5, {0.6, 0, 0}}});
    popup.addMessage(join(paragraphs, "\n\n"));
    popup.addButton(ui.translate("CLOSE")).onRelease([popup] { popup.close({}, 200); });
}

std::string savingIsOff(const Ui& ui) {
    return ui.translate("saving has been disabled to protect your city.");
}

std::string whereToUpdate(const Ui& ui) {
    const DeviceFacts& facts = ui.device.facts();
    if (facts.isIOS) return ui.translate("please update your game from the Apple app store.");
    if (facts.isAmazon) return ui.translate("please update your game from the Amazon store.");
    if (facts.isAndroid) return ui.translate("please update your game from the Google play store.");
    return ui.translate("please update your game.");
}

} // namespace

void VersionNotices::onceLoaded(std::function<void()> show) {
    scene_.ui.loop.after(scope_, pauseMs,
                         [this, show = std::move(show)] { scene_.gameStats.gates.loaded ? show() : onceLoaded(show); });
}

void VersionNotices::showGameUpdatedNotice() {
    onceLoaded([this] {
        if (std::exchange(shownUpgradeMessage_, true)) return;
        Ui& ui = scene_.ui;
        const Popup popup(ui, {.title = ui.translate("GAME UPDATED")});
        popup.addMessage(fmt::format("{}    v{}", ui.translate("new version"), buildNumber), -35, 30);
        addText(ui, popup,
                {.text = ui.language.labelled(ui.translate("build"), std::to_string(buildCode)),
                 .at = {0, -8},
                 .size = 14,
                 .color = uiColour4});
        popup.addMessage(ui.translate("Would you like to see what's new?"), 45, 50);

        popup.addButton(ui.translate("NO"), -120).onRelease([popup] { popup.close({}, 200); });
        popup.addPurchaseButton(ui.translate("YES"), 120).onRelease([this, popup] {
            if (!popup.close({}, 200)) return;
            scene_.ui.loop.after(scope_, pauseMs, [this] { openHelpPage(scene_, HelpPage::WhatsNew); });
        });
    });
}

void VersionNotices::showOldVersionNotice() {
    shownUpgradeMessage_ = true;
    if (std::exchange(shownOldVersionNotice_, true)) return;
    onceLoaded([&ui = scene_.ui] {
        showTrouble(ui, ui.translate("old version detected"),
                    {ui.translate("this version is not the latest version."), whereToUpdate(ui), savingIsOff(ui)});
    });
}

void VersionNotices::showNewerSaveNotice(std::string_view model, std::string_view date, int level) const {
    Ui& ui = scene_.ui;
    const std::string device = deviceFamily(model);
    const std::string when = friendlyDate(date, scene_.gameStats.settings.language);
    const std::string lastPlayed = device.empty()
                                       ? ui.translate("Last played on another computer at level <> on <>.", level, when)
                                       : ui.translate("Last played on an <> at level <> on <>.", device, level, when);
    ui.loop.after(scope_, pauseMs, [&ui, lastPlayed] {
        showTrouble(
            ui, ui.translate("newer save detected"),
            {lastPlayed, ui.translate("Please restart the game to load your latest progress."), savingIsOff(ui)}, 650);
    });
}

void VersionNotices::showNoCityWarning(bool mayComeBack) {
    onceLoaded([&ui = scene_.ui, mayComeBack] {
        const std::string reason =
            ui.gameStats.gates.gameOnline
                ? ui.translate("the game tried to repair but failed — this may be due to a mismatch or corruption.")
                : ui.translate("the game tried to repair but failed, most likely because you're offline.");
        std::vector<std::string> paragraphs{ui.translate("your city could not be loaded."), reason};
        if (mayComeBack) {
            paragraphs.push_back(ui.language.joinSentences(
                savingIsOff(ui), ui.translate("Please restart the game to load your latest progress.")));
        } else if (ui.gameStats.gates.savesBlocked) {
            paragraphs.push_back(savingIsOff(ui));
        }
        paragraphs.push_back(ui.translate("still seeing this? contact our support team!"));
        showTrouble(ui, ui.translate("no data"), paragraphs);
    });
}

void VersionNotices::showUnreadableSaveNotice() {
    onceLoaded([&ui = scene_.ui] {
        showTrouble(
            ui, ui.translate("no data"),
            {ui.translate("a file of your saved city cannot be read, and has been left as it is."), savingIsOff(ui)});
    });
}

} // namespace bm
