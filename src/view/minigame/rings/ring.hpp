/// One ring on the screen: its colour, its idle pulse, and the ways in which it goes.
#pragma once

#include "engine/display/group.hpp"
#include "view/minigame/rings/board/layout.hpp"

#include <functional>

namespace bm {
struct Ui;
}

namespace bm::rings {

/// Of a ring or a ball, for a value from 1 to `highestValue`.
Color colorOfValue(int value);

struct RingOptions {
    Cell cell;
    int value = 1;
    Vec2 at;
    double scale = 1; ///< of the picture, at rest
    std::function<void()> onTap;
};

class Ring {
public:
    Ring(Ui& ui, const Group& parent, RingOptions options);
    Ring(const Ring&) = delete;
    ~Ring() { destroy(); }

    /// Flashes to the new value's colour, or pops at 0.
    void lowerTo(int value);
    /// Steps back for a while, so that the hinted ring stands out.
    void dim();
    /// Greys and falls away: the level is lost.
    void kill();

private:
    void growIn() const;
    void pulse() const;
    void flashTo(const Color& color) const;
    void pop();
    void stopPlaying() const;
    void destroy() const;

    Ui& ui_;
    int value_;
    double restingScale_;
    Image shadow_;
    Image ring_;
    Task taps_;
    Task idlePulse_;
    Task undim_;
};

} // namespace bm::rings
