#include "city/online/server_link.hpp"

#include "base/log.hpp"
#include "base/text.hpp"
#include "city/online/form.hpp"
#include "city/state/game_stats.hpp"
#include "engine/system/device.hpp"
#include "engine/system/digest.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/settings.hpp"
#include "engine/system/url.hpp"

namespace bm {
namespace {

std::vector<HttpHeader> headersFor(CityHeaders style, const std::string& cityId) {
    std::vector<HttpHeader> headers;
    if (style != CityHeaders::None) {
        headers.push_back({style == CityHeaders::Capitalised ? "Device" : "device", cityId});
        headers.push_back({"hash", md5Hex(cityId)});
    }
    headers.push_back({"Content-Type", "application/x-www-form-urlencoded"});
    return headers;
}

} // namespace

bool isOk(ServerReply reply) {
    return reply && trimmedView(*reply) == "ok";
}

bool ServerLink::testConnection() {
    const std::optional<WebUrl> server = parseWebUrl(context.settings.serverBaseUrl);
    context.stats.gates.gameOnline.set(server && (server->isLoopback() || context.device.isOnline()));
    return isOnline();
}

bool ServerLink::isOnline() const {
    return context.stats.gates.gameOnline;
}

void ServerLink::request(Owner owner, ServerCall call, std::function<void(ServerReply)> onReply) {
    const std::string& base = call.onWebsite ? context.settings.websiteBaseUrl : context.settings.serverBaseUrl;
    const std::string& city = call.cityId.empty() ? cityId() : call.cityId;
    if ((!isOnline() && !call.evenOffline) || base.empty() || !isValidCityId(city)) {
        context.loop.after(std::move(owner), 0, [onReply = std::move(onReply)] { onReply(std::nullopt); });
        return;
    }
    HttpRequest request{.method = call.body ? HttpMethod::Post : HttpMethod::Get,
                        .url = fmt::format("{}{}{}{}", base, call.script, call.query.empty() ? "" : "?", call.query),
                        .headers = headersFor(call.headers, city),
                        .body = std::move(call.body).value_or("")};
    context.http.request(std::move(owner), std::move(request),
                         [this, onReply = std::move(onReply), isFromWebsite = call.onWebsite](
                             const HttpResponse& response) { onReply(replyOf(response, isFromWebsite)); });
}

ServerReply ServerLink::replyOf(const HttpResponse& response, bool isFromWebsite) {
    if (!isFromWebsite) isServerSilent_ = response.status == 0;
    if (response.ok()) return response.body;
    logLine("Network error: {}", response.status == 0 ? response.error : fmt::format("status {}", response.status));
    return std::nullopt;
}

void ServerLink::change(Owner owner, ServerCall call, OnReply<> onReply) {
    request(scope_, std::move(call), [owner = std::move(owner), onReply = std::move(onReply)](ServerReply reply) {
        if (owner.alive()) isOk(reply) ? onReply.answered() : onReply.failed();
    });
}

void ServerLink::send(ServerCall call) {
    request(scope_, std::move(call), [](ServerReply) {});
}

std::string ServerLink::stampedQuery(std::string_view cityId) const {
    return percentEncode(cityId) + std::to_string(context.loop.clock().unixSeconds());
}

const std::string& ServerLink::cityId() const {
    return context.stats.identity.deviceID;
}

void ServerLink::showNoConnection() {
    listener->msgbox("no connection", "could not connect to the internet");
}

} // namespace bm
