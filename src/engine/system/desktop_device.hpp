/// The Linux desktop as a device.
#pragma once

#include "engine/system/clock.hpp"
#include "engine/system/device.hpp"

#include <sys/types.h>

#include <string>
#include <vector>

namespace bm {

class DesktopDevice final : public Device {
public:
    DesktopDevice(const Clock& clock, std::string deviceId);

    const DeviceFacts& facts() const override { return facts_; }
    bool isOnline() override;
    double memoryInUseKb() const override;

private:
    bool launchBrowser(const std::string& url) override;

    const Clock& clock_;
    DeviceFacts facts_;
    bool hasNetwork_ = false;
    double nextNetworkCheckMs_ = 0;
    std::vector<pid_t> openers_; ///< those that may still be running
};

} // namespace bm
