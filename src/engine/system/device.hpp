/// What the game may know of, and ask of, the device it runs on.
#pragma once

#include <string>
#include <string_view>

namespace bm {

/// The defaults describe the desktop. Tests pass in other facts to reach the branches for phones.
struct DeviceFacts {
    /// 32 random hexadecimal digits, made once. Never an id of the system, since lists publish it.
    std::string deviceId;
    std::string platformName = "Linux";
    std::string platformVersion;
    std::string model = "desktop";
    std::string architecture;
    std::string uiLanguage;     ///< such as "pt_BR"; empty when the system has no preference
    std::string localeLanguage; ///< likewise

    bool isSim = true;
    bool isAndroid = false;
    bool isIOS = false;
    bool isWindows = false;
    bool isAmazon = false; ///< built for that store
    bool isGoogle = false; ///< built for that store
};

/// The platform, its version and the model, for the support summary.
std::string getDeviceModel(const DeviceFacts& facts);

/// The language that the player has asked the system for; `languageForPreference` makes a code of it.
const std::string& preferredLanguage(const DeviceFacts& facts);

class Device {
public:
    virtual ~Device() = default;

    virtual const DeviceFacts& facts() const = 0;

    /// Whether there is a network connection. Cheap enough to ask on every frame.
    virtual bool isOnline() = 0;

    virtual double memoryInUseKb() const = 0;

    /// Opens a page in the system's browser. False for anything but an http or https address, or if that failed.
    bool openUrl(std::string_view url);

private:
    virtual bool launchBrowser(const std::string& url) = 0;
};

} // namespace bm
