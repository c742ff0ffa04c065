#include "city/online/account_link.hpp"

#include "base/log.hpp"
#include "base/text.hpp"
#include "city/online/cloud_copy.hpp"
#include "city/online/form.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/services.hpp"
#include "engine/system/settings.hpp"

namespace bm {
namespace {

struct ChannelFacts {
    std::string_view word;
    std::string_view nameInEvents;
    std::string_view bindScript;
    std::string_view lookUpScript;
    std::string_view field;
    std::string Account::*id;
};

constexpr EnumArray<LinkChannel, ChannelFacts> channels{{{
    {"email", "email", "setemail.php", "getemail.php", "email", &Account::email},
    {"google", "google play", "setgp.php", "getgp.php", "gpid", &Account::gpId},
    {"apple", "apple", "setapple.php", "getapple.php", "appleid", &Account::appleId},
}}};

} // namespace

std::string_view toText(LinkChannel channel) {
    return channels[channel].word;
}

AccountLink::AccountLink(ServerLink& link, ServerLog& log, OutsideServices& services)
    : google(*services.googleSignIn, link.context.stats.account.gpId,
             {.iosClientId = link.context.settings.services.googleClientIos,
              .androidClientId = link.context.settings.services.googleClientAndroid,
              .signsOut = true}),
      apple(*services.appleSignIn, link.context.stats.account.appleId, {.scope = "name"}), link_(link), log_(log) {}

void AccountLink::requestEmailCode(Owner owner, std::string_view address, OnReply<> onSent) {
    checkEmailCode(std::move(owner), address, "",
                   {[onSent](bool isSent) { isSent ? onSent.answered() : onSent.failed(); }, onSent.failed});
}

void AccountLink::checkEmailCode(Owner owner, std::string_view address, std::string_view code, OnReply<bool> onAnswer) {
    const auto read = [](std::string_view body) -> std::optional<bool> {
        const std::string_view answer = trimmedView(body);
        if (answer != "0" && answer != "1") return std::nullopt;
        return answer == "1";
    };
    link_.ask(std::move(owner), {.script = "sendcode.php", .body = Form().add("email", address).add("code", code)},
              read, std::move(onAnswer));
}

void AccountLink::checkAndLoadASavedCity(Owner owner, LinkChannel channel, const std::string& address,
                                         std::function<void()> onBound, OnSearched onSearched) {
    logLine("begin connection to {}", toText(channel));
    const auto bindAndLookUp = [=, this](const std::string& id) {
        const auto search = [=, this] {
            onBound();
            lookUp(owner, channel, id, onSearched);
        };
        bind(owner, channel, id, {search, onSearched.failed});
    };
    if (channel == LinkChannel::Email) return bindAndLookUp(address);
    (channel == LinkChannel::Google ? google : apple).connect(owner, [=, this](bool isConnected) {
        isConnected ? bindAndLookUp(link_.context.stats.account.*channels[channel].id) : onSearched.failed();
    });
}

void AccountLink::bind(Owner owner, LinkChannel channel, const std::string& id, OnReply<> onBound) {
    const ChannelFacts& facts = channels[channel];
    const ServerCall call{.script = facts.bindScript,
                          .body = Form().add(facts.field, id).add("id", link_.cityId()),
                          .headers = CityHeaders::Capitalised};
    link_.change(std::move(owner), call,
                 {[this, id, answered = std::move(onBound.answered), &facts] {
                      log_.logEvent(id.empty() || id == Account::noId
                                        ? fmt::format("city was disconnected from {}", facts.nameInEvents)
                                        : fmt::format("city was connected to {} - {}", facts.nameInEvents, id));
                      answered();
                  },
                  std::move(onBound.failed)});
}

void AccountLink::lookUp(Owner owner, LinkChannel channel, const std::string& id, OnSearched onSearched) {
    const ChannelFacts& facts = channels[channel];
    link_.ask<std::vector<LeaderboardEntry>>(
        std::move(owner), {.script = facts.lookUpScript, .query = Form().add(facts.field, id)}, readCities,
        {[this, answered = std::move(onSearched.answered)](const std::vector<LeaderboardEntry>& found) {
             answered(isWorthTakingOver(found) ? std::optional(found.front()) : std::nullopt);
         },
         std::move(onSearched.failed)});
}

bool AccountLink::isWorthTakingOver(const std::vector<LeaderboardEntry>& found) {
    const std::string& email = link_.context.stats.account.email;
    if (found.empty()) {
        log_.logEvent("no city found using " + email);
        return false;
    }
    const LeaderboardEntry& city = found.front();
    if (city.deviceID == link_.cityId() || city.level < CloudCopy::firstLevelKept) {
        log_.logEvent(fmt::format("city found using {} is this one", email));
        return false;
    }
    log_.logEvent(fmt::format("city found - {} at level {}", city.name, city.level));
    return true;
}

} // namespace bm
