#include "effects.hpp"

#include <cmath>

namespace bm::sound {
namespace {

/// Many tiny bursts of noise that thin out and grow fainter.
struct Scatter {
    int count;
    double from;
    double to;
    double hertz;
    double decay;
    double level;
};

void scatter(Synth& synth, const Scatter& cloud) {
    for (int i = 0; i < cloud.count; ++i) {
        const double lateness = std::pow(synth.between(0, 1), 1.6);
        synth.noise({.at = std::lerp(cloud.from, cloud.to, lateness),
                     .hertz = cloud.hertz * synth.between(0.5, 1.6),
                     .attack = cloud.decay / 8,
                     .decay = cloud.decay,
                     .level = cloud.level * synth.between(0.3, 1) * (1 - 0.85 * lateness),
                     .pan = synth.between(-0.7, 0.7)});
    }
}

/// A mallet on wood.
void knock(Synth& synth, double at, double hertz) {
    synth.tone({.at = at, .hertz = hertz * 1.3, .glide = 0.75, .decay = 0.035});
    synth.tone({.at = at, .hertz = hertz * 2.7, .decay = 0.015, .level = 0.4});
    synth.noise({.at = at, .hertz = 2200, .attack = 0.001, .decay = 0.006, .level = 0.4});
}

void place(Synth& synth) {
    knock(synth, 0, 310);
    synth.tone({.hertz = 170, .glide = 0.6, .decay = 0.045, .level = 0.6});
}

void build(Synth& synth) {
    knock(synth, 0, 260);
    knock(synth, 0.11, 330);
    knock(synth, 0.22, 390);
    synth.tone({.at = 0.22, .hertz = 130, .glide = 0.5, .decay = 0.09, .level = 0.8});
    synth.chime({.at = 0.33, .hertz = 784, .decay = 0.15, .level = 0.3, .pan = -0.2});
    synth.chime({.at = 0.41, .hertz = 1047, .decay = 0.2, .level = 0.35, .pan = 0.2});
}

void demolish(Synth& synth) {
    synth.tone({.hertz = 120, .glide = 0.4, .decay = 0.13});
    synth.noise({.hertz = 900, .glide = 0.15, .attack = 0.015, .decay = 0.22, .level = 0.7}, Filter::LowPass);
    scatter(synth, {.count = 45, .from = 0.02, .to = 0.85, .hertz = 1100, .decay = 0.016, .level = 0.55});
}

void collect(Synth& synth) {
    synth.noise({.hertz = 6000, .decay = 0.008, .level = 0.25});
    synth.chime({.hertz = 1175, .decay = 0.06, .level = 0.7, .pan = -0.15});
    synth.chime({.at = 0.07, .hertz = 1568, .decay = 0.14, .pan = 0.15});
    synth.chime({.at = 0.075, .hertz = 2349, .decay = 0.1, .level = 0.25});
}

void warning(Synth& synth) {
    synth.chime({.hertz = 587, .attack = 0.008, .decay = 0.12});
    synth.chime({.at = 0.17, .hertz = 466, .attack = 0.008, .decay = 0.18});
    synth.tone({.at = 0.17, .hertz = 233, .attack = 0.008, .decay = 0.16, .level = 0.4});
}

void extinguish(Synth& synth) {
    synth.noise({.hertz = 700, .glide = 2, .attack = 0.03, .decay = 0.12, .level = 0.8});
    for (const double pan : {-0.6, 0.6})
        synth.noise({.at = 0.05, .hertz = 6500, .glide = 0.5, .attack = 0.12, .decay = 0.36, .level = 0.7, .pan = pan});
    for (int i = 0; i < 14; ++i)
        synth.tone({.at = synth.between(0.02, 0.5),
                    .hertz = synth.between(450, 1300),
                    .glide = 1.8,
                    .decay = 0.018,
                    .level = 0.2});
}

void firework(Synth& synth) {
    synth.noise({.hertz = 3500, .glide = 0.1, .attack = 0.001, .decay = 0.06}, Filter::LowPass);
    synth.tone({.hertz = 140, .glide = 0.35, .decay = 0.14});
    synth.noise({.at = 0.16, .hertz = 320, .glide = 0.4, .attack = 0.03, .decay = 0.35, .level = 0.25},
                Filter::LowPass);
    scatter(synth, {.count = 110, .from = 0.3, .to = 1.7, .hertz = 4200, .decay = 0.004, .level = 0.6});
}

void thunder(Synth& synth) {
    scatter(synth, {.count = 40, .from = 0.01, .to = 0.5, .hertz = 1300, .decay = 0.03, .level = 0.55});
    synth.noise({.at = 0.03, .hertz = 1200, .glide = 0.1, .attack = 0.05, .decay = 0.5, .level = 0.8}, Filter::LowPass);
    scatter(synth, {.count = 30, .from = 0.15, .to = 3.4, .hertz = 110, .decay = 0.4, .level = 0.6});
}

constexpr Effect allEffects[] = {
    {"place", 0.3, -7, place},       {"build", 1.3, -4, build},       {"remove", 1.3, -4, demolish},
    {"collect", 0.8, -10, collect},  {"warning", 1.1, -8, warning},   {"extinguish", 1.8, -6, extinguish},
    {"firework", 2.0, -4, firework}, {"thunder", 5.0, -2.5, thunder},
};

} // namespace

std::span<const Effect> effects() {
    return allEffects;
}

Wave record(const Effect& effect) {
    Synth synth(effect.seconds);
    effect.play(synth);
    Wave wave = synth.wave();
    wave.leadIn();
    wave.fadeOut(effect.seconds / 4);
    wave.amplify(fromDecibels(effect.peakDecibels) / wave.peak());
    return wave;
}

Wave recordRain() {
    constexpr double ringOut = 8;
    constexpr int drops = 2600;
    Synth synth(rainSeconds + ringOut);
    // Overlapping gusts make a steady wash that never quite stands still.
    for (double at = 0; at < rainSeconds; at += 0.25) {
        const double pan = synth.between(-0.9, 0.9);
        synth.noise(
            {.at = at, .hertz = synth.between(1800, 4500), .attack = 0.8, .decay = 0.8, .level = 0.1, .pan = pan});
        synth.noise(
            {.at = at, .hertz = synth.between(300, 700), .attack = 0.8, .decay = 0.8, .level = 0.05, .pan = -pan},
            Filter::LowPass);
    }
    for (int i = 0; i < drops; ++i)
        synth.noise({.at = synth.between(0, rainSeconds),
                     .hertz = synth.between(1200, 6000),
                     .attack = 0.0005,
                     .decay = synth.between(0.002, 0.006),
                     .level = 0.6 * std::pow(synth.between(0.2, 1), 3),
                     .pan = synth.between(-1, 1)});
    Wave wave = synth.wave();
    wave.wrapAround(rainSeconds);
    return wave;
}

} // namespace bm::sound
