#include "engine/system/device.hpp"

#include "base/text.hpp"
#include "engine/system/url.hpp"

namespace bm {

std::string getDeviceModel(const DeviceFacts& facts) {
    const std::string platform = facts.platformName + " " + facts.platformVersion + " ";
    if (!facts.isIOS) return platform + " " + facts.model;
    for (const char* family : {"iPod", "iPad"}) {
        if (contains(facts.architecture, family)) return platform + family;
    }
    return platform + "iPhone";
}

const std::string& preferredLanguage(const DeviceFacts& facts) {
    return facts.isAndroid ? facts.localeLanguage : facts.uiLanguage;
}

bool Device::openUrl(std::string_view url) {
    return parseWebUrl(url) && launchBrowser(std::string(url));
}

} // namespace bm
