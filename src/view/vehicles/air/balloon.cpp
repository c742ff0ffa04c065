#include "view/vehicles/air/balloon.hpp"

#include "base/coordinates.hpp"
#include "base/log.hpp"
#include "city/actions/gifts.hpp"
#include "view/render/motion.hpp"

namespace bm {
namespace {

constexpr double minuteMs = 60'000;
constexpr double launchIntervalMs = 30 * minuteMs;
constexpr double fadeMs = 1000;
constexpr int margin = 5;        ///< The tiles beyond the map's edge at which it comes and goes.
constexpr double altitude = 175; ///< At the art's scale.
constexpr double climb = 200;

} // namespace

void Balloon::scheduleLaunches() {
    launches_.reset();
    traffic_.ui.loop.after(launches_, traffic_.random.between(5, 8) * minuteMs, [this] { newBalloon(); });
}

void Balloon::newBalloon() {
    traffic_.ui.loop.after(launches_, launchIntervalMs, [this] { newBalloon(); });

    graphic_ = traffic_.layers.balloon.addGroup();
    graphic_.setScale(artScale);
    graphic_.addCircle({.radius = 35, .color = {0, 0, 0}, .alpha = 0.1}).setScale({1, 0.5});
    const Image image = graphic_.addImage(traffic_.art.planes.frame("balloon1"), {.at = {0, -altitude}});
    image.setName("bonusBalloon");
    image.onTouch([this](const Touch& touch) { return touched(touch); });

    isActive_ = true;
    cross();
    traffic_.ui.sfx.play(Sound::Warning);
}

void Balloon::cross() const {
    Random& random = traffic_.random;
    TilePos start{-margin, random.between(1, maxTilesY)};
    TilePos end{maxTilesX + margin, random.between(1, maxTilesY)};
    if (random.oneIn(2)) std::swap(start, end);
    if (random.oneIn(2)) {
        std::swap(start.x, start.y);
        std::swap(end.x, end.y);
    }
    const double time = random.between(300, 400) * 1000;

    graphic_.setPosition(gridToScreenXY(start));
    graphic_.setAlpha(0);
    graphic_.fadeIn(fadeMs);
    graphic_.tweenTo({.alpha = 0}, {.time = fadeMs, .delay = time - fadeMs});
    addMotion(graphic_, {.to = gridToScreenXY(end) - Vec2{0, climb}, .time = time, .onComplete = [graphic = graphic_] {
                             graphic.remove();
                         }});
    logLine("new Balloon at {},{}", start.x, start.y);
}

bool Balloon::touched(const Touch& touch) {
    if (!touch.ended() || !std::exchange(isActive_, false)) return false;

    collectBalloon(traffic_.gameStats);
    collected.emit();

    const Emitter burst = traffic_.layers.balloon.addEmitter("effects/balloonhit.json");
    burst.setPosition(graphic_.position() - Vec2{0, altitude * artScale});
    burst.setScale({3, 1});
    burst.removeWhenSpent();
    traffic_.ui.sfx.play(Sound::Collect);
    return true;
}

} // namespace bm
