/// The Linux desktop as a device.
#pragma once

#include "engine/system/clock.hpp"
#include "engine/system/device.hpp"

#include <sys/types.h>

#include <vector>

namespace bm {

class DesktopDevice final : public Device {
public:
    /// A city server on this very machine is within reach without any network, so the device then counts as online.
    DesktopDevice(const Clock& clock, std::string deviceId, std::string_view serverUrl);

    const DeviceFacts& facts() const override { return facts_; }
    bool isOnline() override;
    double memoryInUseKb() const override;

private:
    bool launchBrowser(const std::string& url) override;

    const Clock& clock_;
    DeviceFacts facts_;
    bool serverIsLocal_ = false;
    bool hasNetwork_ = false;
    double nextNetworkCheckMs_ = 0;
    std::vector<pid_t> openers_; ///< those that may still be running
};

} // namespace bm
