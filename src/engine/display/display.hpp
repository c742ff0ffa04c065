/// The display list of one game, with all that serves it: textures, tweens, input and drawing.
#pragma once

#include "engine/display/input.hpp"
#include "engine/display/screen.hpp"
#include "engine/display/texture_cache.hpp"

#include <memory>

namespace bm {

class Files;
class Window;
struct DisplayCore;

/// What the last frame took to draw.
struct DrawStats {
    int drawCalls = 0;
    int textureBinds = 0;
    int triangles = 0;
    double buildMs = 0;  ///< walking the display list
    double submitMs = 0; ///< inside the GL driver
};

class Display {
public:
    Display(Window& window, EventLoop& loop, const Files& files);
    ~Display();

    /// The root of what is seen.
    Group stage() const;
    /// A group that is never drawn, for objects that wait, or exist only to be captured.
    Group offstage() const;
    /// Above the stage, for alerts.
    Group systemLayer() const;

    /// All that the window shows.
    const Screen& screen() const;
    /// The part of it to lay out in: the whole, unless the window has changed its shape during a hold.
    const Screen& layout() const;
    /// Until `holder` ends the layout keeps its edges, and is scaled to fit whatever shape the window takes.
    void holdLayout(Owner holder);
    void resize(PixelSize pixels);
    /// The screen or the layout has changed.
    Signal<void()> resized;
    void setBackground(const Color& color);

    Window& window() const;
    EventLoop& loop() const;
    TextureCache& textures() const;
    Tweens& tweens() const;
    Input& input() const;

    /// Draws the frame into the window. Throws `CannotDraw` if the device cannot.
    void draw();
    const DrawStats& stats() const;

    /// The screen as it would be drawn now, at `resolution` times its pixel size. Safe within any handler.
    Bitmap captureScreen(double resolution = 1);
    /// The part `area` of an object's own coordinates, on transparency. The object itself need not be visible.
    Bitmap capture(const DisplayObject& object, const Rect& area, double pixelsPerUnit);
    /// The same as a picture whose natural size is that of the area; it is drawn as cheaply as a loaded one.
    Picture snapshot(const DisplayObject& object, const Rect& area, double pixelsPerUnit);

    /// The engine's own workings.
    DisplayCore& core() const { return *core_; }

private:
    void fitTo(PixelSize pixels);

    std::unique_ptr<DisplayCore> core_;
};

} // namespace bm
