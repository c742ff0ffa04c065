/// What the online services have to show the player.
#pragma once

#include <cstdint>
#include <string_view>

namespace bm {

struct OnlineListener {
    virtual ~OnlineListener() = default;

    /// Both texts are English, for the listener to translate.
    virtual void msgbox(std::string_view /*title*/, std::string_view /*text*/) {}
    /// The server has not taken the city. The copy on this device is safe.
    virtual void showUploadFailure() {}
    /// The city has had so many more visits and likes since they were last counted.
    virtual void showNewVisits(std::int64_t /*count*/) {}
};

} // namespace bm
