#include "engine/system/curl_http.hpp"

#include "engine/system/event_loop.hpp"
#include "support/virtual_clock.hpp"

#include <gmock/gmock.h>
#include <httplib.h>

#include <optional>
#include <thread>

namespace bm {
namespace {

using testing::HasSubstr;

class CurlHttpTest : public testing::Test {
protected:
    CurlHttpTest() {
        using httplib::Request;
        using httplib::Response;
        server.Post("/echo", [](const Request& request, Response& response) {
            response.body = request.headers.find("device")->first + ":" + request.body;
        });
        server.Get("/moved", [](const Request&, Response& response) { response.set_redirect("/elsewhere"); });
        server.Get("/huge",
                   [](const Request&, Response& response) { response.body.resize(CurlHttp::maxReplyBytes + 1); });
        server.Get("/slow", [](const Request&, Response&) { usleep(500'000); });
        server.set_keep_alive_max_count(1);
        base = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }

    ~CurlHttpTest() override {
        server.stop();
        thread.join();
    }

    HttpResponse fetch(HttpRequest request) {
        std::optional<HttpResponse> answer;
        http.request(scope, std::move(request), [&](const HttpResponse& response) { answer = response; });
        http.waitForAnswers();
        EXPECT_FALSE(answer) << "answered outside a frame";
        loop.runFrame();
        EXPECT_FALSE(http.busy());
        return answer.value();
    }

    httplib::Server server;
    std::thread thread;
    std::string base;
    VirtualClock clock;
    EventLoop loop{clock};
    CurlHttp http{loop};
    Scope scope;
};

TEST_F(CurlHttpTest, SendsHeadersAsSpelledAndALargeBodyWhole) {
    const std::string body(2'000'000, 'x');
    const HttpResponse response =
        fetch({HttpMethod::Post, base + "/echo", {{"Device", "1"}, {"Content-Type", "text/plain"}}, body});
    EXPECT_TRUE(response.ok());
    EXPECT_TRUE(response.body == "Device:" + body);
}

TEST_F(CurlHttpTest, PassesOnTheStatusAndFollowsNoRedirect) {
    EXPECT_EQ(fetch({.url = base + "/nothing"}).status, 404);
    EXPECT_EQ(fetch({.url = base + "/moved"}).status, 302);
}

TEST_F(CurlHttpTest, FailsWithAReason) {
    const std::pair<HttpRequest, const char*> cases[] = {
        {{.url = "http://127.0.0.1.example/"}, "secure"},
        {{.url = "http://localhost@a.example/"}, "secure"},
        {{.url = "file:///etc/passwd"}, "secure"},
        {{.url = base, .headers = {{"device", "1\r\nhash: 2"}}}, "line break"},
        {{.url = base + "/huge"}, "too large"},
        {{.url = base + "/slow", .timeoutSeconds = 0.05}, "Timeout"},
    };
    for (const auto& [request, reason] : cases) {
        const HttpResponse response = fetch(request);
        EXPECT_EQ(response.status, 0) << request.url;
        EXPECT_THAT(response.error, HasSubstr(reason));
    }
}

TEST_F(CurlHttpTest, AnAnswerReachesNeitherACancelledRequestNorADeadOwner) {
    const auto unwanted = [](const HttpResponse&) { ADD_FAILURE(); };
    Scope screen;
    http.request(scope, {.url = base}, [&](const HttpResponse&) { screen.reset(); });
    http.request(screen, {.url = base}, unwanted);
    http.request(scope, {.url = base}, unwanted).cancel();
    http.waitForAnswers();
    loop.runFrame();
    EXPECT_FALSE(http.busy());
}

} // namespace
} // namespace bm
