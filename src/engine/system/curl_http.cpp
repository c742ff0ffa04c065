#include "engine/system/curl_http.hpp"

#include "base/numbers.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/url.hpp"

#include <curl/curl.h>

#include <algorithm>

namespace bm {

struct CurlHttp::Transfer : Job {
    explicit Transfer(CURLM* multiHandle) : multi(multiHandle) {}
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    ~Transfer() {
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    void start() {
        const std::optional<WebUrl> url = parseWebUrl(request.url);
        if (!url || !url->isSafeToRequest()) return fail("the address is not a secure web address");
        for (const HttpHeader& header : request.headers) {
            const std::string line = header.name + (header.value.empty() ? ";" : ": " + header.value);
            if (line.find_first_of("\r\n") != std::string::npos) return fail("a header holds a line break");
            headers = curl_slist_append(headers, line.c_str());
        }
        headers = curl_slist_append(headers, "Expect:"); // or a large upload would first wait for leave to go on

        curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
        // HTTP/2 would lower-case the header names.
        curl_easy_setopt(easy, CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});
        curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long{ceilToInt(request.timeoutSeconds * 1000)});
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L); // giving up never waits for a name look-up
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::receive);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
        if (url->isLoopback()) curl_easy_setopt(easy, CURLOPT_PROXY, "");
        if (request.method == HttpMethod::Post) {
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.data());
        }
        if (curl_multi_add_handle(multi, easy) != CURLM_OK) fail("the request could not be started");
    }

    static std::size_t receive(char* bytes, std::size_t, std::size_t count, void* self) {
        std::string& body = static_cast<Transfer*>(self)->response.body;
        if (body.size() + count > maxReplyBytes) return 0;
        body.append(bytes, count);
        return count;
    }

    void finish(CURLcode result) {
        if (result == CURLE_WRITE_ERROR) return fail("the answer is too large");
        if (result != CURLE_OK) return fail(curl_easy_strerror(result));
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        response.status = static_cast<int>(status);
        isAnswered = true;
    }

    void fail(std::string why) {
        response = {.error = std::move(why)};
        isAnswered = true;
    }

    CURLM* multi;
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    HttpRequest request;
    Callback callback;
    HttpResponse response;
    bool isAnswered = false;
};

CurlHttp::CurlHttp(EventLoop& loop) : loop_(loop) {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    loop.on(FramePhase::Poll, scope_, [this] {
        if (transfers_.empty()) return;
        advanceTransfers();
        deliverAnswers();
    });
}

CurlHttp::~CurlHttp() {
    transfers_.clear();
    curl_multi_cleanup(multi_);
    curl_global_cleanup();
}

Task CurlHttp::request(Owner owner, HttpRequest request, Callback callback) {
    const auto transfer = std::make_shared<Transfer>(multi_);
    transfer->owner = std::move(owner);
    transfer->request = std::move(request);
    transfer->callback = std::move(callback);
    transfer->start();
    transfers_.push_back(transfer);
    return Task(transfer);
}

bool CurlHttp::busy() const {
    return std::ranges::any_of(transfers_, [](const auto& transfer) { return transfer->active(); });
}

void CurlHttp::waitForAnswers() {
    constexpr int longestSleepMs = 100;
    while (true) {
        advanceTransfers();
        if (std::ranges::all_of(transfers_, [](const auto& transfer) { return transfer->isAnswered; })) return;
        curl_multi_poll(multi_, nullptr, 0, longestSleepMs, nullptr);
    }
}

void CurlHttp::advanceTransfers() {
    std::erase_if(transfers_, [](const auto& transfer) { return !transfer->active(); });
    if (transfers_.empty()) return;

    // Each call moves only a buffer or two, which at one call a frame would make a map's upload take seconds.
    constexpr int mostRoundsPerFrame = 32;
    int count = 0;
    for (int round = 0; round < mostRoundsPerFrame; ++round) {
        curl_multi_perform(multi_, &count);
        curl_multi_wait(multi_, nullptr, 0, 0, &count);
        if (count == 0) break;
    }
    while (const CURLMsg* message = curl_multi_info_read(multi_, &count)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->finish(message->data.result);
    }
}

void CurlHttp::deliverAnswers() {
    // A copy, since a callback may well make the next request.
    for (const auto& transfer : std::vector(transfers_)) {
        if (!transfer->isAnswered || !transfer->active()) continue;
        transfer->ended = true;
        if (transfer->callback) loop_.protect([&] { transfer->callback(transfer->response); });
    }
}

} // namespace bm
