/// The game's website, compiled in from the folder website/.
#pragma once

#include <string>
#include <vector>

namespace bm::server {

struct Page {
    std::string path;
    std::string contentType;
    std::string content;
};

/// Every page and picture, each ".htm" set into "frame.html".
std::vector<Page> websitePages();

} // namespace bm::server
