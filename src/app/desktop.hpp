/// The game in a window on the Linux desktop.
#pragma once

#include "engine/display/bitmap.hpp"
#include "engine/system/settings.hpp"

#include <string>
#include <string_view>

namespace bm {

class StopSignals;

struct DesktopOptions {
    std::string dataDir; ///< empty for the usual place
    SettingsOverrides settings;
    PixelSize size{1280, 720};
    bool fullscreen = false;
};

/// Reads a size such as "1280x720". Throws std::runtime_error for any other text, and for a size no screen has.
PixelSize parsePixelSize(std::string_view text);

/// Returns when the player has quit. Throws `CannotPlay` if it cannot start or if its last save failed.
void playOnDesktop(const DesktopOptions& options, StopSignals& stopSignals);

} // namespace bm
