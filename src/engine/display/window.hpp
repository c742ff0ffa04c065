/// The desktop window, its OpenGL ES context and its events.
#pragma once

#include "engine/display/bitmap.hpp"

#include <memory>
#include <string>

namespace bm {

class Display;

struct WindowOptions {
    std::string title;
    PixelSize size{1280, 720};
    bool fullscreen = false;
    /// No window appears and no display is needed; frames can only be captured.
    bool offscreen = false;
};

class Window {
public:
    /// Throws `CannotDraw` if there is no display or no OpenGL ES 3.
    explicit Window(const WindowOptions& options);
    ~Window();

    PixelSize pixelSize() const;
    int maxTextureSize() const;
    /// Passes for a weaker device.
    void limitTextureSize(int size);
    void setIcon(const std::string& path);
    std::string clipboardText() const;
    void setClipboardText(const std::string& text);
    /// Has the input method forget the word that it is putting together.
    void endComposition();

    /// Hands waiting events to the display and its event loop: input, resizing, minimising (suspend), restoring
    /// (resume) and closing (`closeRequested`). Waits up to `waitMs` for the first.
    void pumpEvents(Display& display, int waitMs = 0);
    /// Shows what `Display::draw` drew.
    void present();
    void makeCurrent();

private:
    struct Native;
    std::unique_ptr<Native> native_;
};

} // namespace bm
