/// Web requests. They never block a frame, and are answered on the game's thread.
#pragma once

#include "engine/system/scope.hpp"

#include <functional>
#include <string>
#include <vector>

namespace bm {

enum class HttpMethod { Get, Post };

struct HttpHeader {
    std::string name; ///< sent as spelled
    std::string value;
};

struct HttpRequest {
    HttpMethod method = HttpMethod::Get;
    std::string url;
    std::vector<HttpHeader> headers;
    std::string body;
    double timeoutSeconds = 15;
};

struct HttpResponse {
    int status = 0; ///< 0 when no whole answer came
    std::string body;
    std::string error; ///< why none came

    bool ok() const { return status >= 200 && status <= 299; }
};

class Http {
public:
    using Callback = std::function<void(const HttpResponse&)>;

    virtual ~Http() = default;

    /// Calls back once, on a later frame, unless the owner has ended or the request was cancelled by then.
    virtual Task request(Owner owner, HttpRequest request, Callback callback) = 0;
    /// Whether any request is under way.
    virtual bool busy() const = 0;
};

} // namespace bm
