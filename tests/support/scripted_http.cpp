/*
 * Plays the part of the web for tests, without any network. A request is recorded and queued, and
 * each Poll phase of the event loop puts the waiting ones to the rules. A rule either answers,
 * which ends the request and runs its callback, or leaves it waiting for the next frame.
 */
#include "support/scripted_http.hpp"

#include "base/text.hpp"

#include <algorithm>

namespace bm {

ScriptedHttp::ScriptedHttp(EventLoop& loop) : loop_(loop) {
    fail("");
    loop.on(FramePhase::Poll, scope_, [this] { deliverAnswers(); });
}

void ScriptedHttp::on(std::string urlPart, Responder responder) {
    // Goes in front, so that the search in answerFor meets the latest rule first.
    rules_.insert(rules_.begin(), {std::move(urlPart), std::move(responder)});
}

void ScriptedHttp::reply(std::string urlPart, std::string body, int status) {
    on(std::move(urlPart), [response = HttpResponse{status, std::move(body)}](const HttpRequest&) { return response; });
}

void ScriptedHttp::fail(std::string urlPart) {
    on(std::move(urlPart), [](const HttpRequest&) { return HttpResponse{.error = "could not connect"}; });
}

void ScriptedHttp::hold(std::string urlPart) {
    on(std::move(urlPart), [](const HttpRequest&) { return std::nullopt; });
}

std::vector<HttpRequest> ScriptedHttp::requestsTo(std::string_view urlPart) const {
    std::vector<HttpRequest> found = requests;
    std::erase_if(found, [&](const HttpRequest& request) { return !contains(request.url, urlPart); });
    return found;
}

Task ScriptedHttp::request(Owner owner, HttpRequest request, Callback callback) {
    requests.push_back(request);
    const double deadlineMs = loop_.nowMs() + request.timeoutSeconds * 1000;
    pending_.push_back(
        std::make_shared<Pending>(Pending{{std::move(owner)}, std::move(request), std::move(callback), deadlineMs}));
    return Task(pending_.back());
}

bool ScriptedHttp::busy() const {
    return std::ranges::any_of(pending_, [](const auto& pending) { return pending->active(); });
}

std::optional<HttpResponse> ScriptedHttp::answerFor(const Pending& pending) const {
    // Checked before the rules, so a late request times out even if a rule could now answer it.
    if (loop_.nowMs() >= pending.deadlineMs) return HttpResponse{.error = "timed out"};
    const auto fits = [&](const Rule& rule) { return contains(pending.request.url, rule.urlPart); };
    return std::ranges::find_if(rules_, fits)->responder(pending.request);
}

void ScriptedHttp::deliverAnswers() {
    // Walks a copy, because a callback may make new requests and so change pending_. Those wait
    // for the next frame.
    for (const auto& pending : std::vector(pending_)) {
        // Asked at each step, as an earlier callback may have ended this request.
        if (!pending->active()) continue;
        const std::optional<HttpResponse> response = answerFor(*pending);
        // Stays in the queue and is put to the rules again next frame, so a rule added meanwhile
        // can answer it.
        if (!response) continue;
        pending->ended = true;
        if (pending->callback) loop_.protect([&] { pending->callback(*response); });
    }
    std::erase_if(pending_, [](const auto& pending) { return !pending->active(); });
}

} // namespace bm
