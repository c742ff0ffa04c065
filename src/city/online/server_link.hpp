/// The one convention that every exchange with the city server follows: address, headers, time-out and failure.
#pragma once

#include "city/online/online_listener.hpp"
#include "engine/system/http.hpp"
#include "engine/system/listener_slot.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace bm {

class Device;
class EventLoop;
struct GameStats;
struct Settings;

/// What the online services work with. All of it outlives them.
struct OnlineContext {
    GameStats& stats;
    EventLoop& loop;
    Http& http;
    Device& device;
    const Settings& settings;
};

/// How a request names its city.
enum class CityHeaders {
    Standard,
    Capitalised, ///< "Device" for "device", as four scripts expect.
    None,
};

struct ServerCall {
    std::string_view script;
    std::string query;
    std::optional<std::string> body; ///< Makes it a POST.
    std::string cityId;              ///< Whom the headers name, if not the player's own city.
    CityHeaders headers = CityHeaders::Standard;
    bool onWebsite = false;
    bool evenOffline = false;
};

/// The body of an answer; nothing when the request failed, which includes any status outside 200 to 299.
using ServerReply = std::optional<std::string_view>;

/// Whether the server says that it has done what it was asked for.
bool isOk(ServerReply);

/// What follows a request, which always ends in one of the two. Neither can be left out, so that whoever asks says what
/// the player sees when no answer came. An empty list is an answer; a page of nonsense is none.
template <class... Answer>
struct OnReply {
    OnReply(std::function<void(Answer...)> answered, std::function<void()> failed)
        : answered(std::move(answered)), failed(std::move(failed)) {}

    std::function<void(Answer...)> answered;
    std::function<void()> failed;
};

class ServerLink {
public:
    explicit ServerLink(OnlineContext context) : context(context) {}

    /// Looks at the network anew. A server on this very machine is always within reach, and with no server set the
    /// game is never online.
    bool testConnection();
    /// The result of the last test.
    bool isOnline() const;
    /// Online, and the server has not left the last request without any answer.
    bool isServerInReach() const { return isOnline() && !isServerSilent_; }

    /// Calls back once, on a later frame. While offline nothing is sent, which counts as a failure.
    void request(Owner, ServerCall, std::function<void(ServerReply)> onReply);
    /// `read` makes an answer of the body, or nothing if it makes no sense.
    template <class Answer>
    void ask(Owner owner, ServerCall call, auto read, OnReply<Answer> onReply) {
        request(std::move(owner), std::move(call), [read, onReply = std::move(onReply)](ServerReply reply) {
            std::optional<Answer> answer = reply ? read(*reply) : std::nullopt;
            answer ? onReply.answered(*std::move(answer)) : onReply.failed();
        });
    }
    /// Has the server store something, which only its "ok" proves. If the owner ends, the request goes on, but calls
    /// nobody.
    void change(Owner, ServerCall, OnReply<> onReply);
    /// For requests whose answer is not read.
    void send(ServerCall);

    /// The city id and the time, so that no cache on the way can answer for the server.
    std::string stampedQuery(std::string_view cityId) const;
    /// The player's own.
    const std::string& cityId() const;

    void showNoConnection();

    const OnlineContext context;
    ListenerSlot<OnlineListener> listener;

private:
    ServerReply replyOf(const HttpResponse&, bool isFromWebsite);

    bool isServerSilent_ = false;
    Scope scope_;
};

} // namespace bm
