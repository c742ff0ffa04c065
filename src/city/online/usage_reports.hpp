/// Install attribution and analytics. The game starts neither; they are here for a store build that wants them.
#pragma once

#include "city/online/server_link.hpp"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace bm {

class Attribution;

/// What the service reports goes to the console, for as long as the owner lives.
void startAttribution(Owner, Attribution&, const Settings&);

class AnalyticsSession {
public:
    explicit AnalyticsSession(OnlineContext);

    /// Each sends its event only if it changes whether a session is running.
    void beginSession();
    void endSession();

private:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    void post(std::string_view eventName, const Parameters&);

    OnlineContext context_;
    std::string sessionId_;
    bool isRunning_ = false;
    Scope scope_;
};

} // namespace bm
