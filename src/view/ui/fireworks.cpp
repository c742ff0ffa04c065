#include "view/ui/fireworks.hpp"

#include "base/random.hpp"
#include "city/state/game_stats.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr int largestSmallShow = 10;
constexpr double burstGapMs = 300;
constexpr double burstLifeMs = 4000;
constexpr double rocketGapMs = 100;
constexpr double rocketLifeMs = 5000;

/// Red, green, blue, yellow, cyan and magenta.
constexpr std::array<Color, 6> burstHues{{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 1, 0}, {0, 1, 1}, {1, 0, 1}}};

Color burstColor(Random& random) {
    const Color hue = random.pick(burstHues);
    const auto intensity = [&] { return random.between(8, 10) / 15.0; };
    return {hue.r * intensity(), hue.g * intensity(), hue.b * intensity()};
}

void addBurst(Ui& ui, const Group& sky) {
    constexpr double margin = 150;
    const Screen& screen = ui.screen();
    const Emitter burst = sky.addEmitter("effects/firework.json");
    burst.setPosition({ui.random.real(screen.left + margin, screen.right() - margin),
                       ui.random.real(screen.top + margin, screen.bottom() - margin)});
    burst.settings().startColor = white;
    burst.settings().speed = ui.random.between(100, 200);
    burst.settings().duration = ui.random.between(2, 5) / 10.0;
    killEmitter(burst, burstLifeMs);
}

EmitterSettings& addTrail(const Group& rocket, double flightMs) {
    const Emitter trail = rocket.addEmitter("effects/fireworktrail.json");
    trail.tieParticlesTo(rocket.parent());
    trail.settings().duration = flightMs / 1000;
    return trail.settings();
}

void addRocket(Ui& ui, const Group& sky) {
    Random& random = ui.random;
    const Screen& screen = ui.screen();
    const double flightMs = random.between(1000, 2000);
    const Group rocket =
        sky.addGroup({screen.centre().x + random.real(-screen.width / 3, screen.width / 3), screen.bottom() + 250});

    EmitterSettings& smoke = addTrail(rocket, flightMs);
    smoke.startColor.a = 0.25;
    smoke.speed = 150;
    smoke.finishParticleSize = 10;
    addTrail(rocket, flightMs).startColor = {1, 0.25, 0};

    const double climb = screen.height + random.between(-200, 200);
    const double drift = random.between(100, 200) * (random.oneIn(2) ? 1 : -1);
    rocket.tweenTo({.y = rocket.y() - climb}, {.time = flightMs, .easing = easing::outSine});
    rocket.tweenTo({.x = rocket.x() + drift}, {.time = flightMs, .easing = easing::inSine});
    rocket.after(flightMs - 250, [rocket, color = burstColor(random)] {
        rocket.addEmitter("effects/fireworkburst.json").settings().startColor = color;
        rocket.addEmitter("effects/fireworkburst.json");
    });
    killEmitter(rocket, rocketLifeMs);
}

void darken(const Ui& ui, const Group& sky, double untilMs) {
    const Shape night =
        sky.addRect({.at = ui.screen().centre(), .size = ui.screen().size() * 2, .color = black, .alpha = 0});
    night.tweenTo({.alpha = 0.5}, {.time = 1000, .delay = 500});
    night.after(untilMs, [night] { night.fadeAway(1000); });
}

} // namespace

void addFireworks(Ui& ui, int count, const Group& parent) {
    if (ui.gameStats.tutorial.firstLoad) return;

    const bool isBigShow = count > largestSmallShow;
    const double gapMs = isBigShow ? rocketGapMs : burstGapMs;
    const Group sky = (parent ? parent : ui.display.stage()).addGroup();
    if (isBigShow) darken(ui, sky, count * gapMs + 2000);

    for (int number = 1; number <= count; ++number) {
        sky.after((number - 1) * gapMs, [&ui, sky, isBigShow, number] {
            (isBigShow ? addRocket : addBurst)(ui, sky);
            if (number % 2 == 0) ui.sfx.play(Sound::Firework);
        });
    }
    killEmitter(sky, count * gapMs + rocketLifeMs);
}

void killEmitter(const DisplayObject& emitter, double delayMs) {
    emitter.after(delayMs, [emitter] { emitter.remove(); });
}

} // namespace bm
