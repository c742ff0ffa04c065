#include "city/online/usage_reports.hpp"

#include "base/log.hpp"
#include "base/numbers.hpp"
#include "city/online/form.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/device.hpp"
#include "engine/system/digest.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/json.hpp"
#include "engine/system/services.hpp"
#include "engine/system/settings.hpp"

namespace bm {
namespace {

std::string platformWord(const DeviceFacts& facts) {
    if (facts.isSim) return "PC_CLIENT";
    if (facts.isAndroid) return "ANDROID_MOBILE";
    return facts.isIOS ? "IOS_MOBILE" : "";
}

} // namespace

void startAttribution(Owner owner, Attribution& attribution, const Settings& settings) {
    attribution.reported.connect(std::move(owner), [](const std::string& message) { writeLogLine(message); });
    attribution.start({.appId = settings.services.storeAppId,
                       .developerKey = settings.services.attributionKey,
                       .hasUserConsent = true});
}

AnalyticsSession::AnalyticsSession(OnlineContext context)
    : context_(context),
      sessionId_(fmt::format("{}-{}", context.stats.identity.deviceID, context.loop.clock().unixSeconds())) {}

void AnalyticsSession::beginSession() {
    if (std::exchange(isRunning_, true)) return;
    const DeviceFacts& facts = context_.device.facts();
    post("gameStarted", {{"platform", platformWord(facts)},
                         {"userLocale", facts.localeLanguage},
                         {"osVersion", facts.platformVersion},
                         {"sdkMethod", "beginSession"}});
}

void AnalyticsSession::endSession() {
    if (!std::exchange(isRunning_, false)) return;
    post("gameEnded", {{"sdkMethod", "endSession"}, {"sessionEndState", "stopped"}});
}

void AnalyticsSession::post(std::string_view eventName, const Parameters& parameters) {
    Json event{{"eventVersion", 1},
               {"eventName", eventName},
               {"userID", context_.stats.identity.deviceID},
               {"eventUUID", md5Hex(numberText(context_.loop.nowMs()))},
               {"sessionID", sessionId_},
               {"eventParams", {{"clientVersion", buildNumber}}}};
    for (const auto& [name, value] : parameters) event["eventParams"][name] = value;

    context_.http.request(scope_,
                          {.method = HttpMethod::Post,
                           .url = context_.settings.services.analyticsUrl,
                           .headers = {{"Content-Type", "application/json"}},
                           .body = jsonText(event)},
                          [](const HttpResponse&) {});
}

} // namespace bm
