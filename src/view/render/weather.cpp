#include "view/render/weather.hpp"

#include "city/world/city.hpp"
#include "view/render/building_parts.hpp"
#include "view/ui/ui.hpp"

namespace bm {

namespace {

constexpr double episodeMs = 60'000;
constexpr double fadeMs = 1000;
constexpr double firstStrikeMs = 2000;
/// The drops start this far outside the screen.
constexpr double overhang = 50;

struct Episode {
    std::string_view family;
    int firstFile;
    int lastFile;
    double darkness;
};

/// In the order of `Weather::Kind`.
constexpr Episode episodes[] = {{"rain", 1, 6, 0.1}, {"rain", 7, 10, 0.25}, {"snow", 1, 5, 0}};

const Episode& episodeOf(Weather::Kind kind) {
    return episodes[static_cast<int>(kind)];
}

} // namespace

Weather::Weather(Ui& ui, City& city, Group layer) : ui_(ui), city_(city), layer_(std::move(layer)) {
    darkVeil_ = layer_.addRect({.color = black, .alpha = 0});
    darkVeil_.setName("darkVeil");
    flashVeil_ = layer_.addRect({.alpha = 0});
    flashVeil_.setBlendMode(BlendMode::Add);
    lightning_ = layer_.addImage(ui.display.textures().picture("images/lightningstrike.png"),
                                 {.anchor = anchors::top, .alpha = 0});
    lightning_.setBlendMode(BlendMode::Add);
    lightning_.setName("lightning");
    ui.display.resized.connect(scope_, [this] { coverScreen(); });
}

void Weather::startRain() {
    start(city_.random.oneIn(5) ? Kind::Storm : Kind::Rain);
}

void Weather::start(Kind kind) {
    stop();
    city_.gameStats.view.raining = true;
    if (kind != Kind::Snow) ui_.sfx.startRain();

    layer_.cancelTweens();
    layer_.setAlpha(0);
    layer_.fadeIn(fadeMs);
    darkVeil_.cancelTweens();
    darkVeil_.tweenTo({.alpha = episodeOf(kind).darkness}, {.time = fadeMs});
    addDrops(kind);
    coverScreen();

    if (kind == Kind::Storm) ui_.loop.after(episode_, firstStrikeMs, [this] { lightningCycle(); });
    ui_.loop.after(episode_, episodeMs, [this] { stop(); });
}

void Weather::stop() {
    city_.gameStats.view.raining = false;
    ui_.sfx.endRain();
    episode_.reset();
    darkVeil_.fadeOut(fadeMs);
    layer_.fadeOut(fadeMs);
    drops_.stop();
    drops_.after(10'000, [drops = drops_] { drops.remove(); });
}

void Weather::switchOff() {
    layer_.cancelTweens();
    layer_.setAlpha(0);
    stop();
    ui_.sfx.stopRain();
}

void Weather::addDrops(Kind kind) {
    const Episode& episode = episodeOf(kind);
    const int number = city_.random.between(episode.firstFile, episode.lastFile);
    drops_.remove();
    drops_ = layer_.addEmitter(effectFile(std::string(episode.family) + std::to_string(number)));
}

void Weather::coverScreen() {
    const Screen& screen = ui_.display.screen();
    for (const Shape& veil : {darkVeil_, flashVeil_}) {
        veil.setPosition(screen.centre());
        veil.setSize(screen.size() * 2);
    }
    drops_.setPosition({screen.centre().x, screen.top - overhang});
    drops_.settings().sourcePositionVariance.x = screen.width / 2 + overhang;
}

void Weather::lightningCycle() {
    Random& random = city_.random;
    strike();
    flash(random.between(100, 200));
    if (random.oneIn(2)) {
        ui_.loop.after(episode_, 2 * random.between(100, 200) + random.between(0, 300), [this] {
            strike();
            flash(city_.random.between(50, 100));
        });
    }
    ui_.loop.after(episode_, random.between(4000, 8000), [this] { lightningCycle(); });
}

void Weather::strike() {
    Random& random = city_.random;
    const Screen& screen = ui_.screen();
    lightning_.setPosition(
        {random.real(screen.left + 100, screen.right() - 100), screen.top - random.between(10, 200)});
    lightning_.setSize({lightning_.width(), screen.height});
    lightning_.setScale({random.between(6, 10) / (random.oneIn(2) ? -10.0 : 10.0), random.between(8, 12) / 10.0});
    lightning_.setRotation(random.between(-10, 10));

    const double ms = random.between(100, 200);
    lightning_.cancelTweens();
    lightning_.tweenTo({.alpha = 1}, {.time = ms, .easing = easing::inQuad});
    lightning_.tweenTo({.alpha = 0}, {.time = ms, .delay = ms});
    ui_.sfx.play(Sound::Thunder);
}

void Weather::flash(double ms) {
    flashVeil_.cancelTweens();
    flashVeil_.tweenTo({.alpha = 0.3}, {.time = ms, .easing = easing::inQuad});
    flashVeil_.tweenTo({.alpha = 0}, {.time = 2 * ms, .delay = ms, .easing = easing::outQuad});
}

} // namespace bm
