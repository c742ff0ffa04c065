#include "view/minigame/rings/ring.hpp"

#include "base/random.hpp"
#include "view/ui/ui.hpp"

#include <fmt/core.h>

namespace bm::rings {
namespace {

constexpr double unseenScale = 0.001;
constexpr double shadowAlpha = 0.05;
constexpr double brightness = 0.3;
constexpr double pulseGapMs = 3000;
constexpr double flashMs = 150;
constexpr double dimmedMs = 2500;

} // namespace

Color colorOfValue(int value) {
    return ringColors.at(value - 1);
}

Ring::Ring(Ui& ui, const Group& parent, RingOptions options)
    : ui_(ui), value_(options.value), restingScale_(options.scale),
      shadow_(ui.assets.getImage(
          parent, "mg_ring",
          {.at = options.at + Vec2{5, 5}, .scale = unseenScale, .color = black, .alpha = shadowAlpha})),
      ring_(ui.assets.getImage(parent, "mg_ring",
                               {.at = options.at, .scale = unseenScale, .color = colorOfValue(value_)})) {
    ring_.setName(fmt::format("ring{},{}", options.cell.row, options.cell.column));
    ring_.setEffect("brightness", {{"intensity", brightness}});
    growIn();

    ring_.countEveryClick();
    taps_ = ring_.onTap([onTap = std::move(options.onTap)](const Tap&) {
        onTap();
        return true;
    });
    // Each ring waits its turn, so that the pulse crosses the board as a diagonal wave.
    const double turnMs = (options.cell.column + options.cell.row) * 100;
    idlePulse_ = ring_.after(turnMs, [this] { idlePulse_ = ui_.loop.every(ring_, pulseGapMs, [this] { pulse(); }); });
}

void Ring::growIn() const {
    for (const Image& image : {shadow_, ring_}) {
        image.tweenTo({.scale = restingScale_ * 1.2}, {.time = 250, .easing = easing::outSine});
        image.tweenTo({.scale = restingScale_}, {.time = 250, .delay = 250, .easing = easing::inSine});
    }
}

void Ring::pulse() const {
    const Timing thereAndBack{.time = 500, .easing = easing::continuousLoop};
    ring_.tweenEffect("intensity", brightness + 0.05, thereAndBack);
    for (const Image& image : {shadow_, ring_}) image.tweenTo({.scale = restingScale_ + 0.05}, thereAndBack);
}

void Ring::lowerTo(int value) {
    value_ = value;
    if (value_ == 0) return pop();
    flashTo(colorOfValue(value_));
}

void Ring::flashTo(const Color& color) const {
    ring_.tweenTo({.color = white}, {.time = flashMs});
    ring_.tweenTo({.color = color}, {.time = flashMs, .delay = flashMs});
}

void Ring::pop() {
    stopPlaying();
    flashTo(colorOfValue(1));
    ring_.setAlpha(0.75);
    shadow_.tweenTo({.alpha = 0}, {.time = 250, .delay = flashMs});
    ring_.tweenTo({.alpha = 0}, {.time = 750, .delay = flashMs, .easing = easing::outSine});
    ring_.tweenTo({.scale = 2}, {.time = 1000, .delay = flashMs, .onComplete = [this] { destroy(); }});
}

void Ring::dim() {
    if (value_ == 0) return;
    const Timing timing{.time = 500};
    ring_.tweenTo({.alpha = 0.5, .color = Color::grey(0.8)}, timing);
    shadow_.tweenTo({.alpha = 0}, timing);
    undim_.cancel();
    undim_ = ring_.after(dimmedMs, [this, timing] {
        ring_.tweenTo({.alpha = 1, .color = colorOfValue(value_)}, timing);
        shadow_.tweenTo({.alpha = shadowAlpha}, timing);
    });
}

void Ring::kill() {
    if (value_ == 0) return;
    stopPlaying();
    ring_.setColor(Color::grey(0.7));
    ring_.setAlpha(0.6);

    const double delay = ui_.random.between(0, 250);
    const double time = ui_.random.between(750, 1000);
    const double spin = ui_.random.between(360, 1440);
    for (const Image& image : {shadow_, ring_}) {
        image.tweenTo({.y = image.y() + 750, .alpha = 0, .xScale = 0.01, .yScale = 0.5, .rotation = spin},
                      {.time = time, .delay = delay, .easing = easing::inQuad});
    }
    ring_.after(delay + time, [this] { destroy(); });
}

void Ring::stopPlaying() const {
    for (const Task& task : {taps_, idlePulse_, undim_}) task.cancel();
    ring_.setName("");
    ring_.cancelTweens();
    shadow_.cancelTweens();
}

void Ring::destroy() const {
    shadow_.remove();
    ring_.remove();
}

} // namespace bm::rings
