/// A web that answers as a test has scripted, and remembers what it was asked.
#pragma once

#include "engine/system/event_loop.hpp"
#include "engine/system/http.hpp"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

/// Rules and look-ups name a request by any part of its address. The latest rule that fits holds. A request that no
/// rule fits fails as if the server were down. Answers come on the next frame.
class ScriptedHttp final : public Http {
public:
    /// Gives the answer, or nothing to keep the request waiting.
    using Responder = std::function<std::optional<HttpResponse>(const HttpRequest&)>;

    explicit ScriptedHttp(EventLoop& loop);

    void on(std::string urlPart, Responder responder);
    void reply(std::string urlPart, std::string body, int status = 200);
    void fail(std::string urlPart);
    /// Keeps requests waiting until a later rule answers them or they time out.
    void hold(std::string urlPart);

    /// Every request made so far, oldest first.
    std::vector<HttpRequest> requests;
    std::vector<HttpRequest> requestsTo(std::string_view urlPart) const;

    Task request(Owner owner, HttpRequest request, Callback callback) override;
    bool busy() const override;

private:
    struct Rule {
        std::string urlPart;
        Responder responder;
    };
    struct Pending : Job {
        HttpRequest request;
        Callback callback;
        double deadlineMs = 0;
    };

    std::optional<HttpResponse> answerFor(const Pending& pending) const;
    void deliverAnswers();

    EventLoop& loop_;
    std::vector<Rule> rules_;
    std::vector<std::shared_ptr<Pending>> pending_;
    Scope scope_;
};

} // namespace bm
