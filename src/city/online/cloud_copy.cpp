#include "city/online/cloud_copy.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "base/text.hpp"
#include "city/online/form.hpp"
#include "city/online/replies.hpp"
#include "city/state/config_record.hpp"
#include "engine/system/calendar.hpp"
#include "engine/system/device.hpp"
#include "engine/system/event_loop.hpp"

namespace bm {
namespace {

/// Setting the clock counts as an upload this long ago, which holds no save back.
constexpr int secondsSinceNotionalUpload = 60;

std::string_view storeName(const DeviceFacts& facts) {
    if (facts.isSim) return "Win";
    if (facts.isAmazon) return "amazon";
    if (facts.isGoogle) return "google";
    return facts.isIOS ? "apple" : "none";
}

Form summaryForm(const GameStats& stats, const DeviceFacts& facts) {
    const CityTotals& totals = stats.totals;
    Form form;
    form.add("did", stats.identity.deviceID).add("fbid", stats.account.fbId).add("name", stats.identity.cityName);
    form.add("res", totals.residential).add("com", totals.commercial);
    form.add("xp", stats.progress.xp).add("lev", stats.progress.level);
    form.add("hap", totals.happiness).add("net", totals.netWorth);
    form.add("mon", stats.wallet.getMoney()).add("gol", stats.wallet.getGold());
    form.add("eco", totals.ecology).add("ind", totals.industrial).add("ver", buildNumber);
    form.add("gpid", stats.account.gpId).add("appleid", stats.account.appleId);
    form.add("rating", stats.account.appRatedValue).add("email", stats.account.email);
    if (totals.ranking) {
        int number = 0;
        for (std::int64_t figure : *totals.ranking) form.add(fmt::format("rank{}", ++number), figure);
    }
    form.add("pla", storeName(facts));
    return form;
}

bool isWorthKeeping(const GameStats& stats) {
    const bool isEstablished = stats.progress.level >= CloudCopy::firstLevelKept || stats.identity.resetCount > 0;
    return isEstablished && stats.totals.residential + stats.totals.totalJobs() > 0;
}

} // namespace

void CloudCopy::getTime(Owner owner, std::function<void()> onDone) {
    // The device's clock may be wrong, so it counts only at the launch, before there is any other.
    const std::int64_t gameTime = link_.context.stats.gameTime;
    setGameTime(gameTime != 0 ? gameTime : link_.context.loop.clock().unixSeconds());
    logLine("internet status = {}", link_.isOnline());
    if (!link_.isOnline()) return;
    link_.request(owner, {.script = "gettime.php", .headers = CityHeaders::None}, [this, onDone](ServerReply reply) {
        if (!reply) {
            logLine("Cannot get server time");
        } else if (const auto time = readServerTime(*reply)) {
            setGameTime(*time);
            logLine("Server time = {}", *time);
        }
        if (onDone) onDone();
    });
}

void CloudCopy::fetchConfig(Owner owner, const std::string& cityId, OnText onText) {
    link_.request(owner, recordCall("get.php", cityId), std::move(onText));
}

void CloudCopy::fetchMap(Owner owner, const std::string& cityId, OnText onText) {
    link_.request(owner, recordCall("getmap.php", cityId), std::move(onText));
}

void CloudCopy::upload(Owner owner, std::string_view configRecord, std::string_view mapRecord,
                       std::function<void(bool isStored)> onDone) {
    GameStats& stats = link_.context.stats;
    Form form = summaryForm(stats, link_.context.device.facts());
    const bool isWhole = isWorthKeeping(stats);
    if (isWhole) form.add("data", configRecord).add("map", mapRecord);

    link_.request(owner, {.script = "set.php", .body = form}, [this, &stats, isWhole, onDone](ServerReply reply) {
        if (isOk(reply)) {
            logLine("saved online - {}", trimmedView(*reply));
            if (isWhole) stats.account.hasInternetSave = true;
            isFailureTold_ = false;
        } else {
            noteFailure();
        }
        stats.lastOnlineSaveTime = stats.gameTime;
        onDone(isOk(reply));
    });
}

void CloudCopy::noteFailure() {
    logLine("save internet error");
    if (!std::exchange(isFailureTold_, true)) link_.listener->showUploadFailure();
}

void CloudCopy::linkGames(const std::string& cityIdTakenOver) {
    link_.send({.script = "linkgames.php", .query = Form().add("linkdid", cityIdTakenOver), .evenOffline = true});
}

void CloudCopy::takeUp(Owner owner, const std::string& cityId, OnText onAnswer) {
    link_.request(
        std::move(owner),
        {.script = "linkgames.php", .query = Form().add("linkdid", cityId), .cityId = cityId, .evenOffline = true},
        std::move(onAnswer));
}

void CloudCopy::getLastUpdated(Owner owner, OnText onText) {
    link_.request(owner, {.script = "getlastupdated.php", .query = link_.stampedQuery(link_.cityId())},
                  std::move(onText));
}

void CloudCopy::updateScore() {
    link_.send({.script = "setscore.php",
                .query = Form().add("score", link_.context.stats.progress.score),
                .headers = CityHeaders::Capitalised});
}

ServerCall CloudCopy::recordCall(std::string_view script, const std::string& cityId) const {
    return {.script = script, .query = link_.stampedQuery(cityId), .cityId = cityId, .evenOffline = true};
}

void CloudCopy::setGameTime(std::int64_t seconds) {
    link_.context.stats.gameTime = seconds;
    link_.context.stats.lastOnlineSaveTime = seconds - secondsSinceNotionalUpload;
}

} // namespace bm
