/// Web addresses, taken apart by the same parser that later sends the requests.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace bm {

struct WebUrl {
    bool isSecure = false;
    std::string host;
    std::string path;

    /// Whether the host is this very machine.
    bool isLoopback() const;

    /// Plain HTTP is allowed only where it never leaves the machine.
    bool isSafeToRequest() const { return isSecure || isLoopback(); }
};

/// Nothing unless the text is a well-formed http or https address.
std::optional<WebUrl> parseWebUrl(std::string_view text);

} // namespace bm
