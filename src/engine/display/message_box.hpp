/// The system's message box, for a game that has no screen of its own to say something on.
#pragma once

#include <string>

namespace bm {

/// Needs neither a window nor OpenGL, and returns when the player has closed the box or if there is no display.
void showMessageBox(const std::string& title, const std::string& text);

} // namespace bm
