/// The online services on a scripted web, connected.
#pragma once

#include "base/language.hpp"
#include "city/online/online.hpp"
#include "city/state/game_stats.hpp"
#include "support/test_system.hpp"

#include <gmock/gmock.h>

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

struct OnlineTest : testing::Test, TestSystem, OnlineListener {
    OnlineTest() {
        settings.serverBaseUrl = "https://city.test/php/";
        settings.websiteBaseUrl = "https://maker.test/";
        stats.identity.deviceID = "abc";
        online.link.listener.attach(scope, *this);
        online.link.testConnection();
    }

    void goOffline() {
        device.online = false;
        online.link.testConnection();
    }

    void msgbox(std::string_view title, std::string_view) override { messageBoxes.emplace_back(title); }
    void showUploadFailure() override { ++uploadFailures; }
    void showNewVisits(std::int64_t count) override { newVisits.push_back(count); }

    GameStats stats;
    Language language;
    Online online{{stats, loop, http, device, settings}, services, language};
    std::vector<std::string> messageBoxes;
    int uploadFailures = 0;
    std::vector<std::int64_t> newVisits;
    Scope scope;
};

} // namespace bm
