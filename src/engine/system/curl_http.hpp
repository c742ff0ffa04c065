/// Web requests over libcurl, moved along once a frame.
#pragma once

#include "engine/system/http.hpp"

#include <cstddef>
#include <memory>
#include <vector>

namespace bm {

class EventLoop;

/// Verifies TLS, allows plain HTTP only to this machine, and follows no redirect (which would pass the headers on).
class CurlHttp final : public Http {
public:
    static constexpr std::size_t maxReplyBytes = 32 << 20;

    explicit CurlHttp(EventLoop& loop);
    ~CurlHttp() override;

    Task request(Owner owner, HttpRequest request, Callback callback) override;
    bool busy() const override;

    /// Blocks until every request has its answer ready for the next frame. This is how a virtual clock waits.
    void waitForAnswers();

private:
    struct Transfer;

    void advanceTransfers();
    void deliverAnswers();

    EventLoop& loop_;
    void* multi_; ///< libcurl's handle
    std::vector<std::shared_ptr<Transfer>> transfers_;
    Scope scope_;
};

} // namespace bm
