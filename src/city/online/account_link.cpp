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

ServerCall codeCall(std::string_view address, std::string_view code) {
    return {.script = "sendcode.php", .body = Form().add("email", address).add("code", code)};
}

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

void AccountLink::requestEmailCode(std::string_view address) {
    link_.send(codeCall(address, ""));
}

void AccountLink::checkEmailCode(Owner owner, std::string_view address, std::string_view code,
                                 std::function<void(bool)> onMatch) {
    const auto onReply = [onMatch](ServerReply reply) { onMatch(reply && trimmedView(*reply) == "1"); };
    if (!link_.request(owner, codeCall(address, code), onReply)) onMatch(false);
}

void AccountLink::checkAndLoadASavedCity(Owner owner, LinkChannel channel,
                                         std::function<void(const LeaderboardEntry&)> onOtherCity,
                                         std::function<void(bool)> onConnected) {
    logLine("begin connection to {}", toText(channel));
    const auto bindAndLookUp = [=, this](bool connected) {
        if (onConnected) onConnected(connected);
        if (!connected) return;
        bind(channel);
        lookUp(owner, channel, [this, onOtherCity](std::optional<LeaderboardEntry> found) {
            if (isWorthTakingOver(found)) onOtherCity(*found);
        });
    };
    if (channel == LinkChannel::Email) return bindAndLookUp(true);
    (channel == LinkChannel::Google ? google : apple).connect(owner, bindAndLookUp);
}

void AccountLink::bind(LinkChannel channel) {
    const ChannelFacts& facts = channels[channel];
    const std::string& id = link_.context.stats.account.*facts.id;
    link_.send({.script = facts.bindScript,
                .body = Form().add(facts.field, id).add("id", link_.cityId()),
                .headers = CityHeaders::Capitalised});
    log_.logEvent(id.empty() || id == Account::noId
                      ? fmt::format("city was disconnected from {}", facts.nameInEvents)
                      : fmt::format("city was connected to {} - {}", facts.nameInEvents, id));
}

void AccountLink::lookUp(Owner owner, LinkChannel channel,
                         std::function<void(std::optional<LeaderboardEntry>)> onAnswer) {
    const ChannelFacts& facts = channels[channel];
    const ServerCall call{.script = facts.lookUpScript,
                          .query = Form().add(facts.field, link_.context.stats.account.*facts.id)};
    hasFailed = true;
    link_.request(owner, call, [this, onAnswer](ServerReply reply) {
        hasFailed = !reply;
        const Rows<LeaderboardEntry> cities = readCities(reply.value_or(""));
        onAnswer(cities && !cities->empty() ? std::optional(cities->front()) : std::nullopt);
    });
}

bool AccountLink::isWorthTakingOver(const std::optional<LeaderboardEntry>& found) {
    const std::string& email = link_.context.stats.account.email;
    if (!found) {
        log_.logEvent("no city found using " + email);
        return false;
    }
    if (found->deviceID == link_.cityId() || found->level < CloudCopy::firstLevelKept) {
        log_.logEvent(fmt::format("city found using {} is this one", email));
        return false;
    }
    log_.logEvent(fmt::format("city found - {} at level {}", found->name, found->level));
    return true;
}

} // namespace bm
