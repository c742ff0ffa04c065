/*
 * Splits a web address with libcurl's parser and judges from the host whether it names this
 * machine. The host is kept in lower case, so that plain comparison is enough there.
 */
#include "engine/system/url.hpp"

#include "base/text.hpp"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <memory>

namespace bm {
namespace {

std::string partOf(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return {};
    const std::unique_ptr<char, decltype(&curl_free)> owned(text, curl_free);
    return text;
}

} // namespace

bool WebUrl::isLoopback() const {
    if (host == "localhost" || host == "[::1]") return true;
    in_addr address{};
    return inet_pton(AF_INET, host.c_str(), &address) == 1 && ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET;
}

std::optional<WebUrl> parseWebUrl(std::string_view text) {
    const std::string lowered = lowerCase(text);
    const bool isSecure = lowered.starts_with("https://");
    if (!isSecure && !lowered.starts_with("http://")) return std::nullopt;
    // The parser takes a C string, which would end at a null byte and leave the rest unexamined.
    if (text.find('\0') != std::string_view::npos) return std::nullopt;

    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    if (curl_url_set(url.get(), CURLUPART_URL, std::string(text).c_str(), 0) != CURLUE_OK) return std::nullopt;
    return WebUrl{isSecure, lowerCase(partOf(url.get(), CURLUPART_HOST)), partOf(url.get(), CURLUPART_PATH)};
}

} // namespace bm
