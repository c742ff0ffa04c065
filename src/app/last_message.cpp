#include "app/last_message.hpp"

#include "base/cannot_play.hpp"
#include "base/constants.hpp"
#include "base/language.hpp"
#include "engine/display/message_box.hpp"
#include "engine/system/desktop_device.hpp"
#include "engine/system/disk_files.hpp"
#include "engine/system/real_clock.hpp"

#include <fstream>
#include <string>

namespace bm {
namespace {

/// Reads the translations without `Files`, which may be what the game lacks.
Language systemLanguage() {
    Language language([](const std::string& code) {
        std::ifstream file(findResourceFolders().front() + "/lang/" + code + ".po");
        std::string text;
        std::getline(file, text, '\0');
        return text;
    });
    const RealClock clock;
    language.setLanguage(languageForPreference(preferredLanguage(DesktopDevice(clock, {}).facts())));
    return language;
}

} // namespace

void showLastMessage(const std::exception& error) {
    std::string text = error.what();
    if (const auto* known = dynamic_cast<const CannotPlay*>(&error)) {
        text = systemLanguage().translate(known->summary) + "\n\n" + text;
    }
    showMessageBox(std::string(gameTitle), text);
}

} // namespace bm
