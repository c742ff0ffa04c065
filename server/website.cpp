#include "server/website.hpp"

#include <charconv>
#include <map>
#include <string_view>

namespace bm::server {
namespace {

constexpr std::string_view framePath = "/frame.html";
constexpr std::string_view pageMark = "<!-- page -->";
constexpr std::string_view homePath = "/games/brindlemark3/help.htm";

/// The build writes each file as hexadecimal digits, which suits pictures as well as text.
std::string fromHex(std::string_view digits) {
    std::string bytes;
    for (; !digits.empty(); digits.remove_prefix(2)) {
        unsigned char byte = 0;
        std::from_chars(digits.data(), digits.data() + 2, byte, 16);
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

Page framed(std::string_view path, std::string frame, std::string_view content) {
    frame.replace(frame.find(pageMark), pageMark.size(), content);
    return {std::string(path), "text/html; charset=utf-8", frame};
}

} // namespace

std::vector<Page> websitePages() {
    const std::map<std::string_view, std::string> files = {
#include "website_files.inc"
    };
    const std::string& frame = files.at(framePath);

    std::vector<Page> pages = {framed("/", frame, files.at(homePath))};
    for (const auto& [path, content] : files) {
        if (path.ends_with(".htm")) {
            pages.push_back(framed(path, frame, content));
        } else if (path.ends_with(".json")) {
            pages.push_back({std::string(path), "application/json", content});
        } else if (path.ends_with(".jpg")) {
            pages.push_back({std::string(path), "image/jpeg", content});
        }
    }
    return pages;
}

} // namespace bm::server
