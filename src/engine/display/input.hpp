/// Routes touches, the wheel and keys to their listeners.
#pragma once

#include "engine/display/group.hpp"
#include "engine/system/signal.hpp"

#include <functional>
#include <optional>
#include <utility>
#include <vector>

namespace bm {

class EventLoop;

class Input {
public:
    Input(EventLoop& loop, Group root);

    // Application-wide listeners. They hear what no object consumed, in the order in which they were connected.
    Signal<bool(const Touch&)> touched;
    Signal<bool(const Tap&)> tapped;
    Signal<bool(const Wheel&)> wheelTurned;
    Signal<bool(const Key&)> keyPressed;

    static constexpr int mouse = 0; ///< the id of its touches; fingers count from 1

    // What the window, the driver or the game itself feeds in. Errors in listeners are caught and reported.
    void touch(int id, TouchPhase phase, Vec2 at);
    void wheel(const Wheel& wheel);
    void key(const Key& key);
    void type(const Typing& typing);
    /// For whatever comes up over the screen, another window too: those who follow a touch hear that it is `Taken`, and
    /// nobody hears the rest of it. Safe within any listener.
    void takeTouches();
    /// For a click that only closes the menu beside it: the next one, however quick, is a first click again.
    void forgetClick() { click_ = {}; }
    /// For a click that only closes the card beside it: the next one, however quick, may open another.
    void noteClosing() { click_.hasClosed = true; }

    /// Sends the rest of a touch to that object alone; with a dead handle, on its usual way.
    void setFocus(int touchId, const DisplayObject& object);
    DisplayObject focus(int touchId) const;
    bool isDown(int touchId) const;
    /// Whether something that is still there kept the beginning of a touch to itself. The map never does.
    bool isKept(int touchId) const;
    /// The objects on the way of a touch there, from the topmost down, whichever of them would consume it.
    std::vector<DisplayObject> listenersAt(Vec2 point) const;
    /// The touch that is down nearest to a point, if any is down.
    std::optional<int> nearestTouch(Vec2 point) const;

    /// Whoever holds the keyboard hears keys before `keyPressed` does, and is alone in hearing typing.
    struct KeyboardHolder {
        Owner owner;
        std::function<bool(const Key&)> onKey;
        std::function<void(const Typing&)> onTyping;
        std::function<void()> onLost;
        std::function<Rect()> typingArea;
    };
    void giveKeyboard(KeyboardHolder holder);
    bool wantsTyping() const { return keyboard_.owner.alive() && keyboard_.onTyping; }
    /// Where on the screen typing appears, for an input method to put its candidates beside. Only if `wantsTyping`.
    Rect typingArea() const { return keyboard_.typingArea(); }

private:
    struct Finger {
        int id = 0;
        Vec2 start;
        Vec2 at;
        DisplayObject focus;
        DisplayObject consumer; ///< of its beginning
        bool canTap = true;
        bool isOver = false;        ///< Its last event is being delivered.
        bool isSecondClick = false; ///< Heard late, for the sake of the drag: it presses no button.

        DisplayObject holder() const { return focus ? focus : consumer; }
    };
    /// The last press that was heard, in case another follows closely.
    struct Click {
        int finger = 0;
        Vec2 at;
        DisplayObject target; ///< the topmost object there that listens
        Vec2 origin;          ///< of the target on the screen, where its successor stands once it has been redrawn
        bool countsEveryClick = false;
        int count = 1; ///< in quick succession, with this one
        bool isDown = false;
        bool hasClosed = false; ///< the card beside it
        double endMs = -1e9;
    };

    Finger* finger(int id);
    const Finger* finger(int id) const;
    Click clickAt(int touchId, Vec2 at) const;
    bool follows(const Click& next) const;
    bool isHeardAgain(const Click& next) const;
    void followUnheard(int touchId, TouchPhase phase, Vec2 at);
    void followClick(int touchId, TouchPhase phase, Vec2 at);
    void route(const Touch& touch);
    void offerTakeOver(const Touch& touch);
    void tellTaken(const DisplayObject& holder, Touch touch);
    void finish(const Touch& touch);

    EventLoop& loop_;
    Group root_;
    std::vector<Finger> fingers_;
    KeyboardHolder keyboard_;
    Click click_;
    std::optional<Click> unheard_; ///< a second click that is down
};

} // namespace bm
