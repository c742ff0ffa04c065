#include "view/scene/weather_roll.hpp"

#include "city/world/city.hpp"
#include "view/scene/core/scene_context.hpp"
#include "view/ui/scenes/screens.hpp"
#include "view/ui/ui.hpp"

namespace bm {
namespace {

constexpr double rollIntervalMs = 180'000;
constexpr int rollsPerShower = 10;
constexpr int winterShowersPerRain = 5;

bool isWinter(const Clock& clock) {
    const int month = clock.localDate(clock.unixSeconds()).month;
    return month == 12 || month <= 2;
}

} // namespace

void WeatherRoll::start() {
    if (rolling_.active()) return;
    rollWeather();
    rolling_ = scene_.ui.loop.every(scope_, rollIntervalMs, [this] { rollWeather(); });
}

void WeatherRoll::rollWeather() const {
    Random& random = scene_.city.random;
    if (!random.oneIn(rollsPerShower) || !isWeatherAllowed()) return scene_.layers.weather.setAlpha(0);
    const bool isSnow = isWinter(scene_.ui.loop.clock()) && !random.oneIn(winterShowersPerRain);
    isSnow ? scene_.weather.start(Weather::Kind::Snow) : scene_.weather.startRain();
}

bool WeatherRoll::isWeatherAllowed() const {
    const GameStats& stats = scene_.gameStats;
    return stats.settings.weather && !stats.tutorial.firstLoad && !stats.gates.minigameRunning &&
           scene_.ui.scenes.activeScene() != screens::CityMap::name;
}

} // namespace bm
