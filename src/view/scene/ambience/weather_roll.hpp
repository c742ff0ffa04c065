/// Decides, every three minutes, whether it will rain or snow.
#pragma once

#include "engine/system/scope.hpp"

namespace bm {

struct SceneCore;

class WeatherRoll {
public:
    explicit WeatherRoll(SceneCore& scene) : scene_(scene) {}

    /// Rolls now, and from then on. Calling it again changes nothing.
    void start();

private:
    void rollWeather() const;
    bool isWeatherAllowed() const;

    SceneCore& scene_;
    Task rolling_;
    Scope scope_;
};

} // namespace bm
