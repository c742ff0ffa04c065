#include "engine/system/desktop_device.hpp"

#include "base/text.hpp"

#include <ifaddrs.h>
#include <net/if.h>
#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <fstream>
#include <initializer_list>
#include <utility>

namespace bm {
namespace {

constexpr double networkCheckIntervalMs = 2000;

/// The locale that the first of these variables to be set names: "de_DE" for "de_DE.UTF-8".
std::string localeFrom(std::initializer_list<const char*> variables) {
    for (const char* variable : variables) {
        const char* value = std::getenv(variable);
        if (value && *value) return split(value, ":.@").front();
    }
    return {};
}

bool anyInterfaceIsConnected() {
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return false;
    bool connected = false;
    for (const ifaddrs* entry = interfaces; entry && !connected; entry = entry->ifa_next) {
        const int family = entry->ifa_addr ? entry->ifa_addr->sa_family : AF_UNSPEC;
        const bool isRunning = (entry->ifa_flags & IFF_RUNNING) && !(entry->ifa_flags & IFF_LOOPBACK);
        connected = isRunning && (family == AF_INET || family == AF_INET6);
    }
    freeifaddrs(interfaces);
    return connected;
}

} // namespace

DesktopDevice::DesktopDevice(const Clock& clock, std::string deviceId) : clock_(clock) {
    facts_.deviceId = std::move(deviceId);
    facts_.uiLanguage = localeFrom({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"});
    facts_.localeLanguage = localeFrom({"LC_ALL", "LANG"});
    if (utsname system{}; uname(&system) == 0) {
        facts_.platformVersion = system.release;
        facts_.architecture = system.machine;
    }
}

bool DesktopDevice::isOnline() {
    if (clock_.nowMs() >= nextNetworkCheckMs_) {
        hasNetwork_ = anyInterfaceIsConnected();
        nextNetworkCheckMs_ = clock_.nowMs() + networkCheckIntervalMs;
    }
    return hasNetwork_;
}

double DesktopDevice::memoryInUseKb() const {
    double mappedPages = 0;
    double residentPages = 0;
    std::ifstream("/proc/self/statm") >> mappedPages >> residentPages;
    return residentPages * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1024;
}

bool DesktopDevice::launchBrowser(const std::string& url) {
    std::erase_if(openers_, [](pid_t opener) { return waitpid(opener, nullptr, WNOHANG) != 0; });

    // In a session of its own, so that Ctrl-C in the game's terminal does not close the player's browser.
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID | POSIX_SPAWN_SETSIGMASK);
    sigset_t noneBlocked;
    sigemptyset(&noneBlocked);
    posix_spawnattr_setsigmask(&attributes, &noneBlocked);
    std::string program = "xdg-open";
    std::string address = url;
    char* const arguments[] = {program.data(), address.data(), nullptr};
    pid_t opener = 0;
    const bool started = posix_spawnp(&opener, program.c_str(), nullptr, &attributes, arguments, environ) == 0;
    posix_spawnattr_destroy(&attributes);

    if (started) openers_.push_back(opener);
    return started;
}

} // namespace bm
