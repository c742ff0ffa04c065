#include "city/online/contact_support.hpp"

#include "base/language.hpp"
#include "base/text.hpp"
#include "city/online/ad_manager.hpp"
#include "city/online/form.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/calendar.hpp"
#include "engine/system/device.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/settings.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

/// The support page expects "%" as it is.
std::string encodeForPage(std::string_view text) {
    return replaceAll(percentEncode(replaceAll(text, "\n", " "), " _%-.~"), " ", "+");
}

std::string percentText(double share) {
    return fmt::format("{}%", floorToInt(share * 100));
}

std::string_view detailText(Detail detail) {
    if (detail == Detail::High) return "high";
    return detail == Detail::Medium ? "medium" : "off";
}

} // namespace

void ContactSupport::show() const {
    context_.device.openUrl(fmt::format("{}support.htm#game={}&email={}&debug={}", context_.settings.websiteBaseUrl,
                                        encodeForPage(gameTitle), encodeForPage(context_.stats.account.email),
                                        encodeForPage(getDebugInfo())));
}

std::string ContactSupport::getDebugInfo() const {
    constexpr double kilobyte = 1024;
    const GameStats& stats = context_.stats;
    const Identity& identity = stats.identity;
    const DeviceFacts& facts = context_.device.facts();
    const auto timeText = [&](std::int64_t seconds) { return dateText(context_.loop.clock().localDate(seconds)); };

    std::string info = "game id =" + identity.deviceID;
    const auto add = [&](std::string_view label, const auto& value) { info += fmt::format(", {} = {}", label, value); };
    add("device id", facts.deviceId);
    add("game", gameTitle);
    add("city", identity.cityName);
    add("build", fmt::format("{} ({})", buildNumber, buildCode));
    add("sV", numberText(identity.startVersion));
    add("model", getDeviceModel(facts));
    add("mem", fmt::format("{}MB GPU= {}MB", floorToInt(context_.device.memoryInUseKb() / kilobyte),
                           floorToInt(stats.view.textureMemoryBytes / (kilobyte * kilobyte))));
    add("level", stats.progress.level);
    add("days", stats.progress.daysPlayed);
    add("e", stats.account.email);
    add("aR", stats.account.appRatedValue);
    add("rC", identity.resetCount);
    add("lan", stats.settings.language);
    add("s", stats.view.avgFPS);
    add("lM", identity.lowMemoryCount);
    add("a", stats.counters.adsShown);
    add("gT", timeText(stats.gameTime));
    add("fI", identity.firstInstall);
    add("dB", timeText(stats.bonuses.timeLastDailyBonus));
    add("hap", percentText(stats.totals.happinessRatio));
    add("inc", percentText(stats.totals.incomeMultiplier));
    add("size",
        percentText(static_cast<double>(stats.progress.unlockedAreas.countBought()) / UnlockedAreas::maxCitySize));
    add("bal", language_.comma_value(static_cast<double>(stats.totals.balance())));
    add("d", detailText(stats.settings.detail));
    if (ads_.noFill()) add("nF", true);
    if (identity.resumeCount > 0) add("sR", identity.resumeCount);
    return info;
}

} // namespace bm
