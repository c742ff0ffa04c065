/// Colours, gradients and the palette that all interface art shares.
#pragma once

#include <utility>
#include <vector>

namespace bm::art {

struct Colour {
    double red = 0;
    double green = 0;
    double blue = 0;
    double alpha = 1;

    constexpr Colour mixed(Colour other, double share) const {
        return {red + (other.red - red) * share, green + (other.green - green) * share,
                blue + (other.blue - blue) * share, alpha};
    }
    /// Lights lean warm and shades lean cool, as they do outdoors.
    constexpr Colour lighter(double share) const { return mixed({1, 1, 0.96}, share); }
    constexpr Colour darker(double share) const { return mixed({0.03, 0.05, 0.13}, share); }
    constexpr Colour faded(double opacity) const { return {red, green, blue, alpha * opacity}; }
};

constexpr Colour rgb(int red, int green, int blue) {
    return {red / 255.0, green / 255.0, blue / 255.0};
}

constexpr Colour white = rgb(255, 255, 255);
constexpr Colour ink = rgb(14, 22, 30);
constexpr Colour paper = rgb(247, 248, 252);
constexpr Colour mist = rgb(150, 170, 180);
constexpr Colour slate = rgb(80, 95, 110);
constexpr Colour charcoal = rgb(50, 63, 70);
constexpr Colour steel = rgb(84, 122, 176);
constexpr Colour sky = rgb(44, 156, 226);
constexpr Colour teal = rgb(26, 168, 164);
constexpr Colour green = rgb(78, 174, 62);
constexpr Colour yellow = rgb(255, 200, 44);
constexpr Colour orange = rgb(244, 138, 32);
constexpr Colour red = rgb(224, 66, 58);
constexpr Colour violet = rgb(142, 96, 210);
constexpr Colour brown = rgb(168, 116, 70);

/// One colour, or several spread evenly over the bounds of whatever is painted.
struct Paint {
    enum class Run { Down, Across, Outwards };

    Paint(Colour colour) : colours{colour} {}
    Paint(Run direction, std::vector<Colour> stops) : run(direction), colours(std::move(stops)) {}

    Run run = Run::Down;
    std::vector<Colour> colours;
};

inline Paint down(std::vector<Colour> colours) {
    return {Paint::Run::Down, std::move(colours)};
}

inline Paint across(std::vector<Colour> colours) {
    return {Paint::Run::Across, std::move(colours)};
}

inline Paint outwards(std::vector<Colour> colours) {
    return {Paint::Run::Outwards, std::move(colours)};
}

/// A surface of this colour, lit from above.
inline Paint lit(Colour colour) {
    return down({colour.lighter(0.24), colour, colour.darker(0.2)});
}

} // namespace bm::art
