/// One ring on the screen: its colour, its idle pulse, and the ways in which it goes.
#pragma once

#include "engine/display/group.hpp"
#include "view/minigame/rings/board/layout.hpp"

#include <array>
#include <functional>

namespace bm {
struct Ui;
}

namespace bm::rings {

inline constexpr std::array<Color, 8> ringColors{{
    {230 / 255.0, 38 / 255.0, 31 / 255.0, 1},
    {235 / 255.0, 117 / 255.0, 50 / 255.0, 1},
    {247 / 255.0, 208 / 255.0, 56 / 255.0, 1},
    {163 / 255.0, 200 / 255.0, 72 / 255.0, 1},
    {52 / 255.0, 187 / 255.0, 230 / 255.0, 1},
    {67 / 255.0, 85 / 255.0, 219 / 255.0, 1},
    {150 / 255.0, 60 / 255.0, 230 / 255.0, 1},
    {1, 1, 1, 1},
}};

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
