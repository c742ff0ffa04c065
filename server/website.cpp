#include "server/website.hpp"

#include <map>
#include <string_view>

namespace bm::server {
namespace {

constexpr std::string_view framePath = "/frame.html";
constexpr std::string_view pageMark = "<!-- page -->";
constexpr std::string_view homePath = "/games/brindlemark3/help.htm";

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
        }
    }
    return pages;
}

} // namespace bm::server
