/// The sixteen headings, numbered clockwise: 1 is towards -x (up and left on the screen), 5 -y, 9 +x and 13 +y.
#pragma once

#include "base/constants.hpp"
#include "base/vec2.hpp"

namespace bm {

inline constexpr int headingCount = 16;

/// Clockwise for positive steps.
constexpr int turnedBy(int heading, int steps) {
    return (heading - 1 + steps % headingCount + headingCount) % headingCount + 1;
}

constexpr int reverseOf(int heading) {
    return turnedBy(heading, headingCount / 2);
}

/// Left for right on the screen.
constexpr int mirrorOf(int heading) {
    return turnedBy(3, 3 - heading);
}

/// One stretch of the way of a ship, an aeroplane or a drone.
struct TravelLeg {
    Vec2 to; ///< In map units.
    double time = 0;
    int heading = 1;
};

/// The leg of something that flies so many units from a point.
constexpr TravelLeg flightLeg(Vec2 from, int heading, int units, double msPerUnit) {
    constexpr double third = 1.0 / 3;
    constexpr Vec2 steps[headingCount] = {
        {-1, -1}, {-third, -1}, {0, -1}, {third, -1}, {1, -1}, {1, -third}, {1, 0},  {1, third},
        {1, 1},   {third, 1},   {0, 1},  {-third, 1}, {-1, 1}, {-1, third}, {-1, 0}, {-1, -third},
    };
    // The shorter steps take less time.
    const double haste = heading % 2 == 0 ? 1.25 : heading == 3 || heading == 11 ? 1.5 : 1;
    const Vec2 step = steps[heading - 1];
    return {from + Vec2{step.x * tileW, step.y * tileH} * units, units * msPerUnit / haste, heading};
}

} // namespace bm
