/// A device whose facts and connection a test decides, and which only notes the pages it is asked to open.
#pragma once

#include "engine/system/device.hpp"

#include <string>
#include <vector>

namespace bm {

class FakeDevice final : public Device {
public:
    DeviceFacts info{.deviceId = "0123456789abcdef0123456789abcdef", .platformVersion = "6.1", .uiLanguage = "en"};
    bool online = true;
    std::vector<std::string> openedUrls;

    const DeviceFacts& facts() const override { return info; }
    bool isOnline() override { return online; }
    double memoryInUseKb() const override { return 100 * 1024; }

private:
    bool launchBrowser(const std::string& url) override {
        openedUrls.push_back(url);
        return true;
    }
};

} // namespace bm
