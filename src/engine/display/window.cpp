#include "engine/display/window.hpp"

#include "engine/display/cannot_draw.hpp"
#include "engine/display/display.hpp"
#include "engine/system/event_loop.hpp"
#include "engine/system/heap.hpp"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <SDL_image.h>

#include <utility>

namespace bm {

namespace {

constexpr PixelSize smallestWindow{480, 270};

[[noreturn]] void fail(const std::string& what) {
    throw CannotDraw(what + " (" + SDL_GetError() + ")");
}

/// By its place where the layout has another alphabet than the Latin, so that a shortcut lies where it always does.
std::string nameOf(const SDL_Keysym& key) {
    constexpr SDL_Keycode firstBeyondLatin = 0x370;
    const bool isForeign = key.sym >= firstBeyondLatin && (key.sym & SDLK_SCANCODE_MASK) == 0;
    std::string name = isForeign ? SDL_GetScancodeName(key.scancode) : SDL_GetKeyName(key.sym);
    for (char& letter : name) letter = static_cast<char>(SDL_tolower(static_cast<unsigned char>(letter)));
    return name;
}

Key keyOf(const SDL_KeyboardEvent& event) {
    return {nameOf(event.keysym), event.state == SDL_PRESSED, event.repeat != 0, (event.keysym.mod & KMOD_CTRL) != 0,
            (event.keysym.mod & KMOD_SHIFT) != 0};
}

void startTyping() {
    SDL_StartTextInput();
    // Some input methods commit the word that they were stopped in. It is in the text already.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}

/// Frees a text that SDL has handed over.
std::string takeText(char* text) {
    const std::unique_ptr<char, decltype(&SDL_free)> owned(text, SDL_free);
    return text ? text : "";
}

/// Where the wanted window would reach beyond the screen or under a panel, it is maximised, and takes this size when
/// the player undoes that. The height of its title bar is a guess: it is not known before the window is up.
std::optional<PixelSize> sizeOnSmallScreen(const WindowOptions& options) {
    constexpr int titleBar = 40;
    SDL_Rect usable;
    if (options.fullscreen || options.offscreen || SDL_GetDisplayUsableBounds(0, &usable) != 0) return std::nullopt;
    if (options.size.width <= usable.w && options.size.height + titleBar <= usable.h) return std::nullopt;
    return PixelSize{usable.w * 3 / 4, usable.h * 3 / 4};
}

/// SDL's video system, for as long as a window needs it.
struct Video {
    explicit Video(bool offscreen) {
        if (offscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // A city is left to run for hours.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // or a composition is cut at 31 bytes
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("there is no display to open a window on");
        // If the mouse's button was let go over another window, SDL tells of the next press as a finger's only. Said
        // any earlier, SDL 3 would not hear of this.
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");

        // Left to itself SDL falls back on a driver that shows nothing.
        const std::string_view driver = SDL_GetCurrentVideoDriver();
        if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && (driver == "offscreen" || driver == "dummy")) {
            SDL_QuitSubSystem(SDL_INIT_VIDEO);
            throw CannotDraw("there is no display to open a window on");
        }
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
};

} // namespace

struct Window::Native {
    explicit Native(bool offscreen) : video(offscreen) {}

    /// From a share of the window's width and height.
    static Vec2 toContent(const Display& display, double x, double y) {
        const Screen& screen = display.screen();
        return {screen.left + x * screen.width, screen.top + y * screen.height};
    }

    Vec2 pointer(const Display& display, int x, int y) const {
        int width = 1;
        int height = 1;
        SDL_GetWindowSize(window.get(), &width, &height);
        return toContent(display, (x + 0.5) / std::max(width, 1), (y + 0.5) / std::max(height, 1));
    }

    /// Tells the input method where the typing is, if that has changed: each telling is a message to another process.
    void placeCandidates(Display& display) {
        int width = 1;
        SDL_GetWindowSize(window.get(), &width, nullptr);
        const Screen& screen = display.screen();
        const auto scaled = [&](double units) { return static_cast<int>(std::lround(units * width / screen.width)); };
        const Rect area = display.input().typingArea();
        const SDL_Rect now{scaled(area.xMin - screen.left), scaled(area.yMin - screen.top),
                           scaled(area.xMax - area.xMin), scaled(area.yMax - area.yMin)};
        if (SDL_RectEquals(&now, &typingArea)) return;
        typingArea = now;
        SDL_SetTextInputRect(&typingArea);
    }

    /// Real fingers count from 1, each taking the lowest free number.
    void onFinger(Display& display, const SDL_TouchFingerEvent& event, TouchPhase phase) {
        const Vec2 at = toContent(display, event.x, event.y);
        if (event.touchId == SDL_MOUSE_TOUCHID) {
            if (phase != TouchPhase::Moved) onMouseButton(display, phase, at);
            return;
        }
        if (SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT) return;
        auto slot = std::find(fingers.begin(), fingers.end(), event.fingerId);
        if (slot == fingers.end() && phase == TouchPhase::Began)
            slot = std::find(fingers.begin(), fingers.end(), std::nullopt);
        if (slot == fingers.end()) return;
        *slot = phase == TouchPhase::Ended ? std::nullopt : std::optional(event.fingerId);
        display.input().touch(static_cast<int>(slot - fingers.begin()) + 1, phase, at);
    }

    /// Hears of most presses twice, as the mouse's and as a finger's. SDL 3 behind SDL 2 may know no such finger.
    void onMouseButton(Display& display, TouchPhase phase, Vec2 at) {
        const bool isDown = phase == TouchPhase::Began;
        if (std::exchange(isMouseDown, isDown) != isDown) display.input().touch(Input::mouse, phase, at);
    }

    /// A button that is let go over another window is not heard of.
    void endTouches(Display& display) {
        isMouseDown = false;
        display.input().takeTouches();
    }

    void onWindowEvent(Display& display, const SDL_WindowEvent& event) {
        switch (event.event) {
        case SDL_WINDOWEVENT_MINIMIZED: endTouches(display); return display.loop().suspend();
        case SDL_WINDOWEVENT_FOCUS_LOST: return endTouches(display);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
        case SDL_WINDOWEVENT_FOCUS_GAINED: return display.loop().resume();
        default: return;
        }
    }

    void onEvent(Display& display, const SDL_Event& event) {
        Input& input = display.input();
        EventLoop& loop = display.loop();
        switch (event.type) {
        case SDL_QUIT: return static_cast<void>(loop.protect([&] { loop.closeRequested.emit(); }));
        case SDL_APP_LOWMEMORY: return static_cast<void>(loop.protect([&] { loop.lowMemory.emit(); }));
        case SDL_WINDOWEVENT: return onWindowEvent(display, event.window);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return onMouseButton(display, event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended,
                                 pointer(display, event.button.x, event.button.y));
        case SDL_MOUSEMOTION:
            return input.touch(Input::mouse, TouchPhase::Moved, pointer(display, event.motion.x, event.motion.y));
        case SDL_MOUSEWHEEL:
            return input.wheel({pointer(display, event.wheel.mouseX, event.wheel.mouseY),
                                event.wheel.preciseY != 0 ? event.wheel.preciseY : -event.wheel.preciseX});
        case SDL_FINGERDOWN: return onFinger(display, event.tfinger, TouchPhase::Began);
        case SDL_FINGERMOTION: return onFinger(display, event.tfinger, TouchPhase::Moved);
        case SDL_FINGERUP: return onFinger(display, event.tfinger, TouchPhase::Ended);
        case SDL_KEYDOWN:
        case SDL_KEYUP: return input.key(keyOf(event.key));
        case SDL_TEXTINPUT: return input.type({event.text.text});
        case SDL_TEXTEDITING: return input.type({event.edit.text, true});
        case SDL_TEXTEDITING_EXT: return input.type({takeText(event.editExt.text), true});
        default: return;
        }
    }

    Video video;
    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window{nullptr, SDL_DestroyWindow};
    std::unique_ptr<void, decltype(&SDL_GL_DeleteContext)> context{nullptr, SDL_GL_DeleteContext};
    std::array<std::optional<SDL_FingerID>, 10> fingers;
    bool isMouseDown = false;
    SDL_Rect typingArea{};
    int maxTextureSize = 0;
};

Window::Window(const WindowOptions& options) : native_(std::make_unique<Native>(options.offscreen)) {
    keepLittleFreeMemory(); // The GL driver starts a thread for each core.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    for (SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(channel, 8);

    const std::optional<PixelSize> smaller = sizeOnSmallScreen(options);
    const PixelSize size = smaller.value_or(options.size);
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                         (options.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    native_->window.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                           size.width, size.height, flags));
    if (!native_->window) fail("a window for OpenGL ES 3 could not be opened");
    native_->context.reset(SDL_GL_CreateContext(native_->window.get()));
    if (!native_->context) fail("OpenGL ES 3 is not available");

    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &native_->maxTextureSize);
    if (options.offscreen) return;
    SDL_SetWindowMinimumSize(native_->window.get(), smallestWindow.width, smallestWindow.height);
    // Not -1, which shows a late frame at once: beside the game's own sixty a second nearly all are late, and torn.
    SDL_GL_SetSwapInterval(1);
    // Wayland ends a game whose window is created maximised.
    if (smaller) SDL_MaximizeWindow(native_->window.get());
}

Window::~Window() = default;

PixelSize Window::pixelSize() const {
    PixelSize size;
    SDL_GL_GetDrawableSize(native_->window.get(), &size.width, &size.height);
    return size;
}

void Window::limitTextureSize(int size) {
    native_->maxTextureSize = std::min(native_->maxTextureSize, size);
}

int Window::maxTextureSize() const {
    return native_->maxTextureSize;
}

void Window::setIcon(const std::string& path) {
    if (SDL_Surface* icon = IMG_Load(path.c_str())) {
        SDL_SetWindowIcon(native_->window.get(), icon);
        SDL_FreeSurface(icon);
    }
}

std::string Window::clipboardText() const {
    return takeText(SDL_GetClipboardText());
}

void Window::setClipboardText(const std::string& text) {
    SDL_SetClipboardText(text.c_str());
}

void Window::endComposition() {
    SDL_StopTextInput(); // `pumpEvents` starts it again.
}

void Window::pumpEvents(Display& display, int waitMs) {
    // With an input method always on, the game's own keys would be swallowed.
    const bool wantsTyping = display.input().wantsTyping();
    if (wantsTyping != (SDL_IsTextInputActive() == SDL_TRUE)) wantsTyping ? startTyping() : SDL_StopTextInput();
    if (wantsTyping) native_->placeCandidates(display);

    if (waitMs > 0) SDL_WaitEventTimeout(nullptr, waitMs);
    for (SDL_Event event; SDL_PollEvent(&event);) native_->onEvent(display, event);
    display.resize(pixelSize());
}

void Window::present() {
    SDL_GL_SwapWindow(native_->window.get());
}

void Window::makeCurrent() {
    SDL_GL_MakeCurrent(native_->window.get(), native_->context.get());
}

} // namespace bm
